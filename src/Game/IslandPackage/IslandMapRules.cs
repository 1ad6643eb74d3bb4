/*
 * Checks a completely read island for mistakes that would spoil a battle, and changes nothing in
 * it. Check first looks at the monastery, then at the signs cell by cell, then at how each chunk
 * arrives, and last walks the island from the spawn cell as chunk after chunk joins. Mistakes go
 * to the two delegates and the checks carry on, so one run can tell several. The map must have its
 * sides filled in and all its cell arrays equally long.
 */
namespace Game.Runtime.IslandPackage;

/// <summary>Content rules for an island, so that each battle on it can be walked, won and lost.</summary>
sealed class IslandMapRules(IslandMapData map, IslandMapRules.Report reportCell, IslandMapRules.Report reportChunk)
{
    /// <summary>
    /// The place is a cell for reportCell and a chunk number for reportChunk.
    /// </summary>
    public delegate void Report(int place, IslandMapData map, string message);

    readonly int cells = map.heights.Length;

    public void Check()
    {
        CheckMonastery();
        for (var cell = 0; cell < cells; cell++)
        {
            if (map.ladders[cell] > 0) CheckLadder(cell);
            if (map.banners[cell] > 0) CheckBanner(cell);
            if (map.posts[cell] > 0) CheckPost(cell);
        }
        for (var chunk = 1; chunk <= map.Chunks; chunk++) CheckChunk(chunk);
        // Walk starts by indexing with the spawn cell, so it needs one; a missing one is reported
        // with the monastery.
        if (map.spawn >= 0) CheckReach();
    }

    void CheckMonastery()
    {
        // The bounds start inside out, so that the first monastery cell sets all four.
        int first = -1, count = 0, left = map.width, right = 0, near = map.length, far = 0;
        for (var cell = 0; cell < cells; cell++)
        {
            if (map.houses[cell] != IslandMapData.MonasteryHouse) continue;
            if (first < 0) first = cell;
            count++;
            (left, right) = (Math.Min(left, cell % map.width), Math.Max(right, cell % map.width));
            (near, far) = (Math.Min(near, cell / map.width), Math.Max(far, cell / map.width));
            if (map.phases[cell] != 1) reportCell(cell, map, "the monastery must stand on chunk 1");
            if (map.heights[cell] != map.heights[first]) reportCell(cell, map, "the monastery stands on two levels");
        }
        if (first < 0)
        {
            // No chunk has the number 0, so the report falls back to the first row drawn.
            reportChunk(0, map, "the island has no monastery (M)");
            return;
        }
        int columns = right - left + 1, rows = far - near + 1;
        // The cells must fill the rectangle around them. Three cells in an L span 2 by 2, and 4 is
        // not 3; two cells that touch only at a corner fail likewise.
        if (columns > 2 || rows > 2 || columns * rows != count) reportCell(first, map, "the monastery must be one building of at most 2 by 2 cells");

        if (map.spawn < 0) reportCell(first, map, "squads find no place to appear (@) beside the monastery");
        else if (!IsFreeFromStart(map.spawn)) reportCell(map.spawn, map, "squads must appear on free ground of chunk 1");
    }

    void CheckLadder(int cell)
    {
        var (lower, upper) = map.LadderEnds(cell);
        // The tests for -1 come first because IsWalkable indexes the map with the cell. The next
        // test relies on both ends being valid, too.
        if (lower < 0 || upper < 0 || !map.IsWalkable(lower) || !map.IsWalkable(upper)) reportCell(cell, map, "the ladder needs free ground at both ends");
        else if (map.heights[lower] != map.heights[upper] + 1) reportCell(cell, map, "the ladder must lead one level up");
    }

    void CheckBanner(int cell)
    {
        if (map.houses[cell] > 0) reportCell(cell, map, "a building hides the banner");
        // IndexOf finds the first cell with this number, so only the later ones are reported.
        if (Array.IndexOf(map.banners, map.banners[cell]) < cell) reportCell(cell, map, "the banner stands in two places");

        const int leastDistance = 3;
        // Looking at earlier cells only reports each close pair once.
        for (var other = 0; other < cell; other++)
        {
            int across = cell % map.width - other % map.width, along = cell / map.width - other / map.width;
            var isAnother = map.banners[other] > 0 && map.banners[other] != map.banners[cell];
            // Compares squares and so needs no root: 2 across and 2 along give 8, less than 9 and
            // too close, while 3 straight across gives 9 and is allowed.
            if (isAnother && across * across + along * along < leastDistance * leastDistance)
                reportCell(cell, map, $"banners closer than {leastDistance} cells cover each other");
        }
    }

    void CheckPost(int cell)
    {
        if (!IsFreeFromStart(cell)) reportCell(cell, map, "a squad must begin on free ground of chunk 1");
        var squad = map.posts[cell];
        if (Array.IndexOf(map.posts, squad) < cell) reportCell(cell, map, "the squad begins in two places");
        // Posts must run from 1 without gaps: with posts 1 and 3 alone, the third squad's cell is
        // reported.
        if (squad > 1 && Array.IndexOf(map.posts, squad - 1) < 0) reportCell(cell, map, "the squad before this one has no post");
    }

    bool IsFreeFromStart(int cell) => map.IsWalkable(cell) && map.phases[cell] == 1;

    void CheckChunk(int chunk)
    {
        // A missing chunk ends the checks here, as it has no cells that could touch land or be
        // blocked.
        if (Array.IndexOf(map.phases, chunk) < 0) reportChunk(chunk, map, $"chunk {chunk} is missing; chunks are numbered without gaps");
        else if (chunk == 1) return;
        else if (!TouchesEarlierLand(chunk)) reportChunk(chunk, map, $"chunk {chunk} touches no land that is there before it");
        else if (IslandMapDefaults.IsBlocked(map, chunk, map.sides[chunk - 1]))
            reportChunk(chunk, map, $"chunk {chunk} runs into earlier land on its way from {map.sides[chunk - 1].ToString().ToLowerInvariant()}");
    }

    bool TouchesEarlierLand(int chunk)
    {
        for (var cell = 0; cell < cells; cell++)
        {
            if (map.phases[cell] != chunk) continue;
            // Levels do not matter here; whether squads can cross is left to CheckReach.
            foreach (var side in IslandSideExtensions.All)
                if (map.Neighbor(cell, side) is >= 0 and var near && map.phases[near] > 0 && map.phases[near] < chunk) return true;
        }
        return false;
    }

    /// <summary>All ground must be within reach as soon as its chunk has come, and every shrine must have a free cell beside it.</summary>
    void CheckReach()
    {
        var reached = new bool[cells];
        for (var chunk = 1; chunk <= map.Chunks; chunk++)
        {
            // Every round walks again from the spawn cell, since a new chunk can also open a way
            // to land that came before.
            Array.Clear(reached);
            Walk(map.spawn, chunk, reached);
            if (chunk == 1) CheckMonasteryStep(reached);
            for (var cell = 0; cell < cells; cell++)
            {
                // A cell is judged only in the round of its own chunk. Later rounds only add land,
                // so what was reached stays within reach.
                if (map.phases[cell] != chunk || reached[cell]) continue;
                if (map.IsWalkable(cell)) reportCell(cell, map, $"the ground cannot be reached once chunk {chunk} has come");
                else if (map.houses[cell] > IslandMapData.MonasteryHouse && !HasStep(cell, reached)) reportCell(cell, map, "nobody can step up to the shrine");
            }
        }
    }

    void CheckMonasteryStep(bool[] reached)
    {
        var monastery = Enumerable.Range(0, cells).Where(cell => map.houses[cell] == IslandMapData.MonasteryHouse).ToArray();
        // An island without a monastery was reported before, so it is passed over.
        if (monastery.Length > 0 && !monastery.Any(cell => HasStep(cell, reached))) reportCell(monastery[0], map, "nobody can step up to the monastery");
    }

    bool HasStep(int building, bool[] reached)
    {
        foreach (var side in IslandSideExtensions.All)
            if (map.Neighbor(building, side) is >= 0 and var near && reached[near] && map.heights[near] == map.heights[building]) return true;
        return false;
    }

    /// <summary>Marks where a squad gets to from a cell when chunks up to this one have come.</summary>
    void Walk(int cell, int lastChunk, bool[] reached)
    {
        // Buildings, the sea and chunks still to come end the walk, and so do marked cells,
        // without which two neighbours would call each other forever.
        if (reached[cell] || !map.IsWalkable(cell) || map.phases[cell] > lastChunk) return;
        reached[cell] = true;
        foreach (var side in IslandSideExtensions.All)
            if (map.Neighbor(cell, side) is >= 0 and var near && (map.heights[near] == map.heights[cell] || HasLadder(cell, near) || HasLadder(near, cell)))
                Walk(near, lastChunk, reached);
    }

    bool HasLadder(int cell, int to)
    {
        // LadderEnds would take 0 for a ladder towards side 0 and so join cells that have none.
        if (map.ladders[cell] == 0) return false;
        var (lower, upper) = map.LadderEnds(cell);
        // The caller passes a neighbour, never the cell itself, so a match with either end means
        // the far one.
        return lower == to || upper == to;
    }
}
