using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Lifts and lowers the camera a little while it is zoomed in.</summary>
public sealed class PanoramaSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> near = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraZoomInState, CameraMatcher.CameraPan, CameraMatcher.CameraYAxisPan));

    public void Execute()
    {
        if (Time.deltaTimeCamera <= 0) return;
        var reach = CameraTools.SecondsPerUnit / Time.deltaTimeCamera;
        foreach (var rig in near.GetEntities())
            Lead(rig, Math.Clamp(rig.cameraPan.value + rig.cameraYAxisPan.value * reach, 0, rig.cameraPanMaxOffset.value));
    }

    /// <summary>Moves the pan on its way and bends the zoom's direction with it.</summary>
    internal static void Lead(CameraEntity rig, float target)
    {
        rig.ReplaceCameraPan(Maths.Lerp(rig.cameraPan.value, target, rig.cameraPanSpeed.value * Time.deltaTimeCamera));
        rig.cameraForward.value = new(0, rig.cameraPan.value * rig.cameraZoomScale.value, rig.cameraForward.value.Z);
    }
}
