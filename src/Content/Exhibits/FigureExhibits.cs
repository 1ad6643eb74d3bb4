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
        ParadeGround.Lay();
        for (var i = 0; i < figures.Length; i++)
        {
            var placed = Scene.Current.Create(figures[i].Name);
            placed.Transform.Position = ParadeGround.PlaceOf(i, figures.Length);
            placed.AddComponent(new SkeletonAnimation(figures[i]));
            placed.AddComponent<Performer>();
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
