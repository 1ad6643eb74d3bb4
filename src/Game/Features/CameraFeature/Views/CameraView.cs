using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.CameraFeature.Views;

/// <summary>Makes the battle's camera known to whatever has to face it.</summary>
public class CameraView : CameraEntityLinker
{
    public static Camera? Camera { get; private set; }

    public static event Action<Camera>? OnCameraInit;

    public Camera OwnCamera { get; set; } = null!;

    protected override CameraEntity Init(CameraContext context, CameraEntity entity)
    {
        Camera = OwnCamera;
        OnCameraInit?.Invoke(OwnCamera);
        OwnCamera.Enabled = false;
        return entity;
    }
}
