using System.Collections.Immutable;
using System.Numerics;
using Content.Islands.Meshes;
using Engine;

namespace Content.Exhibits;

/// <summary>All figures on parade, each going through all it can do.</summary>
static class FigureExhibits
{
    [Exhibits]
    static void Add()
    {
        Gallery.Add("figures-people", () => Show(figure => !figure.IsFoe), .3f);
        Gallery.Add("figures-raiders", () => Show(figure => figure.IsFoe), .3f);
    }

    static void Show(Func<SkeletonData, bool> wanted)
    {
        var figures = Skeletons.Names.Select(Skeletons.Get).Where(figure => figure.Stance != default && wanted(figure)).ToArray();
        var columns = figures.Length > 12 ? 6 : 3;
        var rows = (figures.Length + columns - 1) / columns;
        const int length = 8, width = 5;
        var shape = new IslandShape(width, length, 1, [.. Enumerable.Repeat(new IslandCell(0, 1), width * length)]);
        var around = Scene.Current.Create("Surroundings").AddComponent<Surroundings>();
        around.SeaLevel = shape.SeaLevel;
        around.Focus = new(Vector3.Zero, new(width * 3 + 2, 8, length * 3 + 2));
        var land = Scene.Current.Create("Land");
        land.AddComponent<MeshRenderer>().Material = LandMaterial.Create("parade");
        land.AddComponent<Shore>();
        land.AddComponent<LandView>().Model = new IslandLand(shape).Joined(1);

        for (var i = 0; i < figures.Length; i++)
        {
            var across = (i % columns + .5f) / columns - .5f;
            var deep = .5f - (i / columns + .5f) / rows;
            var placed = Scene.Current.Create(figures[i].Name);
            placed.Transform.Position = new(across * width * 6 * .96f, 0, deep * length * 6 * .9f);
            placed.AddComponent(new SkeletonAnimation(figures[i]));
            placed.AddComponent<Performer>();
        }

        var camera = Scene.Current.Create("Camera").AddComponent<Camera>();
        camera.FieldOfView = 40;
        camera.Near = 2;
        camera.Transform.Rotation = Maths.Euler(50, 0, 0);
        camera.Transform.Position = -camera.Transform.Forward * 100 + new Vector3(0, 1, -2);
    }

    /// <summary>Plays one animation after another.</summary>
    sealed class Performer : Component, IStep
    {
        const float Each = 2.2f;
        int next;
        float left;

        public void Step()
        {
            left -= Clock.Delta;
            if (left > 0) return;
            left = Each;
            var figure = GetComponent<SkeletonAnimation>()!;
            var motion = figure.Data.Animations[next++ % figure.Data.Animations.Count];
            figure.SetAnimation(motion.Name, motion.Loops);
        }
    }
}
