/*
 * Serves the start-up request for user content: it creates the items, then opens the locked ones
 * whose stage lies before a campaign head. The request flag is then swapped for a completed flag
 * on the same entity.
 */
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.UserContentFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestMetaDataUserContentInitialize);
    readonly IGroup<MetaEntity> heads = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandHeadState));
    readonly IGroup<MetaEntity> locked = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.UserContentItem, MetaMatcher.UserContentLockedState));

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            UserContentItems.Create(contexts.meta, RootConfig.Instance.userContentConfig);
            foreach (var head in heads.GetEntities())
                foreach (var item in locked.GetEntities())
                {
                    // The player has seen it open in an earlier run.
                    if (item.islandStageMetaId.value >= head.islandStageMetaId.value) continue;
                    // With a head at stage 12, an item tied to 11 opens and one tied to 12 stays
                    // locked. No event is raised and nothing is marked as available for receiving,
                    // so progress from an earlier run is not announced again.
                    item.isUserContentLockedState = false;
                    item.isUserContentUnlockedState = true;
                    item.isUserContentReceivedState = true;
                }
            startUp.isRequestMetaDataUserContentInitialize = false;
            startUp.isMetaDataUserContentInitializeCompleted = true;
        }
    }
}
