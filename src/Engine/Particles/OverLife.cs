using System.Numerics;

namespace Engine;

/// <summary>A value between two ends, drawn anew for every particle; a plain number is the same for all.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);
}

/// <summary>A factor that changes from a particle's birth (0) to its end (1), in straight pieces between given points.</summary>
public sealed class OverLife
{
    readonly Samples samples;

    /// <param name="points">Time and value, in order of time.</param>
    public OverLife(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var vectors = new (float, Vector4)[points.Length];
        for (var i = 0; i < points.Length; i++) vectors[i] = (points[i].Time, new(points[i].Value));
        samples = new(vectors);
    }

    public float this[float time] => samples[time].X;
}

/// <summary>The same for a tint: its colour and its opacity multiply those that the particle was born with.</summary>
public sealed class ColorOverLife
{
    readonly Samples samples;

    public ColorOverLife(params ReadOnlySpan<(float Time, Color Color)> points)
    {
        var vectors = new (float, Vector4)[points.Length];
        for (var i = 0; i < points.Length; i++) vectors[i] = (points[i].Time, points[i].Color.ToVector());
        samples = new(vectors);
    }

    internal Vector4 this[float time] => samples[time];
}

/// <summary>A line through points, laid out as a table since thousands ask it every frame.</summary>
readonly struct Samples
{
    const int Steps = 64;
    readonly Vector4[] table = new Vector4[Steps + 1];

    public Samples((float Time, Vector4 Value)[] points)
    {
        if (points.Length == 0) throw new ArgumentException("A course over life needs at least one point");
        var next = 0;
        for (var i = 0; i <= Steps; i++)
        {
            var time = (float)i / Steps;
            while (next < points.Length && points[next].Time <= time) next++;
            if (next == 0) table[i] = points[0].Value;
            else if (next == points.Length) table[i] = points[^1].Value;
            else
            {
                var (from, to) = (points[next - 1], points[next]);
                table[i] = Vector4.Lerp(from.Value, to.Value, (time - from.Time) / (to.Time - from.Time));
            }
        }
    }

    public Vector4 this[float time]
    {
        get
        {
            var at = Maths.Clamp01(time) * Steps;
            var index = Math.Min((int)at, Steps - 1);
            return Vector4.Lerp(table[index], table[index + 1], at - index);
        }
    }
}
