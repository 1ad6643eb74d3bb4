using System.Numerics;
using Engine;

namespace Content.Exhibits;

/// <summary>All figures on parade, each going through all it can do, and each by itself with all of that at a glance.</summary>
static class FigureExhibits
{
    [Exhibits]
    static void Add()
    {
        var all = Skeletons.Names.Select(Skeletons.Get).Where(static figure => figure.Stance != default).ToArray();
        Gallery.Add("figures-people", () => Show([.. all.Where(static figure => !figure.IsFoe)]), .3f);
        Gallery.Add("figures-raiders", () => Show([.. all.Where(static figure => figure.IsFoe)]), .3f);
        foreach (var figure in all) Gallery.Add($"motions-{figure.Name}", () => ShowMotions(figure), .1f);
    }

    static void Show(SkeletonData[] figures)
    {
        ParadeGround.Lay();
        for (var i = 0; i < figures.Length; i++)
        {
            var placed = Scene.Current.Create(figures[i].Name);
            placed.Transform.Position = ParadeGround.PlaceOf(i, figures.Length);
            placed.AddComponent(new SkeletonAnimation(figures[i]));
            placed.AddComponent<Performer>();
        }
    }

    /// <summary>A row for each animation, from far to near. In it everybody is an eighth of its length ahead of the one before.</summary>
    static void ShowMotions(SkeletonData figure)
    {
        const int columns = 8;
        ParadeGround.Lay();
        var room = ParadeGround.Size / new Vector2(columns, figure.Animations.Count);
        var size = SkeletonData.WorldUnits * figure.Scale * MathF.Max(figure.Stance.Width, figure.Stance.Height * .8f);
        for (var row = 0; row < figure.Animations.Count; row++)
            for (var column = 0; column < columns; column++)
            {
                var motion = figure.Animations[row];
                var placed = Scene.Current.Create(motion.Name);
                placed.Transform.Position = new((column + .5f - columns / 2f) * room.X, 0, (figure.Animations.Count / 2f - row - .8f) * room.Y);
                placed.Transform.LocalScale = new(room.X / size);
                placed.AddComponent(new SkeletonAnimation(figure) { Lead = motion.Duration * column / columns }).SetAnimation(motion.Name, loop: true);
            }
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
