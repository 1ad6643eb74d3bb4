/*
 * Hands the start and stop events of slow motion to TakeBackSystem.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class SlowMotionEventCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.SlowMotionStartEvent, GameMatcher.SlowMotionStopEvent]);
