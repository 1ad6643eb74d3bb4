/*
 * Sets TileEnabled on a chunk's tiles when it has connected, clears it on a disconnect, and then
 * asks for the highlights to be refreshed.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>Tiles can be walked on and tapped from the moment their chunk joins.</summary>
public sealed class SetTileEnabledSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber)
        .AnyOf(GameMatcher.IslandChunkConnectedStateEvent, GameMatcher.IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.IslandChunkNumber));

    public void Execute()
    {
        foreach (var chunk in changed.GetEntities())
        {
            foreach (var tile in tiles.GetEntities())
                if (tile.islandChunkNumber.value == chunk.islandChunkNumber.value) tile.isTileEnabled = chunk.isIslandChunkConnectedStateEvent;
            // Made after the tile loop, so the flags are up to date when
            // UpdateTilesHighlightSystem looks for tiles it can light.
            contexts.game.CreateEntity().isRequestUpdateTileHighlightSelectable = true;
        }
    }
}
