using Engine;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>
/// The battle camera's settings. Angles in degrees, distances in world units, speeds as shares of the remaining distance per second.
/// </summary>
public sealed class CameraRigConfig : ConfigurationAsset, IValidated
{
    [Range(10, 120)] public float FieldOfView = 65;
    public float Angle = 50;
    public float Delta = 30;
    public float DeltaSpeed = 5;
    public float MoveSpeed = 5;

    /// <summary>From the island's lowest point up to the point that the camera looks at.</summary>
    public float HeightOffset;
    public float HeightOffsetFinalScreen;
    [Positive] public float HeightOffsetSwitchTime = 1;

    /// <summary>Islands from the narrowest to the widest are seen from the nearest to the farthest distance.</summary>
    public float IslandWidthMin;
    public float IslandWidthMax;
    [Positive] public float DistanceMin;
    [Positive] public float DistanceMax;
    public float ZoomDistanceOffset;
    public float ZoomSense = 1;
    public float ZoomSpeed = 1;
    [Range(0, 1)] public float ZoomResetThreshold = 0.5f;
    public float ZoomResetSpeed = 1;
    public float ZoomResetDelay = 0.5f;
    public float CycleRotationSpeed = 18;
    public float CycleRotationActivationTime = 2;
    [Positive] public float CycleRotationAccelerationTime = 2;
    public float CameraPanMaxOffset = 1;

    /// <summary>How much larger, and how much lower, the island stands in a wide window, where neither the width nor the interface limits it.</summary>
    [Positive] public float WideZoom = 1;
    public float WideLift;
    public float PanoramaSpeed = 1;

    public void Validate(AssetReport report)
    {
        report.Expect(IslandWidthMin < IslandWidthMax, "expected less than IslandWidthMax", nameof(IslandWidthMin));
        report.Expect(ZoomDistanceOffset < DistanceMin / 2 || ZoomDistanceOffset > DistanceMax / 2,
            "half of a possible distance leaves nothing to zoom", nameof(ZoomDistanceOffset));
    }

    public void ApplyEntity(CameraEntity rig)
    {
        rig.ReplaceCameraFieldOfView(FieldOfView);
        rig.ReplaceCameraAngle(Angle);
        rig.ReplaceCameraDelta(Delta);
        rig.ReplaceCameraStartDelta(Delta);
        rig.ReplaceCameraDeltaSpeed(DeltaSpeed);
        rig.ReplaceCameraMoveSpeed(MoveSpeed);
        rig.ReplaceCameraHeightOffset(HeightOffset);
        rig.ReplaceCameraHeightOffsetFinalScreen(HeightOffsetFinalScreen);
        rig.ReplaceCameraHeightOffsetSwitchTime(HeightOffsetSwitchTime);
        rig.ReplaceCameraIslandWidthBounds(IslandWidthMin, IslandWidthMax);
        rig.ReplaceCameraDistanceBounds(DistanceMin, DistanceMax);
        rig.ReplaceCameraCyclicRotationAccelerationTime(CycleRotationAccelerationTime);
        rig.ReplaceCameraCyclicRotationSpeed(CycleRotationSpeed);
        rig.ReplaceCameraCyclicRotationActivationTime(CycleRotationActivationTime);
        rig.ReplaceCameraZoomDistanceOffset(ZoomDistanceOffset);
        rig.ReplaceCameraZoomDistanceOffsetModifier(1);
        rig.ReplaceCameraZoomSense(ZoomSense);
        rig.ReplaceCameraZoomSpeed(ZoomSpeed);
        rig.ReplaceCameraZoomResetThreshold(ZoomResetThreshold);
        rig.ReplaceCameraZoomResetSpeed(ZoomResetSpeed);
        rig.ReplaceCameraZoomResetDelay(ZoomResetDelay);
        rig.ReplaceCameraPanMaxOffset(CameraPanMaxOffset);
        rig.ReplaceCameraPanSpeed(PanoramaSpeed);
        rig.ReplaceCameraForward(new(0, 0, 1));
    }
}
