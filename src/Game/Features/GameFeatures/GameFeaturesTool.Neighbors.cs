/*
 * Picks tiles out of a group by where they lie relative to a tile or a line. A query pairs the
 * group with a small test struct, whose Accepts decides about one tile at a time. The neighbour
 * and radius structs measure the gaps along X and Z and pass them to a predicate, while the line
 * struct checks the tile's four edges. Queries that take no group use those filled by Ctor, so
 * Ctor has to run before them.
 */
using System.Numerics;
using GameUtilities.Runtime;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures;

// Neighbours are found by how far the middles of tiles lie apart on the ground; heights do not count.
public static partial class GameFeaturesTool
{
    /// <summary>
    /// The Y of this vector holds the block's size along world Z, which is why Z distances are
    /// compared with Y throughout.
    /// </summary>
    static readonly Vector2 _blockScale2D = new(WorldData.BlockScaleX, WorldData.BlockScaleZ);
    /// <summary>
    /// Has to stay below _blockScale2D and in the same file: static initializers run in textual
    /// order, and the half size would otherwise be computed from zero.
    /// </summary>
    static readonly Vector2 _blockHalfScale2D = _blockScale2D / 2;

    public static TileSequence<NeighborTest> GetTileNeighbors(GameEntity targetTile, IGroup<GameEntity> tilesGroup, Func<float, float, bool> predicate) =>
        new(tilesGroup, new(targetTile, predicate));

    public static TileSequence<NeighborTest> GetTileDirectNeighbors(GameEntity targetTile) => GetTileNeighbors(targetTile, _tiles, IsDirectNeighbor);

    /// <summary>
    /// This group does not ask for TileEnabled, so walkable tiles that are disabled are returned
    /// too, unlike in GetTileDirectNeighbors.
    /// </summary>
    public static TileSequence<NeighborTest> GetTileAllWalkableDirectNeighbors(GameEntity targetTile) =>
        GetTileNeighbors(targetTile, _allWalkableTiles, IsDirectNeighbor);

    /// <summary>
    /// Accepts the eight tiles around and whatever shares their columns. Both gaps must be
    /// absolute, since only upper bounds are checked.
    /// </summary>
    public static bool IsAllNeighbor(float dx, float dz) => dx <= _blockScale2D.X && dz <= _blockScale2D.Y;

    /// <summary>Shares an edge, or lies straight above or below.</summary>
    public static bool IsDirectNeighbor(float dx, float dz) => IsAllNeighbor(dx, dz) && (dx <= _blockHalfScale2D.X || dz <= _blockHalfScale2D.Y);

    /// <summary>The predicate is asked with distances in tiles and the radius.</summary>
    public static TileSequence<RadiusTest> GetTilesInRadius(
        GameEntity targetTile, IGroup<GameEntity> tilesFilter, Func<float, float, float, bool> predicate, float radiusInTiles) =>
        new(tilesFilter, new(targetTile, predicate, radiusInTiles));

    /// <summary>A square around the tile, which is part of it.</summary>
    public static TileSequence<RadiusTest> GetTilesInRadius(GameEntity targetTile, IGroup<GameEntity> tilesFilter, float radiusInTiles) =>
        GetTilesInRadius(targetTile, tilesFilter, IsTileInRadius, radiusInTiles);

    /// <summary>
    /// With whole-tile gaps, a radius of 1 accepts 3 by 3 tiles and a radius of 1.5 accepts the
    /// same ones, because a gap of 2 exceeds both.
    /// </summary>
    public static bool IsTileInRadius(float dx, float dz, float radiusInTiles) => dx <= radiusInTiles && dz <= radiusInTiles;

    public static TileSequence<LineTest> GetTilesOnLine(Vector3 lineStart, Vector3 lineEnd, IGroup<GameEntity> tileFilter) =>
        new(tileFilter, new(lineStart, lineEnd));

    /// <summary>The line crosses an edge of the tile. One that stays within the tile crosses none.</summary>
    public static bool IsLineIntersectTile(Vector3 start, Vector3 end, GameEntity tile)
    {
        var center = PositionOf(tile);
        Vector3 x = new(_blockHalfScale2D.X, 0, 0), z = new(0, 0, _blockHalfScale2D.Y);
        // The corners go round the tile in order, so each consecutive pair below forms one edge,
        // and the last pair closes the loop.
        Vector3 farRight = center + x + z, farLeft = center - x + z, nearLeft = center - x - z, nearRight = center + x - z;
        return Math3d.IsSegmentsIntersectXZ(start, end, farRight, farLeft)
            || Math3d.IsSegmentsIntersectXZ(start, end, farLeft, nearLeft)
            || Math3d.IsSegmentsIntersectXZ(start, end, nearLeft, nearRight)
            || Math3d.IsSegmentsIntersectXZ(start, end, nearRight, farRight);
    }

    static Vector2 GetDistancesXZ(GameEntity tile, GameEntity other)
    {
        var way = PositionOf(tile) - PositionOf(other);
        return new(MathF.Abs(way.X), MathF.Abs(way.Z));
    }

    public readonly struct NeighborTest(GameEntity target, Func<float, float, bool> predicate) : ITileTest
    {
        public bool Accepts(GameEntity tile)
        {
            // The target's own gaps are 0 and 0 and would pass as a neighbour, so it is left out
            // by id. A tile straight above has the same gaps but another id and stays in.
            if (tile.id.value == target.id.value) return false;
            var distance = GetDistancesXZ(tile, target);
            return predicate(distance.X, distance.Y);
        }
    }

    public readonly struct RadiusTest(GameEntity target, Func<float, float, float, bool> predicate, float radius) : ITileTest
    {
        public bool Accepts(GameEntity tile)
        {
            // Dividing by the block size turns world units into tiles on each axis separately, so
            // the radius holds even where blocks are not square.
            var distance = GetDistancesXZ(tile, target) / _blockScale2D;
            return predicate(distance.X, distance.Y, radius);
        }
    }

    public readonly struct LineTest(Vector3 start, Vector3 end) : ITileTest
    {
        public bool Accepts(GameEntity tile) => IsLineIntersectTile(start, end, tile);
    }
}
