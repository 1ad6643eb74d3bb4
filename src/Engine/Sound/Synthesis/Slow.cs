using System.Numerics;

namespace Engine.Sound.Synthesis;

/// <summary>What moves slowly is worked out every few samples and drawn straight in between.</summary>
public static class Slow
{
    public const int Step = 16;

    public static void Fill(Span<float> line, Func<int, double> at)
    {
        var lanes = Vector<float>.Count;
        var next = (float)at(0);
        for (var start = 0; start < line.Length; start += Step)
        {
            var value = next;
            next = (float)at(start + Step);
            var slope = (next - value) / Step;
            var stretch = line[start..Math.Min(start + Step, line.Length)];
            if (stretch.Length == Step)
                for (var i = 0; i < Step; i += lanes) Vector.CreateSequence(value + slope * i, slope).CopyTo(stretch[i..]);
            else
                for (var i = 0; i < stretch.Length; i++) stretch[i] = value + slope * i;
        }
    }
}

/// <summary>Smooth random values between -1 and 1; those of a loop end where they began.</summary>
public sealed class Drift
{
    readonly double[] points;
    readonly double step;

    public Drift(int length, double rate, Chance chance, bool ring)
    {
        points = new double[Math.Max(3, (int)Math.Round(length * rate / Signal.Rate) + (ring ? 0 : 3))];
        for (var i = 0; i < points.Length; i++) points[i] = chance.Spread(1);
        step = ring ? points.Length / (double)length : rate / Signal.Rate;
    }

    public double At(int sample)
    {
        var at = sample * step;
        var from = points[(int)at % points.Length];
        return from + (points[((int)at + 1) % points.Length] - from) * Signal.Ease(at - (int)at);
    }
}

/// <summary>A vibrato or tremolo. With a delay it grows on every long note, and lets go softly when the next one starts.</summary>
public sealed class Swaying(Wobble wobble, Note? note, int ring)
{
    readonly double turn = 2 * Math.PI / Signal.Rate * (ring > 0 ? Closed(wobble.Rate, ring) : wobble.Rate);
    double depth = wobble.Delay > 0 ? 0 : wobble.Depth;

    /// <summary>To be asked step by step from the start.</summary>
    public double At(int sample)
    {
        if (wobble.Delay > 0)
        {
            var age = note?.AgeAt(sample) ?? sample / (double)Signal.Rate;
            depth += (wobble.Depth * Signal.Ease((age - wobble.Delay) / 0.4) - depth) * 0.0127;
        }
        return depth * Math.Sin(turn * sample);
    }

    /// <summary>The nearest rate that comes out even at the end of a loop.</summary>
    static double Closed(double rate, int ring) => Math.Max(1, Math.Round(rate * ring / Signal.Rate)) * Signal.Rate / ring;
}
