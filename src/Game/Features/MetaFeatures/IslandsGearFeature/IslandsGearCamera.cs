/*
 * Switches the map's camera with the application state and moves it to fit the selected island. A
 * newly selected island gives the rig a target position, and the last system brings the camera
 * closer to it pass by pass. The target is set ahead of that step, so the camera sets out in the
 * same pass.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandsGearFeature;

/// <summary>The map's camera is on from the start of Bootstrap or Main until a battle's own takes over.</summary>
public sealed class CameraActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(
        AppStateMatcher.AppStateBootstrap, AppStateMatcher.AppStateMain, AppStateMatcher.AppStateGame);
    readonly IGroup<MetaEntity> rigs = contexts.meta.AllOf(IslandsGearCameraRig);

    public void Execute()
    {
        foreach (var state in starting)
            foreach (var rig in rigs)
            {
                // ActivationSystem, earlier in the pass, enables the rig for Main alone; this
                // later call is what keeps it enabled when Bootstrap starts.
                rig.SetGearEnabled(!state.isAppStateGame);
                rig.islandsGearCameraRig.value.Enabled = !state.isAppStateGame;
            }
    }
}

public sealed class CameraRigSetTargetDistanceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> selected = contexts.meta.AllOf(Island, IslandMapBoundsData, SelectedEvent);
    readonly IGroup<MetaEntity> rigs = contexts.meta.AllOf(IslandsGearCameraRigData, IslandsGearCameraRigTargetDistance);

    public void Execute()
    {
        foreach (var island in selected)
            foreach (var rig in rigs)
            {
                // The width is held to the config's range: by its defaults, a width of 35 gives
                // distance 35 and one of 80 gives 50.
                var distance = rig.islandsGearCameraRigData.value.DistanceFor(island.islandMapBoundsData.width);
                rig.ReplaceIslandsGearCameraRigTargetDistance(new(0, 0, -distance));
            }
    }
}

public sealed class CameraRigTargetDistanceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> rigs = contexts.meta.AllOf(IslandsGearCameraRigTransform, IslandsGearCameraRigData, IslandsGearCameraRigTargetDistance);

    public void Execute()
    {
        foreach (var rig in rigs)
        {
            var camera = rig.islandsGearCameraRigTransform.value;
            // Held to 1 so that a long frame ends on the target instead of beyond it: speed 3 over
            // half a second would give 1.5.
            var share = Maths.Clamp01(rig.islandsGearCameraRigData.value.cameraSpeed * Time.deltaTimeCamera);
            camera.LocalPosition = Vector3.Lerp(camera.LocalPosition, rig.islandsGearCameraRigTargetDistance.value, share);
        }
    }
}
