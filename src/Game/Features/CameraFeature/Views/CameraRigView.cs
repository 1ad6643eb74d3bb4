/*
 * Marks the camera's entity as a rig and adds the slider and the configured values, after the base
 * class has added the camera, pivot and mixer.
 */
using Engine;

namespace Game.Runtime.Features.CameraFeature;

public sealed class CameraRigView : CameraView
{
    public Transform _sliderPoint = null!;
    public CameraRigConfig _config = null!;

    protected override CameraEntity Init(CameraContext context, CameraEntity entity)
    {
        base.Init(context, entity);
        entity.isCameraRig = true;
        entity.AddCameraSliderPoint(_sliderPoint);
        entity.AddCameraPhaseNumber(0);
        _config.ApplyEntity(entity);
        return entity;
    }
}
