namespace Game.Runtime.Features.GameFeatures.TimeControlFeature;

static class SlowMotionExtensions
{
    public static IGroup<GameEntity> GetTimeStates(this GameContext context) =>
        context.AllOf(GameMatcher.TimeState, GameMatcher.SlowMotionHandlersCount);

    /// <summary>One more reason for slow motion.</summary>
    public static void HoldSlowMotion(this IGroup<GameEntity> times)
    {
        foreach (var time in times)
        {
            time.slowMotionHandlersCount.value++;
            time.ReplaceRequestSelfSetSlowMotionState(true);
        }
    }

    public static void ReleaseSlowMotion(this IGroup<GameEntity> times)
    {
        foreach (var time in times)
            if (--time.slowMotionHandlersCount.value <= 0) time.ReplaceRequestSelfSetSlowMotionState(false);
    }
}
