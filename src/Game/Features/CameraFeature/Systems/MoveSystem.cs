/*
 * Reads the phases that UpdateBoundsSystem begins and blends from their start values to their
 * targets. The progress of the chunk's influence sets the pace, not a clock of its own. The
 * results are targets for the rig, which UpdateSystem follows.
 */
using Engine;

namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>Widens the view in step with the chunk that drifts in.</summary>
public sealed class MoveSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// BeginPhase does not set Activated itself; a phase has no effect on the view until it carries
    /// it.
    /// </summary>
    readonly IGroup<CameraEntity> phases = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.CameraPhase, CameraMatcher.Activated));
    readonly IGroup<CameraEntity> rigs = contexts.camera.GetGroup(CameraMatcher.CameraRig);
    readonly IGroup<GameEntity> coming = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkInfluence, GameMatcher.IslandChunkInfluenceProgress));

    public void Execute()
    {
        foreach (var phase in phases.GetEntities())
        {
            // Without its chunk a phase writes nothing, and the rig keeps its last targets.
            if (Find(phase.cameraPhaseNumber.value) is not { } chunk) continue;
            var progress = chunk.islandChunkInfluenceProgress.value;
            // Both distances are places on the slider's Z axis and so negative: from -20 to -30, a
            // progress of 0.5 gives -25.
            var distance = Maths.Lerp(phase.cameraSliderPointDistance.value, phase.cameraSliderPointDistanceTarget.value, progress);
            var pivot = Maths.Slerp(phase.cameraPivotPointPosition.value, phase.cameraPivotPointPositionTarget.value, progress);
            foreach (var rig in rigs.GetEntities())
            {
                rig.ReplaceCameraSliderPointPosition(new(0, 0, distance));
                rig.ReplaceCameraPivotPointPosition(pivot);
            }
        }
    }

    GameEntity? Find(int number)
    {
        foreach (var chunk in coming.GetEntities())
            if (chunk.islandChunkNumber.value == number) return chunk;
        return null;
    }
}
