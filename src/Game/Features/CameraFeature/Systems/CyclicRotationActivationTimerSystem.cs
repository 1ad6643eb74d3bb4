/*
 * On a result screen, waits out the pause after the player has taken over the camera, then hands
 * it back to the circling. PlayerControlSystem sets the timer to 0 at the touch, and the request
 * made here reaches the camera through SetCameraStateSystem.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class CyclicRotationActivationTimerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> waiting = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.Camera, CameraMatcher.CameraPlayerControlMoveState, CameraMatcher.CameraCyclicRotationActivationTimer));

    public void Execute()
    {
        if (results.count == 0) return;
        foreach (var rig in waiting.GetEntities())
        {
            rig.cameraCyclicRotationActivationTimer.value += Time.deltaTimeCamera;
            if (rig.cameraCyclicRotationActivationTimer.value < rig.cameraCyclicRotationActivationTime.value) continue;
            contexts.camera.CreateEntity().AddRequestSetCameraState(CameraMoveStates.CyclicRotation);
            rig.cameraCyclicRotationActivationTimer.value = 0;
            // CyclicRotationSystem divides this by the same acceleration time, so its ramp begins
            // at the momentum: with 2 s and a momentum of 0.5, it starts 1 s in, at half speed.
            rig.ReplaceCameraCyclicRotationElapsedTime(rig.cameraCyclicRotationAccelerationTime.value * MomentumOf(rig));
        }
    }

    /// <summary>The share of its full speed with which the camera goes on, when the last drag went its way.</summary>
    static float MomentumOf(CameraEntity rig)
    {
        var speed = rig.cameraCyclicRotationSpeed.value;
        var drag = rig.hasCameraXAxisMove ? rig.cameraXAxisMove.value : 0;
        // At speed 10, a drag of 4 gives 0.4, 25 is cut to 1, and -4 gives 0. The test for speed 0
        // comes first and keeps the division from running.
        return speed == 0 || drag >= 0 != speed >= 0 ? 0 : MathF.Min(MathF.Abs(drag / speed), 1);
    }
}
