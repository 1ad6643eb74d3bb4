using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Sound.Synthesis;

/// <summary>A struck or plucked body: every mode is a ringing sine of its own.</summary>
public sealed class Body
{
    const double Highest = 18000, Longest = 12;

    readonly Material material;
    readonly (double Ratio, double Gain, double Decay)[] modes;

    public Body(Material material)
    {
        this.material = material;
        modes = material.Harmonics > 0
            ? [.. Enumerable.Range(1, material.Harmonics).Select(k => (
                k * Math.Sqrt(1 + material.Stiff * k * k),
                Math.Abs(Math.Sin(Math.PI * k * material.Pick)) / Math.Pow(k, material.Slope) + 1e-4,
                Math.Pow(k, -material.Damp)))]
            : [.. Numbers.Words(material.Modes).Select(word =>
            {
                var mode = word.Split(':');
                var ratio = Numbers.Number(mode[0]);
                return (ratio, Signal.Gain(Numbers.Number(mode[^1])), Math.Pow(ratio, -material.Damp));
            })];
    }

    /// <summary>Seconds until the last mode is silent.</summary>
    public double Length(double decay) => Math.Min(decay * modes.Max(m => m.Decay) * 1.2 + 0.02, Longest);

    /// <param name="hard">The frequency at which the striker stops giving energy.</param>
    /// <param name="bend">How the pitch moves while the body rings, or none.</param>
    public void Strike(Span<float> x, double pitch, double decay, double hard, Curve? bend, Take take)
    {
        x.Clear();
        var turns = bend == null ? null : Turns(bend, x.Length, take.Time);
        foreach (var (ratio, strength, fade) in modes)
        {
            var hertz = pitch * ratio;
            if (hertz > Highest) continue;
            var gain = strength / (1 + Math.Pow(hertz / hard, 2)) * Signal.Gain(take.Chance.Spread(material.Uneven));
            if (material.Beat > 0)
            {
                var apart = Signal.Interval(material.Beat / 200);
                Ring(x, hertz * apart, gain * 0.62, decay * fade, turns);
                Ring(x, hertz / apart, gain * 0.38, decay * fade * 1.35, turns);
            }
            else Ring(x, hertz, gain, decay * fade, turns);
        }
    }

    static void Ring(Span<float> x, double hertz, double gain, double decay, double[]? turns)
    {
        // No mode is followed further than 72 dB under the strike.
        var length = Math.Min(x.Length, Signal.Samples(decay * Math.Clamp((Signal.Decibels(gain) + 72) / 60, 0, 1.2)) + 1);
        var fade = -3 * Math.Log(10) / (decay * Signal.Rate);
        if (turns == null) Ring(x[..length], 2 * Math.PI * hertz / Signal.Rate, gain, fade);
        else
        {
            var level = gain;
            var each = Math.Exp(fade);
            for (var i = 0; i < length; i++, level *= each) x[i] += (float)(level * Math.Sin(hertz * turns[i]));
        }
    }

    /// <summary>
    /// A fading sine, a vector of samples at a time: each follows from the two vectors before it. Rounding adds up,
    /// so every block starts from exact values.
    /// </summary>
    static void Ring(Span<float> x, double turn, double gain, double fade)
    {
        const int Block = 2048;
        var lanes = Vector<float>.Count;
        var next = new Vector<float>((float)(2 * Math.Cos(turn * lanes) * Math.Exp(fade * lanes)));
        var last = new Vector<float>((float)-Math.Exp(2 * fade * lanes));
        Span<float> exact = stackalloc float[2 * lanes];
        for (var start = 0; start < x.Length; start += Block)
        {
            var block = x.Slice(start, Math.Min(Block, x.Length - start));
            for (var i = 0; i < exact.Length; i++)
                exact[i] = (float)(gain * Math.Exp(fade * (start + i)) * Math.Sin(turn * (start + i)));
            Vector<float> before = new(exact), now = new(exact[lanes..]);
            var wide = MemoryMarshal.Cast<float, Vector<float>>(block);
            foreach (ref var samples in wide)
            {
                samples += before;
                (before, now) = (now, now * next + before * last);
            }
            for (var i = wide.Length * lanes; i < block.Length; i++) block[i] += before[i - wide.Length * lanes];
        }
    }

    /// <summary>For every sample, how far a body of 1 Hz has turned.</summary>
    static double[] Turns(Curve bend, int length, double stretch)
    {
        var turns = new double[length];
        double turned = 0;
        for (var i = 0; i < length; i++)
        {
            turns[i] = turned;
            turned += 2 * Math.PI / Signal.Rate * bend.HertzAt(i / (double)Signal.Rate / stretch) / bend.First;
        }
        return turns;
    }
}
