/*
 * Adds the pinch to the zoom's target and eases the camera along cameraForward to the resulting
 * depth.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class ZoomSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraZoom, CameraMatcher.CameraYAxisMove, CameraMatcher.CameraZoomSense, CameraMatcher.CameraZoomDistance));

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
        {
            var full = rig.cameraZoomDistance.value;
            rig.ReplaceCameraZoom(Math.Clamp(rig.cameraZoom.value + rig.cameraYAxisMove.value * rig.cameraZoomSense.value, 0, full));
            // Slow motion adds depth without touching the zoom itself. With a full depth of 15, a
            // modifier of 0.8 and a zoom of 3 this is 15 - 12 + 3 = 6; at modifier 1 it is 3
            // again.
            var depth = full - full * rig.cameraZoomDistanceOffsetModifier.value + rig.cameraZoom.value;
            var camera = rig.cameraTransform.value;
            camera.LocalPosition = Maths.Lerp(camera.LocalPosition, rig.cameraForward.value * depth, rig.cameraZoomSpeed.value * Time.deltaTimeCamera);
        }
    }
}
