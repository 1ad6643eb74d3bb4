using System.Numerics;
using Content.Islands.Meshes;
using Engine;

namespace Content.Exhibits;

/// <summary>A level island in view, on which things stand in rows.</summary>
static class ParadeGround
{
    const int Length = 8, Width = 5;

    /// <summary>Where things may stand, around the origin.</summary>
    public static readonly Vector2 Size = new Vector2(Width * .96f, Length * .9f) * IslandShape.CellSize;

    public static void Lay()
    {
        var shape = new IslandShape(Width, Length, 1, [.. Enumerable.Repeat(new IslandCell(0, 1), Width * Length)]);
        var around = Scene.Current.Create("Surroundings").AddComponent<Surroundings>();
        around.SeaLevel = shape.SeaLevel;
        around.Focus = new(Vector3.Zero, new(Width * 3 + 2, 8, Length * 3 + 2));
        var land = Scene.Current.Create("Land");
        land.AddComponent<MeshRenderer>().Material = LandMaterial.Create("parade");
        land.AddComponent<Shore>();
        land.AddComponent<LandView>().Model = new IslandLand(shape).Joined(1);

        var camera = Scene.Current.Create("Camera").AddComponent<Camera>();
        camera.FieldOfView = 40;
        camera.Near = 2;
        camera.Transform.Rotation = Maths.Euler(50, 0, 0);
        camera.Transform.Position = -camera.Transform.Forward * 100 + new Vector3(0, 1, -2);
    }

    /// <summary>Where the one with this number stands among so many.</summary>
    public static Vector3 PlaceOf(int index, int count)
    {
        var columns = count > 12 ? 6 : 3;
        var rows = (count + columns - 1) / columns;
        var across = (index % columns + .5f) / columns - .5f;
        var deep = .5f - (index / columns + .5f) / rows;
        return new(across * Size.X, 0, deep * Size.Y);
    }
}
