namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

public sealed class SlowMotionEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.TimeState)
        .AnyOf(GameMatcher.SlowMotionStartEvent, GameMatcher.SlowMotionStopEvent));

    public void Execute()
    {
        foreach (var time in changed.GetEntities())
        {
            time.isSlowMotionStartEvent = false;
            time.isSlowMotionStopEvent = false;
        }
    }
}
