/*
 * Adds the circling speed to the camera's angle, scaled by a ramp that grows with the time spent
 * circling. UpdateSystem then turns the pivot towards that angle.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Circles the island, gently at first.</summary>
public sealed class CyclicRotationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> circling = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraCyclicRotationMoveState, CameraMatcher.CameraDelta));

    public void Execute()
    {
        foreach (var rig in circling.GetEntities())
        {
            // A time that is already there is continued, so the value
            // CyclicRotationActivationTimerSystem has put in sets the starting speed.
            if (rig.hasCameraCyclicRotationElapsedTime) rig.cameraCyclicRotationElapsedTime.value += Time.deltaTimeCamera;
            else rig.AddCameraCyclicRotationElapsedTime(0);
            // With 2 s of acceleration, 0.5 s gives a quarter of the speed, and from 2 s on it
            // stays at full speed.
            var ramp = Maths.Clamp01(rig.cameraCyclicRotationElapsedTime.value / rig.cameraCyclicRotationAccelerationTime.value);
            rig.ReplaceCameraDelta(CameraTools.Wrap(
                rig.cameraDelta.value + rig.cameraCyclicRotationSpeed.value * Time.deltaTimeCamera * ramp));
        }
    }
}
