using Desktop.Art;
using Desktop.World;
using Engine;

namespace Desktop.Figures;

/// <summary>
/// Draws the figures that fill much of the screen from a sharp atlas. Such an atlas is large, so each cast has its own, which is
/// held only while that cast is seen or a tap away. It is read in the background; meanwhile the usual pass draws the figures.
/// </summary>
/// <param name="casts">The names of figures that are seen together.</param>
public sealed class CloseUpFigurePass(IReadOnlyList<string[]> casts, PictureBook pictures) : IWorldPass
{
    readonly Task cached = Task.Run(() =>
    {
        foreach (var cast in casts) PartAtlas.Cache(cast, AtlasKind.CloseUp);
    });

    string[]? current;
    Task<PartAtlas>? loading;
    FigurePass? pass;

    /// <summary>Whether this pass has taken the figure over.</summary>
    public bool Draws(SkeletonAnimation figure) => pass != null && figure.IsCloseUp && Array.IndexOf(current!, figure.Data.Name) >= 0;

    public void Begin(Scene scene, bool mayWait)
    {
        if (CastOf(FindCloseUp(scene)) is var cast && cast != current) Change(cast);
        if (loading == null || !loading.IsCompleted && !mayWait) return;
        var atlas = loading.GetAwaiter().GetResult();
        loading = null;
        pass = new(atlas, pictures, Draws);
    }

    public void Prepare(WorldFrame frame) => pass?.Prepare(frame);

    public void Draw(WorldStage stage, WorldFrame frame) => pass?.Draw(stage, frame);

    void Change(string[]? cast)
    {
        pass?.Dispose();
        pass = null;
        current = cast;
        loading = cast == null ? null : Load(cast);
    }

    Task<PartAtlas> Load(string[] cast) => cached.ContinueWith(_ => PartAtlas.Load(cast, AtlasKind.CloseUp).Reduce(), TaskScheduler.Default);

    static SkeletonAnimation? FindCloseUp(Scene scene)
    {
        var figures = scene.Live<SkeletonAnimation>();
        for (var i = 0; i < figures.Count; i++)
            if (figures[i].IsCloseUp) return figures[i];
        return scene.Live<DrawnAhead>() is [var ahead, ..] ? ahead.CloseUp?.Invoke() : null;
    }

    string[]? CastOf(SkeletonAnimation? figure)
    {
        for (var i = 0; figure != null && i < casts.Count; i++)
            if (Array.IndexOf(casts[i], figure.Data.Name) >= 0) return casts[i];
        return null;
    }
}
