using Engine;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>How units find their ways. What an earlier feature asks for in a frame is scanned in the same frame.</summary>
public sealed class NavigationSystems : Feature
{
    public NavigationSystems(Contexts contexts)
    {
        Add(new CleanupNavigationEventsSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ScanSystem(contexts));
        Add(new ScanAreaSystem(contexts));
        Add(new ScanProcessSystem(contexts));
    }
}

public sealed class CleanupNavigationEventsSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [NavigationEndScanEvent, EnabledStateEvent], owner: Navigation);

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);

    public void Execute()
    {
        foreach (var _ in loading)
        {
            var navigation = contexts.game.CreateEntity();
            navigation.isNavigation = true;
            navigation.isEnabledState = true;
            navigation.isEnabledStateEvent = true;
            navigation.isGameCleanup = true;
        }
    }
}

public sealed class ScanSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestScanNavigation)
{
    readonly IGroup<GameEntity> idle = contexts.game.GetGroup(AllOf(Navigation, EnabledState).NoneOf(NavigationScanningProcess));

    protected override void Serve(GameEntity request)
    {
        foreach (var navigation in idle)
        {
            navigation.isNavigationScanningProcess = true;
            PathfinderView.ScanAsync();
        }
    }
}

public sealed class ScanAreaSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestScanNavigationArea)
{
    readonly IGroup<GameEntity> navigations = contexts.game.AllOf(Navigation, EnabledState);

    protected override void Serve(GameEntity request)
    {
        var area = request.requestScanNavigationArea.value;
        foreach (var navigation in navigations)
        {
            NavigationGraph.Current?.ScanArea(area);
            navigation.isNavigationEndScanEvent = true;
        }
    }
}

public sealed class ScanProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> scanning = contexts.game.AllOf(Navigation, EnabledState, NavigationScanningProcess);

    public void Execute()
    {
        if (PathfinderView.IsScanning) return;
        foreach (var navigation in scanning)
        {
            navigation.isNavigationEndScanEvent = true;
            navigation.isNavigationScanningProcess = false;
        }
    }
}
