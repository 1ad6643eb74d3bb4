/*
 * Sorts cameras into zoomed in and zoomed out, which decides whether PanoramaSystem or
 * PanoramaResetSystem leads their pan.
 */
namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class ZoomStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraZoom, CameraMatcher.CameraZoomScale, CameraMatcher.CameraZoomResetThreshold));

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
        {
            rig.isCameraZoomInState = rig.cameraZoom.value * rig.cameraZoomScale.value >= rig.cameraZoomResetThreshold.value;
            // Reads the out flag of the last run, so it must stand before the next line. Both
            // flags are false when the camera has just left the zoomed-in state.
            if (!rig.isCameraZoomOutState && !rig.isCameraZoomInState) rig.ReplaceCameraPan(0);
            rig.isCameraZoomOutState = !rig.isCameraZoomInState;
        }
    }
}
