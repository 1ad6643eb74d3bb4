using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures;

// Where units stand on a tile.
public static partial class GameFeaturesTool
{
    const float ZoneHeightThreshold = 0.5f;

    /// <summary>The places around a hero: corners first, then sides, then the next ring.</summary>
    static readonly (int X, int Z)[] SquadPlaces = [(-1, 1), (1, 1), (1, -1), (-1, -1), (0, 1), (1, 0), (0, -1), (-1, 0)];

    public static Vector3 GetUnitPositionInSquadByIndex(int index, float step)
    {
        if (index == 0) return Vector3.Zero;
        var (x, z) = SquadPlaces[(index - 1) % SquadPlaces.Length];
        var ring = (index - 1) / SquadPlaces.Length + 1;
        return new(x * ring * step, 0, z * ring * step);
    }

    /// <summary>Scatters points over the tile's walkable zone, one in each cell of a grid so that they keep apart, centred on the tile.</summary>
    /// <param name="worldPosition">In the world instead of from the middle of the tile.</param>
    public static Vector3[] GetRandomPointsOnWalkableTile(int count, int tileId, bool worldPosition, float minPreferredCellSize)
    {
        var points = new Vector3[count];
        GetRandomPointsOnWalkableTile(points, tileId, worldPosition, minPreferredCellSize);
        return points;
    }

    /// <summary>Fills the span in the same way, without allocating.</summary>
    public static void GetRandomPointsOnWalkableTile(Span<Vector3> points, int tileId, bool worldPosition, float minPreferredCellSize)
    {
        var count = points.Length;
        if (count == 0 || !TryGetTileById(tileId, out var tile, _allWalkableTiles)) return;

        Vector3 min = tile.tileWalkableZone.min, max = tile.tileWalkableZone.max, size = max - min;
        var (columns, rows) = GetGrid(count, size.X / size.Z);
        float width = size.X / columns, depth = size.Z / rows;
        var margin = minPreferredCellSize * 0.5f;
        float x = 0.15f * width + Math.Clamp(margin, 0, 0.35f * width), z = 0.15f * depth + Math.Clamp(margin, 0, 0.35f * depth);
        // The last row may be shorter.
        var inLastRow = count - columns * rows + columns;

        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        for (var i = 0; i < count; i++)
        {
            int column = i % columns, row = i / columns;
            var rowDepth = row < rows - 1 || inLastRow == 0 ? depth : (size.Z - depth * row) / inLastRow;
            points[i] = new(width * column + RandomSource.Shared.Range(x, width - x), 0, depth * row + RandomSource.Shared.Range(z, rowDepth - z));
            (least, most) = (Vector3.Min(least, points[i]), Vector3.Max(most, points[i]));
        }
        var offset = (min + max) / 2 - (count == 1 ? size with { Y = 0 } : least + most) / 2;
        if (worldPosition) offset += PositionOf(tile);
        for (var i = 0; i < count; i++) points[i] += offset;
    }

    /// <summary>Keeps a position within the walkable zone of a tile, by default of the nearest one.</summary>
    public static Vector3 ClampInWalkableZone(Vector3 worldPosition, GameEntity? tile = null)
    {
        if (tile == null && !TryGetNearestTile(worldPosition, out tile, _allEnabledWalkableTiles)) return worldPosition;
        Vector3 center = PositionOf(tile), min = center + tile.tileWalkableZone.min, max = center + tile.tileWalkableZone.max;
        return new(Math.Clamp(worldPosition.X, min.X, max.X), worldPosition.Y, Math.Clamp(worldPosition.Z, min.Z, max.Z));
    }

    /// <summary>
    /// Makes a position on or around a tile walkable: it stays on the walkable tile where it lies, else it is brought onto the given one.
    /// A position at another height, as on a ladder, is left as it is.
    /// </summary>
    public static Vector3 ClampInWalkableZoneNearTile(Vector3 worldPosition, GameEntity tile)
    {
        if (MathF.Abs(worldPosition.Y - tile.Position.Y) > ZoneHeightThreshold) return worldPosition;
        foreach (var below in _allEnabledWalkableTiles)
            if (IsOnTile(worldPosition, below, ZoneHeightThreshold)) return ClampInWalkableZone(worldPosition, below);
        return ClampInWalkableZone(worldPosition, tile);
    }

    /// <summary>The smallest grid with a cell for each point, in about the zone's proportions.</summary>
    static (int Columns, int Rows) GetGrid(int count, float aspect)
    {
        int columns = 0, rows = 0;
        while (columns * rows < count)
        {
            if (aspect >= 1 ? columns <= aspect * rows : columns / aspect < rows) columns++;
            else rows++;
        }
        return (columns, rows);
    }
}
