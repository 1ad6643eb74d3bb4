/*
 * Resolves a requested difficulty id against the selected stage and flags the matching difficulty,
 * leaving the actual change of selection to SelfSelectIslandStageDifficultySystem. The request is
 * destroyed whether or not something matched.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

public sealed class SelectIslandStageDifficultySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestSelectIslandStageDifficulty);
    readonly IGroup<MetaEntity> selectedStages = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandStageMetaId, MetaMatcher.Selected));
    /// <summary>
    /// Locked difficulties are not in this group, so a request for one is dropped without changing
    /// the selection.
    /// </summary>
    readonly IGroup<MetaEntity> unlocked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandUnlockedState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Both ids must match, since the difficulty id is not unique across stages: the same
            // id can occur on another one.
            foreach (var stage in selectedStages.GetEntities())
                foreach (var difficulty in unlocked.GetEntities())
                    if (difficulty.islandStageMetaId.value == stage.islandStageMetaId.value && difficulty.id.value == request.requestSelectIslandStageDifficulty.stageDifficultyId)
                        difficulty.isRequestSelfSelect = true;
            request.Destroy();
        }
    }
}
