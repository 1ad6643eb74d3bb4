using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Turns with the finger: the same way for the same drag, however many frames it takes.</summary>
public sealed class RotateSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>How long the camera turns at its speed for each unit of the way.</summary>
    const float SecondsPerUnit = 0.05f;

    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraDelta, CameraMatcher.CameraXAxisMove, CameraMatcher.CameraDeltaSpeed));

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
            rig.ReplaceCameraDelta(CameraTools.Wrap(
                rig.cameraDelta.value + rig.cameraXAxisMove.value * rig.cameraDeltaSpeed.value * SecondsPerUnit * Time.timeScaleCamera));
    }
}
