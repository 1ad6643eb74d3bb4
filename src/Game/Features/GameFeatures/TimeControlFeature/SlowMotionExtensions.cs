namespace Game.Runtime.Features.GameFeatures.TimeControlFeature;

static class SlowMotionExtensions
{
    public static IGroup<GameEntity> GetTimeStates(this GameContext context) =>
        context.AllOf(GameMatcher.TimeState, GameMatcher.SlowMotionHandlersCount);

    /// <summary>Increments the count of reasons for slow motion.</summary>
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
        {
            // Not every release has had its hold: a booster can be used unpicked, and a hero in a building is never selected.
            var count = time.slowMotionHandlersCount.value = Math.Max(time.slowMotionHandlersCount.value - 1, 0);
            if (count == 0) time.ReplaceRequestSelfSetSlowMotionState(false);
        }
    }
}
