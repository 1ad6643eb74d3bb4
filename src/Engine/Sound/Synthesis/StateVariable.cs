/*
 * Filters one channel with two state values that carry over from sample to sample. Tune turns
 * kind, frequency, width and level into coefficients, and Next or Run applies them. Tuning leaves
 * the states alone, so the frequency can change in the middle of a sound. Until Tune has been
 * called all coefficients are zero and so is the output. As a mutable struct, each copy goes on
 * with states of its own.
 */
using System.Runtime.CompilerServices;

namespace Engine.Sound.Synthesis;

public enum FilterKind { Low, High, Band, Notch, Peak, LowShelf, Shelf }

/// <summary>A two-pole filter that stays calm while its frequency moves. It works on one channel.</summary>
public struct StateVariable
{
    // The state's next value and the output as sums of the two states and the new sample: few steps that wait for each other.
    double s1, s2, m11, m12, m21, m22, in1, in2, out1, out2, through;

    /// <summary>
    /// Low, High, Band and Notch accept no level other than 0 and throw otherwise. Peak and the
    /// shelves at 0 decibels let the sound through unchanged.
    /// </summary>
    public void Tune(FilterKind kind, double hertz, double q = 0.7071, double decibels = 0)
    {
        // The tangent runs off to infinity at half the sample rate, so the frequency is held below
        // that.
        var g = Math.Tan(Math.PI * Math.Clamp(hertz, 10, Signal.Rate * 0.46) / Signal.Rate);
        var k = 1 / q;
        double direct, band, low;
        if (decibels == 0)
            (direct, band, low) = kind switch
            {
                FilterKind.Low => (0, 0, 1),
                FilterKind.High => (1, -k, -1),
                FilterKind.Band => (0, k, 0),
                FilterKind.Notch => (1, -k, 0),
                _ => (1.0, 0.0, 0.0),
            };
        else
        {
            // This is the square root of the wanted gain, hence 40 and not 20: 12 decibels give
            // about 2, and amp * amp is the full factor of about 4.
            var amp = Math.Pow(10, decibels / 40);
            switch (kind)
            {
                case FilterKind.Peak:
                    k /= amp;
                    (direct, band, low) = (1, k * (amp * amp - 1), 0);
                    break;
                case FilterKind.LowShelf:
                    g /= Math.Sqrt(amp);
                    (direct, band, low) = (1, k * (amp - 1), amp * amp - 1);
                    break;
                case FilterKind.Shelf:
                    g *= Math.Sqrt(amp);
                    (direct, band, low) = (amp * amp, k * (1 - amp) * amp, 1 - amp * amp);
                    break;
                default:
                    throw new ArgumentException($"a {kind} filter has no level");
            }
        }
        var a1 = 1 / (1 + g * (g + k));
        var a2 = g * a1;
        var a3 = g * a2;
        (m11, m12, in1) = (2 * a1 - 1, -2 * a2, 2 * a2);
        (m21, m22, in2) = (2 * a2, 1 - 2 * a3, 2 * a3);
        (out1, out2, through) = (band * a1 + low * a2, low * (1 - a3) - band * a2, direct + band * a2 + low * a3);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double Next(double x)
    {
        // The output needs the old states, so it comes before their update.
        var y = through * x + out1 * s1 + out2 * s2;
        (s1, s2) = (in1 * x + m12 * s2 + m11 * s1, in2 * x + m21 * s1 + m22 * s2);
        return y;
    }

    /// <summary>Many samples at once, which is faster.</summary>
    public void Run(ReadOnlySpan<float> x, Span<float> y)
    {
        // Copies stay in registers, fields would not.
        var (a, b, aa, ab, ba, bb, xa, xb) = (s1, s2, m11, m12, m21, m22, in1, in2);
        var (oa, ob, ox) = (out1, out2, through);
        // A y that is shorter than x throws here, before any sample is written. Both may be the
        // same span, since each sample is read before its place is overwritten.
        y = y[..x.Length];
        for (var i = 0; i < x.Length; i++)
        {
            double now = x[i];
            y[i] = (float)(ox * now + oa * a + ob * b);
            (a, b) = (xa * now + ab * b + aa * a, xb * now + ba * a + bb * b);
        }
        (s1, s2) = (a, b);
    }
}
