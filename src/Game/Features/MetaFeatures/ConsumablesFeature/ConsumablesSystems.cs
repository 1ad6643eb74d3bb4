/*
 * Runs the stock of boosters from start-up to saving. Initialization creates the catalogue's
 * boosters and asks for loading on the same start-up entity; loading turns the stored numbers into
 * load requests, which the quantity systems apply. Later, income and spend requests are split into
 * single units, applied to the stock and flagged for saving. The order of the Add calls matters,
 * because each step picks up what an earlier one wrote in the same pass.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature;

/// <summary>The stock of boosters, and their use in battle.</summary>
public sealed class ConsumablesSystems : Feature
{
    public ConsumablesSystems(Contexts contexts)
    {
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new LoadDataSystem(contexts));
        Add(new BoosterSubSystems(contexts));
        // Saving comes after the quantity systems, so an income of 3 raises the flag three times
        // but is written once, with the final stock.
        Add(new SaveDataSystem(contexts));
        // Runs after energy and wallets have taken their requests.
        Add(new UnknownRequestSystem(contexts));
    }
}

/// <summary>
/// Orders the work on boosters. The request handler goes ahead of the quantity systems, so that its
/// single units are applied in the same pass, and the use request is taken before the effect
/// systems that depend on its flag and target id.
/// </summary>
public sealed class BoosterSubSystems : Ecs.Systems
{
    public BoosterSubSystems(Contexts contexts)
    {
        Add(new RequestHandlerSystem(contexts));
        Add(new QuantityIncreaseSystem(contexts));
        Add(new QuantityIncreaseLoadSystem(contexts));
        Add(new QuantityDecreaseSystem(contexts));
        Add(new UseEventCleanupSystem(contexts));
        Add(new ConsumableBoosterActivateSelectSystem(contexts));
        Add(new ConsumableBoosterTryUseSystem(contexts));
        Add(new TheStaffOfFrostSystem(contexts));
        Add(new ManaAmuletUseSystem(contexts));
        Add(new ThunderlordUseSystem(contexts));
        // Ticks before new cooldowns start, so a fresh counter keeps its full length until the
        // next pass.
        Add(new ConsumableCooldownTickSystem(contexts));
        Add(new ConsumableStartCooldownOnUsedSystem(contexts));
        Add(new ConsumableBoosterDeactivateSelectSystem(contexts));
    }
}

/// <summary>
/// Clears the marks of stock changes and selection. The target id goes with them, since it belongs
/// to a single use. The use and cooldown-ended events have their own cleanup among the booster
/// systems.
/// </summary>
public sealed class EventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
[
    ConsumableQuantityChangedEvent, ConsumableBoosterTargetId, ConsumableQuantityLoadEvent,
    ConsumableBoosterActivatedEvent, ConsumableBoosterDeactivatedSelectEvent,
]);

public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestConsumablesInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        var boosters = RootConfig.Instance.consumablesBundleConfig.boosters;
        // The index counts from 0 in the order of the bundle. The new entity already carries its
        // starting stock, which loading reads.
        for (var i = 0; i < boosters.Length; i++) boosters[i].CreateEntity(contexts.meta).AddIndex(i);
        // Raised after the loop, because loading walks the boosters that exist by then.
        startUp.isRequestConsumablesLoadData = true;
    }
}

/// <summary>Brings back the saved stock; a new player begins with what the catalogue grants.</summary>
public sealed class LoadDataSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestConsumablesLoadData)
{
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(Consumable, MetaId, ConsumableQuantity);

    protected override void Serve(MetaEntity startUp)
    {
        foreach (var booster in boosters)
        {
            var (id, quantity) = (booster.metaId.value, booster.consumableQuantity.value);
            // With a grant of 3, the first launch saves 3 and requests 3. On later launches the
            // entity starts at 0, so the stored number is read. A first launch without a grant
            // reads the storage too.
            if (StorageData.FirstLaunch && quantity > 0) StorageData.ConsumablesData.SaveStoreItemQuantity(id, quantity);
            else quantity = StorageData.ConsumablesData.LoadStoreItemQuantity(id);
            contexts.meta.CreateEntity().AddRequestConsumableQuantityIncreaseLoad(id, quantity);
        }
        // Means that the load requests are written; QuantityIncreaseLoadSystem sets the stocks
        // when it serves them.
        startUp.isMetaDataConsumablesInitializeCompleted = true;
    }
}

/// <summary>
/// Stores the whole current stock under the booster's id, not the change, so the saved number needs
/// no adding up.
/// </summary>
public sealed class SaveDataSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfConsumableQuantitySave, Consumable)
{
    protected override void Serve(MetaEntity booster)
    {
        StorageData.ConsumablesData.SaveStoreItemQuantity(booster.metaId.value, booster.consumableQuantity.value);
    }
}

/// <summary>Drops income and spend requests for unknown ids, which would otherwise stay for ever.</summary>
public sealed class UnknownRequestSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.AnyOf(RequestIncome, RequestSpend);
    readonly IGroup<MetaEntity> accounts = contexts.meta.GetGroup(AllOf(MetaId).AnyOf(BattleEnergy, Wallet, ConsumableBooster));

    public void Execute()
    {
        // Requests wait until the player's data is loaded.
        if (accounts.IsEmpty) return;
        foreach (var request in requests)
        {
            var id = request.hasRequestIncome ? request.requestIncome.id : request.requestSpend.id;
            // A request for a known account that is still here is left to that account's own
            // handler.
            if (accounts.Find(id) != null) continue;
            Log.Error($"Nobody keeps an account of \"{id}\"; what was to be given or taken is dropped");
            request.Destroy();
        }
    }
}

/// <summary>Splits income and spend requests into one request for each booster.</summary>
public sealed class RequestHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.AnyOf(RequestIncome, RequestSpend);
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(Consumable, MetaId, ConsumableBooster);

    public void Execute()
    {
        foreach (var request in requests)
        {
            var isIncome = request.hasRequestIncome;
            var (id, amount) = isIncome
                ? (request.requestIncome.id, request.requestIncome.amount)
                : (request.requestSpend.id, request.requestSpend.amount);
            // Leaves requests for energy, wallets and unknown ids to the systems that deal with
            // them.
            if (boosters.Find(id) == null) continue;
            // Single units let a spend stop at an empty stock: 3 taken from 2 goes to 1, then 0,
            // and the third unit does nothing. An amount of 0 makes no units, yet the request is
            // still destroyed.
            for (var i = 0; i < amount; i++)
                if (isIncome) contexts.meta.CreateEntity().AddRequestConsumableQuantityIncrease(id);
                else contexts.meta.CreateEntity().AddRequestConsumableQuantityDecrease(id);
            request.Destroy();
        }
    }
}

/// <summary>
/// Adds one unit for each request and flags the booster for saving; an id without a stock changes
/// nothing.
/// </summary>
public sealed class QuantityIncreaseSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestConsumableQuantityIncrease)
{
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(ConsumableQuantity, MetaId);

    protected override void Serve(MetaEntity request)
    {
        if (boosters.Find(request.requestConsumableQuantityIncrease.id) is { } booster)
        {
            booster.SetQuantity(booster.consumableQuantity.value + 1, +1);
            booster.isRequestSelfConsumableQuantitySave = true;
        }
    }
}

/// <summary>
/// Puts the stored number in place of the stock that the entity was created with. It asks for no
/// save, because the number was just read from storage or written to it.
/// </summary>
public sealed class QuantityIncreaseLoadSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestConsumableQuantityIncreaseLoad)
{
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(ConsumableQuantity, MetaId);

    protected override void Serve(MetaEntity request)
    {
        var load = request.requestConsumableQuantityIncreaseLoad;
        if (boosters.Find(load.id) is { } booster)
        {
            booster.SetQuantity(load.quantity, +1);
            booster.isConsumableQuantityLoadEvent = true;
        }
    }
}

/// <summary>
/// Takes one unit for each request. An empty stock is left as it is, with no change event and no
/// save.
/// </summary>
public sealed class QuantityDecreaseSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestConsumableQuantityDecrease)
{
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(ConsumableQuantity, MetaId);

    protected override void Serve(MetaEntity request)
    {
        if (boosters.Find(request.requestConsumableQuantityDecrease.id) is { } booster && booster.consumableQuantity.value != 0)
        {
            booster.SetQuantity(booster.consumableQuantity.value - 1, -1);
            booster.isRequestSelfConsumableQuantitySave = true;
        }
    }
}
