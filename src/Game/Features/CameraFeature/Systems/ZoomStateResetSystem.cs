/*
 * Eases the camera towards the zoom that ZoomResetDelayCounterSystem has chosen, at the reset's
 * own speed. The zoom is a length along cameraForward, which PanoramaSystem bends, so a change of
 * pan also shifts the goal.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class ZoomStateResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraTransform, CameraMatcher.CameraZoom, CameraMatcher.CameraZoomResetSpeed, CameraMatcher.CameraZoomResetState));

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
        {
            var camera = rig.cameraTransform.value;
            camera.LocalPosition = Maths.Lerp(
                camera.LocalPosition, rig.cameraForward.value * rig.cameraZoom.value, rig.cameraZoomResetSpeed.value * Time.deltaTimeCamera);
        }
    }
}
