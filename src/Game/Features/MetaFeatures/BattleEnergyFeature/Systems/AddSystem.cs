/*
 * Serves requests to add energy and destroys them, also when the stock is already full and nothing
 * changes.
 */
namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

/// <summary>Adds energy up to the limit; what is given beyond it is lost.</summary>
public sealed class AddSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestAddBattleEnergy);
    readonly IGroup<MetaEntity> energies = contexts.meta.GetGroup(MetaMatcher.BattleEnergy);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            foreach (var energy in energies.GetEntities()) Add(energy, request.requestAddBattleEnergy.value);
            request.Destroy();
        }
    }

    static void Add(MetaEntity energy, int amount)
    {
        var (before, limit) = (energy.battleEnergyCurrent.value, energy.battleEnergyLimit.value);
        if (before >= limit) return;
        // Adding in long keeps the sum from overflowing, and a negative amount cannot take the
        // stock below zero.
        var after = (int)Math.Clamp((long)before + amount, 0, limit);
        // A full stock has no use for gathered seconds, and SetQuantity reads the counter, so it
        // is reset first.
        if (after == limit) energy.RestartRecharge();
        energy.isBattleEnergyTimerCounterChangedEvent = true;
        energy.SetQuantity(after);
        energy.ReplaceBattleEnergyAddedEvent(after - before);
    }
}
