/*
 * Lets the camera circle by itself on the victory and defeat screens when the player leaves it
 * alone. While the player is in control a timer adds up camera time, and a drag sets it back. When
 * it reaches its limit, a request for cyclic rotation is filed, and the rotation then advances the
 * yaw with a speed that ramps up.
 */
using Engine;
using Game.Runtime.Core;
using static CameraMatcher;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>On the result screen every drag puts off the moment at which the camera circles by itself again.</summary>
public sealed class CyclicRotationActivationTimerResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> dragged = contexts.camera.AllOf(CameraMatcher.Camera, CameraXAxisMove, CameraPlayerControlMoveState);

    public void Execute()
    {
        if (results.IsEmpty) return;
        // A reported move of zero is no drag. Replace also adds the timer to a rig that has none
        // yet.
        foreach (var rig in dragged)
            if (rig.cameraXAxisMove.value != 0) rig.ReplaceCameraCyclicRotationActivationTimer(0);
    }
}

public sealed class CyclicRotationActivationTimerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> waiting = contexts.camera.AllOf(
        CameraMatcher.Camera, CameraPlayerControlMoveState, CameraCyclicRotationActivationTimer);

    public void Execute()
    {
        if (results.IsEmpty) return;
        foreach (var rig in waiting)
        {
            rig.cameraCyclicRotationActivationTimer.value += Time.deltaTimeCamera;
            if (rig.cameraCyclicRotationActivationTimer.value < rig.cameraCyclicRotationActivationTime.value) continue;
            contexts.camera.CreateEntity().AddRequestSetCameraState(CameraMoveStates.CyclicRotation);
            // Counting starts over, so a rig that is still under player control in the next frame
            // does not file a second request.
            rig.cameraCyclicRotationActivationTimer.value = 0;
            // The ramp starts part way: an acceleration time of 2 and a momentum of 0.5 give 1,
            // which is half speed at once.
            rig.ReplaceCameraCyclicRotationElapsedTime(rig.cameraCyclicRotationAccelerationTime.value * MomentumOf(rig));
        }
    }

    /// <summary>The share of full speed with which idle rotation resumes after a drag in its direction.</summary>
    static float MomentumOf(CameraEntity rig)
    {
        var speed = rig.cameraCyclicRotationSpeed.value;
        var drag = rig.hasCameraXAxisMove ? rig.cameraXAxisMove.value : 0;
        // For a speed of 10, a drag of 3 gives 0.3, a drag of 15 is capped at 1, and a drag of -3
        // gives 0 because it goes the other way.
        return speed == 0 || drag >= 0 != speed >= 0 ? 0 : MathF.Min(MathF.Abs(drag / speed), 1);
    }
}

/// <summary>Circles the island, gently at first.</summary>
public sealed class CyclicRotationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> circling = contexts.camera.AllOf(CameraCyclicRotationMoveState, CameraDelta);

    public void Execute()
    {
        foreach (var rig in circling)
        {
            // An existing value is added to, not reset, which keeps the head start from the drag.
            if (rig.hasCameraCyclicRotationElapsedTime) rig.cameraCyclicRotationElapsedTime.value += Time.deltaTimeCamera;
            else rig.AddCameraCyclicRotationElapsedTime(0);
            // The elapsed time grows on past the acceleration time; the clamp holds the speed at
            // its full value.
            var ramp = Maths.Clamp01(rig.cameraCyclicRotationElapsedTime.value / rig.cameraCyclicRotationAccelerationTime.value);
            rig.ReplaceCameraDelta(CameraTools.Wrap(
                rig.cameraDelta.value + rig.cameraCyclicRotationSpeed.value * Time.deltaTimeCamera * ramp));
        }
    }
}
