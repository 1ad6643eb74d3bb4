/*
 * Counts down the delay that PlayerInputSystem sets when a finger of a pinch lifts, then moves the
 * zoom's target to one of its ends. Another lift before that starts the delay again.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>A while after a pinch the zoom goes all the way, in or out.</summary>
public sealed class ZoomResetDelayCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> pinched = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraZoomResetDelayCounter, CameraMatcher.CameraZoom,
        CameraMatcher.CameraZoomDistance, CameraMatcher.CameraZoomResetThreshold));

    public void Execute()
    {
        foreach (var rig in pinched.GetEntities())
        {
            rig.cameraZoomResetDelayCounter.value -= Time.deltaTimeCamera;
            if (rig.cameraZoomResetDelayCounter.value > 0) continue;
            // Takes the rig out of the group, so the choice below is made once per delay.
            rig.RemoveCameraZoomResetDelayCounter();
            rig.isCameraZoomResetState = true;
            var full = rig.cameraZoomDistance.value;
            // With a depth of 15 and a threshold of 0.5, a zoom of 9 goes to 15 and one of 6 goes
            // to 0.
            rig.ReplaceCameraZoom(rig.cameraZoom.value / full >= rig.cameraZoomResetThreshold.value ? full : 0);
        }
    }
}
