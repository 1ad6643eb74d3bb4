/*
 * Turns select and deselect events of the player's heroes into slow motion holds and releases, at
 * most one of each per pass however many heroes match.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class ActivateSlowMotionBySquadSelectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();
    readonly IGroup<GameEntity> deselected = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.DeselectedEvent));
    readonly IGroup<GameEntity> selected = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.SelectedEvent));

    public void Execute()
    {
        // Releasing first lets the hold come last when the choice moves from one hero to another
        // in a single pass.
        if (deselected.count > 0) times.ReleaseSlowMotion();
        if (selected.count > 0) times.HoldSlowMotion();
    }
}
