/*
 * Holds the entity groups that the battlefield queries share and answers the basic questions about
 * them: which tile has an id, lies nearest or contains a point, and whether terrain or distance
 * prevents an attack. Ctor fills the static groups and then builds the path search on top of them,
 * so it has to run before anything else here. The queries scan a group linearly and mostly compare
 * squared distances. Those that accept a filter fall back to the enabled tiles when it is null.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>Queries about the battlefield: tiles, paths and positions around units. Ties go to the first entity of the group.</summary>
public static partial class GameFeaturesTool
{
    static IGroup<GameEntity> _tiles = null!;
    /// <summary>
    /// Includes disabled tiles, whereas the next group holds only the enabled ones.
    /// </summary>
    static IGroup<GameEntity> _allWalkableTiles = null!;
    static IGroup<GameEntity> _allEnabledWalkableTiles = null!;
    static IGroup<GameEntity> _ladders = null!;
    static IGroup<GameEntity> _buildings = null!;
    static IGroup<GameEntity> _units = null!;
    static IGroup<GameEntity> _playerUnits = null!;
    static IGroup<GameEntity> _fightPair = null!;

    /// <summary>Must run before the first query, once for each context.</summary>
    public static void Ctor(GameContext context)
    {
        // Id belongs to the tile groups because lookups and neighbour tests read id.value from
        // their entities.
        _tiles = context.AllOf(Tile, TileEnabled, Id);
        _allWalkableTiles = context.AllOf(Tile, Id, TileWalkable);
        _allEnabledWalkableTiles = context.AllOf(Tile, TileEnabled, Id, TileWalkable);
        _ladders = context.AllOf(GameMatcher.Ladder, ActiveState);
        _buildings = context.AllOf(Building, BuildingActiveState);
        _units = context.AllOf(Unit, UnitAlive, CurrentTileId);
        _playerUnits = context.AllOf(Unit, UnitPlayer, UnitAlive, CurrentTileId);
        _fightPair = context.AllOf(GameMatcher.FightPair);
        // Comes after the groups because the search is handed _tiles, which is null until assigned
        // above.
        _search = new(context, _tiles);
    }

    public static bool TryGetTileById(int id, [NotNullWhen(true)] out GameEntity? tile, IGroup<GameEntity>? tileFilter = null)
    {
        // Only the filter is searched: a tile that exists but lies outside it gives false, as does
        // a disabled tile when no filter is passed.
        tile = (tileFilter ?? _tiles).Find(id);
        return tile != null;
    }

    public static bool TryGetNearestTile(Vector3 position, [NotNullWhen(true)] out GameEntity? nearestTile, IGroup<GameEntity>? tileFilter = null)
    {
        nearestTile = null;
        var least = float.MaxValue;
        foreach (var tile in (tileFilter ?? _tiles).GetEntities())
        {
            // Height counts here. For a point at (1, 0, 0), a tile at (0, 0, 0) with squared
            // distance 1 beats one at (1, 3, 0) with 9.
            var distance = Vector3.DistanceSquared(PositionOf(tile), position);
            if (distance >= least) continue;
            (nearestTile, least) = (tile, distance);
        }
        return nearestTile != null;
    }

    /// <summary>The tile nearest to the target; of tiles that differ by no more than epsilon, the one nearest to the second position.</summary>
    public static bool TryGetNearestTileFromRelativePosition(
        Vector3 targetPosition, Vector3 nearestPosition, [NotNullWhen(true)] out GameEntity? nearestTile, IGroup<GameEntity>? tilesFilter, float epsilon)
    {
        nearestTile = null;
        float best = float.MaxValue, second = float.MaxValue;
        foreach (var tile in (tilesFilter ?? _tiles).GetEntities())
        {
            var position = PositionOf(tile);
            float distance = Vector3.DistanceSquared(position, targetPosition), other = Vector3.DistanceSquared(position, nearestPosition);
            // Epsilon applies to squared distances. With 0.1 and a best of 4, a tile at 3.95 is a
            // tie and wins only by lying nearer to the second position; best then stays 4, so ties
            // cannot shift the limit step by step. A tile at 3 sets a new best, and its own second
            // distance replaces the old one.
            if (distance < best - epsilon) best = distance;
            else if (MathF.Abs(distance - best) > epsilon || other >= second) continue;
            (nearestTile, second) = (tile, other);
        }
        return nearestTile != null;
    }

    /// <summary>At whatever height.</summary>
    public static bool HasTileAtPositionXZ(Vector3 worldPosition)
    {
        // Reach on each axis separately, so the area is a square: a point 0.6 off along both X and
        // Z still counts.
        const float near = 0.6f;
        foreach (var tile in _tiles)
        {
            var way = PositionOf(tile) - worldPosition;
            if (MathF.Abs(way.X) <= near && MathF.Abs(way.Z) <= near) return true;
        }
        return false;
    }

    public static bool IsOnTile(Vector3 point, GameEntity tile, float heightThreshold)
    {
        var center = PositionOf(tile);
        // The low edges belong to the tile and the high edges do not, so a point on the border of
        // two adjoining tiles is on just one of them. The height limit is inclusive.
        return point.X >= center.X - _blockHalfScale2D.X && point.X < center.X + _blockHalfScale2D.X
            && point.Z >= center.Z - _blockHalfScale2D.Y && point.Z < center.Z + _blockHalfScale2D.Y
            && MathF.Abs(point.Y - center.Y) <= heightThreshold;
    }

    public static bool IsOnAnyTile(Vector3 point, float heightThreshold)
    {
        foreach (var tile in _tiles)
            if (IsOnTile(point, tile, heightThreshold)) return true;
        return false;
    }

    /// <summary>The height of the land at this place, seen from above; null over the sea.</summary>
    public static float? GetGroundHeight(Vector3 position)
    {
        // An infinite threshold lets every finite height difference pass, so the Y of the position
        // has no influence.
        foreach (var tile in _tiles)
            if (IsOnTile(position, tile, float.PositiveInfinity)) return PositionOf(tile).Y;
        return null;
    }

    /// <summary>Whether higher ground blocks a shot. Each ledge blocks its share; a height without an entry blocks it all.</summary>
    public static bool AttackIsBlockedByTile(GameEntity unit, GameEntity target, IReadOnlyDictionary<int, float> heightObstacleCoef)
    {
        // Without a known tile there is no level to compare with, and the shot counts as
        // unblocked.
        if (!unit.hasCurrentTileId || !TryGetTileById(unit.currentTileId.value, out var own)) return false;
        var level = own.node.value.height;
        float taken = 0;
        foreach (var tile in GetTilesOnLine(PositionOf(unit), PositionOf(target), _tiles))
        {
            var higher = level - tile.node.value.height;
            // Differences of zero or less take nothing, which also passes over the unit's own
            // tile.
            if (higher <= 0) continue;
            if (!heightObstacleCoef.TryGetValue(higher, out var share)) return true;
            taken += share;
            // Shares add up along the line: two of 0.5 reach 1 and block, while 0.5 and 0.25 leave
            // the shot open.
            if (taken >= 1) return true;
        }
        return false;
    }

    /// <summary>
    /// Measured in three dimensions. A target exactly at the radius is outside, so a radius of 0
    /// accepts nothing.
    /// </summary>
    public static bool InRadius(GameEntity unit, GameEntity target, float radius) =>
        Vector3.DistanceSquared(PositionOf(unit), PositionOf(target)) < radius * radius;

    /// <summary>
    /// Rolls anew on each call, so equal arguments can give different answers. A value at or above
    /// maxValue succeeds every time, one below minValue fails every time.
    /// </summary>
    public static bool IsRandom(float value, float minValue, float maxValue) => value >= RandomSource.Shared.Range(minValue, maxValue);

    /// <summary>
    /// The entity needs a transform, which the groups above do not ask for.
    /// </summary>
    static Vector3 PositionOf(GameEntity entity) => entity.transform.value.Position;
}
