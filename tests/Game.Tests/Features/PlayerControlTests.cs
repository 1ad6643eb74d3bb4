/*
 * Plays scripted touches through the input and player-control systems, then reads the request
 * entities they leave behind. The constructor builds the world anew for each test case: pointer
 * events, a camera, one collider tied to a game entity, and an app state that passes from
 * bootstrap to game. A test sets flags on that entity to decide what the finger meets, and then
 * calls Tap or Touch. Each of these puts a touch in the static Touches and runs Frame, which moves
 * the clock and executes the systems once. Requests turns what was asked for into text that can be
 * compared.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.InputFeature;
using Game.Runtime.Features.PlayerControlFeature;

namespace Game.Tests.Features;

/// <summary>A finger on the screen, from the touch to the request that it becomes.</summary>
public class PlayerControlTests
{
    /// <summary>
    /// Seconds that pass per executed frame, so a touch can only last a multiple of 0.05.
    /// </summary>
    const float FrameTime = 0.05f;

    /// <summary>
    /// The target lies straight ahead of the camera, so a touch here meets its collider, while one
    /// at (20, 20) passes it by.
    /// </summary>
    static readonly Vector2 Middle = new(195, 422);

    readonly Contexts contexts = new();
    readonly Ecs.Systems systems = new();
    readonly GameEntity target;

    public PlayerControlTests()
    {
        // Scene, touches, config and clock are static and outlive a test case, so the reset has to
        // come before anything is built.
        StaticState.Reset();
        Touches.Set([]);
        RootConfig.Instance = new() { gameSettings = new() { PlayerCommandLayer = new(Layers.All) } };
        systems.Add(new InputSystems(contexts)).Add(new PlayerControlSystems(contexts));
        Scene.Current.Create("Events").AddComponent<PointerEvents>().SceneObject.AddComponent<InputEventProvider>();

        var camera = Scene.Current.Create("Camera").AddComponent<Camera>();
        contexts.camera.CreateEntity().AddCamera(camera);
        var collider = Scene.Current.Create("Target").AddComponent<SphereCollider>();
        collider.Transform.Position = new(0, 0, 20);
        target = contexts.game.CreateEntity();
        target.AddId(12);
        // The collider's instance id is the link from what a finger hits to the entity with id 12.
        target.AddSelectColliderId(collider.InstanceId);

        var state = contexts.appState.CreateEntity();
        // One frame runs in the bootstrap state with its end event raised. Both flags are then
        // cleared before the game state is set, so the tests' touches meet the game state alone.
        state.isAppState = state.isAppStateBootstrap = state.isAppStateEndEvent = true;
        Frame();
        state.isAppStateBootstrap = state.isAppStateEndEvent = false;
        state.isAppStateGame = true;
    }

    [Theory]
    [InlineData(0.4f, 0, true)]
    [InlineData(0.5f, 0, false)]
    [InlineData(0.1f, 15, true)]
    [InlineData(0.1f, 25, false)]
    public void A_click_as_slow_and_unsteady_as_a_hand_gives_an_order_and_a_swipe_none(float seconds, float drift, bool isTap)
    {
        target.isTile = target.isSelectable = target.isTileEnabled = true;
        // The finger lands at Middle minus the drift and lifts at Middle, so the lift is over the
        // target in each row and only time or distance decides. The rows place the limits between
        // 0.4 and 0.5 seconds and between 15 and 25 units.
        Tap(Middle, seconds, new(0, drift));
        Assert.Equal(isTap ? 1 : 0, contexts.game.GetGroup(GameMatcher.RequestSelectTile).count);
        Assert.Equal(0, contexts.input.GetGroup(InputMatcher.PlayerControlCommand).count);
    }

    /// <summary>The target is number 12, and its hero stands on tile 7.</summary>
    [Theory]
    [InlineData("tile", "", "tile 12")]
    [InlineData("tile", "frost", "use frost on 12")]
    [InlineData("tile", "amulet", "tile 12")]
    [InlineData("hero", "", "squad 12")]
    [InlineData("hero", "frost", "use frost on 7")]
    [InlineData("hero under way", "frost", "squad 12")]
    [InlineData("monastery", "", "building 12")]
    [InlineData("monastery", "frost", "building 12")]
    [InlineData("monastery", "amulet", "use amulet on 12")]
    [InlineData("shrine", "amulet", "building 12")]
    [InlineData("ruin", "amulet", "put back amulet")]
    [InlineData("sea", "frost", "put back frost, clear selection")]
    [InlineData("sea", "", "clear selection")]
    [InlineData("interface", "frost", "put back frost")]
    public void The_first_that_can_use_a_tap_takes_it(string hit, string booster, string asked)
    {
        target.isTile = target.isTileEnabled = hit == "tile";
        target.isUnit = target.isUnitPlayer = target.isUnitHero = hit.StartsWith("hero");
        target.isSelectable = hit == "tile" || target.isUnitHero;
        // A hero under way has -1 for its tile. With no tile to aim frost at, the tap falls
        // through to the squad.
        target.AddCurrentTileId(hit == "hero" ? 7 : -1);
        target.isBuildingActiveState = hit is "monastery" or "shrine";
        target.isBuildingMonastery = hit == "monastery";
        if (hit == "interface") Cover();
        if (booster != "") Aim(booster);

        Tap(hit == "sea" ? new(20, 20) : Middle);
        // The whole list is compared, so a surplus request fails too. A ruin sets none of the
        // flags but still has its collider, which is why it does not clear the selection as the
        // sea does.
        Assert.Equal(asked, string.Join(", ", Requests()));
    }

    /// <summary>
    /// The order of the text follows these loops, not the order in which the systems made the
    /// requests.
    /// </summary>
    IEnumerable<string> Requests()
    {
        foreach (var entity in contexts.meta.GetGroup(MetaMatcher.RequestConsumableBoosterUse).GetEntities())
            yield return $"use {entity.requestConsumableBoosterUse.boosterId} on {entity.requestConsumableBoosterUse.targetId}";
        foreach (var entity in contexts.game.GetGroup(GameMatcher.RequestBuildingSelect).GetEntities())
            yield return $"building {entity.requestBuildingSelect.buildingId}";
        foreach (var entity in contexts.ui.GetGroup(UiMatcher.RequestSelectSquadsMenuItemControl).GetEntities())
            yield return $"squad {entity.requestSelectSquadsMenuItemControl.heroId}";
        foreach (var entity in contexts.game.GetGroup(GameMatcher.RequestSelectTile).GetEntities())
            yield return $"tile {entity.requestSelectTile.tileId}";
        foreach (var entity in contexts.meta.GetGroup(MetaMatcher.RequestConsumableBoosterDeactivateSelect).GetEntities())
            yield return $"put back {entity.requestConsumableBoosterDeactivateSelect.id}";
        foreach (var _ in contexts.ui.GetGroup(UiMatcher.RequestDeselectAllSquadsMenuOptions).GetEntities())
            yield return "clear selection";
    }

    void Aim(string name)
    {
        var booster = contexts.meta.CreateEntity();
        booster.isConsumable = booster.isConsumableBooster = booster.isConsumableBoosterActiveState = true;
        booster.isConsumableBoosterTargetTile = name == "frost";
        booster.isConsumableBoosterTargetMonastery = name == "amulet";
        booster.AddMetaId(name);
    }

    /// <summary>Puts a part of the interface over the middle of the screen.</summary>
    static void Cover()
    {
        var canvas = new SceneObject("Interface", new RectTransform(), null);
        canvas.AddComponent<Canvas>();
        new SceneObject("Panel", new RectTransform { SizeDelta = new(100, 100) }, canvas.Transform).AddComponent<Image>();
        Scene.Current.Place(canvas);
    }

    /// <summary>
    /// Expected directions oppose the finger: x = -150 gives Right. The even drag (120, 120) goes
    /// to the horizontal, and (100, 100) counts as a swipe but is too short to get a direction.
    /// </summary>
    [Theory]
    [InlineData(-150, 20, SwipeDirection.Right)]
    [InlineData(150, 20, SwipeDirection.Left)]
    [InlineData(0, 150, SwipeDirection.Down)]
    [InlineData(120, 120, SwipeDirection.Left)]
    [InlineData(100, 100, null)]
    public void A_swipe_asks_for_what_lies_the_other_way(float x, float y, SwipeDirection? direction)
    {
        Touch(TouchPhase.Began, Middle);
        Touch(TouchPhase.Moved, Middle + new Vector2(x, y), new(x, y));
        // The same entity is read again after the release, so it must survive the frame in which
        // the touch ends.
        var touch = contexts.input.GetGroup(InputMatcher.TouchData).GetSingleEntity()!;
        Assert.True(touch.isTouchSwipe && touch.isInputSwipeBeganEvent && touch.isInputSwipeMovedEvent);
        Touch(TouchPhase.Ended, Middle + new Vector2(x, y));
        Assert.True(!touch.isTouchSwipe && touch.isInputSwipeEndedEvent);
        Assert.Equal(direction, touch.hasTouchSwipeDirection ? touch.touchSwipeDirection.value : null);
    }

    /// <summary>
    /// The frame of the landing counts towards the duration, and half a frame of slack absorbs
    /// float error in the sum. For 0.1 seconds the loop adds one stationary frame (0.05 &lt; 0.075,
    /// then 0.1 is not), so the lift comes two frames after the landing. The last frame runs
    /// without a touch.
    /// </summary>
    void Tap(Vector2 at, float seconds = 0.1f, Vector2 drift = default)
    {
        Touch(TouchPhase.Began, at - drift);
        for (var passed = FrameTime; passed < seconds - FrameTime / 2; passed += FrameTime) Touch(TouchPhase.Stationary, at - drift);
        Touch(TouchPhase.Ended, at);
        Touches.Set([]);
        Frame();
    }

    void Touch(TouchPhase phase, Vector2 at, Vector2 way = default)
    {
        Touches.Set([new(0, phase, at, way)]);
        Frame();
    }

    void Frame()
    {
        Clock.Advance(FrameTime);
        systems.Execute();
    }
}
