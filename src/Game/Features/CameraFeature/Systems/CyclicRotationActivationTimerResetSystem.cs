namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>On the result screen every drag puts off the moment at which the camera circles by itself again.</summary>
public sealed class CyclicRotationActivationTimerResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> dragged = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.Camera, CameraMatcher.CameraXAxisMove, CameraMatcher.CameraPlayerControlMoveState));

    public void Execute()
    {
        if (results.count == 0) return;
        foreach (var rig in dragged.GetEntities())
            if (rig.cameraXAxisMove.value != 0) rig.ReplaceCameraCyclicRotationActivationTimer(0);
    }
}
