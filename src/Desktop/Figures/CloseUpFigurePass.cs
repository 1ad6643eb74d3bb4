using Desktop.Art;
using Desktop.World;
using Engine;

namespace Desktop.Figures;

/// <summary>
/// Draws the figures that fill much of the screen, from a sharp atlas of their own. The atlas is large, so it is rendered into the
/// cache ahead, and held in memory only while such figures are seen.
/// </summary>
public sealed class CloseUpFigurePass(IReadOnlyList<string> figures, PictureBook pictures) : IWorldPass
{
    /// <summary>Long enough for a look at the store and back.</summary>
    const float KeptSeconds = 20;

    readonly Task cached = Task.Run(() => PartAtlas.Cache(figures, isCloseUp: true));
    FigurePass? pass;
    double lastSeen;

    public void Prepare(WorldFrame frame)
    {
        if (HasCloseUp(frame.Scene))
        {
            lastSeen = Clock.UnscaledNow;
            cached.GetAwaiter().GetResult();
            pass ??= new(PartAtlas.Load(figures, isCloseUp: true), pictures);
        }
        else if (Clock.UnscaledNow - lastSeen > KeptSeconds)
        {
            pass?.Dispose();
            pass = null;
        }
        pass?.Prepare(frame);
    }

    public void Draw(WorldStage stage, WorldFrame frame) => pass?.Draw(stage, frame);

    static bool HasCloseUp(Scene scene)
    {
        var figures = scene.Live<SkeletonAnimation>();
        for (var i = 0; i < figures.Count; i++)
            if (figures[i].IsCloseUp) return true;
        return false;
    }
}
