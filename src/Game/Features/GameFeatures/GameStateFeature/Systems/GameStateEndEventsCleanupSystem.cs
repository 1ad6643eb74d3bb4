namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class GameStateEndEventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState).AnyOf(
        GameMatcher.GameStateVictoryEvent, GameMatcher.GameStateDefeatEvent, GameMatcher.GameStateCompleteEvent));

    public void Execute()
    {
        foreach (var game in changed.GetEntities())
        {
            game.isGameStateVictoryEvent = false;
            game.isGameStateDefeatEvent = false;
            game.isGameStateCompleteEvent = false;
        }
    }
}
