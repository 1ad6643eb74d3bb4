/*
 * Registers the camera's systems in the order in which they run and defines the basic ones:
 * linking, switching on, choosing who moves the rig, gliding and resetting. The systems don't call
 * each other; they meet in components on the rig's entity. Input and events write targets such as
 * the pivot position and the delta, and UpdateSystem later in the same pass moves the transforms
 * part of the way there. A system that reads a value therefore has to stand after the one that
 * writes it, unless last frame's value is meant.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static CameraMatcher;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>The battle's camera: fingers and events set targets, and at the end everything glides towards them.</summary>
public sealed class CameraSystems : Feature
{
    public CameraSystems(Contexts contexts)
    {
        Add(new BootstrapCameraSystem(contexts));
        Add(new CameraActivationSystem(contexts));
        Add(new ZoomResetDelayCounterSystem(contexts));
        Add(new SlowMotionCameraDistanceMoveSystem(contexts));
        Add(new SlowMotionCameraResetSystem(contexts));
        Add(new PlayerControlSystem(contexts));
        Add(new PlayerInputSystem(contexts));
        // Follows PlayerControlSystem, so that its requests take effect in the same pass, and
        // precedes the timer's reset, which matches the flag set here.
        Add(new SetCameraStateSystem(contexts));
        Add(new CyclicRotationActivationTimerResetSystem(contexts));
        Add(new CyclicRotationActivationTimerSystem(contexts));
        Add(new FinalScreenUpdateBoundsSystem(contexts));
        Add(new UpdateBoundsSystem(contexts));
        Add(new CameraPhaseActivateSystem(contexts));
        Add(new CameraPhaseDestroySystem(contexts));
        Add(new CameraPhaseResetSystem(contexts));
        Add(new RotateSystem(contexts));
        Add(new CyclicRotationSystem(contexts));
        Add(new ZoomSystem(contexts));
        Add(new ZoomStateResetSystem(contexts));
        // Stands between ZoomSystem and the panorama systems: it judges the zoom just clamped, and
        // its flags choose which of those two moves the pan.
        Add(new ZoomStateSystem(contexts));
        Add(new MoveSystem(contexts));
        Add(new MoveFinalScreenSystem(contexts));
        Add(new PanoramaSystem(contexts));
        Add(new PanoramaResetSystem(contexts));
        Add(new UpdateSystem(contexts));
        Add(new CameraPositionResetSystem(contexts));
        Add(new CameraEventSystems(contexts));
        Add(new CameraCleanupSystems(contexts));
    }
}

/// <summary>Links the scene's rig. A scene without one starts all the same.</summary>
public sealed class BootstrapCameraSystem(Contexts contexts) : RequestSystem<CameraEntity>(contexts.camera, RequestInitializeCameraRig)
{
    readonly IGroup<AppStateEntity> bootstraps = contexts.appState.AllOf(AppStateMatcher.Bootstrap);

    protected override void Serve(CameraEntity request)
    {
        // Find gives null in a scene without a rig; only the linking is skipped then, and the flag
        // below is set in both cases.
        Scene.Current.Find<CameraRigView>()?.Ctor(contexts.camera);
        foreach (var bootstrap in bootstraps) bootstrap.isBootstrapCameraComplete = true;
    }
}

/// <summary>The battle's camera is on from the start of a battle until the main screen opens.</summary>
public sealed class CameraActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateMain, AppStateMatcher.AppStateGame);
    readonly IGroup<CameraEntity> cameras = contexts.camera.AllOf(CameraMatcher.Camera);

    public void Execute()
    {
        // Only the main screen and the battle are watched, so a result screen changes nothing and
        // the camera stays on behind it.
        foreach (var state in starting)
            foreach (var rig in cameras)
                rig.camera.value.Enabled = state.isAppStateGame;
    }
}

/// <summary>
/// Turns a request into two flags on the rigs, at most one of them set; None clears both. When
/// several requests come in one frame, the one served last stands.
/// </summary>
public sealed class SetCameraStateSystem(Contexts contexts) : RequestSystem<CameraEntity>(contexts.camera, RequestSetCameraState)
{
    readonly IGroup<CameraEntity> cameras = contexts.camera.AllOf(CameraMatcher.Camera);

    protected override void Serve(CameraEntity request)
    {
        // An undefined number would match neither comparison below and clear both flags; returning
        // keeps the present state instead.
        if (!Enum.IsDefined(request.requestSetCameraState.value)) return;
        foreach (var rig in cameras)
        {
            rig.isCameraPlayerControlMoveState = request.requestSetCameraState.value == CameraMoveStates.PlayerControl;
            rig.isCameraCyclicRotationMoveState = request.requestSetCameraState.value == CameraMoveStates.CyclicRotation;
        }
    }
}

/// <summary>Lets the rig follow its targets.</summary>
public sealed class UpdateSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The speeds and the angle are read without being matched, so a matched rig must already carry
    /// them, as CameraRigConfig.ApplyEntity provides.
    /// </summary>
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(
        CameraZoom, CameraSliderPoint, CameraSliderPointPosition,
        CameraPivotPoint, CameraPivotPointPosition, CameraDelta);

    public void Execute()
    {
        foreach (var rig in rigs)
        {
            // A share of the remaining way: speed 5 in a frame of 0.02 s covers a tenth of it, so
            // the movement slows down as it arrives.
            var move = rig.cameraMoveSpeed.value * Time.deltaTimeCamera;
            // The clamp keeps a long frame from turning past the target: speed 5 in 0.3 s would
            // give 1.5.
            var turn = Maths.Clamp01(rig.cameraDeltaSpeed.value * Time.deltaTimeCamera);
            var slider = rig.cameraSliderPoint.value;
            var pivot = rig.cameraPivotPoint.value;
            slider.LocalPosition = Maths.Slerp(slider.LocalPosition, rig.cameraSliderPointPosition.value, move);
            pivot.LocalPosition = Maths.Lerp(pivot.LocalPosition, rig.cameraPivotPointPosition.value, move);
            // Slerp takes the shorter arc, so a delta that wraps from 359 to 1 turns the rig by
            // two degrees and not all the way back.
            pivot.LocalRotation = Quaternion.Slerp(pivot.LocalRotation, Maths.Euler(rig.cameraAngle.value, rig.cameraDelta.value, 0), turn);
        }
    }
}

/// <summary>Every battle opens with the same view.</summary>
public sealed class CameraPositionResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> counting = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkBounds)
            .AnyOf(GameMatcher.IslandChunkConnectedState, GameMatcher.IslandChunkInfluence));
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraMatcher.Camera, CameraPivotPoint);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        foreach (var rig in rigs)
        {
            // Without a counted chunk the box shrinks to the world's origin, and the rig looks at
            // the height offset straight above it.
            var point = CameraTools.GetFramingPoint(CameraTools.GetIslandBox(counting), rig.cameraHeightOffset.value);
            // Place and target are set together; with the place alone, UpdateSystem would glide
            // back to the old target from the next frame on.
            rig.cameraPivotPoint.value.LocalPosition = point;
            rig.ReplaceCameraPivotPointPosition(point);
            // Only the target angle is reset. The rotation itself is left to UpdateSystem, which
            // turns the pivot there over the following frames.
            rig.ReplaceCameraDelta(rig.cameraStartDelta.value);
        }
    }
}
