/*
 * Adds the player's drag to the camera's angle. The drag is already the distance of one frame, so
 * it is multiplied by the time scale and not by the frame's length.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

public sealed class RotateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraDelta, CameraMatcher.CameraXAxisMove, CameraMatcher.CameraDeltaSpeed));

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
            rig.ReplaceCameraDelta(CameraTools.Wrap(
                rig.cameraDelta.value + rig.cameraXAxisMove.value * rig.cameraDeltaSpeed.value * CameraTools.SecondsPerUnit * Time.timeScaleCamera));
    }
}
