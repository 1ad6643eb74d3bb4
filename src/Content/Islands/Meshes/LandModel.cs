using Engine;

namespace Content.Islands.Meshes;

/// <summary>A chunk, shaded by what stands on it.</summary>
public sealed class LandModel : LitMesh
{
    LandModel(string name, WorldLight light, Func<Grown> grow, int rank = int.MaxValue, Task? after = null, LitMesh? similar = null)
        : base(name, light, grow, rank, after, similar) { }

    /// <summary>Chunks from the first to the last in one piece.</summary>
    internal static LandModel Create(
        IslandShape shape, int first, int last, int rank, Task? after = null, LandModel? similar = null) => new($"land {first}-{last}", shape.Look.Light, () =>
    {
        var part = new LandPart(shape, first, last);
        var (solid, shores) = LandMaker.Make(part);
        var own = solid.Count;
        foreach (var building in shape.Buildings)
        {
            if (part.ElevationOf(building.Cells[0]) < 0) continue;
            using var body = BuildingModel.Shape(building.Kind, 1);
            solid.Add(body, part.CentreOf(building));
        }
        using var rungs = LadderShape.Build();
        foreach (var ladder in shape.Ladders)
            if (part.ElevationOf(ladder.LowerCell) >= 0 && part.ElevationOf(ladder.UpperCell) >= 0)
                solid.Add(rungs, part.CentreOf(ladder.LowerCell), shape.PlaceOf(ladder).Yaw);
        return new(solid, own, shape.BaseHeight, shores);
    }, rank, after, similar);

    /// <summary>A lonely rock far out, without anything on it.</summary>
    /// <param name="ground">Rows of levels counted from the lowest.</param>
    internal static LandModel Islet(LandLook look, string ground, int seed)
    {
        var rows = ground.Split(' ');
        var cells = rows.SelectMany(static row => row.Select(static c => c == '.' ? IslandCell.Sea : new IslandCell(3 - (c - '0'), 1)));
        var shape = new IslandShape(rows[0].Length, rows.Length, 4, [.. cells]) { Look = look, Seed = seed };
        return Coarse(shape);
    }

    /// <summary>The first chunk as it is seen from afar: bare, and with a fraction of the faces.</summary>
    internal static LandModel Coarse(IslandShape shape) => new($"coarse land {shape.Seed}", shape.Look.Light, () =>
    {
        var land = LandMaker.Make(new LandPart(shape, 1, 1, steps: 2), details: false);
        return new(land.Solid, land.Solid.Count, shape.BaseHeight, land.Shores);
    });
}
