/*
 * Sets TileConnected on the tiles whose chunk number matches a chunk that starts to connect, and
 * clears it when the chunk disconnects.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class SetTileConnectedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber)
        .AnyOf(GameMatcher.IslandChunkConnectingStateEvent, GameMatcher.IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.IslandChunkNumber));

    public void Execute()
    {
        // The connecting event gives the value, so a chunk that is here for its disconnect alone
        // writes false.
        foreach (var chunk in changed.GetEntities())
            foreach (var tile in tiles.GetEntities())
                if (tile.islandChunkNumber.value == chunk.islandChunkNumber.value) tile.isTileConnected = chunk.isIslandChunkConnectingStateEvent;
    }
}
