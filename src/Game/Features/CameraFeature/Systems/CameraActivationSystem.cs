namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>The battle's camera is on from the start of a battle until the main screen opens.</summary>
public sealed class CameraActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateMain, AppStateMatcher.AppStateGame);
    readonly IGroup<CameraEntity> cameras = contexts.camera.GetGroup(CameraMatcher.Camera);

    public void Execute()
    {
        foreach (var state in starting.GetEntities())
            foreach (var rig in cameras.GetEntities())
                rig.camera.value.Enabled = state.isAppStateGame;
    }
}
