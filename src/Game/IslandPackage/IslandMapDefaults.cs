using System.Numerics;

namespace Game.Runtime.IslandPackage;

/// <summary>Defaults for what an island's drawing leaves out.</summary>
static class IslandMapDefaults
{
    static readonly IslandSide[] NearestFirst = [IslandSide.South, IslandSide.East, IslandSide.West, IslandSide.North];

    /// <summary>A free cell before the monastery, on its level; -1 if there is none.</summary>
    public static int FindSpawn(IslandMapData map)
    {
        foreach (var side in NearestFirst)
            for (var cell = 0; cell < map.houses.Length; cell++)
            {
                if (map.houses[cell] != IslandMapData.MonasteryHouse) continue;
                var near = map.Neighbor(cell, side);
                if (near >= 0 && map.IsWalkable(near) && map.heights[near] == map.heights[cell] && map.phases[near] == map.phases[cell]) return near;
            }
        return -1;
    }

    /// <summary>The side on which the chunk lies, as long as no earlier land is in its way.</summary>
    public static IslandSide FindSide(IslandMapData map, int chunk)
    {
        var away = MiddleOf(map, chunk, chunk) - MiddleOf(map, 1, chunk - 1);
        var best = IslandSide.South;
        var farthest = float.MinValue;
        foreach (var side in IslandSideExtensions.All)
        {
            // A blocked side is the last resort; the rules refuse it then.
            var distance = Vector3.Dot(side.Direction, away) - (IsBlocked(map, chunk, side) ? 1000 : 0);
            if (distance > farthest) (farthest, best) = (distance, side);
        }
        return best;
    }

    /// <summary>Whether the chunk, coming in from that side, would run through land that has joined.</summary>
    public static bool IsBlocked(IslandMapData map, int chunk, IslandSide side)
    {
        for (var cell = 0; cell < map.phases.Length; cell++)
            for (var at = cell; map.phases[cell] == chunk && at >= 0; at = map.Neighbor(at, side))
                if (map.phases[at] > 0 && map.phases[at] < chunk) return true;
        return false;
    }

    static Vector3 MiddleOf(IslandMapData map, int firstChunk, int lastChunk)
    {
        var sum = Vector3.Zero;
        var count = 0;
        for (var cell = 0; cell < map.phases.Length; cell++)
        {
            if (map.phases[cell] < firstChunk || map.phases[cell] > lastChunk) continue;
            sum += new Vector3(cell % map.width, 0, cell / map.width);
            count++;
        }
        return sum / Math.Max(1, count);
    }
}
