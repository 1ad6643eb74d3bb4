using System.Collections.Concurrent;
using System.Numerics;
using Engine;
using GameUtilities.Runtime;

namespace Content.Islands.Meshes;

/// <summary>
/// Rocks that fade into the haze around an island. They stand off its corners, as land comes over the sea along its rows and
/// columns, and turn up at the picture's upper edge wherever the camera goes.
/// </summary>
public static class Skerries
{
    static readonly string[] Grounds = ["01. 123 .10", ".10 231 120"];
    static readonly ConcurrentDictionary<string, LandModel[]> Known = [];

    /// <summary>Their shapes, which are grown once for each look.</summary>
    public static LandModel[] Of(LandLook look) =>
        Known.GetOrAdd(look.Name, static (_, look) => [.. Grounds.Select((ground, i) => LandModel.Islet(look, ground, i + 1))], look);

    /// <param name="seaLevel">Where the sea lies for the island that they are hung on.</param>
    public static void Place(SceneObject island, LandLook look, Material material, float seaLevel)
    {
        var all = new SceneObject("Skerries", island.Transform);
        var models = Of(look);
        Renderer[] near = new Renderer[4], far = new Renderer[4];
        for (var i = 0; i < 8; i++)
        {
            var angle = (45 + i / 2 * 90 + (i % 2 == 0 ? -9 : 12)) * Maths.ToRadians;
            var size = .75f + .5f * Chance.At(i, 91);
            var placed = new SceneObject("Skerry", all.Transform);
            placed.Transform.LocalPosition = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * (118 + i % 2 * 46 + 14 * Chance.At(i, 92))
                + new Vector3(0, seaLevel + size * (IslandShape.LevelHeight * 3 + IslandShape.SeaDepth), 0);
            placed.Transform.LocalEulerAngles = new(0, 360 * Chance.At(i, 93), 0);
            placed.Transform.LocalScale = new(size);
            var shown = LandView.Show(placed, models[(i + i / 2) % 2], material);
            shown.CastsShadow = false;
            (i % 2 == 0 ? near : far)[i / 2] = shown;
        }
        all.AddComponent(new Misted(near, far));
    }

    /// <summary>A wide window shows them beside the island, too, where no haze softens them: the near ones get a veil, the far ones go.</summary>
    sealed class Misted(Renderer[] near, Renderer[] far) : Component, IFollowWindow
    {
        public void FollowWindow()
        {
            near.SetOwn(LandMaterial.Veil, Screen.Wideness);
            foreach (var skerry in far) skerry.SceneObject.SetActive(Screen.Wideness == 0);
        }

        protected override void OnCreated() => FollowWindow();
    }
}
