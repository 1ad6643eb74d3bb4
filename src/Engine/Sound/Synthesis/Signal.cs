/*
 * Holds the sampling rate, the conversions between units, and the loops over samples that the
 * synthesis builds on. Nothing is remembered between calls; the methods that change sound do so in
 * place, in the caller's span. Most loops handle as many whole vectors as fit, through Wide, and
 * then finish the remaining samples one by one, so results cover any length on any vector width.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Sound.Synthesis;

/// <summary>What all sound shares: the sampling rate, levels in decibels, and work on whole stretches of samples.</summary>
public static class Signal
{
    public const int Rate = 48000;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>
    /// The constant is ln(10) / 20, which makes this a power of ten through Exp: 20 dB gives 10,
    /// and -6 dB about 0.501.
    /// </summary>
    public static double Gain(double decibels) => Math.Exp(decibels * 0.11512925464970229);

    /// <summary>
    /// The floor keeps silence finite: a gain of 0 gives -180 dB rather than minus infinity.
    /// </summary>
    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    /// <summary>The factor between two frequencies that lie this many semitones apart.</summary>
    public static double Interval(double semitones) => Math.Exp(semitones * 0.057762265046662109);

    /// <summary>A soft step from 0 to 1.</summary>
    public static double Ease(double part)
    {
        // The clamp lets callers pass times before the start or after the end. The curve is flat
        // at both ends; a quarter of the way gives 0.156.
        part = Math.Clamp(part, 0, 1);
        return part * part * (3 - 2 * part);
    }

    public static void Scale(Span<float> x, double gain)
    {
        var factor = (float)gain;
        var wide = Wide(x);
        for (var i = 0; i < wide.Length; i++) wide[i] *= factor;
        for (var i = wide.Length * Vector<float>.Count; i < x.Length; i++) x[i] *= factor;
    }

    /// <summary>
    /// The second span must be at least as long as the first, or the indexing throws.
    /// </summary>
    public static void Multiply(Span<float> x, ReadOnlySpan<float> by)
    {
        var wide = Wide(x);
        var wideBy = Wide(by);
        for (var i = 0; i < wide.Length; i++) wide[i] *= wideBy[i];
        for (var i = wide.Length * Vector<float>.Count; i < x.Length; i++) x[i] *= by[i];
    }

    /// <summary>Adds one sound into another. What reaches over the end is lost, or comes round to the start of a ring.</summary>
    public static void Add(Span<float> into, ReadOnlySpan<float> x, int at = 0, double gain = 1, bool ring = false)
    {
        // Cuts the sound wherever it meets the end. With a ring of 100, 250 samples at 130 start
        // at 30: 70 go there, 100 fill a whole round, and the last 80 are added below. The place
        // must not be negative.
        if (ring)
            for (at %= into.Length; at + x.Length > into.Length; at = 0)
            {
                Add(into, x[..(into.Length - at)], at, gain);
                x = x[(into.Length - at)..];
            }
        var length = Math.Min(x.Length, into.Length - at);
        if (length <= 0) return;
        into = into.Slice(at, length);
        x = x[..length];
        var factor = (float)gain;
        var wide = Wide(into);
        var wideX = Wide(x);
        for (var i = 0; i < wide.Length; i++) wide[i] += wideX[i] * factor;
        for (var i = wide.Length * Vector<float>.Count; i < length; i++) into[i] += x[i] * factor;
    }

    /// <summary>The level of the loudest 10 ms, by which layers are compared.</summary>
    public static double Loudest(ReadOnlySpan<float> x)
    {
        const int Step = Rate / 1000, Steps = 10;
        // A sound shorter than the window is averaged over its own length, so it isn't marked down
        // for being brief. The Max avoids 0 / 0 on an empty span.
        if (x.Length <= Step * Steps) return Math.Sqrt(Energy(x) / Math.Max(1, x.Length));
        Span<double> last = stackalloc double[Steps];
        double sum = 0, best = 0;
        for (int i = 0, slot = 0; i < x.Length; i += Step, slot = (slot + 1) % Steps)
        {
            var energy = Energy(x.Slice(i, Math.Min(Step, x.Length - i)));
            // The window slides by 1 ms: the newest slice comes in and the one ten slices back
            // goes out. Slots start at zero, so the first rounds subtract nothing.
            sum += energy - last[slot];
            last[slot] = energy;
            best = Math.Max(best, sum);
        }
        return Math.Sqrt(best / (Step * Steps));
    }

    /// <summary>
    /// The sum of the squares, not their mean; callers divide by a length where they need a level.
    /// </summary>
    public static double Energy(ReadOnlySpan<float> x)
    {
        var wide = Wide(x);
        var sums = Vector<float>.Zero;
        for (var i = 0; i < wide.Length; i++) sums += wide[i] * wide[i];
        double energy = Vector.Sum(sums);
        for (var i = wide.Length * Vector<float>.Count; i < x.Length; i++) energy += x[i] * x[i];
        return energy;
    }

    public static float Peak(ReadOnlySpan<float> x)
    {
        var wide = Wide(x);
        var best = Vector<float>.Zero;
        for (var i = 0; i < wide.Length; i++) best = Vector.Max(best, Vector.Abs(wide[i]));
        var peak = 0f;
        for (var i = 0; i < Vector<float>.Count; i++) peak = Math.Max(peak, best[i]);
        for (var i = wide.Length * Vector<float>.Count; i < x.Length; i++) peak = Math.Max(peak, Math.Abs(x[i]));
        return peak;
    }

    /// <summary>Lets a sound die away, every sample by the same factor.</summary>
    public static void Fade(Span<float> x, double each)
    {
        Span<float> first = stackalloc float[Vector<float>.Count];
        // The first sample is already weakened once. With four lanes and a factor of 0.5 the gains
        // are 0.5, 0.25, 0.125 and 0.0625, and the last of them carries every lane on to the next
        // vector.
        for (var i = 0; i < first.Length; i++) first[i] = (float)Math.Pow(each, i + 1);
        var gains = new Vector<float>(first);
        var step = new Vector<float>(first[^1]);
        var wide = Wide(x);
        foreach (ref var samples in wide)
        {
            samples *= gains;
            gains *= step;
        }
        // After the loop gains already holds the next powers, and fewer samples than lanes are
        // left.
        for (int i = wide.Length * first.Length, k = 0; i < x.Length; i++, k++) x[i] *= gains[k];
    }

    /// <summary>A straight ramp at both ends, so that nothing starts or stops with a click.</summary>
    public static void Soften(Span<float> x, int rise, int fall)
    {
        rise = Math.Min(rise, x.Length);
        fall = Math.Min(fall, x.Length);
        // The outermost sample becomes 0 and full level comes just past the ramp: a rise of 4
        // gives 0, 0.25, 0.5, 0.75. A length of 0 skips the loop, and ramps that overlap multiply.
        for (var i = 0; i < rise; i++) x[i] *= i / (float)rise;
        for (var i = 0; i < fall; i++) x[^(i + 1)] *= i / (float)fall;
    }

    /// <summary>
    /// A view of the same memory, so writing to it changes the sound itself. Samples that don't
    /// fill a vector are left out, which is why callers need a second loop.
    /// </summary>
    static Span<Vector<float>> Wide(Span<float> x) => MemoryMarshal.Cast<float, Vector<float>>(x);

    static ReadOnlySpan<Vector<float>> Wide(ReadOnlySpan<float> x) => MemoryMarshal.Cast<float, Vector<float>>(x);
}
