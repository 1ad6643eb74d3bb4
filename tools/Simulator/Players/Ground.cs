using static GameMatcher;

namespace Simulator.Players;

/// <summary>A tile as a player thinks of it: where it lies once its chunk has joined.</summary>
public sealed class Cell(GameEntity tile, int index)
{
    public GameEntity Tile { get; } = tile;

    public int Index { get; } = index;

    public int Row { get; } = tile.node.value.row;

    public int Column { get; } = tile.node.value.column;

    /// <summary>Grows upwards.</summary>
    public int Level { get; } = -tile.node.value.height;

    /// <summary>One step away, on level ground or by a ladder.</summary>
    public List<Cell> Neighbors { get; } = [];

    /// <summary>The same cell or one of the eight around it, on its level: a squad on one fights the enemies on the other.</summary>
    public bool Touches(Cell other) => Level == other.Level && Math.Abs(Row - other.Row) <= 1 && Math.Abs(Column - other.Column) <= 1;

    /// <summary>In tiles, as the crow flies.</summary>
    public float DistanceTo(Cell other) => float.Hypot(Row - other.Row, Column - other.Column);

    public bool IsBeside(GameEntity building) => Tile.hasTileNearBuilding && Tile.tileNearBuilding.buildingIds.Contains(building.id.value);
}

/// <summary>The land in sight: the island and the chunks that are on their way. Chunks that still wait at sea are unknown.</summary>
public sealed class Ground(GameContext game)
{
    public const int Unreachable = 1000;

    readonly IGroup<GameEntity> tiles = game.AllOf(Tile, TileWalkable, IslandChunkNumber);
    readonly IGroup<GameEntity> ladders = game.AllOf(Ladder);
    readonly IGroup<GameEntity> chunks = game.GetGroup(
        AllOf(IslandChunk, IslandChunkNumber).AnyOf(IslandChunkMoveState, IslandChunkConnectingState, IslandChunkConnectedState));
    readonly Dictionary<int, Cell> byTileId = [];
    readonly Dictionary<(int Row, int Column), int> levels = [];
    int[]?[] steps = [];
    int knownChunks;

    public List<Cell> Cells { get; } = [];

    public void Look()
    {
        if (chunks.count == knownChunks) return;
        knownChunks = chunks.count;
        Cells.Clear();
        byTileId.Clear();
        foreach (var tile in tiles)
        {
            if (ChunkOf(tile) == null) continue;
            var cell = byTileId[tile.id.value] = new(tile, Cells.Count);
            Cells.Add(cell);
            levels[(cell.Row, cell.Column)] = cell.Level;
        }
        foreach (var cell in Cells) cell.Neighbors.AddRange(Cells.Where(other => other.Level == cell.Level && other.DistanceTo(cell) == 1));
        foreach (var ladder in ladders)
        {
            if (Find(ladder.ladder.value.upperNodeIndex) is not { } upper || Find(ladder.ladder.value.lowerNodeIndex) is not { } lower) continue;
            upper.Neighbors.Add(lower);
            lower.Neighbors.Add(upper);
        }
        steps = new int[Cells.Count][];
    }

    public Cell? Find(int tileId) => byTileId.GetValueOrDefault(tileId);

    public Cell? CellOf(GameEntity unit) => unit.hasCurrentTileId ? Find(unit.currentTileId.value) : null;

    /// <summary>Seconds until the cell's chunk joins, as anyone can tell by watching it drift.</summary>
    public float SecondsToJoin(Cell cell) => !cell.Tile.isTileEnabled && ChunkOf(cell.Tile) is { hasIslandChunkCurrentMoveTime: true } chunk
        ? MathF.Max(chunk.islandChunkMoveDuration.value - chunk.islandChunkCurrentMoveTime.value, 0)
        : 0;

    public int Steps(Cell from, Cell to) => (steps[from.Index] ??= CountSteps(from))[to.Index];

    /// <summary>A shortest way, both ends included; only the start if there is none.</summary>
    public List<Cell> Route(Cell from, Cell to)
    {
        List<Cell> route = [from];
        if (Steps(to, from) == Unreachable) return route;
        while (route[^1] != to) route.Add(route[^1].Neighbors.MinBy(next => Steps(to, next) + next.DistanceTo(to) / 100)!);
        return route;
    }

    /// <summary>Whether ground higher than the archer's lies between the two.</summary>
    public bool IsHidden(Cell archer, Cell target)
    {
        var samples = (int)(archer.DistanceTo(target) * 3);
        for (var i = 1; i < samples; i++)
        {
            var share = (float)i / samples;
            var place = ((int)MathF.Round(float.Lerp(archer.Row, target.Row, share)), (int)MathF.Round(float.Lerp(archer.Column, target.Column, share)));
            if (levels.TryGetValue(place, out var level) && level > archer.Level) return true;
        }
        return target.Level > archer.Level + 1;
    }

    GameEntity? ChunkOf(GameEntity tile)
    {
        foreach (var chunk in chunks)
            if (chunk.islandChunkNumber.value == tile.islandChunkNumber.value) return chunk;
        return null;
    }

    int[] CountSteps(Cell from)
    {
        var counts = new int[Cells.Count];
        Array.Fill(counts, Unreachable);
        counts[from.Index] = 0;
        var open = new Queue<Cell>([from]);
        while (open.TryDequeue(out var cell))
            foreach (var next in cell.Neighbors)
            {
                if (counts[next.Index] != Unreachable) continue;
                counts[next.Index] = counts[cell.Index] + 1;
                open.Enqueue(next);
            }
        return counts;
    }
}
