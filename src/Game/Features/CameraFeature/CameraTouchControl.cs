/*
 * Turns touches into camera movement. PlayerInputSystem writes each frame's finger movement into
 * components on the rig; RotateSystem adds the sideways part to the delta, ZoomSystem takes the
 * pinch, and the panorama systems use the upright part to raise or lower the pan.
 * PlayerControlSystem decides who may move the rig, but only by creating requests that
 * SetCameraStateSystem serves. The rotation itself is applied later, when UpdateSystem follows the
 * delta.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static CameraMatcher;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>Decides who turns the camera: the player in battle, the camera itself on the result screen until it is touched.</summary>
public sealed class PlayerControlSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(
        AppStateMatcher.AppStateGame, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(
        AppStateMatcher.AppStateGame, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> cameras = contexts.camera.AllOf(CameraMatcher.Camera);
    /// <summary>
    /// A rig drops out of this group as soon as the request for player control is served, so one
    /// drag takes over only once.
    /// </summary>
    readonly IGroup<CameraEntity> circling = contexts.camera.AllOf(CameraMatcher.Camera, CameraCyclicRotationMoveState, CameraXAxisMove);

    public void Execute()
    {
        foreach (var state in starting)
            if (state.isAppStateGame) Ask(CameraMoveStates.PlayerControl);
        if (!ending.IsEmpty) Ask(CameraMoveStates.None);
        // Must follow the request above: when a battle ends and its result starts in one frame, this one wins.
        foreach (var state in starting)
            if (!state.isAppStateGame) Ask(CameraMoveStates.CyclicRotation);
        if (results.IsEmpty) return;
        foreach (var rig in circling)
        {
            // PlayerInputSystem runs after this system, so the value here is the movement read in
            // the previous frame.
            if (rig.cameraXAxisMove.value == 0) continue;
            // The finger may be gone by the next frame, and the camera must circle again even so.
            rig.ReplaceCameraCyclicRotationActivationTimer(0);
            Ask(CameraMoveStates.PlayerControl);
        }
    }

    /// <summary>
    /// Creates one request per camera, though serving one sets all rigs; without a camera no
    /// request is left behind.
    /// </summary>
    void Ask(CameraMoveStates state)
    {
        foreach (var _ in cameras) contexts.camera.CreateEntity().AddRequestSetCameraState(state);
    }
}

/// <summary>Reads one finger as turning and panning, two as a pinch.</summary>
public sealed class PlayerInputSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A fixed step for each frame of a pinch: only its direction counts, not its speed. With a
    /// zoom sense of 1, a zoom distance of 30 is crossed in a single frame.
    /// </summary>
    const float PinchStep = 100;

    readonly IGroup<CameraEntity> cameras = contexts.camera.AllOf(CameraMatcher.Camera);

    public void Execute()
    {
        foreach (var rig in cameras)
            switch (Touches.Count)
            {
                case 1:
                    var finger = Touches.Get(0);
                    // A finger that rests, lands or lifts counts as no movement, which stops the
                    // turning while it stays down.
                    var way = finger.Phase == TouchPhase.Moved ? finger.Delta : Vector2.Zero;
                    rig.ReplaceCameraXAxisMove(way.X);
                    rig.ReplaceCameraYAxisPan(-way.Y);
                    // ZoomSystem matches only rigs that have this component, so it must exist even
                    // before the first pinch.
                    if (!rig.hasCameraYAxisMove) rig.AddCameraYAxisMove(0);
                    break;
                case 2 when Touches.Get(0).Phase == TouchPhase.Moved && Touches.Get(1).Phase == TouchPhase.Moved:
                    rig.ReplaceCameraYAxisMove(IsSpreading(Touches.Get(0), Touches.Get(1)) ? PinchStep : -PinchStep);
                    break;
                // Lifting either finger starts the delay anew, after which
                // ZoomResetDelayCounterSystem completes the zoom.
                case 2 when Touches.Get(0).Phase == TouchPhase.Ended || Touches.Get(1).Phase == TouchPhase.Ended:
                    rig.ReplaceCameraZoomResetDelayCounter(rig.cameraZoomResetDelay.value);
                    break;
                // Also taken by three or more fingers, and by two of which one rests while none
                // lifts.
                default:
                    rig.ReplaceCameraXAxisMove(0);
                    rig.ReplaceCameraYAxisMove(0);
                    rig.ReplaceCameraYAxisPan(0);
                    break;
            }
    }

    /// <summary>
    /// Compares the present gap with the one before both deltas. Fingers at 0 and 10 that moved by
    /// -1 and 1 were at 1 and 9: 100 is more than 64, so they spread. An equal gap counts as
    /// closing.
    /// </summary>
    static bool IsSpreading(in Touch a, in Touch b) =>
        Vector2.DistanceSquared(a.Position, b.Position) > Vector2.DistanceSquared(a.Position - a.Delta, b.Position - b.Delta);
}

/// <summary>
/// A finger's delta already covers the whole frame, so it is multiplied by a fixed time and not by
/// the frame's. A move of 10 at speed 5 turns by 10 * 5 * 0.05 = 2.5 degrees, and from 359 Wrap
/// gives 1.5. A time scale of 0 holds the angle.
/// </summary>
public sealed class RotateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.AllOf(CameraDelta, CameraXAxisMove, CameraDeltaSpeed);

    public void Execute()
    {
        foreach (var rig in rigs)
            rig.ReplaceCameraDelta(CameraTools.Wrap(
                rig.cameraDelta.value + rig.cameraXAxisMove.value * rig.cameraDeltaSpeed.value * CameraTools.SecondsPerUnit * Time.timeScaleCamera));
    }
}

/// <summary>Lifts and lowers the camera a little while it is zoomed in.</summary>
public sealed class PanoramaSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> near = contexts.camera.AllOf(CameraZoomInState, CameraPan, CameraYAxisPan);

    public void Execute()
    {
        // Stopped time would make the next line divide by zero.
        if (Time.deltaTimeCamera <= 0) return;
        // Lead multiplies by the frame's time again, which cancels this division: until the clamp
        // takes hold, a drag shifts the pan by the same amount at any frame rate.
        var reach = CameraTools.SecondsPerUnit / Time.deltaTimeCamera;
        foreach (var rig in near)
            Lead(rig, Math.Clamp(rig.cameraPan.value + rig.cameraYAxisPan.value * reach, 0, rig.cameraPanMaxOffset.value));
    }

    /// <summary>Moves the pan towards its target and tilts the zoom direction with it.</summary>
    internal static void Lead(CameraEntity rig, float target)
    {
        rig.ReplaceCameraPan(Maths.Lerp(rig.cameraPan.value, target, rig.cameraPanSpeed.value * Time.deltaTimeCamera));
        // Uses the pan just replaced. ZoomSystem multiplies this direction by the depth, so the
        // same pan lifts the camera higher the further it is zoomed in.
        rig.cameraForward.value = new(0, rig.cameraPan.value * rig.cameraZoomScale.value, rig.cameraForward.value.Z);
    }
}

/// <summary>
/// Leads the pan back to zero while the rig is zoomed out, where drags no longer reach it.
/// </summary>
public sealed class PanoramaResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> far = contexts.camera.AllOf(CameraZoomOutState, CameraPan);

    public void Execute()
    {
        foreach (var rig in far) PanoramaSystem.Lead(rig, 0);
    }
}
