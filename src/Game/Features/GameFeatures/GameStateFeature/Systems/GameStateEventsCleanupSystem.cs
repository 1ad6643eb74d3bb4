namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class GameStateEventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> started = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState, GameMatcher.GameStateStartedEvent));

    public void Execute()
    {
        foreach (var game in started.GetEntities()) game.isGameStateStartedEvent = false;
    }
}
