/*
 * Completes a disconnection: sets the state and its event, then switches the chunk's collider off
 * and puts it at its side position.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class SetIslandChunkDisconnectedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> leaving = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkMovableGeometry, GameMatcher.IslandChunkSidePosition,
        GameMatcher.RequestSelfSetIslandChunkDisconnected));

    public void Execute()
    {
        foreach (var chunk in leaving.GetEntities())
        {
            chunk.isRequestSelfSetIslandChunkDisconnected = false;
            chunk.isIslandChunkDisconnected = true;
            chunk.isIslandChunkDisconnectedEvent = true;
            // The first chunk keeps its collider and its place, because it is the ground that is
            // there from the start.
            if (chunk.islandChunkNumber.value == IslandChunkExtensions.FirstChunk) continue;
            chunk.SetSolid(false);
            chunk.PlaceAt(chunk.islandChunkSidePosition.value);
        }
    }
}
