/*
 * Selects the flagged difficulty and flags those selected before it, which
 * SelfDeselectIslandStageDifficultySystem then deselects. Until that system has run, old and new
 * are both selected, so it has to come before StartSelectedIslandStageSystem, which makes whatever
 * is selected current.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>A difficulty that is chosen asks the one before to step back, whichever stage that belongs to.</summary>
public sealed class SelfSelectIslandStageDifficultySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> asked = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.RequestSelfSelect));
    readonly IGroup<MetaEntity> selected = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStageDifficulty, MetaMatcher.Selected));

    public void Execute()
    {
        foreach (var difficulty in asked.GetEntities())
        {
            difficulty.isRequestSelfSelect = false;
            if (difficulty.isSelected) continue;
            // Must precede Select, or the new difficulty would be in the group and be asked to
            // step back itself.
            foreach (var other in selected.GetEntities()) other.isRequestSelfDeselect = true;
            difficulty.Select();
        }
    }
}
