/*
 * Runs the navigation of a frame in a fixed order: scans, agents, hero orders, squad and enemy
 * paths, tile tracking and finally speeds. The systems share no fields and pass work on through
 * components, so their order decides whether a result is used in the same frame or in the next.
 * The scan systems below work on a navigation entity that is created when the game starts loading;
 * a full scan runs over several frames, while an area scan reports its end at once.
 */
using Engine;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>Scans the island and moves all units over it. A destination that is set here reaches its agent in the next frame.</summary>
public sealed class NavigationSystems : Feature
{
    public NavigationSystems(Contexts contexts)
    {
        Add(new CleanupNavigationEventsSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ScanSystem(contexts));
        Add(new ScanAreaSystem(contexts));
        Add(new ScanProcessSystem(contexts));
        Add(new AgentPathFindingSystems(contexts));
        Add(new UnitNavigationEventCleanupSystem(contexts));
        Add(new TeleportSquadToTargetTileSystem(contexts));
        // From here to MoveHeroSystem each system serves what the one before may have asked for,
        // so a free tile that is found becomes a target and a walk within one frame.
        Add(new SendHeroProtectMonasterySystem(contexts));
        Add(new SetNearestFreeTargetTileIdToHeroSystem(contexts));
        Add(new LookingForNearestFreeTargetTileSystem(contexts));
        Add(new SetTargetTileIdToHeroSystem(contexts));
        Add(new MoveHeroSystem(contexts));
        Add(new MoveUnitToPositionSystem(contexts));
        Add(new UnitsNavigationPathSystem(contexts));
        // Clears the event just before the next system may raise it, so it can be read until this
        // point of the next frame.
        Add(new NavigationEventCleanupSystem(contexts));
        Add(new CheckHeroReachedTileSystem(contexts));
        // Must follow the arrival check, which removes MoveToTileId and asks for idle: a hero that
        // still has a tile to go to isn't made idle.
        Add(new UnitsToIdleSystem(contexts));
        Add(new SetTilesPathToUnitSystem(contexts));
        Add(new CatchUpWithHeroSystem(contexts));
        Add(new SyncUnitWithHeroSystem(contexts));
        Add(new EnemyUnitSetPathSystem(contexts));
        Add(new EnemyUnitMoveToTileIdSystem(contexts));
        Add(new EnemyUnitNavigationPathSystem(contexts));
        Add(new EnemyReachedTargetTileSystem(contexts));
        Add(new SetUnitCurrentTileIdSystem(contexts));
        Add(new UnitMovementTrackSystem(contexts));
        Add(new CheckUnitFallOffMapSystem(contexts));
        Add(new SetMovementStopTemporarySystem(contexts));
        Add(new MovementStopDurationCounterSystem(contexts));
        // Comes after the stop counter, so a unit released in this frame gets its speed back at
        // once. MaxSpeedSystem has already run and hands the value to the agent in the next frame.
        Add(new MovementSpeedControlSystems(contexts));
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
            // The cleanup has already run in this frame, so the event lasts until the next one.
            navigation.isEnabledStateEvent = true;
            navigation.isGameCleanup = true;
        }
    }
}

public sealed class ScanSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestScanNavigation)
{
    /// <summary>
    /// A request that arrives during a scan finds no entity here and starts nothing.
    /// </summary>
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
    /// <summary>
    /// Unlike a full scan, this one doesn't wait for a running scan to end.
    /// </summary>
    readonly IGroup<GameEntity> navigations = contexts.game.AllOf(Navigation, EnabledState);

    protected override void Serve(GameEntity request)
    {
        var area = request.requestScanNavigationArea.value;
        foreach (var navigation in navigations)
        {
            NavigationGraph.Current?.ScanArea(area);
            // Raised even if there is no current graph and nothing was scanned.
            navigation.isNavigationEndScanEvent = true;
        }
    }
}

public sealed class ScanProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> scanning = contexts.game.AllOf(Navigation, EnabledState, NavigationScanningProcess);

    public void Execute()
    {
        // The end of a scan is polled, since ScanAsync returns before its work is done.
        if (PathfinderView.IsScanning) return;
        foreach (var navigation in scanning)
        {
            navigation.isNavigationEndScanEvent = true;
            // Without this the end event would be raised again in every frame, and ScanSystem
            // could start no further scan.
            navigation.isNavigationScanningProcess = false;
        }
    }
}
