/*
 * Turns canvases into tinted quads for a sink. PaintScreen and PaintWorld restart the shared walk,
 * add their canvases and go on to Paint, which takes the entries run by run in sorting order. Draw
 * drops graphics without opacity or outside their visible area and sends the rest through Emit
 * when they stay whole, or through EmitCut when they cross the edge of a mask. PaintClosed goes
 * round the walk and reads the transforms itself. Walk and scratch mesh are reused, so one
 * painting has to end before the next begins.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Shows canvases through a sink, from back to front. Every frame is walked anew, so nothing has to be told about changes;
/// what is costly (layout, broken text, quads) is kept by the graphics themselves.
/// </summary>
public sealed class CanvasPainter(IGlyphAtlas? glyphs = null)
{
    readonly CanvasWalk walk = new(forHits: false);
    readonly CanvasMesh cut = new();

    /// <summary>Everything that fills the screen.</summary>
    public void PaintScreen(Scene scene, ICanvasSink sink)
    {
        walk.Begin();
        var canvases = scene.Live<Canvas>();
        // Only root canvases are added: the walk reaches nested ones through their parents and
        // would otherwise draw them twice.
        for (var i = 0; i < canvases.Count; i++)
            if (!canvases[i].IsWorld && canvases[i].IsRoot) walk.Add(canvases[i]);
        Paint(sink, isWorld: false);
    }

    /// <summary>One topmost canvas that stands in the world, for whoever draws the world in its own order.</summary>
    public void PaintWorld(Canvas canvas, ICanvasSink sink)
    {
        // Naming the canvas here makes its plane the one in which masks and presses are reckoned.
        walk.Begin(canvas);
        walk.Add(canvas);
        Paint(sink, isWorld: true);
    }

    /// <summary>All that a closed screen holds for its next opening, also beyond its masks, for a sink that only makes ready.</summary>
    public void PaintClosed(RectTransform screen, ICanvasSink sink, bool withHiddenParts = false)
    {
        // Opacity and light are 1 because canvas groups, masks and presses are not looked at here.
        // The active state is asked of the children only, so the screen itself may be switched
        // off.
        if (screen.Graphic is { Enabled: true, Color.A: > 0 } graphic) Emit(graphic.GetMesh(glyphs), graphic, 1, 1, screen.World, sink);
        for (var i = 0; i < screen.ChildCount; i++)
            if (screen.GetChild(i) is RectTransform part && (withHiddenParts || part.SceneObject.ActiveSelf)) PaintClosed(part, sink, withHiddenParts);
    }

    void Paint(ICanvasSink sink, bool isWorld)
    {
        // Finish closes the last run and sorts the runs alone; the entries stay as collected, so
        // each run is a slice of them.
        foreach (ref readonly var run in walk.Finish())
            foreach (ref readonly var entry in walk.Entries[run.Start..run.End])
            {
                if (entry.Graphic != null) Draw(entry.Graphic, entry, sink, isWorld);
                else sink.AddRenderer(entry.Renderer!, entry.Alpha);
            }
    }

    void Draw(Graphic graphic, in CanvasWalk.Entry entry, ICanvasSink sink, bool isWorld)
    {
        var alpha = entry.Alpha;
        if (!(graphic.Color.A * alpha > 0)) return;
        var mesh = graphic.GetMesh(glyphs);
        if (mesh.Parts.IsEmpty) return;
        ref readonly var world = ref graphic.Transform.World;
        // With neither mask nor press the world matrix serves directly, without the way into the
        // plane and back.
        if (isWorld && entry is { Clip: < 0, Press: < 0 })
        {
            Emit(mesh, graphic, alpha, 1, world, sink);
            return;
        }

        var toPlane = isWorld ? world * walk.ToPlane : world;
        // On a screen a tilted rectangle is flat.
        if (!isWorld) toPlane.M13 = toPlane.M23 = toPlane.M43 = 0;
        var light = 1f;
        if (entry.Press >= 0)
        {
            // The press changes the matrix before the box is measured, so culling and cutting see
            // the graphic where it is drawn.
            var press = walk.PressOf(entry);
            press.Apply(ref toPlane);
            light = press.Light;
        }
        if (entry.Clip < 0 && isWorld)
        {
            Emit(mesh, graphic, alpha, light, toPlane * walk.FromPlane, sink);
            return;
        }

        // Without a mask the screen serves for culling only: a graphic that hangs over its edge is
        // still sent whole.
        var visible = entry.Clip < 0 ? new Rect(0, 0, Screen.Width, Screen.Height) : walk.ClipOf(entry);
        var box = CanvasWalk.Around(mesh.Box, toPlane);
        // A box that merely touches the edge counts as outside, since nothing of it would show.
        if (box.X >= visible.Right || box.Right <= visible.X || box.Y >= visible.Top || box.Top <= visible.Y) return;
        if (entry.Clip < 0 || box.X >= visible.X && box.Right <= visible.Right && box.Y >= visible.Y && box.Top <= visible.Top)
            Emit(mesh, graphic, alpha, light, isWorld ? toPlane * walk.FromPlane : toPlane, sink);
        else
            EmitCut(mesh, graphic, alpha, light, toPlane, visible, sink);
    }

    static void Emit(CanvasMesh mesh, Graphic graphic, float alpha, float light, in Matrix4x4 by, ICanvasSink sink)
    {
        foreach (ref readonly var part in mesh.Parts)
        {
            var into = sink.AddQuads(part.Count / 4, part.Texture, graphic.Material);
            Write(mesh.Corners.Slice(part.Start, part.Count), into, Pack(graphic, part, alpha, light), by);
        }
    }

    void EmitCut(CanvasMesh mesh, Graphic graphic, float alpha, float light, in Matrix4x4 toPlane, in Rect visible, ICanvasSink sink)
    {
        // Reserved once before the loops, because stack memory is given back only when the method
        // returns.
        Span<MeshCorner> outline = stackalloc MeshCorner[Clipper.Room];
        foreach (ref readonly var part in mesh.Parts)
        {
            cut.Clear();
            var corners = mesh.Corners.Slice(part.Start, part.Count);
            for (var quad = 0; quad < corners.Length; quad += 4)
            {
                for (var i = 0; i < 4; i++)
                {
                    // Corners go into the plane before the cut, as the visible area is measured
                    // there and not in the graphic's own rectangle.
                    var (x, y) = (corners[quad + i].Position.X, corners[quad + i].Position.Y);
                    outline[i] = new(
                        new(x * toPlane.M11 + y * toPlane.M21 + toPlane.M41, x * toPlane.M12 + y * toPlane.M22 + toPlane.M42), corners[quad + i].Uv);
                }
                cut.AddOutline(outline[..Clipper.Cut(outline, 4, visible)]);
            }
            if (cut.Corners.IsEmpty) continue;
            var into = sink.AddQuads(cut.Corners.Length / 4, part.Texture, graphic.Material);
            // The corners already lie in the plane. FromPlane takes them back to the world, and on
            // a screen it is the identity.
            Write(cut.Corners, into, Pack(graphic, part, alpha, light), walk.FromPlane);
        }
    }

    /// <summary>
    /// Corners are flat, so the third row of the matrix plays no part.
    /// </summary>
    static void Write(ReadOnlySpan<MeshCorner> corners, Span<CanvasVertex> into, uint color, in Matrix4x4 by)
    {
        for (var i = 0; i < corners.Length; i++)
        {
            var (x, y) = (corners[i].Position.X, corners[i].Position.Y);
            into[i] = new(
                new(x * by.M11 + y * by.M21 + by.M41, x * by.M12 + y * by.M22 + by.M42, x * by.M13 + y * by.M23 + by.M43),
                corners[i].Uv, color);
        }
    }

    static uint Pack(Graphic graphic, in CanvasMesh.Part part, float alpha, float light)
    {
        var color = part.Own ?? graphic.Color;
        // A part's own colour replaces the graphic's tint but still fades with it. With a graphic
        // opacity of .5 and an inherited .8, an opaque own colour ends at .4, just as the
        // graphic's colour does.
        if (part.Own != null) alpha *= graphic.Color.A;
        return new Color(color.R * light, color.G * light, color.B * light, color.A * alpha).Pack();
    }
}
