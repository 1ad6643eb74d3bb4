using System.Diagnostics;
using System.Numerics;
using Desktop.Art;
using Desktop.Effects;
using Desktop.Graphics;
using Engine;

namespace Desktop.Interface;

/// <summary>Draws all canvases: those in the world first, from far to near, then those on the screen.</summary>
public sealed unsafe class InterfaceRenderer : IDisposable
{
    /// <summary>Nothing is drawn ahead until the window has kept its size for this long.</summary>
    const int SettlingFrames = 30;

    readonly StampSheet sheet;
    readonly CanvasBatch batch;
    readonly CanvasPainter painter;
    readonly QuadStream<InterfaceVertex> stream =
        new((VertexInput.Position, 2, false), (VertexInput.Uv, 2, false), (VertexInput.Color, 4, true), (VertexInput.Extra, 4, true));
    readonly List<(Canvas Canvas, Camera Camera, float Distance)> inWorld = [];
    readonly EffectsInSight effects = new();
    (DrawnAhead? Screens, float Density, int SheetStarts) drawnAhead;
    float density = Screen.Density;
    int framesAtDensity = SettlingFrames;

    public InterfaceRenderer(PictureBook book)
    {
        sheet = new(Screen.Density > 2.2f ? 4096 : 2048, Screen.Density > 1.4f ? 4096 : 2048);
        var letters = new Letters();
        painter = new(letters);
        batch = new(sheet, letters, book);
    }

    public int DrawCalls { get; private set; }

    /// <summary>Milliseconds that the last frame took before the graphics card came into it.</summary>
    public double Prepared { get; private set; }

    /// <summary>From now on particles take their pictures from the atlas.</summary>
    public void Use(EffectAtlas atlas) => batch.Effects = atlas;

    /// <param name="above">Its screen canvases lie over everything else.</param>
    public void Draw(Scene scene, Scene above)
    {
        var started = Stopwatch.GetTimestamp();
        batch.Begin();
        DrawAhead(scene);
        FindInWorld(scene);
        foreach (var (canvas, camera, _) in inWorld)
        {
            batch.SeeThrough(camera);
            painter.PaintWorld(canvas, batch);
        }
        batch.SeeThrough(null);
        painter.PaintScreen(scene, batch);
        DrawOverlays(scene);
        batch.SeeThrough(null);
        painter.PaintScreen(above, batch);
        batch.End();
        Prepared = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        Show();
        sheet.MakeRoom();
    }

    public void Dispose()
    {
        stream.Dispose();
        batch.Dispose();
        sheet.Dispose();
    }

    /// <summary>Makes closed screens ready when they come within reach, and again when what was drawn for them is lost or has the wrong size.</summary>
    void DrawAhead(Scene scene)
    {
        framesAtDensity = density == Screen.Density ? Math.Min(framesAtDensity + 1, SettlingFrames) : 0;
        density = Screen.Density;
        var ahead = framesAtDensity == SettlingFrames && scene.Live<DrawnAhead>() is [var first, ..] ? first : null;
        if (drawnAhead == (ahead, density, sheet.Starts)) return;

        // The frame in which the scene changes is the best one for a new start; the opening of a screen would be the worst.
        if (ahead != null && ahead != drawnAhead.Screens && sheet.IsHalfFull) sheet.StartAnew();
        drawnAhead = (ahead, density, sheet.Starts);
        batch.ReleasePosters();
        if (ahead != null) batch.DrawAhead(ahead, painter);
    }

    /// <summary>Effects seen by the cameras stacked on those that show the world lie over its screens.</summary>
    void DrawOverlays(Scene scene)
    {
        var cameras = scene.Live<Camera>();
        for (var i = 0; i < cameras.Count; i++)
        {
            if (!cameras[i].IsOverlay || !IsStacked(cameras[i], cameras)) continue;
            batch.SeeThrough(cameras[i]);
            foreach (var (renderer, _) in effects.Find(scene, cameras[i])) batch.AddRenderer(renderer, 1);
        }
    }

    static bool IsStacked(Camera overlay, IReadOnlyList<Camera> cameras)
    {
        for (var i = 0; i < cameras.Count; i++)
            for (var layer = 0; layer < cameras[i].Stack.Count; layer++)
                if (cameras[i].Stack[layer] == overlay) return true;
        return false;
    }

    void FindInWorld(Scene scene)
    {
        inWorld.Clear();
        var canvases = scene.Live<Canvas>();
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (!canvas.IsWorld || !canvas.IsRoot || canvas.SeeingCamera is not { } camera) continue;
            var distance = Vector3.Dot(canvas.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
            var at = inWorld.Count;
            while (at > 0 && (inWorld[at - 1].Canvas.SortingOrder, -inWorld[at - 1].Distance).CompareTo((canvas.SortingOrder, -distance)) > 0) at--;
            inWorld.Insert(at, (canvas, camera, distance));
        }
    }

    void Show()
    {
        DrawCalls = batch.Runs.Length;
        if (DrawCalls == 0) return;
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.CullFaceCap);
        Gl.Enable(Gl.Blend);
        Gl.BlendFuncSeparate(Gl.One, Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
        var shader = ShaderLibrary.Get("interface");
        shader.Use();
        shader.Set("view", new Vector4(Screen.Size * Screen.Density, 0, 0));
        stream.Fill(batch.Vertices);
        foreach (ref readonly var run in batch.Runs)
        {
            Textures.Bind(shader.Textures[0].Unit, run.Texture);
            stream.Draw(run.Start, run.Count);
        }
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
    }
}
