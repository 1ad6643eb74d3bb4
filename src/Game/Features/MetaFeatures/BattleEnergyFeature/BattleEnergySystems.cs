/*
 * Keeps a stock of battle energy that refills with time up to a limit. InitializeSystem makes the
 * energy entity from the saved quantity and the time passed since. After that RequestHandlerSystem
 * turns income and spend requests for the energy's id into requests of this feature, which
 * AddSystem and SpendSystem serve, while GainSystem counts the seconds. These three change the
 * stock through SetQuantity, which saves it with a start time worked out from the recharge
 * counter, so the counter must be right before that call.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;

/// <summary>Energy that comes back with time, also while the game is closed.</summary>
public sealed class BattleEnergySystems : Feature
{
    public BattleEnergySystems(Contexts contexts)
    {
        Add(new EventCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        // Stands before SpendSystem and AddSystem, so the requests it makes can be served in the
        // same run.
        Add(new RequestHandlerSystem(contexts));
        Add(new GainSystem(contexts));
        Add(new SpendSystem(contexts));
        Add(new AddSystem(contexts));
    }
}

public sealed class EventCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [BattleEnergyCountChangedEvent, BattleEnergyTimerCounterChangedEvent, BattleEnergyAddedEvent]);

/// <summary>Makes the player's energy, with what has come back since it was saved.</summary>
public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestBattleEnergyInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        startUp.isBattleEnergyInitializeCompleted = true;

        var config = RootConfig.Instance.battleEnergyConfig;
        var (saved, since) = StorageData.Energy.Load();
        // A period of at least 1 keeps the division and the remainder below from failing on zero.
        var recoveryTime = Math.Max(config.recoveryTime, 1);
        // With 37 seconds passed, a period of 10, 1 saved and a limit of 5, the quantity becomes 1
        // + 3 = 4 and the counter starts at 7.
        var passed = (long)(WallClock.Now - since).TotalSeconds;
        // A clock set back costs no energy, and a lowered limit also applies to the saved quantity.
        var quantity = (int)Math.Min(saved + Math.Max(passed / recoveryTime, 0), config.limit);

        var energy = contexts.meta.CreateEntity();
        energy.isBattleEnergy = true;
        energy.AddMetaId(config.id);
        // Needs no saving while time has moved forward, because the stored quantity and start time
        // still lead to the same result.
        energy.AddBattleEnergyCurrent(quantity);
        energy.AddBattleEnergyLimit(config.limit);
        energy.AddBattleEnergySpendTime(recoveryTime);
        energy.AddBattleEnergyRechargeCounter(passed % recoveryTime);
        energy.isBattleEnergyCountChangedEvent = true;
        energy.isBattleEnergyTimerCounterChangedEvent = true;
        // A start time in the future would stop the recharge until that date.
        if (passed < 0) energy.SetQuantity(quantity);
    }
}

public sealed class RequestHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.AnyOf(RequestIncome, RequestSpend);
    readonly IGroup<MetaEntity> energies = contexts.meta.AllOf(BattleEnergy, MetaId);

    public void Execute()
    {
        foreach (var request in requests)
        {
            var id = request.hasRequestIncome ? request.requestIncome.id : request.requestSpend.id;
            // Requests for another id are left untouched, and those for this energy wait until
            // InitializeSystem has made it.
            if (energies.Find(id) == null) continue;
            if (request.hasRequestIncome) contexts.meta.CreateEntity().AddRequestAddBattleEnergy(request.requestIncome.amount);
            else
                for (var i = 0; i < request.requestSpend.amount; i++)
                    contexts.meta.CreateEntity().isRequestBattleEnergySpend = true;
            request.Destroy();
        }
    }
}

public sealed class GainSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> energies = contexts.meta.AllOf(BattleEnergy);

    public void Execute()
    {
        foreach (var energy in energies)
        {
            if (energy.battleEnergyCurrent.value >= energy.battleEnergyLimit.value) continue;
            energy.isBattleEnergyTimerCounterChangedEvent = true;
            energy.battleEnergyRechargeCounter.value += Clock.Delta;
            if (energy.battleEnergyRechargeCounter.value < energy.battleEnergySpendTime.value) continue;
            // Must come before SetQuantity: with the counter still at 10, the saved start would
            // lie 10 seconds back, and the next launch would credit this period again.
            energy.RestartRecharge();
            energy.SetQuantity(energy.battleEnergyCurrent.value + 1);
        }
    }
}

/// <summary>Takes one energy a request. The recharge begins with the first that is taken from a full stock.</summary>
public sealed class SpendSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestBattleEnergySpend)
{
    readonly IGroup<MetaEntity> energies = contexts.meta.AllOf(BattleEnergy);

    protected override void Serve(MetaEntity request)
    {
        foreach (var energy in energies)
        {
            var quantity = energy.battleEnergyCurrent.value;
            if (quantity <= 0) continue;
            // Below the limit the counter runs on: a spend from 4 to 3 keeps the seconds already
            // gathered.
            if (quantity >= energy.battleEnergyLimit.value) energy.RestartRecharge();
            energy.SetQuantity(quantity - 1);
        }
    }
}

/// <summary>Adds energy up to the limit; what is given beyond it is lost.</summary>
public sealed class AddSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestAddBattleEnergy)
{
    readonly IGroup<MetaEntity> energies = contexts.meta.AllOf(BattleEnergy);

    protected override void Serve(MetaEntity request)
    {
        foreach (var energy in energies) Add(energy, request.requestAddBattleEnergy.value);
    }

    static void Add(MetaEntity energy, int amount)
    {
        var (before, limit) = (energy.battleEnergyCurrent.value, energy.battleEnergyLimit.value);
        if (before >= limit) return;
        // The sum is made in long so that a large amount cannot overflow, then cut to the limit: 4
        // + 3 with a limit of 5 gives 5, and the event reports 1.
        var after = (int)Math.Clamp((long)before + amount, 0, limit);
        if (after == limit) energy.RestartRecharge();
        energy.isBattleEnergyTimerCounterChangedEvent = true;
        energy.SetQuantity(after);
        energy.ReplaceBattleEnergyAddedEvent(after - before);
    }
}
