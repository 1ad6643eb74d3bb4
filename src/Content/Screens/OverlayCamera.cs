using System.Numerics;
using Engine;
using Game.Runtime.Features.CameraFeature;

namespace Content.Screens;

/// <summary>The camera of effects that lie over the interface. What it sees at a place of the screen stands at the same numbers in the world.</summary>
public static class OverlayCamera
{
    public static readonly Template<OverlayUiCameraView> Template = new("OverlayCamera", Build);

    static OverlayUiCameraView Build()
    {
        var made = new SceneObject("OverlayCamera");
        made.AddComponent<Centring>();
        var camera = made.AddComponent<Camera>();
        (camera.Orthographic, camera.IsOverlay, camera.CullingMask) = (true, true, 1 << Layers.Ui);
        // Taps leave their marks at depth 0.
        (camera.Near, camera.Far) = (-1000, 1000);
        return made.AddComponent<OverlayUiCameraView>();
    }

    /// <summary>Stays in the middle of the screen while the window changes its shape.</summary>
    sealed class Centring : Component, IFollowWindow
    {
        public void FollowWindow() => Transform.LocalPosition = new Vector3(Screen.Size / 2, 0);

        protected override void OnCreated() => FollowWindow();
    }
}
