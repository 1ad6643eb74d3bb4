/*
 * Opens the locked stages flagged by TryUnlockNextIslandStageSystem or UnlockIslandSystem, moves
 * the head to them and has them saved. It has to run after those two and before
 * RequestUnlockCleanupSystem, or the flag would be gone.
 */
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Opens a stage at Normal; it becomes the head of the campaign.</summary>
public sealed class UnlockIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandLockedState, MetaMatcher.RequestSelfUnlock));
    readonly IGroup<MetaEntity> heads = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandHeadState));
    readonly IGroup<MetaEntity> lockedDifficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandLockedState));

    public void Execute()
    {
        foreach (var stage in asked.GetEntities())
        {
            stage.Unlock();
            // The old head steps down before the new one is set; the other way round, the new
            // stage would lose the state as well.
            foreach (var head in heads.GetEntities()) head.isIslandHeadState = false;
            stage.isIslandHeadState = stage.isIslandHeadStateEvent = true;
            // Saved at once, so that the next loading finds this stage open and can take it as the
            // head.
            stage.isRequestSelfIslandSaveData = true;
            // The other difficulties stay locked until UnlockIslandStageDifficultySystem sees a
            // first win on this stage.
            foreach (var difficulty in lockedDifficulties.GetEntities())
                if (difficulty.islandStageMetaId.value == stage.islandStageMetaId.value && difficulty.id.value == (int)IslandStageDifficulty.Normal) difficulty.Unlock();
        }
    }
}
