namespace Game.Runtime.IslandPackage;

/// <summary>What every island has to keep, so that each battle on it can be walked, won and lost.</summary>
static class IslandMapRules
{
    public delegate void Report(int place, IslandMapData map, string message);

    public static void Check(IslandMapData map, Report cellReport, Report chunkReport)
    {
        CheckMonastery(map, cellReport, chunkReport);
        CheckLadders(map, cellReport);
        CheckBanners(map, cellReport);
        for (var chunk = 1; chunk <= map.Chunks; chunk++) CheckChunk(map, chunk, chunkReport);
        CheckWays(map, cellReport);
    }

    static void CheckMonastery(IslandMapData map, Report report, Report whole)
    {
        var cells = Cells(map, cell => map.houses[cell] == IslandMapData.MonasteryHouse);
        if (cells.Length == 0)
        {
            whole(0, map, "the island has no monastery (M)");
            return;
        }
        foreach (var cell in cells)
        {
            if (map.phases[cell] != 1) report(cell, map, "the monastery must stand on piece 1");
            if (map.heights[cell] != map.heights[cells[0]]) report(cell, map, "the monastery stands on two levels");
        }
        int columns = Spread(cells, cell => cell % map.width), rows = Spread(cells, cell => cell / map.width);
        if (columns > 2 || rows > 2 || columns * rows != cells.Length) report(cells[0], map, "the monastery must be one building of at most 2 by 2 cells");

        if (map.spawn < 0) report(cells[0], map, "squads find no place to appear (@) beside the monastery");
        else if (!map.IsWalkable(map.spawn) || map.phases[map.spawn] != 1) report(map.spawn, map, "squads must appear on free ground of piece 1");
    }

    static void CheckLadders(IslandMapData map, Report report)
    {
        foreach (var cell in Cells(map, cell => map.ladders[cell] > 0))
        {
            var (lower, upper) = map.LadderEnds(cell);
            if (lower < 0 || upper < 0 || !map.IsWalkable(lower) || !map.IsWalkable(upper)) report(cell, map, "the ladder needs free ground at both ends");
            else if (map.heights[lower] != map.heights[upper] + 1) report(cell, map, "the ladder must lead one level up");
        }
    }

    static void CheckBanners(IslandMapData map, Report report)
    {
        foreach (var cell in Cells(map, cell => map.banners[cell] > 0))
        {
            if (map.houses[cell] > 0) report(cell, map, "a building hides the banner");
            if (map.banners.AsSpan(0, cell).Contains(map.banners[cell])) report(cell, map, "the banner stands in two places");
        }
    }

    static void CheckChunk(IslandMapData map, int chunk, Report report)
    {
        var cells = Cells(map, cell => map.phases[cell] == chunk);
        if (cells.Length == 0)
        {
            report(chunk, map, $"piece {chunk} is missing; pieces are numbered without gaps");
            return;
        }
        if (chunk == 1) return;
        if (!cells.Any(cell => Enum.GetValues<IslandSide>().Any(side => map.Neighbor(cell, side) is >= 0 and var near && map.phases[near] > 0 && map.phases[near] < chunk)))
            report(chunk, map, $"piece {chunk} touches no land that is there before it");
        else if (IslandMapDefaults.IsBlocked(map, chunk, map.sides[chunk - 1]))
            report(chunk, map, $"piece {chunk} runs into earlier land on its way from {map.sides[chunk - 1].ToString().ToLowerInvariant()}");
    }

    /// <summary>All ground must be within reach as soon as its piece has come, and every building must have a free cell beside it.</summary>
    static void CheckWays(IslandMapData map, Report report)
    {
        if (map.spawn < 0) return;
        for (var chunk = 1; chunk <= map.Chunks; chunk++)
        {
            var reached = Reach(map, chunk);
            foreach (var cell in Cells(map, cell => map.phases[cell] == chunk && !reached[cell]))
            {
                if (map.IsWalkable(cell)) report(cell, map, $"the ground cannot be reached once piece {chunk} has come");
                else if (map.houses[cell] > IslandMapData.MonasteryHouse && !Enum.GetValues<IslandSide>().Any(side => map.Neighbor(cell, side) is >= 0 and var near && reached[near] && map.heights[near] == map.heights[cell]))
                    report(cell, map, "nobody can step up to the shrine");
            }
        }
    }

    /// <summary>Where a squad can walk from its first place when pieces up to this one have come.</summary>
    static bool[] Reach(IslandMapData map, int lastChunk)
    {
        var reached = new bool[map.heights.Length];
        var waiting = new Queue<int>([map.spawn]);
        while (waiting.TryDequeue(out var cell))
        {
            if (reached[cell] || !map.IsWalkable(cell) || map.phases[cell] > lastChunk) continue;
            reached[cell] = true;
            foreach (var side in Enum.GetValues<IslandSide>())
            {
                var near = map.Neighbor(cell, side);
                if (near >= 0 && (map.heights[near] == map.heights[cell] || Joins(map, cell, near) || Joins(map, near, cell))) waiting.Enqueue(near);
            }
        }
        return reached;
    }

    static bool Joins(IslandMapData map, int ladder, int other)
    {
        if (map.ladders[ladder] == 0) return false;
        var (lower, upper) = map.LadderEnds(ladder);
        return lower == other || upper == other;
    }

    static int[] Cells(IslandMapData map, Func<int, bool> chosen) => [.. Enumerable.Range(0, map.heights.Length).Where(chosen)];

    static int Spread(int[] cells, Func<int, int> place) => cells.Max(place) - cells.Min(place) + 1;
}
