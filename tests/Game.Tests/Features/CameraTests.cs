/*
 * Runs the camera systems on their own, against a rig built in code and entities that stand in for
 * the island, the application state and the time. The constructor resets static state, builds the
 * rig and spends one frame on initialising it; tests then raise flags or set touches, advance the
 * clock through the frame helper and read the rig entity. Only Execute is called, so one-frame
 * event flags must be lowered by the test itself, or the next frame would see them again.
 */
using System.Numerics;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Features.CameraFeature;

namespace Game.Tests.Features;

public class CameraTests
{
    readonly Contexts contexts = new();
    readonly CameraSystems systems;
    readonly CameraEntity rig;
    readonly GameEntity time;

    public CameraTests()
    {
        // Static state, touches and the configuration are shared between tests, so they are set
        // anew before the systems exist.
        StaticState.Reset();
        Touches.Set([]);
        RootConfig.Instance = new()
        {
            timeControlConfig = new()
            {
                ZoomScale = 0.5f,
                timeScaleOnSelectedSquadTransitionDuration = 0.5f,
                timeScaleOnDeselectedSquadTransitionDuration = 0.5f,
            },
        };
        systems = new(contexts);
        BuildRig();
        contexts.appState.CreateEntity().isBootstrap = true;
        contexts.camera.CreateEntity().isRequestInitializeCameraRig = true;
        Frame();
        // The rig entity can be fetched only now, because the frame before it turns the request
        // and the scene's rig view into an entity.
        rig = contexts.camera.GetGroup(CameraMatcher.CameraRig).GetSingleEntity()!;
        time = contexts.game.CreateEntity();
        time.isTimeState = true;
    }

    [Fact]
    public void The_rig_answers_the_start_up_and_sleeps_until_a_battle()
    {
        Assert.Equal(1, contexts.appState.GetGroup(AppStateMatcher.BootstrapCameraComplete).count);
        Assert.False(rig.camera.value.Enabled);
        StartBattle();
        Assert.True(rig.camera.value.Enabled);
        State(state => state.isAppStateMain = state.isAppStateStartEvent = true);
        Frame();
        Assert.False(rig.camera.value.Enabled);
    }

    [Fact]
    public void The_first_chunk_is_framed_at_once_and_later_ones_in_step_with_their_way()
    {
        StartBattle();
        // The first chunk is 24 wide, the minimum width, which gives the minimum distance of 100.
        // No easing is allowed here: both points must be in place after a single frame.
        Assert.Equal(new(0, 10, 0), rig.cameraPivotPoint.value.LocalPosition);
        Assert.Equal(-100, rig.cameraSliderPoint.value.LocalPosition.Z);

        var coming = Chunk(2, new(12, 0, -12), new(48, 9, 12));
        coming.isIslandChunkInfluence = coming.isIslandChunkInfluenceEvent = true;
        coming.AddIslandChunkInfluenceProgress(0.5f);
        Frame();
        coming.isIslandChunkInfluenceEvent = false;
        // Together the chunks span -12 to 48, which is 60 wide and calls for a distance of 150.
        // Halfway along its path the new chunk has moved the target halfway from 100 to 150.
        Assert.Equal(-125, rig.cameraSliderPointPosition.value.Z, 3);

        coming.islandChunkInfluenceProgress.value = 1;
        Frame();
        coming.isIslandChunkInfluence = false;
        coming.isIslandChunkConnectedState = coming.isIslandChunkConnectedStateEvent = true;
        // The target is reached gradually by the scene object, so it gets 200 frames, or 10
        // seconds, to settle. The pivot ends in the middle of -12 and 48, at 18.
        Frame(200);
        Assert.Equal(-150, rig.cameraSliderPoint.value.LocalPosition.Z, 1);
        Assert.Equal(18, rig.cameraPivotPoint.value.LocalPosition.X, 1);
        Assert.Equal(0, contexts.camera.GetGroup(CameraMatcher.CameraPhase).count);
    }

    [Fact]
    public void The_camera_does_not_hop_when_two_chunks_arrive_a_frame_apart()
    {
        StartBattle();
        GameEntity early = Chunk(2, new(-24, 0, -12), new(-12, 9, 12)), late = Chunk(3, new(12, 0, -12), new(48, 9, 12));
        // This chunk has only been asked to connect, yet it must count at once. Otherwise the
        // target would be set for the early chunk alone and jump a frame later.
        late.isRequestSelfSetIslandChunkConnected = true;
        early.isIslandChunkConnectedState = early.isIslandChunkConnectedStateEvent = true;
        Frame();
        var (pivot, slider) = (rig.cameraPivotPointPosition.value, rig.cameraSliderPointPosition.value);

        early.isIslandChunkConnectedStateEvent = late.isRequestSelfSetIslandChunkConnected = false;
        late.isIslandChunkConnectedState = late.isIslandChunkConnectedStateEvent = true;
        Frame();
        Assert.Equal((pivot, slider), (rig.cameraPivotPointPosition.value, rig.cameraSliderPointPosition.value));
    }

    /// <summary>
    /// Fingers moving apart zoom in fully, fingers moving together zoom out fully; how far they
    /// move does not choose a level in between.
    /// </summary>
    [Theory]
    [InlineData(+10, 50)]
    [InlineData(-10, 0)]
    public void A_pinch_is_a_switch(int spread, float zoom)
    {
        StartBattle();
        for (var i = 0; i < 3; i++) Pinch(TouchPhase.Moved, spread);
        Pinch(TouchPhase.Ended, spread);
        Touches.Set([]);
        Frame(40);
        Assert.Equal(zoom, rig.cameraZoom.value);
        Assert.Equal(zoom > 0, rig.isCameraZoomInState);
        Assert.NotEqual(rig.isCameraZoomInState, rig.isCameraZoomOutState);
        // The zoom value has settled after 40 frames, but the camera's own position follows more
        // slowly.
        Frame(200);
        Assert.Equal(zoom, rig.cameraTransform.value.LocalPosition.Z, 1);
    }

    [Fact]
    public void A_drag_turns_the_camera_and_the_next_battle_opens_as_the_first()
    {
        StartBattle();
        Touches.Set([new(0, TouchPhase.Moved, new(100, 100), new(-60, 0))]);
        Frame(10);
        Touches.Set([]);
        // Turning downwards from 30 passes zero, so the range shows that the angle wraps round
        // instead of becoming negative.
        Assert.InRange(rig.cameraDelta.value, 180, 360);
        StartBattle();
        // The opening angle is back after the one frame that starting a battle takes.
        Assert.Equal(30, rig.cameraDelta.value);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_drag_moves_the_camera_as_far_on_every_screen(int framesPerSecond)
    {
        StartBattle();
        // Sets the full zoom directly, without going through a pinch.
        rig.ReplaceCameraZoom(rig.cameraZoomDistance.value);
        // Spreads the same drag, 200 across and -2 down, over one second at either frame rate. The
        // frame helper is not used because its step is fixed at 0.05. The angle must go from 30 to
        // 80 both times.
        for (var i = 0; i < framesPerSecond; i++)
        {
            Touches.Set([new(0, TouchPhase.Moved, new(100, 100), new(200f / framesPerSecond, -2f / framesPerSecond))]);
            Clock.Advance(1f / framesPerSecond);
            systems.Execute();
        }
        Assert.Equal(80, rig.cameraDelta.value, 1);
        Assert.Equal(0.1f, rig.cameraPan.value, 2);
    }

    [Fact]
    public void Slow_motion_ends_with_its_battle()
    {
        StartBattle();
        time.isSlowMotionStartEvent = true;
        Frame();
        time.isSlowMotionStartEvent = false;
        // The transition lasts 0.5, so this one step completes it.
        Tweens.Update(0.5f, 0.5f);
        Assert.Equal(0.5f, rig.cameraZoomDistanceOffsetModifier.value);
        Assert.Equal(400, rig.audioMixer.value[AudioMixer.Lowpass]);

        State(state => state.isAppStateGame = state.isAppStateEndEvent = true);
        Frame();
        // The normal values must return within the frame that ends the battle; the test advances
        // no tween for it.
        Assert.Equal(1, rig.cameraZoomDistanceOffsetModifier.value);
        Assert.Equal(22000, rig.audioMixer.value[AudioMixer.Lowpass]);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void On_the_result_screen_the_camera_circles_except_while_it_is_dragged(int frames)
    {
        StartBattle();
        State(state => state.isAppStateGame = state.isAppStateEndEvent = true);
        // Created by hand because the state helper would destroy the battle's state, while both
        // the ending and the starting state have to be seen in the same frame.
        var victory = contexts.appState.CreateEntity();
        victory.isAppState = victory.isAppStateVictory = victory.isAppStateStartEvent = true;
        Frame();
        foreach (var state in contexts.appState.GetGroup(AppStateMatcher.AppStateGame).GetEntities()) state.Destroy();
        victory.isAppStateStartEvent = false;
        Assert.True(rig.isCameraCyclicRotationMoveState);
        Frame(30);
        Assert.NotEqual(30, rig.cameraDelta.value);

        Touches.Set([new(0, TouchPhase.Moved, new(100, 100), new(5, 0))]);
        Frame(frames);
        Touches.Set([]);
        // One frame after release the player still has control, even after a drag of a single
        // frame. Circling resumes within the next 50 frames, which are 2.5 seconds.
        Frame();
        Assert.True(rig.isCameraPlayerControlMoveState);
        Frame(50);
        Assert.True(rig.isCameraCyclicRotationMoveState);
    }

    void StartBattle()
    {
        // Chunks of an earlier battle would widen the island and change the framing, so they go
        // first.
        foreach (var old in contexts.game.GetGroup(GameMatcher.IslandChunk).GetEntities()) old.Destroy();
        var first = Chunk(1, new(-12, 0, -12), new(12, 9, 12));
        first.isActivateEvent = first.isIslandChunkConnectedState = true;
        State(state => state.isAppStateGame = state.isAppStateStartEvent = true);
        Frame();
        first.isActivateEvent = false;
        // The start event must not outlive its frame, while the game state itself stays until
        // another state replaces it.
        foreach (var state in contexts.appState.GetGroup(AppStateMatcher.AppStateStartEvent).GetEntities()) state.isAppStateStartEvent = false;
    }

    GameEntity Chunk(int number, Vector3 min, Vector3 max)
    {
        var chunk = contexts.game.CreateEntity();
        chunk.isIslandChunk = true;
        chunk.AddIslandChunkNumber(number);
        chunk.AddIslandChunkBounds(min, max);
        return chunk;
    }

    void State(Action<AppStateEntity> set)
    {
        // Keeps one application state at a time. The bootstrap entity does not carry this flag and
        // is left alone.
        foreach (var old in contexts.appState.GetGroup(AppStateMatcher.AppState).GetEntities()) old.Destroy();
        var state = contexts.appState.CreateEntity();
        state.isAppState = true;
        set(state);
    }

    void Pinch(TouchPhase phase, float spread)
    {
        // The fingers stay at the same positions in every call; the movement is given by the
        // deltas alone, opposite for the two.
        Touches.Set([new(0, phase, new(100, 400), new(-spread, 0)), new(1, phase, new(290, 400), new(spread, 0))]);
        Frame();
    }

    void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            // Each frame is 0.05 seconds, so 20 frames make one second.
            Clock.Advance(0.05f);
            systems.Execute();
        }
    }

    static void BuildRig()
    {
        var root = Scene.Current.Create("Rig");
        var pivot = new SceneObject("Pivot", root.Transform);
        var slider = new SceneObject("Slider", pivot.Transform);
        var camera = new SceneObject("Camera", slider.Transform).AddComponent<Camera>();
        // Island widths from 24 to 60 map to distances from 100 to 150, the numbers that the
        // framing tests rely on.
        root.AddComponent(new CameraRigView
        {
            _camera = camera,
            _pivot = pivot.Transform,
            _sliderPoint = slider.Transform,
            _config = new()
            {
                HeightOffset = 10,
                HeightOffsetFinalScreen = 20,
                IslandWidthMin = 24,
                IslandWidthMax = 60,
                DistanceMin = 100,
                DistanceMax = 150,
            },
        });
    }
}
