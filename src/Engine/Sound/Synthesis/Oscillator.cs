using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Sound.Synthesis;

/// <summary>Waves with a pitch. A phase counts turns.</summary>
public static class Oscillator
{
    const double Highest = 18000;

    /// <summary>Turns a line of frequencies into phases. In a ring the pitch is drawn by a hair to the nearest whole number of turns.</summary>
    public static void Run(ReadOnlySpan<float> hertz, Span<float> phase, double ratio, bool ring)
    {
        var step = ratio / Signal.Rate;
        if (ring)
        {
            double turns = 0;
            foreach (var value in hertz) turns += value * step;
            step *= Math.Max(1, Math.Round(turns)) / turns;
        }
        // Whole turns are only taken off now and then: the sum stays small enough, and the loop short.
        double at = 0;
        for (var start = 0; start < hertz.Length; start += Slow.Step, at -= Math.Floor(at))
            for (var i = start; i < Math.Min(start + Slow.Step, hertz.Length); i++)
            {
                phase[i] = (float)at;
                at += hertz[i] * step;
            }
    }

    /// <summary>Replaces phases by their sine.</summary>
    public static void Sine(Span<float> phase)
    {
        var wide = MemoryMarshal.Cast<float, Vector<float>>(phase);
        foreach (ref var turn in wide) turn = Vector.Sin(turn * (2 * MathF.PI));
        for (var i = wide.Length * Vector<float>.Count; i < phase.Length; i++) phase[i] = MathF.Sin(phase[i] * (2 * MathF.PI));
    }

    public static void Triangle(Span<float> phase)
    {
        foreach (ref var turn in phase) turn = 1 - 4 * Math.Abs((turn + 0.25f) % 1 - 0.5f);
    }

    public static void Saw(Span<float> phase, ReadOnlySpan<float> hertz)
    {
        for (var i = 0; i < phase.Length; i++)
        {
            var turn = phase[i] % 1;
            phase[i] = 2 * turn - 1 - Corner(turn, hertz[i] / Signal.Rate);
        }
    }

    public static void Pulse(Span<float> phase, ReadOnlySpan<float> hertz, float width)
    {
        for (var i = 0; i < phase.Length; i++)
        {
            var step = hertz[i] / Signal.Rate;
            var (up, down) = (phase[i] % 1, (phase[i] + 1 - width) % 1);
            phase[i] = (up < width ? 2 : 0) + Corner(up, step) - Corner(down, step) - 2 * width;
        }
    }

    /// <summary>A sum of harmonics. Soft moments are duller: each harmonic weakens by the level to the power of bright.</summary>
    public static void Tone(Span<float> phase, ReadOnlySpan<float> hertz, ReadOnlySpan<float> level, ReadOnlySpan<float> harmonics, double bright)
    {
        var lanes = Vector<float>.Count;
        Span<float> strength = stackalloc float[harmonics.Length];
        Span<float> rest = stackalloc float[Slow.Step];
        for (var start = 0; start < phase.Length; start += Slow.Step)
        {
            var dull = (float)Math.Pow(Math.Max(level[start], 1e-4), bright);
            var soft = 1f;
            var heard = Math.Min(harmonics.Length, (int)(Highest / hertz[start]));
            for (var k = 0; k < heard; k++, soft *= dull) strength[k] = harmonics[k] * soft;

            var block = phase.Slice(start, Math.Min(Slow.Step, phase.Length - start));
            var work = block.Length == Slow.Step ? block : rest;
            if (work != block) block.CopyTo(work);
            foreach (ref var turn in MemoryMarshal.Cast<float, Vector<float>>(work))
            {
                // Each harmonic follows from the two under it.
                var angle = turn * (2 * MathF.PI);
                Vector<float> twice = 2 * Vector.Cos(angle), now = Vector.Sin(angle), before = Vector<float>.Zero, sum = Vector<float>.Zero;
                for (var k = 0; k < heard; k++)
                {
                    sum += now * strength[k];
                    (now, before) = (twice * now - before, now);
                }
                turn = sum;
            }
            if (work != block) work[..block.Length].CopyTo(block);
        }
    }

    /// <summary>Rounds the corner of a wave so that it brings no false tones.</summary>
    static float Corner(float phase, float step)
    {
        if (phase < step)
        {
            var part = phase / step;
            return part + part - part * part - 1;
        }
        if (phase > 1 - step)
        {
            var part = (phase - 1) / step;
            return part * part + part + part + 1;
        }
        return 0;
    }
}
