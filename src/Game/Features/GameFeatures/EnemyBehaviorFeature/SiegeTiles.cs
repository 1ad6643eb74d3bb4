namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

/// <summary>How enemies share the tiles around a building.</summary>
static class SiegeTiles
{
    /// <summary>From so many enemies on, a tile counts as crowded.</summary>
    public const int Crowd = 3;

    public static bool IsNear(this GameEntity tile, GameEntity building) =>
        tile.hasTileNearBuilding && tile.tileNearBuilding.buildingIds.AsSpan().Contains(building.id.value);

    /// <summary>How many of the enemies have been sent to the tile, or are about to be.</summary>
    public static int CountBoundFor(this IGroup<GameEntity> enemies, GameEntity tile, GameEntity except)
    {
        var tileId = tile.id.value;
        var count = 0;
        foreach (var enemy in enemies)
        {
            var isBound = enemy.targetTileId.value == tileId || enemy.hasRequestMoveToTileId && enemy.requestMoveToTileId.value == tileId;
            if (isBound && enemy != except) count++;
        }
        return count;
    }

    /// <summary>The neighbour beside the building for which the fewest enemies are bound, if they are fewer than the given number.</summary>
    public static GameEntity? FindEmptierNeighbor(this IGroup<GameEntity> enemies, GameEntity tile, GameEntity building, GameEntity except, int fewerThan)
    {
        GameEntity? emptiest = null;
        foreach (var neighbor in GameFeaturesTool.GetTileAllWalkableDirectNeighbors(tile))
        {
            // Land that has not joined yet is walkable, too, but nobody can get there.
            if (!neighbor.isTileEnabled || !neighbor.IsNear(building)) continue;
            var count = enemies.CountBoundFor(neighbor, except);
            if (count < fewerThan) (emptiest, fewerThan) = (neighbor, count);
        }
        return emptiest;
    }
}
