namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class CleanupIslandLadderEventsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Ladder)
        .AnyOf(GameMatcher.ActivateEvent, GameMatcher.InactiveStateEvent));

    public void Execute()
    {
        foreach (var ladder in changed.GetEntities())
        {
            ladder.isActivateEvent = false;
            ladder.isInactiveStateEvent = false;
        }
    }
}
