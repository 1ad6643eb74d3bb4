using System.Diagnostics;
using System.Numerics;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>
/// Draws the world: land, sea, sky and what others add through <see cref="IWorldPass"/>, once for every camera that is on.
/// Chooses by itself how much a picture may cost.
/// </summary>
public sealed unsafe class WorldRenderer : IDisposable
{
    const float LandKeptSeconds = 1;

    /// <summary>What software renderers take. They cut down a larger view without a word, and show some other part of the world.</summary>
    const int LargestView = 16384;

    /// <summary>Milliseconds between frames that tell of too much drawing where the driver does not measure it.</summary>
    const float LateFrame = 22;

    // A software renderer keeps its copies in the program's own memory, so land goes as soon as other land has taken its place.
    readonly Uploads<Mesh, GpuMesh> meshes = new(static mesh => new(mesh), static mesh => mesh.VertexCount > 1000 ? LandKeptSeconds : 60);
    readonly DrawList list;
    readonly ShadowMaps shadows = new();
    readonly ShoreMap shores = new();
    readonly List<Shore> coasts = [];
    readonly WorldFrame frame = new();
    readonly List<IWorldPass> passes = [];
    readonly uint block = Buffers.Create();
    readonly uint noise = NoiseMap.Create();
    readonly QualityControl control;

    // A software renderer cuts every triangle at the view's edge, which slows down the whole mesh. So its view reaches
    // far beyond the picture, and what lies there is dropped cheaply. The factor must be odd.
    readonly int widestOverscan = GraphicsDriver.IsSoftware ? 3 : 1;
    int overscan = 1;
    readonly DrawTimer timer = new();
    readonly Surroundings plain = new();
    readonly Target picture = new(depth: true), landDepth = new(color: false, depth: true), mirror = new(depth: true), glowA = new(), glowB = new();
    readonly Queue<string> warm = new(ShaderLibrary.Names);
    long last = Stopwatch.GetTimestamp();
    float passed;
    float? measured;
    (int Width, int Height) size;

    public WorldRenderer()
    {
        // A software renderer cannot afford more than one sample, so it begins with a cheaper picture.
        control = GraphicsDriver.IsSoftware ? new(4, 45, 20) : new(0, 14, 6);
        list = new(meshes, GraphicsDriver.IsSoftware ? new() : null);
    }

    /// <summary>Holds one setting instead of choosing.</summary>
    public WorldQuality? FixedQuality { get; set; }

    public WorldQuality Quality => FixedQuality ?? control.Quality;

    /// <summary>What the last frame cost.</summary>
    public FrameCount Count => frame.Count;

    public void Add(IWorldPass pass) => passes.Add(pass);

    /// <summary>Draws what the scene's cameras see, at a place in device pixels from the window's lower left corner.</summary>
    public void Draw(Scene scene, int x, int y, int width, int height)
    {
        if (size != (width, height)) control.ForgetAttempts();
        size = (width, height);
        ShaderLibrary.Refresh();
        frame.Count.Reset();
        var now = Stopwatch.GetTimestamp();
        passed = (float)Stopwatch.GetElapsedTime(last, now).TotalMilliseconds;
        last = now;
        meshes.Trim(passed / 1000);
        shores.Trim(passed / 1000);
        measured = timer.Read();
        frame.Count.Drawn = measured ?? frame.Count.Drawn;

        for (var i = 0; i < passes.Count; i++) passes[i].Begin(scene, mayWait: FixedQuality != null);
        frame.Count.Prepared += Stopwatch.GetElapsedTime(now).TotalMilliseconds;

        WarmUp();
        // From here on nothing is compiled that could be ready: the graphics card's clock runs on while it waits for that.
        timer.Begin();
        Gl.FrontFace(Gl.Clockwise);
        Gl.CullFace(Gl.Back);
        var cameras = scene.Live<Camera>();
        for (var order = int.MinValue; NextOrder(cameras, ref order);)
            for (var i = 0; i < cameras.Count; i++)
                if (cameras[i] is { IsOverlay: false, Orthographic: false } camera && camera.Order == order)
                    Draw(scene, camera, x, y, width, height);
        Restore(x, y, width, height);
        timer.End();
    }

    /// <summary>
    /// Chooses by a frame what the next ones may cost. Call it when the frame is shown, unless it was held up by other work than
    /// the picture.
    /// </summary>
    /// <param name="milliseconds">The whole frame, which is what counts where the processor also draws.</param>
    /// <param name="pace">How many such frames are wanted, where 1 is 60 a second.</param>
    public void Judge(float milliseconds, float pace)
    {
        if (GraphicsDriver.IsSoftware)
        {
            if (warm.Count == 0) control.Add(milliseconds, passed);
        }
        else if (measured is { } taken)
        {
            // Some drivers, such as those of macOS, may answer 0 to everything.
            if (taken == 0 && passed > LateFrame) taken = passed;
            control.Add(taken * pace, passed);
        }
    }

    /// <summary>Gives back the land of the scenes before, and what the driver needs only to compile. Both come again when they are needed.</summary>
    public void Unload()
    {
        meshes.Trim(2 * LandKeptSeconds);
        meshes.Trim(0);
        if (Gl.ReleaseShaderCompiler != null) Gl.ReleaseShaderCompiler();
    }

    public void Dispose()
    {
        shadows.Dispose();
        picture.Dispose();
        landDepth.Dispose();
        mirror.Dispose();
        glowA.Dispose();
        glowB.Dispose();
    }

    /// <summary>Compiles one shader in each of the first frames, behind the title and the loading screen.</summary>
    void WarmUp()
    {
        if (warm.Count == 0) return;
        ShaderLibrary.Quality = (Quality.Detail, Quality.Shadows);
        ShaderLibrary.Get(warm.Dequeue());
    }

    static bool NextOrder(IReadOnlyList<Camera> cameras, ref int order)
    {
        var next = long.MaxValue;
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i] is { IsOverlay: false, Orthographic: false } camera && camera.Order > order && camera.Order < next) next = camera.Order;
        if (next == long.MaxValue) return false;
        order = (int)next;
        return true;
    }

    void Draw(Scene scene, Camera camera, int x, int y, int width, int height)
    {
        var started = Stopwatch.GetTimestamp();
        var around = Around(scene, camera);
        var quality = Quality.For(width, height);
        ShaderLibrary.Quality = (quality.Detail, quality.Shadows);
        frame.Scene = scene;
        frame.Camera = camera;
        frame.Around = around;
        frame.Eye = camera.Transform.Position;
        frame.Right = camera.Transform.Right;
        frame.Up = camera.Transform.Up;
        frame.Forward = camera.Transform.Forward;
        frame.ViewProjection = camera.View * camera.Projection;
        frame.Shadow = ShadowMaps.Aim(around.Light, around.Focus);
        frame.Time = (float)Clock.Now;
        frame.Quality = quality;
        frame.Density = height / Screen.Height * quality.Samples;
        frame.NeedsLandDepth = false;
        list.Fill(frame);
        FindCoasts(scene, camera);
        var shoreChanged = shores.Fit(coasts, around.Focus);
        for (var i = 0; i < passes.Count; i++) passes[i].Prepare(frame);
        var prepared = Stopwatch.GetTimestamp();

        Size((int)(width * quality.Samples), (int)(height * quality.Samples), quality);
        overscan = Math.Max(picture.Width, picture.Height) * widestOverscan > LargestView ? 1 : widestOverscan;
        var data = new FrameBlock();
        data.Set(frame);
        data.Shore = shores.Place;
        data.Picture = new(picture.Width, picture.Height, quality.Samples, -1e6f);
        data.Shadowing = new(1f / quality.ShadowSize, .32f / (2 * ShadowMaps.ReachOver(around.Focus)), quality.Shadows, 290);
        data.Widen(overscan);
        data.Upload(block);
        Textures.Bind(Shader.SharedUnit("noiseMap"), noise);
        if (shoreChanged) shores.Draw(coasts, frame.Count);
        shores.Bind();
        shadows.Draw(frame, around.Focus, list, passes);

        if (quality.Mirror) DrawMirror(data);
        Open(picture);
        Gl.ClearColor(.9f, .8f, .65f, 1);
        Gl.DepthMask(1);
        Gl.Clear(Gl.ColorBufferBit | Gl.DepthBufferBit);
        Solid();
        list.Draw(false, frame.Count);
        DrawSea(quality);
        Gl.Disable(Gl.CullFaceCap);
        ShaderLibrary.Get("sky").Use();
        ScreenQuad.Draw(frame.Count);

        if (frame.NeedsLandDepth)
        {
            picture.CopyDepthTo(landDepth);
            Open(picture);
        }
        Blend();
        list.Draw(true, frame.Count);
        Stage(WorldStage.Ground);
        Gl.DepthMask(1);
        Stage(WorldStage.Standing);
        Gl.DepthMask(0);
        Stage(WorldStage.Air);
        Gl.Disable(Gl.DepthTest);
        Stage(WorldStage.Above);
        Gl.Disable(Gl.Blend);
        Finish(x, y, width, height, quality);
        frame.Count.Prepared += Stopwatch.GetElapsedTime(started, prepared).TotalMilliseconds;
    }

    /// <summary>Begins to draw the view into a target, see <see cref="overscan"/>.</summary>
    void Open(Target into)
    {
        into.Bind();
        var beyond = (overscan - 1) / 2;
        Gl.Viewport(-into.Width * beyond, -into.Height * beyond, into.Width * overscan, into.Height * overscan);
    }

    void FindCoasts(Scene scene, Camera camera)
    {
        var all = scene.Live<Shore>();
        coasts.Clear();
        for (var i = 0; i < all.Count; i++)
            if ((camera.CullingMask & 1 << all[i].SceneObject.Layer) != 0) coasts.Add(all[i]);
    }

    Surroundings Around(Scene scene, Camera camera)
    {
        var all = scene.Live<Surroundings>();
        for (var i = 0; i < all.Count; i++)
            if ((camera.CullingMask & 1 << all[i].SceneObject.Layer) != 0) return all[i];
        return plain;
    }

    static void Solid()
    {
        Gl.Enable(Gl.DepthTest);
        Gl.DepthFunc(Gl.LessEqual);
        Gl.DepthMask(1);
        Gl.Enable(Gl.CullFaceCap);
        Gl.Disable(Gl.Blend);
    }

    /// <summary>Premultiplied colour over what is there.</summary>
    static void Blend()
    {
        Gl.Enable(Gl.Blend);
        Gl.BlendFuncSeparate(Gl.One, Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
        Gl.DepthMask(0);
    }

    void Stage(WorldStage stage)
    {
        for (var i = 0; i < passes.Count; i++) passes[i].Draw(stage, frame);
    }

    void DrawSea(WorldQuality quality)
    {
        var sea = ShaderLibrary.Get("sea");
        sea.Use();
        sea.Set("mirrored", quality.Mirror ? 1 : 0);
        Gl.Disable(Gl.CullFaceCap);
        Gl.Enable(Gl.Blend);
        Gl.BlendFuncSeparate(Gl.SourceAlpha, Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
        ScreenQuad.Draw(frame.Count);
        Gl.Disable(Gl.Blend);
    }

    /// <summary>The land as the sea shows it: upside down, at half size.</summary>
    void DrawMirror(FrameBlock data)
    {
        var flipped = data;
        flipped.ViewProjection = Matrix4x4.CreateReflection(new Plane(0, 1, 0, -frame.SeaLevel)) * data.ViewProjection;
        flipped.Picture.W = frame.SeaLevel;
        flipped.Upload(block);
        Open(mirror);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.DepthMask(1);
        Gl.Clear(Gl.ColorBufferBit | Gl.DepthBufferBit);
        Solid();
        Gl.CullFace(Gl.Front);
        Gl.Enable(Gl.ClipDistance0);
        list.Draw(false, frame.Count);
        Gl.Disable(Gl.ClipDistance0);
        Gl.CullFace(Gl.Back);
        data.Upload(block);
        Textures.Bind(Shader.SharedUnit("mirrorMap"), mirror.Color);
    }

    void Finish(int x, int y, int width, int height, WorldQuality quality)
    {
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.CullFaceCap);
        if (quality.Glow)
        {
            var blur = ShaderLibrary.Get("blur");
            blur.Use();
            for (var i = 0; i < 2; i++)
            {
                (i == 0 ? glowA : glowB).Bind();
                Textures.Bind(0, i == 0 ? picture.Color : glowA.Color);
                blur.Set("stride", i == 0 ? new Vector2(2 / Screen.Width, 0) : new Vector2(0, 2 / Screen.Height));
                blur.Set("cut", i == 0 ? .62f : 0);
                ScreenQuad.Draw(frame.Count);
            }
        }
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        Gl.Viewport(x, y, width, height);
        var finish = ShaderLibrary.Get("finish");
        finish.Use();
        foreach (var (property, unit) in finish.Textures) Textures.Bind(unit, property.Name == "glow" && quality.Glow ? glowB.Color : picture.Color);
        finish.Set("texel", quality.Samples > 1 ? new Vector2(.5f / width, .5f / height) : new(1f / picture.Width, 1f / picture.Height));
        finish.Set("side", Maths.Normalise(new Vector2(Vector3.Dot(frame.Right, frame.Light.ToSun), Vector3.Dot(frame.Up, frame.Light.ToSun))));
        finish.Set("steps", new Vector4(quality.Samples, quality.Glow ? 1 : 0, quality.SmoothEdges ? 1 : 0, 0));
        ScreenQuad.Draw(frame.Count);
    }

    void Size(int width, int height, WorldQuality quality)
    {
        picture.Fit(width, height);
        landDepth.Fit(width, height);
        frame.LandDepth = landDepth.Depth;
        if (quality.Mirror) mirror.Fit(width / 4, height / 4);
        if (!quality.Glow) return;
        var (wide, high) = ((int)Screen.Width / 2, (int)Screen.Height / 2);
        glowA.Fit(wide, high);
        glowB.Fit(wide, high);
    }

    /// <summary>Leaves the driver as the window's library expects it.</summary>
    static void Restore(int x, int y, int width, int height)
    {
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        Gl.Viewport(x, y, width, height);
        Gl.FrontFace(Gl.CounterClockwise);
        Gl.Disable(Gl.DepthTest);
        Gl.DepthMask(1);
        Gl.Enable(Gl.Blend);
        Gl.BlendFuncSeparate(Gl.SourceAlpha, Gl.OneMinusSourceAlpha, Gl.SourceAlpha, Gl.OneMinusSourceAlpha);
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
        for (uint unit = 0; unit < 16; unit++) Gl.BindSampler(unit, 0);
        Gl.ActiveTexture(Gl.Texture0);
        Gl.BindTexture(Gl.Texture2D, 0);
    }
}
