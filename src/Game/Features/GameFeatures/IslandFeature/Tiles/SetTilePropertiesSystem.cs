/*
 * Links tiles and buildings when the island has loaded. A tile with a building gets that
 * building's id, its free neighbours collect the id in a list, and each new link also becomes a
 * pair entity of its own.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>Tells each tile which building stands on it or beside it, corners included.</summary>
public sealed class SetTilePropertiesSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.GetGroup(GameMatcher.IslandLoadedEvent);
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Node, GameMatcher.Tile, GameMatcher.Id));
    readonly IGroup<GameEntity> buildings = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Building, GameMatcher.BuildingData, GameMatcher.Id));

    public void Execute()
    {
        if (loaded.count == 0) return;
        foreach (var tile in tiles.GetEntities())
            foreach (var building in buildings.GetEntities())
            {
                // A negative buildingIndex stands for a tile without a building and skips the
                // search in nodeIndexes.
                if (tile.node.value.buildingIndex < 0 || !building.buildingData.value.nodeIndexes.Contains(tile.node.value.index)) continue;
                tile.AddTileUnderBuilding(building.id.value);
                foreach (var neighbor in tile.node.value.neighbors)
                    if (GameFeaturesTool.TryGetTileById(neighbor, out var near, tiles) && near.node.value.buildingIndex < 0) Pair(near, building.id.value);
            }
    }

    void Pair(GameEntity tile, int building)
    {
        var known = tile.hasTileNearBuilding ? tile.tileNearBuilding.buildingIds : [];
        if (known.Contains(building)) return;
        // Builds a new list with the id at the end: a tile that knows building 4 and meets
        // building 9 ends up with 4 and 9, and with one pair entity for each.
        tile.ReplaceTileNearBuilding([.. known, building]);
        var pair = contexts.game.CreateEntity();
        pair.AddBuildingTilePair(building, tile.id.value);
        pair.isGameCleanup = true;
    }
}
