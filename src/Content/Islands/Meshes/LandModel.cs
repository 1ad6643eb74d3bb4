using Engine;

namespace Content.Islands.Meshes;

/// <summary>A piece of land, with what the sea must know about its shore.</summary>
public sealed class LandModel : LitMesh
{
    readonly ShoreField?[] shore;

    LandModel(string name, WorldLight light, Func<Grown> grow, ShoreField?[] shore, Task? after) : base(name, light, grow, after) => this.shore = shore;

    public ShoreField Shore => Mesh is not null ? shore[0]! : null!;

    /// <summary>A lonely rock far out, without anything on it.</summary>
    internal static LandModel Islet(LandLook look, string ground, int seed)
    {
        var rows = ground.Split(' ');
        var cells = rows.SelectMany(static row => row.Select(static c => c == '.' ? IslandCell.Sea : new IslandCell(3 - (c - '0'), 1)));
        var shape = new IslandShape(rows[0].Length, rows.Length, 4, [.. cells]) { Look = look, Seed = seed };
        var shore = new ShoreField?[1];
        return new($"islet {seed}", look.Light, Grow, shore, null);

        Grown Grow()
        {
            var land = LandMaker.Make(new LandPart(shape, 1, 1, steps: 2), details: false);
            shore[0] = ShoreMaker.Measure(land.Shores);
            return new(land.Solid.Faces.ToArray(), [], shape.BaseHeight);
        }
    }

    internal static LandModel Create(IslandShape shape, int first, int last, Task? after)
    {
        var shore = new ShoreField?[1];
        return new($"land {first}-{last}", shape.Look.Light, Grow, shore, after);

        Grown Grow()
        {
            var part = new LandPart(shape, first, last);
            var land = LandMaker.Make(part);
            shore[0] = ShoreMaker.Measure(land.Shores);
            var around = new Solid();
            foreach (var building in shape.Buildings)
                if (part.ElevationOf(building.Cells[0]) >= 0)
                    around.Add(BuildingModel.Shape(building.Kind, 1), part.CentreOf(building));
            foreach (var ladder in shape.Ladders)
                if (part.ElevationOf(ladder.LowerCell) >= 0 && part.ElevationOf(ladder.UpperCell) >= 0)
                    around.Add(BuildingModel.Ladder, part.CentreOf(ladder.LowerCell), shape.PlaceOf(ladder).Yaw);
            return new(land.Solid.Faces.ToArray(), around.Faces.ToArray(), shape.BaseHeight);
        }
    }
}
