using System.Numerics;
using static Content.Islands.Meshes.Tint;

namespace Content.Islands.Meshes;

/// <summary>
/// The cells of an island that are built as one piece: all that has joined, or one chunk on its way. Levels count from the
/// lowest here, as land is built upwards from the sea.
/// </summary>
sealed class LandPart
{
    /// <summary>A place where the turf shows what happens there.</summary>
    public readonly record struct Worn(Vector2 At, int Elevation, Vector3 Color, float Strength, float Outer, float Inner, float Wander);

    readonly int first, last;

    public LandPart(IslandShape shape, int first, int last, int steps = 6)
    {
        (Shape, this.first, this.last, Steps) = (shape, first, last, steps);
        TurfDetail = (shape.Width % 2 + shape.Length % 2 * 2) / 4f;
        Places = [.. FindPlaces()];
    }

    public IslandShape Shape { get; }

    /// <summary>Points of the lattice for each side of a cell.</summary>
    public int Steps { get; }

    /// <summary>Tells the turf's shader where the seams between the tiles run.</summary>
    public float TurfDetail { get; }

    public Worn[] Places { get; }

    public int Top => Shape.Levels - 1;

    public bool Has(int chunk) => chunk >= first && chunk <= last;

    public int ElevationAt(int x, int z) => Shape.ElevationAt(x, z, last, first);

    public int ElevationOf(int cell) => ElevationAt(cell % Shape.Width, cell / Shape.Width);

    /// <summary>Centre of a cell with heights counted from the lowest ground.</summary>
    public Vector3 CentreOf(int cell)
    {
        var at = Shape.CentreOf(cell);
        return at with { Y = ElevationOf(cell) * IslandShape.LevelHeight };
    }

    public Vector3 CentreOf(BuildingPlace building) =>
        Shape.CentreOf(building) with { Y = ElevationOf(building.Cells[0]) * IslandShape.LevelHeight };

    /// <summary>Ash that stays on land which the enemies have held.</summary>
    public const float Scar = .3f;

    /// <summary>Land that comes over the sea is the enemies' and grey with ash. It heals once the next chunk has come.</summary>
    public float AshAt(int x, int z) =>
        ElevationAt(x, z) < 0 ? 0 : Shape.At(x, z).Chunk is var chunk && chunk == 1 ? 0 : chunk == last ? 1 : Scar;

    /// <summary>At a point of the lattice: ash blows a little way onto the land beside it.</summary>
    public float AshAround(int x, int z)
    {
        float sum = 0;
        var count = 0;
        for (var b = -1; b <= 1; b++)
            for (var a = -1; a <= 1; a++)
            {
                var (cx, cz) = ((int)MathF.Floor((x + a * 1.9f + .05f) / Steps), (int)MathF.Floor((z + b * 1.9f + .05f) / Steps));
                if (ElevationAt(cx, cz) < 0) continue;
                sum += AshAt(cx, cz);
                count++;
            }
        return count == 0 ? 0 : Math.Clamp(sum / count + (sum == 0 || sum == count ? 0 : .35f * Chance.Noise(x * .9f, z * .9f, 0, 12)), 0, 1);
    }

    IEnumerable<Worn> FindPlaces()
    {
        var earth = Shape.Look.Earth;
        foreach (var ladder in Shape.Ladders)
        {
            if (ElevationOf(ladder.LowerCell) < 0) continue;
            var lower = CentreOf(ladder.LowerCell);
            var way = Vector3.Normalize((Shape.CentreOf(ladder.UpperCell) - Shape.CentreOf(ladder.LowerCell)) with { Y = 0 });
            yield return new(Flat(lower + way * 2), ElevationOf(ladder.LowerCell), earth, .75f, 2.2f, .6f, .5f);
            yield return new(Flat(lower + way * 3.9f), ElevationOf(ladder.LowerCell) + 1, earth, .75f, 2.2f, .6f, .5f);
        }
        foreach (var building in Shape.Buildings)
        {
            var elevation = ElevationOf(building.Cells[0]);
            if (elevation < 0) continue;
            var at = Flat(Shape.CentreOf(building));
            var wide = MathF.Sqrt(building.Cells.Length);
            yield return building.Kind == BuildingKind.Monastery
                ? new(at, elevation, Hex(0xD2BE96), .8f, 4.2f * wide, 2.6f * wide, .5f)
                : new(at, elevation, Hex(0x8FBF86), .45f, 4.4f, 1.6f, .8f);
        }
    }

    static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
