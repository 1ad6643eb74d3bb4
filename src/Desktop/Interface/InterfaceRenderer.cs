using System.Numerics;
using Desktop.Art;
using Desktop.Graphics;
using Engine;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>Draws all canvases: those in the world first, from far to near, then those on the screen.</summary>
public sealed unsafe class InterfaceRenderer : IDisposable
{
    const int Buffers = 3;

    readonly StampSheet sheet;
    readonly CanvasBatch batch;
    readonly CanvasPainter painter;
    readonly ShaderProgram shader = new("interface");
    readonly VertexStream<InterfaceVertex>[] streams = new VertexStream<InterfaceVertex>[Buffers];
    readonly List<(Canvas Canvas, Camera Camera, float Distance)> inWorld = [];
    int next;

    public InterfaceRenderer(PictureBook book, TextureUploads textures)
    {
        var size = Screen.Density > 2.2f ? 4096 : 2048;
        sheet = new(size, size);
        var letters = new Letters();
        painter = new(letters);
        batch = new(sheet, letters, book, textures);
        for (var i = 0; i < Buffers; i++)
            streams[i] = new(
                (shader.AttributeAt("position"), 2, false), (shader.AttributeAt("uv"), 2, false),
                (shader.AttributeAt("tint"), 4, true), (shader.AttributeAt("look"), 4, true));
    }

    /// <summary>Draws an effect that hangs inside the interface, with the opacity of what it hangs in.</summary>
    public Action<Renderer, float>? DrawRenderer { get; set; }

    public int DrawCalls { get; private set; }

    public void Draw(Scene scene)
    {
        batch.Begin();
        FindInWorld(scene);
        foreach (var (canvas, camera, _) in inWorld)
        {
            batch.SeeThrough(camera.View * camera.Projection);
            painter.PaintWorld(canvas, batch);
        }
        batch.SeeThrough(null);
        painter.PaintScreen(scene, batch);
        batch.End();
        Show();
        sheet.MakeRoom();
    }

    public void Dispose()
    {
        foreach (var stream in streams) stream.Dispose();
        shader.Dispose();
        batch.Dispose();
        sheet.Dispose();
    }

    void FindInWorld(Scene scene)
    {
        inWorld.Clear();
        foreach (var canvas in scene.Live<Canvas>())
        {
            if (!canvas.IsWorld || !canvas.IsRoot || canvas.SeeingCamera is not { } camera) continue;
            var distance = Vector3.Dot(canvas.Transform.Position - camera.Transform.Position, camera.Transform.Forward);
            var at = inWorld.Count;
            while (at > 0 && (inWorld[at - 1].Canvas.SortingOrder, -inWorld[at - 1].Distance).CompareTo((canvas.SortingOrder, -distance)) > 0) at--;
            inWorld.Insert(at, (canvas, camera, distance));
        }
    }

    void Show()
    {
        DrawCalls = 0;
        if (batch.Runs.IsEmpty) return;
        var stream = streams[next];
        next = (next + 1) % Buffers;
        stream.Fill(batch.Vertices);
        Prepare();
        foreach (ref readonly var run in batch.Runs)
        {
            DrawCalls++;
            if (run.Renderer != null)
            {
                DrawRenderer?.Invoke(run.Renderer, run.Alpha);
                Prepare();
                continue;
            }
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(run.Texture);
            stream.Draw(run.Start, run.Count);
        }
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
    }

    void Prepare()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        shader.Use();
        shader.Set("uView", Screen.Size * Screen.Density);
        shader.Set("uPicture", 0);
    }
}
