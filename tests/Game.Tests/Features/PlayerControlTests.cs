using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.InputFeature;
using Game.Runtime.Features.InputFeature.Views;
using Game.Runtime.Features.PlayerControlFeature;

namespace Game.Tests.Features;

/// <summary>A finger on the screen, from the touch to the request that it becomes.</summary>
public class PlayerControlTests
{
    static readonly Vector2 Middle = new(195, 422);

    readonly Contexts contexts = new();
    readonly Ecs.Systems systems = new();
    readonly GameEntity target;

    public PlayerControlTests()
    {
        Scene.Current = new();
        Clock.Reset();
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
        target.AddSelectColliderId(collider.InstanceId);

        var state = contexts.appState.CreateEntity();
        state.isAppState = state.isAppStateBootstrap = state.isAppStateEndEvent = true;
        Frame();
        state.isAppStateBootstrap = state.isAppStateEndEvent = false;
        state.isAppStateGame = true;
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(5, false)]
    public void A_short_touch_is_a_tap(int frames, bool isTap)
    {
        target.isTile = target.isSelectable = target.isTileEnabled = true;
        Tap(Middle, frames);
        Assert.Equal(isTap ? 1 : 0, contexts.game.GetGroup(GameMatcher.RequestSelectTile).count);
        Assert.Equal(0, contexts.input.GetGroup(InputMatcher.PlayerControlCommand).count);
    }

    [Fact]
    public void The_first_that_can_use_a_tap_takes_it()
    {
        target.isUnit = target.isUnitPlayer = target.isUnitHero = target.isSelectable = true;
        target.AddCurrentTileId(7);
        Tap(Middle);
        Assert.Equal(12, contexts.ui.GetGroup(UiMatcher.RequestSelectSquadsMenuItemControl).GetSingleEntity()!.requestSelectSquadsMenuItemControl.heroId);

        var booster = contexts.meta.CreateEntity();
        booster.isConsumable = booster.isConsumableBooster = booster.isConsumableBoosterActiveState = booster.isConsumableBoosterTargetTile = true;
        booster.AddMetaId("frost");
        Tap(Middle);
        var use = contexts.meta.GetGroup(MetaMatcher.RequestConsumableBoosterUse).GetSingleEntity()!.requestConsumableBoosterUse;
        Assert.Equal(("frost", 7), (use.boosterId, use.targetId));
        Assert.Equal(1, contexts.ui.GetGroup(UiMatcher.RequestSelectSquadsMenuItemControl).count);
    }

    [Fact]
    public void A_tap_into_the_void_lets_everything_go()
    {
        var booster = contexts.meta.CreateEntity();
        booster.isConsumable = booster.isConsumableBooster = booster.isConsumableBoosterActiveState = true;
        booster.AddMetaId("amulet");
        Tap(Middle);
        Assert.Equal((1, 0), (contexts.meta.GetGroup(MetaMatcher.RequestConsumableBoosterDeactivateSelect).count,
            contexts.ui.GetGroup(UiMatcher.RequestDeselectAllSquadsMenuOptions).count));
        Tap(new(20, 20));
        Assert.Equal((2, 1), (contexts.meta.GetGroup(MetaMatcher.RequestConsumableBoosterDeactivateSelect).count,
            contexts.ui.GetGroup(UiMatcher.RequestDeselectAllSquadsMenuOptions).count));
    }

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
        var touch = contexts.input.GetGroup(InputMatcher.TouchData).GetSingleEntity()!;
        Assert.True(touch.isTouchSwipe && touch.isInputSwipeBeganEvent && touch.isInputSwipeMovedEvent);
        Touch(TouchPhase.Ended, Middle + new Vector2(x, y));
        Assert.True(!touch.isTouchSwipe && touch.isInputSwipeEndedEvent);
        Assert.Equal(direction, touch.hasTouchSwipeDirection ? touch.touchSwipeDirection.value : null);
    }

    void Tap(Vector2 at, int frames = 2)
    {
        Touch(TouchPhase.Began, at);
        for (var i = 1; i < frames; i++) Touch(TouchPhase.Stationary, at);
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
        Clock.Advance(0.05f);
        systems.Execute();
    }
}
