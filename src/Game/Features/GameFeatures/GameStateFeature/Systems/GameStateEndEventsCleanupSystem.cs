/*
 * Clears the victory, defeat and complete events, and must run before the systems that set them.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class GameStateEndEventsCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.GameStateVictoryEvent, GameMatcher.GameStateDefeatEvent, GameMatcher.GameStateCompleteEvent]);
