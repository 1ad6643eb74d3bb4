/*
 * Completes the connection of an activated chunk and gives the island the chunk's number for its
 * geometry update.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class SetIslandChunkConnectedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> arrived = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.Activated, GameMatcher.RequestSelfSetIslandChunkConnected));
    readonly IGroup<GameEntity> islands = contexts.game.GetGroup(GameMatcher.Island);

    public void Execute()
    {
        foreach (var chunk in arrived.GetEntities())
        {
            chunk.isRequestSelfSetIslandChunkConnected = false;
            // While this is set, IslandChunkStartMoveSystem passes over the chunk, so another
            // activation does not send it on its way again.
            chunk.isIslandChunkConnectedState = true;
            chunk.isIslandChunkConnectedStateEvent = true;
            foreach (var island in islands.GetEntities()) island.ReplaceIslandUpdateGeometry(chunk.islandChunkNumber.value);
        }
    }
}
