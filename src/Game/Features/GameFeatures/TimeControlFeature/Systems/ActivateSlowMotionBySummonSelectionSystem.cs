/*
 * Holds slow motion while an available item of the squads menu is selected, by turning its select
 * and deselect events into one hold or release per pass.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class ActivateSlowMotionBySummonSelectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<UiEntity> deselected = contexts.ui.GetGroup(UiMatcher.AllOf(
        UiMatcher.SquadsMenuItemControl, UiMatcher.AvailableState, UiMatcher.DeselectedEvent));
    readonly IGroup<UiEntity> selected = contexts.ui.GetGroup(UiMatcher.AllOf(
        UiMatcher.SquadsMenuItemControl, UiMatcher.AvailableState, UiMatcher.SelectedEvent));

    public void Execute()
    {
        // When the selection jumps between two items in one pass, both groups are filled, and the
        // hold must have the last word.
        if (deselected.count > 0) times.ReleaseSlowMotion();
        if (selected.count > 0) times.HoldSlowMotion();
    }
}
