/*
 * Counts down the delay of loading states that wait to start or end, and turns the pending flag
 * into the matching event when the time is up.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.AppStateFeature.Systems;

/// <summary>Starts and ends the loading state late, which gives its screen the time to come and go.</summary>
public sealed class AppStateDelaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> waiting = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppState, AppStateMatcher.AppStateDelay)
            .AnyOf(AppStateMatcher.AppStatePreStart, AppStateMatcher.AppStatePreEnd));

    public void Execute()
    {
        foreach (var state in waiting.GetEntities())
        {
            state.appStateDelay.value -= Time.deltaTimeMain;
            // With 0.02 left and a frame of 0.03 the value falls to -0.01, and the state moves on
            // in this frame.
            if (state.appStateDelay.value > 0) continue;
            state.RemoveAppStateDelay();
            // Both events are copied from the pending flags, so this must come before those are
            // cleared.
            state.isAppStateStartEvent = state.isAppStatePreStart;
            state.isAppStateEndEvent = state.isAppStatePreEnd;
            state.isAppStatePreStart = false;
            state.isAppStatePreEnd = false;
        }
    }
}
