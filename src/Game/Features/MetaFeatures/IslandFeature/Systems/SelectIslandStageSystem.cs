/*
 * Handles a request for a stage by walking through the stages, selecting the requested one and
 * deselecting the others. For a stage without a selected difficulty it also sets or withdraws the
 * selection request on the default one, which SelfSelectIslandStageDifficultySystem then carries
 * out.
 */
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Makes a stage the only selected one, at the difficulty that suits the player. Asked for again, it is deselected.</summary>
public sealed class SelectIslandStageSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestSelectIslandStageByMetaId);
    readonly IGroup<MetaEntity> stages = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandStageMetaId));
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandUnlockedState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            foreach (var stage in stages.GetEntities())
            {
                // A stage that is already selected fails this test and falls into the deselecting
                // branch, which gives the toggle. If A is selected, a request for A leaves none
                // selected, and a request for B moves the selection to B.
                var isChosen = !stage.isSelected && stage.islandStageMetaId.value == request.requestSelectIslandStageByMetaId.value;
                if (isChosen) stage.Select();
                else if (stage.isSelected) stage.Deselect();
                // For a stage that was not chosen this writes false, withdrawing a request still
                // pending on its default difficulty.
                if (FindDefault(stage.islandStageMetaId.value) is { } difficulty) difficulty.isRequestSelfSelect = isChosen;
            }
            request.Destroy();
        }
    }

    /// <summary>Normal, or Legacy once Normal has been won with all stars; none if a difficulty has been chosen.</summary>
    MetaEntity? FindDefault(int stage)
    {
        MetaEntity? normal = null, legacy = null;
        foreach (var difficulty in difficulties.GetEntities())
        {
            if (difficulty.islandStageMetaId.value != stage) continue;
            if (difficulty.isSelected) return null;
            if (difficulty.id.value == (int)IslandStageDifficulty.Normal) normal = difficulty;
            if (difficulty.id.value == (int)IslandStageDifficulty.Legacy) legacy = difficulty;
        }
        // Three stars or more lead to Legacy, if it is unlocked. When Normal is missing from the
        // unlocked ones the comparison with null is false and the result is null, even if Legacy
        // is open.
        return legacy != null && normal?.islandStageCompleteStars.value > 2 ? legacy : normal;
    }
}
