/*
 * Gives the base system the delay-started, activated and completed events of waves as the
 * components to work on.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class WaveEventsCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
[
    GameMatcher.GameStateWaveDelayCounterStartedEvent, GameMatcher.GameStateWaveActivatedStateEvent, GameMatcher.GameStateWaveCompletedStateEvent,
]);
