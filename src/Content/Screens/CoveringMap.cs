using Engine;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

namespace Content.Screens;

/// <summary>Switches the map's camera off while its screen is open, so that neither the islands nor their banners are drawn or hit.</summary>
sealed class CoveringMap : Component
{
    Camera? covered;

    protected override void OnEnabled()
    {
        covered = IslandsGearCameraRigView.Camera;
        if (!covered.Exists()) return;
        covered.Enabled = false;

        // Effects over the interface are drawn only through a live camera's stack. This one sees no world.
        var standIn = GetComponent<Camera>() ?? SceneObject.AddComponent(new Camera { Orthographic = true, CullingMask = 0 });
        foreach (var overlay in covered.Stack) standIn.AddToStack(overlay);
    }

    protected override void OnDisabled()
    {
        if (covered.Exists()) covered.Enabled = true;
        covered = null;
    }
}
