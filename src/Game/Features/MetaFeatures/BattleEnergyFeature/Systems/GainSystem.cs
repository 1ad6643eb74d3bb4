/*
 * Counts seconds while the stock is below its limit and adds one energy when a period is full.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

public sealed class GainSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> energies = contexts.meta.GetGroup(MetaMatcher.BattleEnergy);

    public void Execute()
    {
        foreach (var energy in energies.GetEntities())
        {
            if (energy.battleEnergyCurrent.value >= energy.battleEnergyLimit.value) continue;
            energy.isBattleEnergyTimerCounterChangedEvent = true;
            energy.battleEnergyRechargeCounter.value += Clock.Delta;
            if (energy.battleEnergyRechargeCounter.value < energy.battleEnergySpendTime.value) continue;
            // The counter goes to zero first, because SetQuantity derives the saved start time
            // from it; otherwise the finished period would be counted again.
            energy.RestartRecharge();
            energy.SetQuantity(energy.battleEnergyCurrent.value + 1);
        }
    }
}
