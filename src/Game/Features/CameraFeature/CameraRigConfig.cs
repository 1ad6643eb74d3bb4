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
    [Positive] public float CameraPanMaxOffset = 1;
    public float PanoramaSpeed = 1;

    /// <summary>Where the island stands in a window that is wider than the upright strip.</summary>
    public WideFraming Wide = new();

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

/// <summary>
/// The room that the interface leaves to the island, in units of the interface from the window's edges. The island is shown as
/// large as it fits.
/// </summary>
public sealed class WideFraming
{
    public float Top = 60;
    public float Bottom = 24;
    public float Side = 76;

    /// <summary>The squads' cards cut off the lower left corner, so far along both edges.</summary>
    public float Squads = 475;

    /// <summary>Land that waits may lie across an edge: the next one is counted as if it lay at this share of its way.</summary>
    [Range(0, 1)] public float Waiting = .6f;

    /// <summary>On the result screens: below the ribbon and its hint, and above the rewards or the buttons.</summary>
    public float VictoryTop = 270;
    public float VictoryBottom = 300;
    public float DefeatTop = 240;
    public float DefeatBottom = 140;

    /// <summary>World units between the upper and the lower edge at least, however small the island is.</summary>
    [Positive] public float LeastHeight = 40;

    /// <summary>How fast the view makes room for what comes into it, as a share of the remaining way per second.</summary>
    [Positive] public float Speed = 2;

    /// <summary>How fast it comes closer again, and makes room for land that still waits.</summary>
    [Positive] public float CalmSpeed = .2f;
}
