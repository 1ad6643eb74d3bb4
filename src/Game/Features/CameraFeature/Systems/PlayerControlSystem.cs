namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Decides who turns the camera: the player in battle, the camera itself on the result screen until it is touched.</summary>
public sealed class PlayerControlSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(
        AppStateMatcher.AppStateGame, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(
        AppStateMatcher.AppStateGame, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<AppStateEntity> results = contexts.appState.GetCurrent(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<CameraEntity> cameras = contexts.camera.GetGroup(CameraMatcher.Camera);
    readonly IGroup<CameraEntity> circling = contexts.camera.GetGroup(CameraMatcher.AllOf(
        CameraMatcher.Camera, CameraMatcher.CameraCyclicRotationMoveState, CameraMatcher.CameraXAxisMove));

    public void Execute()
    {
        foreach (var state in starting.GetEntities())
            if (state.isAppStateGame) Ask(CameraMoveStates.PlayerControl);
        if (ending.count > 0) Ask(CameraMoveStates.None);
        // After the request above: when a battle gives way to its result, this one decides.
        foreach (var state in starting.GetEntities())
            if (!state.isAppStateGame) Ask(CameraMoveStates.CyclicRotation);
        if (results.count == 0) return;
        foreach (var rig in circling.GetEntities())
        {
            if (rig.cameraXAxisMove.value == 0) continue;
            // The finger may be gone by the next frame, and the camera must circle again even so.
            rig.ReplaceCameraCyclicRotationActivationTimer(0);
            Ask(CameraMoveStates.PlayerControl);
        }
    }

    void Ask(CameraMoveStates state)
    {
        foreach (var _ in cameras.GetEntities()) contexts.camera.CreateEntity().AddRequestSetCameraState(state);
    }
}
