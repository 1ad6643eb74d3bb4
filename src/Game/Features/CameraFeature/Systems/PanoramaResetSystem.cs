/*
 * Leads the pan of zoomed-out cameras back to 0 with the same easing that PanoramaSystem uses
 * while zoomed in.
 */
namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class PanoramaResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> far = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.CameraZoomOutState, CameraMatcher.CameraPan));

    public void Execute()
    {
        foreach (var rig in far.GetEntities()) PanoramaSystem.Lead(rig, 0);
    }
}
