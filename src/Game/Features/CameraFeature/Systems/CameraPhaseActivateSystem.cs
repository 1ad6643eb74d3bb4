/*
 * Switches camera phases by number: when a chunk comes near, the phases with its number are
 * activated and the others switched off.
 */
namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>The camera follows the chunk that came near last.</summary>
public sealed class CameraPhaseActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> coming = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkInfluenceEvent));
    readonly IGroup<CameraEntity> phases = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.CameraPhase, CameraMatcher.CameraPhaseNumber));

    public void Execute()
    {
        // Each chunk sets all phases anew, so of several in one frame the last one visited
        // decides.
        foreach (var chunk in coming.GetEntities())
            foreach (var phase in phases.GetEntities())
                phase.isActivated = phase.cameraPhaseNumber.value == chunk.islandChunkNumber.value;
    }
}
