/*
 * When the game state carries its end event, drops the holds on slow motion and files a request
 * that SetSlowMotionSystem turns into a return to the chosen speed.
 */
namespace Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

/// <summary>Whoever held slow motion is gone with the battle and will never release it.</summary>
public sealed class ResetSlowMotionOnGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetGroup(AppStateMatcher.AllOf(
        AppStateMatcher.AppState, AppStateMatcher.AppStateGame, AppStateMatcher.AppStateEndEvent));
    readonly IGroup<GameEntity> times = contexts.game.GetTimeStates();

    public void Execute()
    {
        if (ending.count == 0) return;
        foreach (var time in times.GetEntities())
        {
            // Without this, a count left at 1 would make SelfSetTimeScaleSystem withhold new
            // speeds.
            time.slowMotionHandlersCount.value = 0;
            time.ReplaceRequestSelfSetSlowMotionState(false);
        }
    }
}
