namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Phases and moves of a battle end with its result screen, or with the battle itself when it is left.</summary>
public sealed class CameraPhaseResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(
        AppStateMatcher.AppStateDefeat, AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateGameRestartEvent, AppStateMatcher.AppStateGameAbortEvent);
    readonly IGroup<CameraEntity> moves = contexts.camera.GetGroup(CameraMatcher.AnyOf(
        CameraMatcher.CameraPhase, CameraMatcher.CameraPivotPositionSwitchTimer));

    public void Execute()
    {
        if (ending.count == 0) return;
        foreach (var move in moves.GetEntities()) move.Destroy();
    }
}
