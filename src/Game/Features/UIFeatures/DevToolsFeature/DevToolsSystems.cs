/*
 * Serves the developer overlay of a battle. A tap arrives as ButtonActionConfirmed on an entity
 * that also carries the mark of its button, and each button system looks for its own pair. They
 * toggle the overlay by request, stop or start the clock, and kill living enemies. Results go back
 * to the views as events, for the pause state and for the name of a loaded island.
 */
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.DevToolsFeature;

/// <summary>A developer's overlay for battles. The systems always run, and find nothing to do unless the scene has the overlay.</summary>
public sealed class DevToolsSystems : Feature
{
    /// <summary>
    /// The button system stands before DisplaySystem, so the toggle it requests can be served in
    /// the same pass.
    /// </summary>
    public DevToolsSystems(Contexts contexts)
    {
        Add(new DevToolsButtonDisplayedActionSystem(contexts));
        Add(new DisplayEventsCleanupSystem(contexts, DevTools));
        Add(new DisplaySystem(contexts));
        Add(new DevToolsButtonPauseActionSystem(contexts));
        Add(new DevToolsButtonEndPhaseSystem(contexts));
        Add(new DevToolsLoadedIslandNameHandlerSystem(contexts));
    }
}

public sealed class DevToolsButtonDisplayedActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> confirmed = contexts.ui.AllOf(DevToolsButtonDisplayed, ButtonActionConfirmed);

    public void Execute()
    {
        foreach (var _ in confirmed) contexts.ui.CreateEntity().isRequestDevToolsDisplayToggle = true;
    }
}

/// <summary>The overlay opens only in a battle, and closes with it.</summary>
public sealed class DisplaySystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestDevToolsDisplayToggle)
{
    readonly IGroup<AppStateEntity> battles = contexts.appState.GetCurrent(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> overlays = contexts.ui.AllOf(DevTools);

    public override void Execute()
    {
        // Requests go first, so a toggle in the battle's last pass cannot leave an overlay open.
        base.Execute();
        if (battles.First is not { isAppStateEndEvent: true }) return;
        foreach (var overlay in overlays) overlay.SetOpened(false);
    }

    protected override void Serve(UiEntity request)
    {
        // Outside a battle a toggle has no effect.
        if (battles.IsEmpty) return;
        foreach (var overlay in overlays) overlay.SetOpened(!overlay.isOpenedState);
    }
}

/// <summary>Stops the engine's clock, and with it every time channel. The end of the battle starts it again, or nothing could ever load.</summary>
public sealed class DevToolsButtonPauseActionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> confirmed = contexts.ui.AllOf(DevToolsButtonPause, ButtonActionConfirmed);
    /// <summary>
    /// The pause event is set on each listening entity itself, so every button that subscribed
    /// hears of it.
    /// </summary>
    readonly IGroup<UiEntity> listeners = contexts.ui.AllOf(DevToolsGamePauseListener);

    public void Execute()
    {
        // The clock is the only record of the pause: a scale above zero counts as running, and a
        // tap then stops it.
        if (!confirmed.IsEmpty) SetPause(Clock.TimeScale > 0);
        // Comes last, so the end of the battle wins over a tap in the same pass.
        if (!ending.IsEmpty) SetPause(false);
    }

    void SetPause(bool isPaused)
    {
        // Going on sets the scale to 1, not to the value it had before the pause.
        Clock.TimeScale = isPaused ? 0 : 1;
        foreach (var listener in listeners) listener.ReplaceDevToolsGamePause(isPaused);
    }
}

/// <summary>Kills the enemies that live now; later waves come as usual.</summary>
public sealed class DevToolsButtonEndPhaseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> confirmed = contexts.ui.AllOf(DevToolsButtonEndPhase, ButtonActionConfirmed);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(GameMatcher.Unit, GameMatcher.UnitEnemy, GameMatcher.UnitAlive);

    public void Execute()
    {
        if (confirmed.IsEmpty) return;
        // Only sets a request on each unit; the kill itself is not carried out here.
        foreach (var enemy in enemies) enemy.isRequestSelfUnitKill = true;
    }
}

/// <summary>
/// Passes the name of the loaded island's scene object to the overlays. If several islands load in
/// one pass, only the first one is named.
/// </summary>
public sealed class DevToolsLoadedIslandNameHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.AllOf(GameMatcher.Island, GameMatcher.IslandLoadedEvent, GameMatcher.SceneObject);
    readonly IGroup<UiEntity> overlays = contexts.ui.AllOf(DevTools);

    public void Execute()
    {
        if (loaded.First is not { } island) return;
        foreach (var overlay in overlays) overlay.ReplaceDevToolsIslandName(island.sceneObject.value.Name);
    }
}
