using System.Numerics;

namespace Game.Runtime.IslandPackage;

/// <summary>What follows from a drawing when nothing else is written.</summary>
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

    /// <summary>The side on which the piece lies, as long as no earlier land is in its way.</summary>
    public static IslandSide FindSide(IslandMapData map, int chunk)
    {
        var away = MiddleOf(map, phase => phase == chunk) - MiddleOf(map, phase => phase > 0 && phase < chunk);
        var sides = Enum.GetValues<IslandSide>().OrderByDescending(side => Vector3.Dot(side.Direction, away)).ToArray();
        return sides.Where(side => !IsBlocked(map, chunk, side)).DefaultIfEmpty(sides[0]).First();
    }

    /// <summary>On its way in from that side, the piece would run through land that is there already.</summary>
    public static bool IsBlocked(IslandMapData map, int chunk, IslandSide side)
    {
        for (var cell = 0; cell < map.phases.Length; cell++)
            for (var at = cell; map.phases[cell] == chunk && at >= 0; at = map.Neighbor(at, side))
                if (map.phases[at] > 0 && map.phases[at] < chunk) return true;
        return false;
    }

    static Vector3 MiddleOf(IslandMapData map, Func<int, bool> belongs)
    {
        var cells = Enumerable.Range(0, map.phases.Length).Where(cell => belongs(map.phases[cell])).ToArray();
        return cells.Aggregate(Vector3.Zero, (sum, cell) => sum + new Vector3(cell % map.width, 0, cell / map.width)) / Math.Max(1, cells.Length);
    }
}
