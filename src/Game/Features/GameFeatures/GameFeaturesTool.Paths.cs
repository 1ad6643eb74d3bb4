using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using Game.Runtime.Data;
using GameUtilities.Runtime;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures;

// Tile paths. A path lists its tiles, both ends included; the list is reused by the next path query.
public static partial class GameFeaturesTool
{
    static readonly List<GameEntity> _path = [];
    static readonly List<int> _endTiles = [];
    static readonly HashSet<int> _tilesWithPlayerUnit = [];
    static TilePaths _search = null!;

    /// <summary>The path with the fewest tiles. Only ladders lead from one level to another.</summary>
    public static IReadOnlyList<GameEntity>? GetPath(
        GameEntity startTile, GameEntity endTile, IGroup<GameEntity>? tileFilter = null, IGroup<GameEntity>? ladderFilter = null)
    {
        _path.Clear();
        if (startTile.id.value == endTile.id.value)
        {
            _path.Add(startTile);
            return _path;
        }
        _search.Search(startTile, tileFilter ?? _allEnabledWalkableTiles, ladderFilter ?? _ladders);
        return ReadPath(startTile, endTile);
    }

    /// <summary>The path to a tile beside the building: a later tile is taken only if it lies nearer to the start and fewer tiles away.</summary>
    public static IReadOnlyList<GameEntity>? GetPathToBuilding(
        GameEntity startTile, GameEntity targetBuilding, IGroup<GameEntity>? tileFilter = null, IGroup<GameEntity>? buildingFilter = null)
    {
        _path.Clear();
        _search.Search(startTile, _allEnabledWalkableTiles, _ladders);
        if ((buildingFilter ?? _buildings).Find(targetBuilding.id.value) is not { } building) return null;
        var end = FindTileBeside(building, startTile, tileFilter ?? _allEnabledWalkableTiles);
        return end == null ? null : ReadPath(startTile, end);
    }

    /// <summary>The building to which <see cref="GetPathToBuilding"/> is shortest, found with one search.</summary>
    public static GameEntity? GetNearestBuilding(GameEntity startTile, IGroup<GameEntity> buildings)
    {
        _search.Search(startTile, _allEnabledWalkableTiles, _ladders);
        GameEntity? nearest = null;
        var fewest = int.MaxValue;
        foreach (var building in buildings)
            if (FindTileBeside(building, startTile, _allEnabledWalkableTiles) is { } end && _search.LengthTo(end) < fewest)
                (nearest, fewest) = (building, _search.LengthTo(end));
        return nearest;
    }

    /// <summary>
    /// The path to a tile with a player unit. Kinds earlier in the list are preferred, unless the path to them is more than 1.5 times as
    /// long.
    /// </summary>
    public static IReadOnlyList<GameEntity>? GetPathToNearestPlayerByPriority(GameEntity startTile, IReadOnlyList<UnitTypes>? priority)
    {
        _path.Clear();
        _endTiles.Clear();
        _tilesWithPlayerUnit.Clear();
        foreach (var unit in _playerUnits) _tilesWithPlayerUnit.Add(unit.currentTileId.value);
        _search.Search(startTile, _tiles, _ladders, _tilesWithPlayerUnit, _endTiles);

        int bestRank = priority?.Count ?? 0, bestLength = int.MaxValue, none = bestRank;
        var chosen = -1;
        foreach (var end in _endTiles)
        {
            var type = GetUnitTypeOnTile(end);
            if (type == UnitTypes.Undefined || !TryGetTileById(end, out var tile)) continue;
            int rank = GetRank(priority, type, none), length = _search.LengthTo(tile) - 1;
            if (rank < bestRank ? length < 3 || (float)length / bestLength <= 1.5f : rank == bestRank && length < bestLength)
                (chosen, bestRank, bestLength) = (end, rank, length);
        }
        return chosen >= 0 && _search.Read(chosen, startTile, _path) ? _path : null;
    }

    /// <summary>The building's entrance with the shortest path from a point.</summary>
    public static bool TryGetNearestBuildingEnterance(
        GameEntity building, Vector3 nearestPoint, [NotNullWhen(true)] out Transform? enterance, IGroup<GameEntity>? tileFilter = null)
    {
        enterance = null;
        _path.Clear();
        tileFilter ??= _allWalkableTiles;
        if (!TryGetNearestTile(nearestPoint, out var start, tileFilter)) return false;
        _search.Search(start, tileFilter, _ladders);
        var fewest = int.MaxValue;
        foreach (var point in building.buildingEnterances.points)
        {
            if (!TryGetNearestTile(point.Position, out var tile, _allWalkableTiles)) continue;
            var length = _search.LengthTo(tile);
            if (length == 0 || length >= fewest) continue;
            (enterance, fewest) = (point, length);
        }
        return enterance != null;
    }

    static List<GameEntity>? ReadPath(GameEntity startTile, GameEntity endTile) => _search.Read(endTile.id.value, startTile, _path) ? _path : null;

    /// <summary>Reads the latest search, which must have begun at the start tile.</summary>
    static GameEntity? FindTileBeside(GameEntity building, GameEntity startTile, IGroup<GameEntity> tiles)
    {
        var start = PositionOf(startTile);
        GameEntity? chosen = null;
        var fewest = int.MaxValue;
        var least = float.MaxValue;
        foreach (var tile in tiles)
        {
            var length = _search.LengthTo(tile);
            if (length == 0 || length >= fewest || !IsBesideBuilding(tile, building)) continue;
            var distance = GameTools.GetSqrDistanceXZ(PositionOf(tile), start);
            if (distance < least) (chosen, fewest, least) = (tile, length, distance);
        }
        return chosen;
    }

    static bool IsBesideBuilding(GameEntity tile, GameEntity building)
    {
        var way = Vector3.Abs(PositionOf(tile) - PositionOf(building));
        var half = building.isBuildingMonastery ? _blockHalfScale2D : _blockHalfScale2D / 2;
        return way.Y <= WorldData.ErrorDistance && MathF.Max(way.X - half.X, 0) <= _blockScale2D.X && MathF.Max(way.Z - half.Y, 0) <= _blockScale2D.Y;
    }

    static UnitTypes GetUnitTypeOnTile(int tileId)
    {
        foreach (var unit in _units)
            if (unit.currentTileId.value == tileId) return unit.hasUnitType ? unit.unitType.value : UnitTypes.Undefined;
        return UnitTypes.Undefined;
    }

    static int GetRank(IReadOnlyList<UnitTypes>? priority, UnitTypes type, int none)
    {
        for (var i = 0; i < none; i++)
            if (priority![i] == type) return i;
        return none;
    }
}
