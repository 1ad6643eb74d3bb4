using Engine;
using Engine.Sound;
using Game.Runtime.Features.CameraFeature;

namespace Content.Battle;

/// <summary>The battle's camera behind the point that it turns about.</summary>
public static class CameraRig
{
    public static readonly Template<CameraRigView> Template = new("CameraRig", Build);

    static CameraRigView Build()
    {
        var root = new SceneObject("CameraRig");
        var pivot = new SceneObject("Pivot", root.Transform);
        var slider = new SceneObject("Slider", pivot.Transform);
        var camera = new SceneObject("Camera", slider.Transform).AddComponent<Camera>();
        // Before the game has begun, the title hides all that it could see.
        (camera.Enabled, camera.Near, camera.Far) = (false, 2, 3000);
        // What lies over the interface is shown by the overlay camera.
        camera.CullingMask = ~(1 << Layers.Ui);
        pivot.AddComponent(new AudioListener(camera));
        var config = Assets.Current.Load<CameraRigConfig>("camera/battle");
        root.AddComponent(new WideView { Camera = camera, Pivot = pivot.Transform, Slider = slider.Transform, Framing = config.Wide });
        return root.AddComponent(new CameraRigView
        {
            _camera = camera,
            _pivot = pivot.Transform,
            _sliderPoint = slider.Transform,
            _config = config,
        });
    }
}
