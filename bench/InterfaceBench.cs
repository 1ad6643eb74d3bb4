/*
 * Times the canvas painter, hit testing and layout on a scene built in code. Buffer and Letters
 * stand in for the graphics card and the glyph atlas, so no drawing or font work enters the
 * figures. The measurements share one scene and one frame counter and run in order: the shop and
 * the bars are added only after the 250 graphics have been measured.
 */
using Engine;

namespace Bench;

/// <summary>The battle's display as it stands in most frames, and a shop that fills.</summary>
public static class InterfaceBench
{
    internal sealed class Buffer : ICanvasSink
    {
        readonly CanvasVertex[] vertices = new CanvasVertex[40_000];
        int used;

        /// <summary>
        /// Only resets the count. Old vertices stay in the array until they are overwritten.
        /// </summary>
        public int Begin() => used = 0;

        public int Count => used;

        public Span<CanvasVertex> AddQuads(int count, Texture? texture, Material? material)
        {
            // Moves the end first, then hands out the stretch before it: with 8 used, 3 quads give
            // vertices 8 to 19. Beyond 40,000 vertices, or 10,000 quads, AsSpan throws.
            used += count * 4;
            return vertices.AsSpan(used - count * 4, count * 4);
        }

        public void AddRenderer(Renderer renderer, float alpha) { }
    }

    internal sealed class Letters : IGlyphAtlas
    {
        readonly Texture texture = new("letters", 1024, 1024);
        public int Version => 0;

        /// <summary>
        /// Finds every glyph and gives the same picture for each, so text costs its layout and
        /// quads only.
        /// </summary>
        public bool TryGet(Font font, int glyph, float outline, out GlyphPicture picture)
        {
            picture = new(texture, new(0, 0, .1f, .1f), new(0, 0, .5f, .7f));
            return true;
        }
    }

    public static void Run()
    {
        var scene = Scene.Current = new();
        var icon = new Sprite("icon", new("atlas", 1024, 1024), new(0, 0, 48, 48));
        var panel = icon with { Border = new(12) };
        var root = Ui.Rect("root").With<Canvas>();
        var numbers = new List<Label>();
        for (var i = 0; i < 50; i++)
        {
            // Five graphics a cell, three images and two labels, make 250. Cells stand five to a
            // row: i = 7 is column 2, row 1, at (0, -300).
            root.Add(Ui.Image(panel).Size(70, 90).At(i % 5 * 75 - 150, i / 5 * 80 - 380).Button().Add(
                Ui.Image(icon).Size(40, 40), Ui.Image(icon).Size(10, 10).Anchor(Alignment.UpperRight),
                Ui.Label("1,250").Bottom(20).With<Label>(out var number), Ui.Label("Lv.3", 12).Top(16)));
            numbers.Add(number);
        }
        scene.Place(root.SceneObject);

        var painter = new CanvasPainter(new Letters());
        var buffer = new Buffer();
        Measure.Report("interface: 250 graphics, nothing changed", Measure.Typical(Paint, 3000), .1);
        Measure.Report("interface: garbage of a frame", Measure.Garbage(Paint), 0, "bytes");

        var frame = 0;
        Measure.Report("interface: the same with 50 new numbers", Measure.Typical(() =>
        {
            frame++;
            // The counter only grows, so each run gives the labels a text they did not have
            // before.
            foreach (var number in numbers) number.SetText($"{frame:N0}");
            Paint();
        }, 500), .4);

        var pointer = new PointerEvents();
        Measure.Report("interface: what lies under the pointer", Measure.Typical(() => pointer.IsOverInterface(new(200, 400)), 500), .1);

        var shop = Ui.Rect("shop").Size(360, 0).Fit(width: false).With<GridLayoutGroup>(out var grid);
        for (var i = 0; i < 60; i++) shop.Add(Ui.Image(panel).Add(Ui.Image(icon), Ui.Label("100")));
        root.Add(shop);
        var last = (RectTransform)shop.GetChild(59);
        Measure.Report("interface: a grid of 60 laid out anew", Measure.Typical(() =>
        {
            frame++;
            // The width switches between 80 and 81, so each run really changes the layout. Reading
            // the last cell's position then asks for the result within the timed part.
            grid.CellSize = new(80 + frame % 2, 100);
            _ = last.Position;
        }, 500), .1);

        var bars = new List<Canvas>();
        for (var i = 0; i < 150; i++)
        {
            var fill = Ui.Image(color: Color.Red).Stretch(new(1)).With<Image>(image => image.Fill = FillMethod.LeftToRight);
            var bar = Ui.Image(color: Color.Black).Size(27, 7).Add(fill)
                .With<Canvas>(canvas => canvas.IsWorld = true).With<Canvas>(out var canvas);
            bars.Add(canvas);
            scene.Place(bar.SceneObject);
        }
        Measure.Report("interface: 150 health bars on the move", Measure.Typical(() =>
        {
            frame++;
            // Once for all 150 bars, which share the buffer; the new x in each frame keeps them
            // moving.
            buffer.Begin();
            foreach (var bar in bars)
            {
                bar.Transform.LocalPosition = new(frame, 2, 0);
                painter.PaintWorld(bar, buffer);
            }
        }, 3000), .1);

        void Paint()
        {
            // Without this the vertices of all frames would add up until the buffer is full.
            buffer.Begin();
            painter.PaintScreen(scene, buffer);
        }
    }
}
