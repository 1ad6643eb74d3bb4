using Ecs;
using Engine;
using Engine.Sound;
using Game.Runtime.Features.AppStateFeature;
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
        root.AddComponent(new WideView { Camera = camera, Config = config });
        return root.AddComponent(new CameraRigView
        {
            _camera = camera,
            _pivot = pivot.Transform,
            _sliderPoint = slider.Transform,
            _config = config,
        });
    }

    /// <summary>
    /// In a wide window the island stands larger and lower, whatever the game does with the rig's parts, and on the result screens
    /// small enough to be seen whole between the ribbon and the rewards.
    /// </summary>
    sealed class WideView : Component, IStep
    {
        const float Seconds = 1, ResultZoom = .84f, ResultLift = -3;

        readonly IGroup<AppStateEntity> results =
            Contexts.sharedInstance.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
        float share = 1;

        public Camera Camera { get; set; } = null!;
        public CameraRigConfig Config { get; set; } = null!;

        public void Step()
        {
            share = Maths.MoveTowards(share, results.IsEmpty ? 1 : 0, Clock.UnscaledDelta / Seconds);
            var shown = Maths.Smooth(share);
            Camera.WideZoom = Maths.Lerp(ResultZoom, Config.WideZoom, shown);
            Transform.LocalPosition = new(0, Maths.Lerp(ResultLift, Config.WideLift, shown) * Screen.Wideness, 0);
        }
    }
}
