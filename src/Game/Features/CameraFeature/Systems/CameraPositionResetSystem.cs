/*
 * Puts the rig at its opening view in the frame in which a battle starts, from the box around the
 * chunks that are joined or near.
 */
namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Every battle opens with the same view.</summary>
public sealed class CameraPositionResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> counting = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkBounds)
            .AnyOf(GameMatcher.IslandChunkConnectedState, GameMatcher.IslandChunkInfluence));
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.Camera, CameraMatcher.CameraPivotPoint));

    public void Execute()
    {
        if (starting.count == 0) return;
        foreach (var rig in rigs.GetEntities())
        {
            // Centred over the box, at its lowest point plus the offset: a floor at -3 and an
            // offset of 5 give a height of 2.
            var point = CameraTools.GetFramingPoint(CameraTools.GetIslandBox(counting), rig.cameraHeightOffset.value);
            rig.cameraPivotPoint.value.LocalPosition = point;
            // Keeps the target equal to the place, so nothing pulls the pivot away again.
            rig.ReplaceCameraPivotPointPosition(point);
            rig.ReplaceCameraDelta(rig.cameraStartDelta.value);
        }
    }
}
