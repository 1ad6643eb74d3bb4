using Desktop.Art;
using Desktop.World;
using Engine;

namespace Desktop.Figures;

/// <summary>Draws the figures that fill much of the screen, from a sharp atlas of their own. That goes to the graphics card when one is first seen.</summary>
public sealed class CloseUpFigurePass(Task<PartAtlas> atlas, PictureBook pictures) : IWorldPass
{
    FigurePass? pass;

    public void Prepare(WorldFrame frame)
    {
        if (pass == null && HasCloseUp(frame.Scene)) pass = new(atlas.GetAwaiter().GetResult(), pictures);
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
