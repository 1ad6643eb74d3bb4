/*
 * Common ground for the interface tests: a scene with a canvas, a simulated mouse and a loop that
 * runs only when a test calls Frames or Click. The sinks and the glyph atlas stand in for drawing
 * and fonts, so tests can inspect or count output without a graphics device.
 */
using System.Numerics;

namespace Engine.Tests.UI;

/// <summary>A fresh scene with one canvas over the whole screen.</summary>
public abstract class InterfaceTest
{
    /// <summary>
    /// Also becomes the current scene, a static that each new test instance replaces.
    /// </summary>
    protected readonly Scene Scene = Scene.Current = new();
    protected readonly RectTransform Root;

    protected readonly PointerState Mouse = new();
    protected readonly PointerEvents Pointer = new();
    protected readonly Loop Loop;

    protected InterfaceTest()
    {
        Clock.Reset();
        // Errors raised within a frame reach the test instead of being swallowed by the loop.
        Loop = new(Scene, new MouseTouches(Mouse, Pointer)) { ThrowErrors = true };
        Root = Rect("root", null);
        Root.SceneObject.AddComponent<Canvas>();
        Scene.Place(Root.SceneObject);
    }

    protected static RectTransform Rect(string name, RectTransform? parent, Vector2? size = null, Vector2? at = null)
    {
        var made = new RectTransform();
        _ = new SceneObject(name, made, parent);
        if (size is { } given) made.SizeDelta = given;
        if (at is { } place) made.AnchoredPosition = place;
        return made;
    }

    protected static T Add<T>(RectTransform at) where T : Component, new() => at.SceneObject.AddComponent<T>();

    protected RectTransform Stretched(string name, RectTransform? parent = null)
    {
        // With anchors at the parent's corners, a size delta of zero means exactly the parent's
        // size.
        var made = Rect(name, parent ?? Root, Vector2.Zero);
        (made.AnchorMin, made.AnchorMax) = (Vector2.Zero, Vector2.One);
        return made;
    }

    protected static void Near(Vector2 expected, Vector2 actual, float within = .01f) =>
        Assert.True(Vector2.Distance(expected, actual) < within, $"expected {expected}, was {actual}");

    protected void Frames(int count = 1)
    {
        // A fixed step keeps results independent of the machine's speed.
        for (var i = 0; i < count; i++) Loop.RunFrame(1 / 60f);
    }

    /// <summary>Pressed and released between two frames, as fast as a click can be.</summary>
    protected void Click(RectTransform at)
    {
        Mouse.Position = At(at);
        Mouse.IsDown = true;
        // No frame runs while the button is down, so the click counts only if changes are recorded
        // as they happen and not polled once per frame.
        Mouse.IsDown = false;
        Frames(2);
    }

    protected static Vector2 At(RectTransform rect) => new(rect.WorldCenter.X, rect.WorldCenter.Y);

    protected static void Near(Vector2 expected, Vector3 actual) => Near(expected, new Vector2(actual.X, actual.Y));
}

/// <summary>Keeps what is drawn.</summary>
sealed class RecordingSink : ICanvasSink
{
    public readonly List<(Texture? Texture, CanvasVertex[] Vertices)> Drawn = [];
    public readonly List<Renderer> Renderers = [];

    public IEnumerable<CanvasVertex> Vertices => Drawn.SelectMany(item => item.Vertices);

    /// <summary>
    /// The array is stored before the caller fills it through the returned span, so Drawn shows the
    /// vertices once the caller has written them.
    /// </summary>
    public Span<CanvasVertex> AddQuads(int count, Texture? texture, Material? material)
    {
        var vertices = new CanvasVertex[count * 4];
        Drawn.Add((texture, vertices));
        return vertices;
    }

    public void AddRenderer(Renderer renderer, float alpha) => Renderers.Add(renderer);
}

/// <summary>Takes everything and keeps nothing, as an upload buffer would.</summary>
sealed class CountingSink : ICanvasSink
{
    /// <summary>
    /// Room for 10,000 quads in one call; asking for more throws. Each call hands out the same
    /// memory from the start, overwriting the last, so drawing adds no garbage of its own.
    /// </summary>
    readonly CanvasVertex[] buffer = new CanvasVertex[40_000];

    public Span<CanvasVertex> AddQuads(int count, Texture? texture, Material? material) => buffer.AsSpan(0, count * 4);

    public void AddRenderer(Renderer renderer, float alpha) { }
}

/// <summary>Every letter is a full square on the base line.</summary>
sealed class SquareGlyphs : IGlyphAtlas
{
    readonly Texture texture = new("letters", 16, 16);
    /// <summary>
    /// A constant version tells users of the atlas that pictures they hold stay valid.
    /// </summary>
    public int Version => 0;

    /// <summary>
    /// Reports success for any glyph, so layout never meets a missing letter.
    /// </summary>
    public bool TryGet(Font font, int glyph, float outline, out GlyphPicture picture)
    {
        picture = new(texture, new(0, 0, 1, 1), new(0, 0, 1, 1));
        return true;
    }
}
