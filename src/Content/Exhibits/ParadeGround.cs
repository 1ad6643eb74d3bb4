using System.Numerics;
using Content.Islands.Meshes;
using Engine;

namespace Content.Exhibits;

/// <summary>A level island in view, on which things stand in rows.</summary>
static class ParadeGround
{
    const int Length = 8, Width = 5;

    static readonly Material Land = LandMaterial.Create("parade");

    /// <summary>Where things may stand, around the origin.</summary>
    public static readonly Vector2 Size = new Vector2(Width * .96f, Length * .9f) * IslandShape.CellSize;

    public static void Lay()
    {
        var shape = new IslandShape(Width, Length, 1, [.. Enumerable.Repeat(new IslandCell(0, 1), Width * Length)]);
        shape.Surround(Scene.Current.Create("Surroundings"));
        LandView.Show(Scene.Current.Create("Land"), new IslandLand(shape).Joined(1), Land);
        Viewpoint.Look(new(0, 1, -2), 50, 0, 100, 40);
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
