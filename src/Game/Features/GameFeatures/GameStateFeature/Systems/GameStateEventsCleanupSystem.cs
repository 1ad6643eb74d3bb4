/*
 * Clears the started event before GameStartSystem can set it anew.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class GameStateEventsCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.GameStateStartedEvent]);
