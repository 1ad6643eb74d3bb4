namespace Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

/// <summary>A stage won for the first time moves the head on, and opens what was tied to it.</summary>
public sealed class UnlockOnIslandLevelSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> heads = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandHeadState, MetaMatcher.IslandUnlockedStateEvent)
            .NoneOf(MetaMatcher.IslandOnLoadedStateEvent));
    readonly IGroup<MetaEntity> locked = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.UserContentItem, MetaMatcher.IslandStageMetaId, MetaMatcher.UserContentLockedState));

    public void Execute()
    {
        foreach (var head in heads.GetEntities())
            foreach (var item in locked.GetEntities())
                item.isRequestSelfUnlockUserContentItem = item.islandStageMetaId.value < head.islandStageMetaId.value;
    }
}
