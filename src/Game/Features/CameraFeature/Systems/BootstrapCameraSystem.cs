/*
 * Serves each request to initialize the camera by linking the scene's rig to the camera context,
 * then marks the bootstrap entities as complete.
 */
using Engine;
using Game.Runtime.Features.CameraFeature.Views;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Links the scene's rig. A scene without one starts all the same.</summary>
public sealed class BootstrapCameraSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<CameraEntity> requests = contexts.camera.GetGroup(CameraMatcher.RequestInitializeCameraRig);
    readonly IGroup<AppStateEntity> bootstraps = contexts.appState.GetGroup(AppStateMatcher.Bootstrap);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // The request is used up before the work, so it is served only once.
            request.Destroy();
            Scene.Current.Find<CameraRigView>()?.Ctor(contexts.camera);
            foreach (var bootstrap in bootstraps.GetEntities()) bootstrap.isBootstrapCameraComplete = true;
        }
    }
}
