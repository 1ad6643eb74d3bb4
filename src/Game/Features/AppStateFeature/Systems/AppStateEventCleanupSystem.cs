/*
 * Goes over the states that carry an event flag, destroys the ended ones and clears the flags of
 * the others, so that an event raised after this pass lasts until the next.
 */
namespace Game.Runtime.Features.AppStateFeature.Systems;

/// <summary>Takes back the last frame's events and lets the states go that have ended.</summary>
public sealed class AppStateEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> changed = contexts.appState.GetGroup(AppStateMatcher.AllOf(AppStateMatcher.AppState).AnyOf(
        AppStateMatcher.AppStateStartEvent, AppStateMatcher.AppStateEndEvent, AppStateMatcher.AppStatePreStartEvent,
        AppStateMatcher.AppStateGameRestartEvent, AppStateMatcher.AppStateGameAbortEvent));

    public void Execute()
    {
        foreach (var state in changed.GetEntities())
        {
            // The end event is tested first: a destroyed entity must not be written to, so the
            // loop skips the resets below.
            if (state.isAppStateEndEvent)
            {
                state.Destroy();
                continue;
            }
            state.isAppStateStartEvent = false;
            state.isAppStatePreStartEvent = false;
            state.isAppStateGameRestartEvent = false;
            state.isAppStateGameAbortEvent = false;
        }
    }
}
