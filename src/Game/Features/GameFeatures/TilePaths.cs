using static Game.Runtime.Core.GlobalConstants;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>
/// Breadth-first search over tiles and ladders. Neighbours of enabled tiles are cached until a tile changes, as enabled tiles no longer
/// move. The group's order breaks ties.
/// </summary>
sealed class TilePaths(GameContext context, IGroup<GameEntity> enabled)
{
    const int None = -1;

    readonly IGroup<GameEntity> all = context.AllOf(Tile, Id);

    // Collectors do not report destroyed tiles; the groups' counts show those.
    readonly Collector<GameEntity> changes = context.CreateCollector(
        AllOf(Tile, Id).AddedOrRemoved(),
        AllOf(Tile, TileEnabled, Id).AddedOrRemoved(),
        AllOf(Tile, TileUnderBuilding).AddedOrRemoved());

    readonly List<GameEntity> changed = [];
    readonly List<(int Upper, int Lower)> ladders = [];
    GameEntity[] known = [];
    GameEntity[] members = [];

    // By tile id.
    int[]?[] neighbors = [];
    GameEntity?[] memberById = [];
    int[] cameFrom = [];
    int[] lengths = [];
    int[] queue = [];
    int start = None;

    /// <summary>Searches from a tile over the members of a filter. Stop tiles are reached but not crossed.</summary>
    public void Search(
        GameEntity from, IGroup<GameEntity> tileFilter, IGroup<GameEntity> ladderFilter, HashSet<int>? stops = null, List<int>? reachedStops = null)
    {
        Refresh(tileFilter);
        ladders.Clear();
        foreach (var ladder in ladderFilter) ladders.Add((ladder.ladder.value.upperNodeIndex, ladder.ladder.value.lowerNodeIndex));

        Array.Fill(cameFrom, None);
        start = from.id.value;
        (cameFrom[start], lengths[start], queue[0]) = (start, 1, start);
        var end = 1;
        for (var i = 0; i < end; i++)
        {
            var id = queue[i];
            if (memberById[id] is not { } tile) continue;
            if (stops?.Contains(id) == true)
            {
                reachedStops!.Add(id);
                continue;
            }
            foreach (var next in neighbors[id] ?? FindNeighbors(tile)) Reach(next, id, ref end);
            foreach (var (upper, lower) in ladders)
            {
                if (id == upper) Reach(lower, id, ref end);
                else if (id == lower) Reach(upper, id, ref end);
            }
        }
    }

    /// <summary>How many tiles the path to a tile has, both ends included; 0 without a path.</summary>
    public int LengthTo(GameEntity tile)
    {
        var id = tile.id.value;
        return id == start || cameFrom[id] != None && memberById[id] != null ? lengths[id] : 0;
    }

    /// <summary>Puts the path from the start to a tile into the list, if there is one.</summary>
    public bool Read(int end, GameEntity from, List<GameEntity> into)
    {
        if (end >= cameFrom.Length || cameFrom[end] == None) return false;
        for (var at = end; at != start; at = cameFrom[at])
        {
            if (memberById[at] is not { } tile) return false;
            into.Add(tile);
        }
        into.Add(from);
        into.Reverse();
        return true;
    }

    void Reach(int id, int from, ref int end)
    {
        // A ladder may end in the sea.
        if ((uint)id >= (uint)cameFrom.Length || cameFrom[id] != None) return;
        (cameFrom[id], lengths[id], queue[end++]) = (from, lengths[from] + 1, id);
    }

    void Refresh(IGroup<GameEntity> tileFilter)
    {
        if (changes.count > 0 || !ReferenceEquals(known, enabled.GetEntities()))
        {
            changes.TakeInto(changed);
            changed.Clear();
            known = enabled.GetEntities();
            members = [];
            MeasureAll();
        }
        var filter = tileFilter.GetEntities();
        if (ReferenceEquals(members, filter) && members.Length > 0) return;
        members = filter;
        Array.Clear(memberById);
        foreach (var tile in filter) memberById[tile.id.value] = tile;
    }

    void MeasureAll()
    {
        var size = 0;
        foreach (var tile in all) size = Math.Max(size, tile.id.value + 1);
        neighbors = new int[size][];
        memberById = new GameEntity?[size];
        (cameFrom, lengths, queue) = (new int[size], new int[size], new int[size]);
        foreach (var tile in known) neighbors[tile.id.value] = FindNeighbors(tile);
    }

    /// <summary>The tiles to which one can step on level ground.</summary>
    int[] FindNeighbors(GameEntity tile)
    {
        var height = tile.transform.value.Position.Y;
        var found = new List<int>(4);
        foreach (var neighbor in GameFeaturesTool.GetTileNeighbors(tile, enabled, GameFeaturesTool.IsDirectNeighbor))
            if (!neighbor.hasTileUnderBuilding && MathF.Abs(neighbor.transform.value.Position.Y - height) <= WorldData.ErrorDistance)
                found.Add(neighbor.id.value);
        return [.. found];
    }
}
