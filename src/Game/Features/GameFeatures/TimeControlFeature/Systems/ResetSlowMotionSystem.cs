namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

/// <summary>
/// Whoever held slow motion is gone with the battle and will never release it; and what is given up between two battles was not
/// chosen in the next one.
/// </summary>
public sealed class ResetSlowMotionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> changing = contexts.appState.GetGroup(AppStateMatcher.AllOf(AppStateMatcher.AppState, AppStateMatcher.AppStateGame)
        .AnyOf(AppStateMatcher.AppStateStartEvent, AppStateMatcher.AppStateEndEvent));
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();

    public void Execute()
    {
        if (changing.count == 0) return;
        foreach (var time in times.GetEntities())
        {
            time.slowMotionHandlersCount.value = 0;
            time.ReplaceRequestSelfSetSlowMotionState(false);
        }
    }
}
