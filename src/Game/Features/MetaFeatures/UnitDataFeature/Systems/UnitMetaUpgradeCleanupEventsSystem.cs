namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Takes back the last frame's events.</summary>
public sealed class UnitMetaUpgradeCleanupEventsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.UnitMetaUpgrade)
        .AnyOf(MetaMatcher.UnitMetaUpgradeCurrentStateEvent, MetaMatcher.UnitMetaUpgradeFollowingStateEvent));

    public void Execute()
    {
        foreach (var level in changed.GetEntities())
        {
            level.isUnitMetaUpgradeCurrentStateEvent = false;
            level.isUnitMetaUpgradeFollowingStateEvent = false;
        }
    }
}
