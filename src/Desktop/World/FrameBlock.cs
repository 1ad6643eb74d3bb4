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

    [InlineArray(7)]
    public struct Tints
    {
        Vector4 first;
    }

    public void Set(WorldFrame frame)
    {
        var light = frame.Light;
        var camera = frame.Camera;
        var high = camera.Orthographic ? 0 : MathF.Tan(camera.FieldOfView * Maths.ToRadians / 2);
        ViewProjection = frame.ViewProjection;
        Light = frame.Shadow;
        Eye = new(frame.Eye, frame.Time);
        Sun = new(light.ToSun, frame.SeaLevel);
        SunColor = new(light.Sun, 0);
        SkyColor = new(light.Sky, 0);
        SeaColor = new(light.Sea, 0);
        // Haze follows the zoom, so that the land that matters stays clear.
        var distance = MathF.Max(frame.DepthOf(frame.Focus.Center), 0);
        Haze = new(light.Haze.X * (12 + .8f * distance) / 104.8f, light.Haze.Y * MathF.Max(.8f, 1 + (distance - 116) * .004f), 50, 1);
        Right = new(frame.Right, high * Screen.Aspect);
        Up = new(frame.Up, high);
        Forward = new(frame.Forward, 1);
        // Glitter lies across the view. Two sets of it stand at fixed angles and take turns as the camera goes around.
        var steps = MathF.Atan2(-frame.Right.Z, frame.Right.X) / (MathF.PI / 6);
        var (sin, cos) = MathF.SinCos(MathF.Floor(steps) * MathF.PI / 6);
        Glitter = new(cos, -sin, steps - MathF.Floor(steps), 0);
        for (var i = 0; i < 7; i++)
        {
            Heaven[i] = new(light.Heaven[i], 1);
            Water[i] = new(light.Water[i], 1);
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
