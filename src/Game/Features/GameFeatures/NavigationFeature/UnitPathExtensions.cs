using System.Numerics;
using GameUtilities.Runtime;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>Writes a unit's tile path and the destination of its agent.</summary>
static class UnitPathExtensions
{
    /// <summary>The tiles from the unit's own to another one, if both are in the group and a path joins them.</summary>
    public static IReadOnlyList<GameEntity>? FindPath(this IGroup<GameEntity> tiles, GameEntity unit, int tileId) =>
        tiles.Find(unit.currentTileId.value) is { } start && tiles.Find(tileId) is { } end ? GameFeaturesTool.GetPath(start, end) : null;

    /// <summary>Gives the unit an empty path and returns it to be filled.</summary>
    public static List<int> BeginPath(this GameEntity unit)
    {
        if (!unit.hasTilesIdsPathStore) unit.AddTilesIdsPathStore(new(16));
        var path = unit.tilesIdsPathStore.value;
        path.Clear();
        unit.ReplaceTilesIdsPath(path);
        return path;
    }

    /// <param name="skipped">How many tiles at the start are left out.</param>
    public static void SetPath(this GameEntity unit, IReadOnlyList<GameEntity> tiles, int skipped = 0)
    {
        var path = unit.BeginPath();
        for (var i = skipped; i < tiles.Count; i++) path.Add(tiles[i].id.value);
    }

    public static void DropPath(this GameEntity unit)
    {
        if (unit.hasTilesIdsPath) unit.RemoveTilesIdsPath();
    }

    /// <summary>Sends the unit to its own place on a tile; without a tile it keeps its destination.</summary>
    public static void GoTo(this GameEntity unit, GameEntity? tile)
    {
        if (tile != null) unit.ReplaceRequestAiSetDestination(unit.GetPlaceOn(tile));
    }

    /// <summary>The unit has been sent to the point, and the land lets it come no nearer.</summary>
    public static bool HasComeAsNearAsItCan(this GameEntity unit, Vector3 point) =>
        unit.aiSimpleNavigator.value is { IsAtEndOfPath: true, Destination: { } destination }
        && GameTools.IsInRange(destination, point, WorldData.ErrorDistance);

    /// <summary>Where the unit stands on a tile: in its squad's formation, in its crowd, or as it stood on its chunk.</summary>
    public static Vector3 GetPlaceOn(this GameEntity unit, GameEntity tile) => tile.Position + (
        unit.hasPositionInSquad ? unit.positionInSquad.value
        : unit.hasUnitPositionInCrowd ? AwayFromEdges(unit.unitPositionInCrowd.value)
        : unit.hasTilePositionOffset ? AwayFromEdges(unit.tilePositionOffset.value)
        : Vector3.Zero);

    /// <summary>An agent stops a little short of its destination. Aimed at a tile's edge, it would wait before the tile for ever.</summary>
    static Vector3 AwayFromEdges(Vector3 offset)
    {
        const float farthest = 2.6f;
        return offset with { X = Math.Clamp(offset.X, -farthest, farthest), Z = Math.Clamp(offset.Z, -farthest, farthest) };
    }
}
