namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature.Systems;

public sealed class EventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> energies = contexts.meta.GetGroup(MetaMatcher.BattleEnergy);

    public void Execute()
    {
        foreach (var energy in energies.GetEntities())
        {
            energy.isBattleEnergyCountChangedEvent = false;
            energy.isBattleEnergyTimerCounterChangedEvent = false;
            if (energy.hasBattleEnergyAddedEvent) energy.RemoveBattleEnergyAddedEvent();
        }
    }
}
