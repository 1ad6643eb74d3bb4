using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>The block "Frame" of frame.glsl, field by field.</summary>
[StructLayout(LayoutKind.Sequential)]
struct FrameBlock
{
    // A row-vector matrix in memory is what the shader reads as its column-vector counterpart.
    public Matrix4x4 ViewProjection, Light;
    public Vector4 Eye, Sun, SunColor, SkyColor, SeaColor, Haze, Shadowing, Right, Up, Forward, Picture, Shore, Glitter;
    public Tints Heaven, Water;

    static readonly ShaderProperty BottomColor = "_Bottom_Color", TopColor = "_Top_Color", Color1 = "_Color_1", Color2 = "_Color_2";

    [InlineArray(8)]
    public struct Tints
    {
        Vector4 first;
    }

    public void Set(WorldFrame frame)
    {
        var light = frame.Light;
        var camera = frame.Camera;
        var high = camera.Orthographic ? 0 : camera.HalfHeight;
        ViewProjection = frame.ViewProjection;
        Light = frame.Shadow;
        Eye = new(frame.Eye, frame.Time);
        Sun = new(light.ToSun, frame.SeaLevel);
        SunColor = new(light.Sun, 0);
        SkyColor = new(light.Sky, 0);
        SeaColor = new(light.Sea, 0);
        // Haze follows the zoom, so that the land that matters stays clear.
        var distance = MathF.Max(frame.DepthOf(frame.Around.Focus.Center), 0);
        Haze = new(light.Haze.X * (distance + 32) / 104, light.Haze.Y * .6f, 50, 1);
        Right = new(frame.Right, high * Screen.Aspect);
        Up = new(frame.Up, high);
        Forward = new(frame.Forward, 1);
        // Glitter lies across the view. Two sets of it stand at fixed angles and take turns as the camera goes around.
        var steps = MathF.Atan2(-frame.Right.Z, frame.Right.X) / (MathF.PI / 9);
        var (sin, cos) = MathF.SinCos(MathF.Floor(steps) * MathF.PI / 9);
        Glitter = new(cos, -sin, steps - MathF.Floor(steps), 0);
        for (var i = 0; i < light.Heaven.Length; i++) Heaven[i] = new(light.Heaven[i], 1);
        for (var i = 0; i < light.Water.Length; i++) Water[i] = new(light.Water[i], 1);
        if (frame.Around.Sky is { } sky)
        {
            Vector4 bottom = Linear(sky, BottomColor), top = Linear(sky, TopColor);
            for (var i = 0; i < 5; i++) Heaven[i] = Vector4.Lerp(bottom, top, i / 4f);
        }
        if (frame.Around.Clouds is not { } clouds) return;
        Heaven[6] = Linear(clouds, Color1);
        Heaven[7] = Linear(clouds, Color2);

        static Vector4 Linear(Renderer renderer, ShaderProperty property)
        {
            var c = renderer.ReadVector(property);
            return new(MathF.Pow(c.X, 2.2f), MathF.Pow(c.Y, 2.2f), MathF.Pow(c.Z, 2.2f), 1);
        }
    }

    /// <summary>Lets the view reach beyond the picture, by this factor to every side.</summary>
    public void Widen(float by)
    {
        ViewProjection *= Matrix4x4.CreateScale(1 / by, 1 / by, 1);
        Forward.W = 1 / by;
    }

    public readonly unsafe void Upload(uint buffer)
    {
        var copy = this;
        Buffers.Stream(Gl.UniformBuffer, buffer, new ReadOnlySpan<FrameBlock>(&copy, 1));
        Gl.BindBufferBase(Gl.UniformBuffer, 0, buffer);
    }
}
