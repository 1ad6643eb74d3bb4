/*
 * When victory or defeat starts, creates an entity for each rig that holds the start, the end and
 * the timer of a pivot move. MoveFinalScreenSystem carries the move out and destroys the entity.
 */
namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>When the battle is decided the camera sets out for a view of the whole island.</summary>
public sealed class FinalScreenUpdateBoundsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateDefeat, AppStateMatcher.AppStateVictory);
    readonly IGroup<GameEntity> chunks = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkBounds));
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.CameraRig, CameraMatcher.CameraPivotPointPosition));

    public void Execute()
    {
        if (starting.count == 0) return;
        // The box takes in chunks that are not connected yet, which UpdateBoundsSystem leaves out.
        var island = CameraTools.GetIslandBox(chunks);
        foreach (var rig in rigs.GetEntities())
        {
            var move = contexts.camera.CreateEntity();
            move.AddCameraPivotPositionSwitchTimer(0);
            // The start is the rig's present target, not the pivot's actual place, because
            // MoveFinalScreenSystem writes that same target.
            move.AddCameraPivotPositionSwitchStartPoint(rig.cameraPivotPointPosition.value);
            move.AddCameraPivotPositionSwitchEndPoint(CameraTools.GetFramingPoint(island, rig.cameraHeightOffsetFinalScreen.value));
        }
    }
}
