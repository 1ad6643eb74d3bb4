/*
 * Checks what CanvasPainter draws: order, fading, masks, filling, slicing, texture coordinates and
 * pressed buttons. Tests build images below Root, and Paint sends the scene into a new
 * RecordingSink, so Drawn holds one painting only. Expected places are in screen units with y up,
 * around the root's middle at (195, 422). Each quad is four vertices from the lower left corner
 * clockwise, an order on which several checks rely.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.UI;

public class PainterTests : InterfaceTest
{
    readonly CanvasPainter painter = new(new SquareGlyphs());

    RecordingSink Paint()
    {
        var sink = new RecordingSink();
        painter.PaintScreen(Scene, sink);
        return sink;
    }

    static Image Box(RectTransform at, Color color)
    {
        var image = at.SceneObject.AddComponent<Image>();
        image.Color = color;
        return image;
    }

    [Fact]
    public void Sorting_order_wins_over_the_place_in_the_tree()
    {
        var raised = Rect("raised", Root);
        raised.SceneObject.AddComponent<Canvas>().SortingOrder = 3;
        Box(raised, Color.Red);
        Box(Rect("plain", Root), Color.Green);
        var inside = Rect("inside", raised);
        inside.SceneObject.AddComponent<Canvas>();
        Box(inside, Color.Blue);
        // Colours have red in the lowest byte, so this reads green, red, blue. The inner canvas
        // sets no order of its own and still comes after the raised one around it.
        Assert.Equal([0xFF00FF00, 0xFF0000FF, 0xFFFF0000], Paint().Drawn.Select(item => item.Vertices[0].Color));

        raised.SceneObject.GetComponent<Canvas>()!.Enabled = false;
        Assert.Single(Paint().Drawn);
    }

    [Fact]
    public void Groups_fade_and_masks_cut()
    {
        var view = Rect("view", Root, new(100, 100));
        view.SceneObject.AddComponent<Mask>();
        var group = view.SceneObject.AddComponent<CanvasGroup>();
        group.Alpha = .5f;
        // The mask ends at x = 245 and this box reaches from 205 to 265, so 40 of its 60 units
        // remain, and its texture is cut at 2/3 as well. The next box begins at 255 and vanishes.
        Box(Rect("half out", view, new(60, 60), new(40, 0)), Color.White);
        Box(Rect("out", view, new(60, 60), new(90, 0)), Color.White);
        var drawn = Assert.Single(Paint().Drawn);
        // Half of 255 is rounded up to 0x80.
        Assert.Equal(0x80FFFFFF, drawn.Vertices[0].Color);
        Near(new(205, 392), drawn.Vertices[0].Position);
        Near(new(245, 452), drawn.Vertices.Aggregate(Vector3.Zero, (most, vertex) => Vector3.Max(most, vertex.Position)));
        Near(new(2 / 3f, 0), drawn.Vertices.Aggregate(Vector2.Zero, (most, vertex) => Vector2.Max(most, vertex.Uv)) with { Y = 0 });

        // At zero nothing is sent at all, rather than an invisible quad.
        group.Alpha = 0;
        Assert.Empty(Paint().Drawn);
    }

    /// <summary>
    /// Amounts outside 0 to 1 are brought to the nearer end, and NaN counts as 0.
    /// </summary>
    [Theory]
    [InlineData(FillMethod.LeftToRight, .25f, .25f)]
    [InlineData(FillMethod.TopToBottom, .5f, .5f)]
    [InlineData(FillMethod.Clockwise, .25f, .25f)]
    [InlineData(FillMethod.Clockwise, .875f, .875f)]
    [InlineData(FillMethod.CounterClockwise, .625f, .625f)]
    [InlineData(FillMethod.LeftToRight, float.NaN, 0)]
    [InlineData(FillMethod.Clockwise, -3, 0)]
    [InlineData(FillMethod.TopToBottom, 1.7f, 1)]
    public void A_filled_image_covers_its_share(FillMethod method, float amount, float share)
    {
        var image = Box(Rect("bar", Root, new(100, 100)), Color.White);
        (image.Fill, image.FillAmount) = (method, amount);
        var area = 0f;
        // Each quad is split along the diagonal from its first corner. A quarter from the left is
        // 25 by 100, so two triangles of 1250 make 2500.
        foreach (var item in Paint().Drawn)
            for (var i = 0; i < item.Vertices.Length; i += 4)
                area += Area(item.Vertices[i], item.Vertices[i + 1], item.Vertices[i + 2]) + Area(item.Vertices[i], item.Vertices[i + 2], item.Vertices[i + 3]);
        Assert.Equal(share * 10_000, area, 0);

        // Positive for clockwise corners with y up; a quad wound the other way would lower the sum
        // and fail the test.
        static float Area(CanvasVertex a, CanvasVertex b, CanvasVertex c)
        {
            var (p, q) = (b.Position - a.Position, c.Position - a.Position);
            return (p.Y * q.X - p.X * q.Y) / 2;
        }
    }

    [Fact]
    public void A_sliced_picture_keeps_its_borders()
    {
        var texture = new Texture("panel", 64, 32);
        var image = Box(Rect("panel", Root, new(200, 100)), Color.White);
        image.Sprite = new("panel", texture, new(32, 0, 32, 32)) { Border = new(8, 4, 8, 12) };
        var vertices = Assert.Single(Paint().Drawn).Vertices;
        Assert.Equal(36, vertices.Length);
        // The inner upper left corner lies 8 right of the sprite's edge at 32 and 12 below its
        // top, as v runs downwards. All quads that meet there must agree on one position, 8 and 12
        // units inside the panel, however far the middle is stretched.
        var inner = vertices.Where(vertex => vertex.Uv == new Vector2(40 / 64f, 12 / 32f)).Select(vertex => vertex.Position).Distinct();
        Near(new(95 + 8, 472 - 12), Assert.Single(inner));
    }

    [Fact]
    public void A_whole_picture_of_any_size_ends_exactly_with_its_texture()
    {
        var image = Box(Rect("picture", Root, new(50, 50)), Color.White);
        for (var size = 1; size < 400; size++)
        {
            image.Sprite = new("picture", new("picture", size, size), new(0, 0, size, size));
            var corners = Assert.Single(Paint().Drawn).Vertices.Select(vertex => vertex.Uv);
            // The comparison is exact: multiplying by a rounded 1 / size would miss 1 at some
            // sizes.
            Assert.Equal([Vector2.UnitY, Vector2.Zero, Vector2.UnitX, Vector2.One], corners);
        }
    }

    [Fact]
    public void A_pressed_button_sinks_with_what_stands_on_it()
    {
        var plain = Ui.Image(color: Color.White).Size(100, 100).Button();
        // The red box covers the point that is pressed, so it must let the press through to the
        // button.
        var drawn = Ui.Image(Pictures.Get("button-go")).Size(100, 44).At(0, 200).Button().Add(Ui.Image(color: Color.Red).Size(10, 10).Untouchable());
        Root.Add(plain, drawn);
        Mouse.Position = At(plain);
        Mouse.IsDown = true;
        Frames(10);
        // A plain button shrinks to 95 percent as drawn, while its Size, and with it the layout,
        // stays.
        Assert.Equal(95, Width(Paint().Drawn[0].Vertices), .1f);
        Assert.Equal(new(100, 100), plain.Size);
        Mouse.IsDown = false;
        Frames(20);
        Assert.Equal(100, Width(Paint().Drawn[0].Vertices), .1f);

        Mouse.Position = At(drawn);
        Mouse.IsDown = true;
        Frames();
        Assert.Equal("button-go-pressed", Paint().Drawn[1].Texture!.Name);
        // A button with a pressed picture swaps it within one frame and lowers what stands on it
        // by 3.
        Near(new(190, 422 + 200 - 5 - 3), Paint().Drawn[2].Vertices[0].Position);
        Mouse.IsDown = false;
        Frames(20);
        Assert.Equal("button-go", Paint().Drawn[1].Texture!.Name);

        static float Width(CanvasVertex[] of) => of.Max(vertex => vertex.Position.X) - of.Min(vertex => vertex.Position.X);
    }
}
