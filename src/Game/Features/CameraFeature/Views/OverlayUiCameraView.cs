/*
 * Puts the overlay camera on the stack of the battle's camera and of the islands' camera, whether
 * they exist already or come later.
 */
using Engine;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

namespace Game.Runtime.Features.CameraFeature;

/// <summary>Draws effects that lie over the interface, on top of whichever camera shows the world.</summary>
public sealed class OverlayUiCameraView : Component
{
    public static Engine.Camera Camera { get; private set; } = null!;

    protected override void OnCreated()
    {
        // Must be set before the first Join, which reads it.
        Camera = GetComponent<Engine.Camera>() ?? throw new InvalidOperationException($"{Name} has no camera");
        if (CameraView.Camera.Exists()) Join(CameraView.Camera);
        if (IslandsGearCameraRigView.Camera.Exists()) Join(IslandsGearCameraRigView.Camera);
        CameraView.OnCameraInit += Join;
        IslandsGearCameraRigView.OnCameraInit += Join;
    }

    /// <summary>
    /// The events are static and outlive this component. A handler left on them would go on adding
    /// this camera to new stacks after its end.
    /// </summary>
    protected override void OnDestroyed()
    {
        CameraView.OnCameraInit -= Join;
        IslandsGearCameraRigView.OnCameraInit -= Join;
    }

    static void Join(Engine.Camera world) => world.AddToStack(Camera);
}
