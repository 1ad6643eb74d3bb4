using Desktop.Art;
using Desktop.World;
using Engine;

namespace Desktop.Figures;

/// <summary>
/// Draws the figures that fill much of the screen from a sharp atlas. Such an atlas is large, so each cast has its own, which is
/// held only while that cast is seen. It is read in the background; for those few frames the usual pass draws the figures.
/// </summary>
/// <param name="casts">The names of figures that are seen together.</param>
public sealed class CloseUpFigurePass(IReadOnlyList<string[]> casts, PictureBook pictures) : IWorldPass
{
    readonly Task cached = Task.Run(() =>
    {
        foreach (var cast in casts) PartAtlas.Cache(cast, AtlasKind.CloseUp);
    });

    string[]? seen;
    Task<PartAtlas>? loading;
    FigurePass? pass;

    /// <summary>Whether this pass has taken the figure over.</summary>
    public bool Draws(SkeletonAnimation figure) => pass != null && figure.IsCloseUp && Array.IndexOf(seen!, figure.Data.Name) >= 0;

    public void Begin(Scene scene, bool mayWait)
    {
        if (FindCast(scene) is var cast && cast != seen) Change(cast);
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
        seen = cast;
        loading = cast == null ? null : Load(cast);
    }

    Task<PartAtlas> Load(string[] cast) => cached.ContinueWith(_ => PartAtlas.Load(cast, AtlasKind.CloseUp).Reduce(), TaskScheduler.Default);

    string[]? FindCast(Scene scene)
    {
        var figures = scene.Live<SkeletonAnimation>();
        for (var i = 0; i < figures.Count; i++)
        {
            if (!figures[i].IsCloseUp) continue;
            for (var cast = 0; cast < casts.Count; cast++)
                if (Array.IndexOf(casts[cast], figures[i].Data.Name) >= 0) return casts[cast];
        }
        return null;
    }
}
