using System.Numerics;
using System.Runtime.CompilerServices;
using Desktop.Graphics;
using Engine;

namespace Desktop.World;

/// <summary>
/// One map of all shores for the sea's shader, put together from every land's own field, with a bow wave before land
/// that drifts. Drawn only when land has moved.
/// </summary>
sealed unsafe class ShoreMap
{
    const int Size = 512;
    const float LargestHalf = 110;

    /// <summary>How fast land that sets out raises its waves, and how fast they die away when it stands, as a share of the rest per second.</summary>
    const float Rising = 3.7f, Dying = 1.6f;

    sealed class Known : IDisposable
    {
        public uint Texture;
        public Vector3 Last;
        public Vector2 Drift;

        public void Dispose() => Textures.Delete(Texture);
    }

    readonly Uploads<ShoreField, Known> fields = new(Upload, static _ => 1);
    readonly Target map = new(Gl.Rgba16F);
    int drawn;

    /// <summary>Lowest x and z of the map, and 1 / its size.</summary>
    public Vector4 Place { get; private set; } = new(-50, -50, .01f, .01f);

    /// <summary>Chooses the part of the sea to cover; true when the map must be drawn anew.</summary>
    public bool Fit(IReadOnlyList<Shore> shores, Bounds focus)
    {
        var changed = 17;
        Vector2 min = new(focus.Min.X, focus.Min.Z), max = new(focus.Max.X, focus.Max.Z);
        var middle = (min + max) / 2;
        for (var i = 0; i < shores.Count; i++)
        {
            if (shores[i].Field is not { } field) continue;
            var known = fields.Get(field);
            var at = shores[i].Transform.Position;
            var step = new Vector2(at.X - known.Last.X, at.Z - known.Last.Z);
            known.Last = at;
            // Land that was moved at once does not drift, and gets no bow wave.
            var way = step.Length() is > 1e-4f and < 3 ? Vector2.Normalize(step) : Vector2.Zero;
            known.Drift = Vector2.Lerp(known.Drift, way, 1 - MathF.Exp(-(way == Vector2.Zero ? Dying : Rising) * Clock.Delta));
            if (known.Drift.LengthSquared() < 1e-4f) known.Drift = Vector2.Zero;
            changed = changed * 31 + shores[i].InstanceId + shores[i].Transform.Version + known.Drift.GetHashCode() + RuntimeHelpers.GetHashCode(field);
            var half = field.Size / 2;
            var center = new Vector2(at.X, at.Z) + field.Min + half;
            if (Vector2.Distance(center, middle) > LargestHalf + half.Length()) continue;
            min = Vector2.Min(min, center - half);
            max = Vector2.Max(max, center + half);
        }
        min = Vector2.Max(min, middle - new Vector2(LargestHalf));
        max = Vector2.Min(max, middle + new Vector2(LargestHalf));
        var size = max - min;
        Place = new(min.X, min.Y, 1 / size.X, 1 / size.Y);
        changed = changed * 31 + Place.GetHashCode();
        if (changed == drawn) return false;
        drawn = changed;
        return true;
    }

    public void Draw(IReadOnlyList<Shore> shores, FrameCount count)
    {
        map.Fit(Size, Size);
        map.Bind();
        Gl.ClearColor(200, 1, 200, 1);
        Gl.Clear(Gl.ColorBufferBit);
        Gl.Disable(Gl.DepthTest);
        Gl.Disable(Gl.CullFaceCap);
        Gl.Enable(Gl.Blend);
        Gl.BlendEquation(Gl.Min);
        var shader = ShaderLibrary.Get("shore");
        shader.Use();
        for (var i = 0; i < shores.Count; i++)
        {
            if (shores[i].Field is not { } field) continue;
            var known = fields.Get(field);
            ref readonly var world = ref shores[i].Transform.World;
            Textures.Bind(0, known.Texture);
            shader.Set("place", new Vector4(world.M41, world.M43, world.M11, world.M13));
            shader.Set("box", new Vector4(field.Min, field.Size.X, field.Size.Y));
            var way = Maths.Normalise(known.Drift);
            // Drifting land is never turned, so its middle is that of its field.
            var half = field.Size / 2;
            shader.Set("drift", new Vector4(way, known.Drift.Length(), Vector2.Dot(field.Min + half, way)));
            shader.Set("width", Vector2.Dot(half, Vector2.Abs(new(way.Y, way.X))) - field.Margin);
            ScreenQuad.Draw(count);
        }
        Gl.BlendEquation(Gl.FuncAdd);
        Gl.Disable(Gl.Blend);
    }

    public void Bind() => Textures.Bind(Shader.SharedUnit("shoreMap"), map.Color);

    /// <inheritdoc cref="Uploads{TSource, TCopy}.Trim"/>
    public void Trim(float passedSeconds) => fields.Trim(passedSeconds);

    static Known Upload(ShoreField field)
    {
        fixed (Half* values = field.Values)
        {
            var texture = Textures.Create(field.Resolution, field.Resolution, Gl.Rgba16F, Gl.Rgba, Gl.HalfFloat, values);
            return new() { Texture = texture, Last = new(float.MaxValue) };
        }
    }
}
