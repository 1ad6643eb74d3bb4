/*
 * Reports one meta upgrade for each upgrade entity with the current-state event; an upgrade that
 * merely stays current without the event is not reported.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskSquadMetaUpgradeSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<MetaEntity> bought = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.UnitMetaUpgrade, MetaMatcher.UnitMetaUpgradeCurrentStateEvent));

    public void Execute()
    {
        foreach (var _ in bought.GetEntities()) counting.Count(GameEvents.SquadUpgradeMeta);
    }
}
