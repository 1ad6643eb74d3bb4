namespace Game.Runtime.Features.CameraFeature.Systems;

/// <summary>A phase ends when its chunk has joined; the camera stays where it was led.</summary>
public sealed class CameraPhaseDestroySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> joined = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkConnectedStateEvent));
    readonly IGroup<CameraEntity> phases = contexts.camera.GetGroup(CameraMatcher.AllOf(CameraMatcher.CameraPhase, CameraMatcher.CameraPhaseNumber));

    public void Execute()
    {
        foreach (var chunk in joined.GetEntities())
            foreach (var phase in phases.GetEntities())
                if (phase.cameraPhaseNumber.value == chunk.islandChunkNumber.value) phase.Destroy();
    }
}
