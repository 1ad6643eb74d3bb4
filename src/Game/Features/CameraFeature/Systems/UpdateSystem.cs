/*
 * Moves the slider and the pivot a share of the remaining way to their targets in each frame, fast
 * at first and slower near the end. Systems that only set targets or the angle get their smooth
 * motion here.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Lets the rig follow its targets.</summary>
public sealed class UpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.CameraZoom, CameraMatcher.CameraSliderPoint, CameraMatcher.CameraSliderPointPosition,
        CameraMatcher.CameraPivotPoint, CameraMatcher.CameraPivotPointPosition, CameraMatcher.CameraDelta));

    public void Execute()
    {
        foreach (var rig in rigs.GetEntities())
        {
            var move = rig.cameraMoveSpeed.value * Time.deltaTimeCamera;
            // Quaternion.Slerp does not limit its amount, so a long frame could turn past the
            // goal: speed 10 and 0.2 s give 2, cut to 1. RotateSystem uses the same speed for the
            // drag, so changing it alters both.
            var turn = Maths.Clamp01(rig.cameraDeltaSpeed.value * Time.deltaTimeCamera);
            var slider = rig.cameraSliderPoint.value;
            var pivot = rig.cameraPivotPoint.value;
            slider.LocalPosition = Maths.Slerp(slider.LocalPosition, rig.cameraSliderPointPosition.value, move);
            pivot.LocalPosition = Maths.Lerp(pivot.LocalPosition, rig.cameraPivotPointPosition.value, move);
            pivot.LocalRotation = Quaternion.Slerp(pivot.LocalRotation, Maths.Euler(rig.cameraAngle.value, rig.cameraDelta.value, 0), turn);
        }
    }
}
