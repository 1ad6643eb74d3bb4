using Engine;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>Keeps its object turned to a camera, so that it can be read while the camera goes round.</summary>
public abstract class FacingCamera : Component, ILateStep
{
    /// <summary>Also leans towards the camera's height; otherwise it stays upright.</summary>
    public bool RotateY { get; set; }

    /// <summary>None until the camera's rig has been set up.</summary>
    protected abstract Camera? Target { get; }

    public virtual void LateStep()
    {
        if (Target is not { } camera) return;
        // The readable side of a canvas is the one that its forward axis points away from.
        var away = Transform.Position - camera.Transform.Position;
        if (!RotateY) away.Y = 0;
        if (away != default) Transform.Rotation = Maths.LookRotation(away);
    }
}

/// <summary>For things in the battle.</summary>
public sealed class RotateObjectToCamera : FacingCamera
{
    protected override Camera? Target => CameraView.Camera;
}

/// <summary>A canvas that is also seen and hit through the camera that it faces.</summary>
public abstract class FacingCanvas : FacingCamera
{
    Canvas? canvas;

    public override void LateStep()
    {
        if (canvas != null) canvas.WorldCamera = Target;
        base.LateStep();
    }

    protected override void OnStart() => canvas = GetComponent<Canvas>();
}

/// <summary>For canvases in the battle.</summary>
public sealed class RotateCanvasToCamera : FacingCanvas
{
    protected override Camera? Target => CameraView.Camera;
}

/// <summary>For canvases on the island map.</summary>
public sealed class RotateCanvasToIslandsGearCameraView : FacingCanvas
{
    protected override Camera? Target => IslandsGearCameraRigView.Camera;
}
