/*
 * Serves requests for a change of state by ending the existing states and creating an entity for
 * the new one. An ordinary state is flagged as ended and destroyed by a later cleanup, so old and
 * new exist side by side for a while. Loading instead passes through pending flags and a delay,
 * which AppStateDelaySystem turns into events.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.AppStateFeature.Systems;

/// <summary>Ends the current state and begins the one that is asked for.</summary>
public sealed class SetAppStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> requests = contexts.appState.GetGroup(AppStateMatcher.RequestSetAppState);
    readonly IGroup<AppStateEntity> states = contexts.appState.GetGroup(AppStateMatcher.AppState);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            Serve(request);
            // Destroyed even if Serve returned early, so a request that changed nothing is not
            // served again.
            request.Destroy();
        }
    }

    void Serve(AppStateEntity request)
    {
        var isFirstLaunch = request.isAppStateFirstLaunch;
        foreach (var state in states.GetEntities())
        {
            // The first-launch flag is handed from state to state; the request's own value counts
            // while no state exists yet.
            isFirstLaunch = state.isAppStateFirstLaunch;
            if (state.IsSameState(request) || RestartsWaiting(state, request)) return;
            End(state, request);
        }
        Begin(request).isAppStateFirstLaunch = isFirstLaunch;
    }

    /// <summary>Loading that is asked for again before it has begun waits anew.</summary>
    static bool RestartsWaiting(AppStateEntity state, AppStateEntity request)
    {
        if (!request.isAppStateGameLoading || !state.isAppStatePreStart) return false;
        state.ReplaceAppStateDelay(GlobalConstants.GameLoadingScreenDisplayDelay);
        return true;
    }

    static void End(AppStateEntity state, AppStateEntity request)
    {
        if (state.isAppStateGameLoading)
        {
            // Loading that is on its way out goes on ending; loading that has not begun never does.
            if (state.isAppStatePreEnd) return;
            state.isAppStatePreStart = false;
            // The delay may have run out earlier in this frame and raised the start event; it must
            // not stand beside a pending end.
            state.isAppStateStartEvent = false;
            state.isAppStatePreEnd = true;
            // Replace covers both cases: loading that still waits has a delay, loading that has
            // started has lost it.
            state.ReplaceAppStateDelay(GlobalConstants.GameLoadingScreenHideDelay);
            return;
        }
        state.isAppStateEndEvent = true;
        // From game to loading is a restart, from game to main an abort; from game to victory
        // neither flag is set.
        state.isAppStateGameRestartEvent = state.isAppStateGame && request.isAppStateGameLoading;
        state.isAppStateGameAbortEvent = state.isAppStateGame && request.isAppStateMain;
    }

    AppStateEntity Begin(AppStateEntity request)
    {
        var state = contexts.appState.CreateEntity();
        state.isAppState = true;
        if (request.isAppStateGameLoading)
        {
            state.isAppStateGameLoading = true;
            state.isAppStatePreStartEvent = true;
            // Stays set until the delay runs out or the state is ended, whereas the event above
            // goes with the next cleanup.
            state.isAppStatePreStart = true;
            state.AddAppStateDelay(GlobalConstants.GameLoadingScreenDisplayDelay);
            return state;
        }
        state.isAppStateStartEvent = true;
        state.isAppStateInitialize = request.isAppStateInitialize;
        state.isAppStateBootstrap = request.isAppStateBootstrap;
        state.isAppStateMain = request.isAppStateMain;
        state.isAppStateGame = request.isAppStateGame;
        state.isAppStateVictory = request.isAppStateVictory;
        state.isAppStateDefeat = request.isAppStateDefeat;
        return state;
    }
}
