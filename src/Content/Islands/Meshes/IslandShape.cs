using System.Collections.Immutable;
using System.Numerics;
using Engine;
using Game.Runtime.IslandPackage;

namespace Content.Islands.Meshes;

/// <param name="Level">Counted from the highest ground (0) downwards; -1 where there is no land.</param>
/// <param name="Chunk">The piece of land that the cell belongs to, from 1.</param>
public readonly record struct IslandCell(int Level, int Chunk)
{
    public static readonly IslandCell Sea = new(-1, 0);
    public bool IsLand => Level >= 0;
}

/// <summary>A ladder between two cells whose levels lie one apart.</summary>
public readonly record struct LadderPlace(int LowerCell, int UpperCell);

public enum BuildingKind { Monastery, Shrine }

/// <summary>What stands on one or more cells of equal level.</summary>
public sealed record BuildingPlace(BuildingKind Kind, ImmutableArray<int> Cells);

/// <summary>
/// An island as the drawing needs it: its cells with their levels and chunks, what stands on them, and its look. Cells are
/// numbered row by row; columns run along x, rows along z, the grid lies centred on the origin, and the highest ground at 0.
/// </summary>
public sealed record IslandShape(int Width, int Length, int Levels, ImmutableArray<IslandCell> Cells)
{
    public const float CellSize = 6, LevelHeight = 9;

    /// <summary>How far the sea lies below the lowest ground.</summary>
    public const float SeaDepth = 4;

    /// <summary>The shape of a battle's island. Its chances follow from its grid too, so no two islands wear the same rocks.</summary>
    public static IslandShape From(IslandMap map, LandLook look)
    {
        var cells = new IslandCell[map.Size];
        Array.Fill(cells, IslandCell.Sea);
        foreach (var node in map.Nodes)
            if (node.surface) cells[node.index % map.Size] = new(node.height, node.phase);
        var seed = 17;
        foreach (var cell in cells) seed = unchecked(seed * 31 + cell.Level * 7 + cell.Chunk);
        return new(map.Width, map.Length, map.Height, [.. cells])
        {
            Look = look,
            Seed = seed & 0xFFFF,
            Ladders = [.. map.Ladders.Select(ladder => new LadderPlace(ladder.lowerNodeIndex % map.Size, ladder.upperNodeIndex % map.Size))],
            Buildings =
            [
                .. map.Buildings.Select(building => new BuildingPlace(
                    building.type == 0 ? BuildingKind.Monastery : BuildingKind.Shrine, [.. building.nodeIndexes.Select(node => node % map.Size)])),
            ],
        };
    }

    public ImmutableArray<LadderPlace> Ladders { get; init; } = [];
    public ImmutableArray<BuildingPlace> Buildings { get; init; } = [];
    public LandLook Look { get; init; } = LandLook.Golden;
    public int Seed { get; init; } = 4;

    /// <summary>Nobody stands here whom a tree could hide.</summary>
    public bool IsDeserted { get; init; }

    /// <summary>The island in peace, as the map shows it: one piece that enemies have never held.</summary>
    public IslandShape Settled() =>
        this with { Cells = [.. Cells.Select(static cell => cell.IsLand ? cell with { Chunk = 1 } : cell)], IsDeserted = true };

    public float BaseHeight => -LevelHeight * (Levels - 1);
    public float SeaLevel => BaseHeight - SeaDepth;
    public int Chunks => Cells.Max(static cell => cell.Chunk);

    /// <summary>Height of the ground; the same number for the same level, to the last bit.</summary>
    public static float HeightOf(int level) => -LevelHeight * level;

    public IslandCell At(int column, int row) =>
        column < 0 || row < 0 || column >= Width || row >= Length ? IslandCell.Sea : Cells[row * Width + column];

    /// <summary>Counted from the lowest ground, or -1 where none of the chunks from the first to the last one lies.</summary>
    public int ElevationAt(int column, int row, int lastChunk, int firstChunk = 1) =>
        At(column, row) is { IsLand: true } cell && cell.Chunk >= firstChunk && cell.Chunk <= lastChunk ? Levels - 1 - cell.Level : -1;

    public Vector3 CentreOf(int cell) => new(
        (cell % Width - (Width - 1) / 2f) * CellSize, HeightOf(Math.Max(0, Cells[cell].Level)), (cell / Width - (Length - 1) / 2f) * CellSize);

    public Vector3 CentreOf(BuildingPlace building)
    {
        var sum = Vector3.Zero;
        foreach (var cell in building.Cells) sum += CentreOf(cell);
        return sum / building.Cells.Length;
    }

    /// <summary>Where a ladder's foot stands on its lower cell's centre, turned so that its own z axis points to the wall.</summary>
    public (Vector3 Position, float Yaw) PlaceOf(LadderPlace ladder)
    {
        Vector3 lower = CentreOf(ladder.LowerCell), way = CentreOf(ladder.UpperCell) - lower;
        return (lower, MathF.Atan2(way.X, way.Z) * 180 / MathF.PI);
    }

    /// <summary>Puts the island's light and sea into the scene.</summary>
    public Surroundings Surround(SceneObject on) => on.AddComponent(new Surroundings
    {
        Light = Look.Light,
        SeaLevel = SeaLevel,
        Focus = new(new(0, BaseHeight + 13, 0), new(Width * CellSize / 2 + 2, 18, Length * CellSize / 2 + 2)),
    });
}
