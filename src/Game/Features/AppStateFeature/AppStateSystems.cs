using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static AppStateMatcher;

namespace Game.Runtime.Features.AppStateFeature;

/// <summary>Which phase the program is in. First in every frame, so all other systems see a change in the same frame.</summary>
public sealed class AppStateSystems : Feature
{
    public AppStateSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        Add(new AppStateEventCleanupSystem(contexts));
        Add(new AppStateDelaySystem(contexts));
        Add(new SetAppStateSystem(contexts));
        Add(new BootstrapStartSystem(contexts));
        Add(new BootstrapCompleteSystem(contexts));
    }
}

public sealed class InitializeSystem(Contexts contexts) : IInitializeSystem
{
    public void Initialize()
    {
        var request = contexts.appState.CreateSetRequest();
        request.isAppStateInitialize = true;
        request.isAppStateFirstLaunch = StorageData.FirstLaunch;

        contexts.appState.CreateEntity().isBootstrap = true;
    }
}

/// <summary>Clears last frame's state events and destroys ended states.</summary>
public sealed class AppStateEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> changed = contexts.appState.GetGroup(AllOf(AppState).AnyOf(
        AppStateStartEvent, AppStateEndEvent, AppStatePreStartEvent,
        AppStateGameRestartEvent, AppStateGameAbortEvent));

    public void Execute()
    {
        foreach (var state in changed)
        {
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

/// <summary>Starts and ends the loading state late, which gives its screen the time to come and go.</summary>
public sealed class AppStateDelaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> waiting = contexts.appState.GetGroup(AllOf(AppState, AppStateDelay).AnyOf(AppStatePreStart, AppStatePreEnd));

    public void Execute()
    {
        foreach (var state in waiting)
        {
            state.appStateDelay.value -= Time.deltaTimeMain;
            if (state.appStateDelay.value > 0) continue;
            state.RemoveAppStateDelay();
            state.isAppStateStartEvent = state.isAppStatePreStart;
            state.isAppStateEndEvent = state.isAppStatePreEnd;
            state.isAppStatePreStart = false;
            state.isAppStatePreEnd = false;
        }
    }
}

/// <summary>Ends the current state and begins the one that is asked for.</summary>
public sealed class SetAppStateSystem(Contexts contexts) : RequestSystem<AppStateEntity>(contexts.appState, RequestSetAppState)
{
    readonly IGroup<AppStateEntity> states = contexts.appState.AllOf(AppState);

    protected override void Serve(AppStateEntity request)
    {
        var isFirstLaunch = request.isAppStateFirstLaunch;
        foreach (var state in states)
        {
            isFirstLaunch = state.isAppStateFirstLaunch;
            if (state.IsSameState(request) || RestartsWaiting(state, request)) return;
            End(state, request);
        }
        Begin(request).isAppStateFirstLaunch = isFirstLaunch;
    }

    /// <summary>A repeated request for loading restarts the delay before it starts.</summary>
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
            // A loading state that is already ending is left alone; one that has not started is dropped.
            if (state.isAppStatePreEnd) return;
            state.isAppStatePreStart = false;
            state.isAppStateStartEvent = false;
            state.isAppStatePreEnd = true;
            state.ReplaceAppStateDelay(GlobalConstants.GameLoadingScreenHideDelay);
            return;
        }
        state.isAppStateEndEvent = true;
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

/// <summary>Starts camera, campaign data and interface side by side once the outside services have reported.</summary>
public sealed class BootstrapStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateBootstrap);

    public void Execute()
    {
        foreach (var _ in starting)
        {
            contexts.camera.CreateEntity().isRequestInitializeCameraRig = true;
            contexts.meta.CreateEntity().isRequestMetaDataInitialize = true;
            contexts.ui.CreateEntity().isRequestUserInterfaceInitialize = true;
        }
    }
}

/// <summary>Once everything is ready, opens the main screen, or the first battle on a profile that has not finished it.</summary>
public sealed class BootstrapCompleteSystem(Contexts contexts) : IExecuteSystem
{
    const float Delay = 1;

    readonly IGroup<AppStateEntity> completed = contexts.appState.AllOf(BootstrapCameraComplete, BootstrapMetaComplete, BootstrapUiComplete);

    public void Execute()
    {
        foreach (var bootstrap in completed)
        {
            bootstrap.Destroy();
            // Not before a new player's first boosters are saved: whoever ends the program earlier gets them at the next start.
            StorageData.LaunchComplete();
            Tweens.DelayedCall(Delay, Open).Unscaled();
        }
    }

    void Open()
    {
        if (StorageData.IslandStageData.IsFirstIslandComplete())
        {
            contexts.appState.CreateSetRequest().isAppStateMain = true;
            return;
        }
        contexts.meta.CreateEntity().AddRequestSelectIslandStageByMetaId(MetaIslandFeatureExtensions.MinIslandStageMetaId);
        contexts.meta.CreateEntity().AddRequestSelectIslandStageDifficulty(0);
        contexts.meta.CreateEntity().isRequestStartSelectedIslandStage = true;
    }
}
