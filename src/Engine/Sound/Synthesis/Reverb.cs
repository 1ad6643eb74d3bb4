/*
 * Computes a room's answer to a stereo sound, without the dry sound in it. Answer builds a fresh
 * network, sends both channels through Run and scales the result to the energy that went in. Run
 * works in blocks of up to 32 samples: Enter prepares a mono feed, then the sixteen lines are
 * read, damped, heard, mixed with one another and written back. Delay contents and filter memories
 * last from block to block and from one Run to the next, which the treatment of loops depends on.
 */
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine.Sound.Synthesis;

/// <summary>A short room: sixteen delays that feed each other, darker with every round.</summary>
public sealed class Reverb
{
    /// <summary>No delay is shorter than a block, so a block never waits for itself.</summary>
    const int Lines = 16, Half = Lines / 2, Block = 32;
    const float Spread = 0.6f;

    static readonly double[] Lengths = // ms
        [11.03, 12.71, 14.37, 16.19, 18.07, 20.33, 22.61, 25.07, 27.83, 30.71, 33.97, 37.61, 41.33, 45.59, 50.11, 55.27];

    readonly Delay gap;
    readonly Delay[] diffusers, lines = new Delay[Lines];
    readonly float[] gains = new float[Lines];
    readonly float dark, thin;
    /// <summary>
    /// Memory of the low-pass inside the feedback, one value per line; bass does the same for the
    /// filter in Enter. Clearing them between blocks would break the sound every 32 samples.
    /// </summary>
    Vector256<float> heardFirst, heardSecond;
    float bass;

    /// <summary>
    /// A ring buffer where the index marks both the oldest sample and the next to be replaced. Read
    /// leaves the index alone and Write moves it on, so a block must be read before it is written,
    /// with equal counts. The delay is then the buffer's length.
    /// </summary>
    sealed class Delay(int length)
    {
        readonly float[] samples = new float[Math.Max(length, Block)];
        int at;

        /// <summary>Hands out the oldest samples, each a stride from the last.</summary>
        public void Read(Span<float> into, int stride = 1)
        {
            for (int i = 0, from = at; i < into.Length; i += stride)
            {
                into[i] = samples[from];
                if (++from == samples.Length) from = 0;
            }
        }

        /// <summary>Puts new samples in the place of the oldest.</summary>
        public void Write(ReadOnlySpan<float> x, int stride = 1)
        {
            for (var i = 0; i < x.Length; i += stride)
            {
                samples[at] = x[i];
                if (++at == samples.Length) at = 0;
            }
        }
    }

    Reverb(Room room)
    {
        // Cuts to whole samples and sets the lowest bit, so that lengths are odd and share no
        // factor of two: 12.71 ms gives 610 samples and becomes 611.
        static int Odd(double ms) => (int)(ms * Signal.Rate / 1000) | 1;
        gap = new Delay(Signal.Samples(room.Gap));
        diffusers = [.. new[] { 3.1, 4.7, 7.3, 9.7 }.Select(ms => new Delay(Odd(ms * Math.Min(1, room.Size))))];
        for (var k = 0; k < Lines; k++)
        {
            var length = Odd(Lengths[k] * room.Size);
            lines[k] = new Delay(length);
            // The loss of one trip through this line, set by its length so that short and long
            // lines alike fall 60 dB in Decay seconds. For 529 samples and a Decay of 0.5 it is
            // about 0.859.
            gains[k] = (float)Math.Pow(10, -3.0 * length / Signal.Rate / room.Decay);
        }
        dark = (float)Math.Exp(-2 * Math.PI * room.Tone / Signal.Rate);
        thin = (float)Math.Exp(-2 * Math.PI * room.Low / Signal.Rate);
    }

    /// <summary>The room's answer, as loud as what went in.</summary>
    public static (float[] Left, float[] Right) Answer(Room room, float[] left, float[] right, bool ring)
    {
        var (wetLeft, wetRight) = (new float[left.Length], new float[left.Length]);
        var reverb = new Reverb(room);
        if (ring)
        {
            // What still rings at the end is heard again at the start.
            var tail = Math.Min(left.Length, Signal.Samples(room.Decay + room.Gap + 0.5));
            // Only the state left in the delays and filters matters here: the second Run
            // overwrites both wet buffers from the start.
            reverb.Run(left.AsSpan(^tail..), right.AsSpan(^tail..), wetLeft, wetRight);
        }
        reverb.Run(left, right, wetLeft, wetRight);
        var inside = Signal.Energy(left) + Signal.Energy(right);
        var outside = Signal.Energy(wetLeft) + Signal.Energy(wetRight);
        var gain = outside > 0 ? Math.Sqrt(inside / outside) : 0;
        Signal.Scale(wetLeft, gain);
        Signal.Scale(wetRight, gain);
        return (wetLeft, wetRight);
    }

    void Run(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> wetLeft, Span<float> wetRight)
    {
        Span<float> fed = stackalloc float[Block], old = stackalloc float[Block], taps = stackalloc float[Lines * Block];
        Vector256<float> gainFirst = Vector256.Create(gains), gainSecond = Vector256.Create(gains, Half);
        // How much of each delay is heard left and right, and from which side it is fed.
        var toLeft = Vector256.Create(1, -0.25f, 1, -0.25f, 1, -0.25f, 1, -0.25f);
        var toRight = Vector256.Create(0.25f, 1, 0.25f, 1, 0.25f, 1, 0.25f, 1);
        var sides = Vector256.Create(1f, -1, 1, -1, 1, -1, 1, -1);
        for (var start = 0; start < left.Length; start += Block)
        {
            var length = Math.Min(Block, left.Length - start);
            ReadOnlySpan<float> l = left.Slice(start, length), r = right.Slice(start, length);
            taps = taps[..(Lines * length)];
            Enter(l, r, fed[..length], old[..length]);

            for (var k = 0; k < Lines; k++) lines[k].Read(taps[k..], Lines);
            var wide = MemoryMarshal.Cast<float, Vector256<float>>(taps);
            for (var i = 0; i < length; i++)
            {
                ref var first = ref wide[2 * i];
                ref var second = ref wide[2 * i + 1];
                var (a, b) = (first * gainFirst, second * gainSecond);
                heardFirst = a += (heardFirst - a) * dark;
                heardSecond = b += (heardSecond - b) * dark;
                wetLeft[start + i] = Vector256.Dot(a + b, toLeft);
                wetRight[start + i] = Vector256.Dot(a + b, toRight);
                // Every delay feeds all others equally: a Hadamard matrix in four rounds of sums and differences.
                var side = sides * ((l[i] - r[i]) / 4) + Vector256.Create(fed[i]);
                // The unscaled matrix doubles amplitude twice over, so dividing by 4 keeps the
                // energy equal, and only gains and the low-pass make the room fade. A smaller
                // divisor could let the loop grow without end.
                first = Mingle(a + b) / 4 + side;
                second = Mingle(a - b) / 4 + side;
            }
            for (var k = 0; k < Lines; k++) lines[k].Write(taps[k..], Lines);
        }
    }

    /// <summary>The way into the room: thinned, a moment later, and blurred.</summary>
    void Enter(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> fed, Span<float> old)
    {
        for (var i = 0; i < fed.Length; i++)
        {
            var dry = (left[i] + right[i]) / 2;
            bass = dry + (bass - dry) * thin;
            fed[i] = dry - bass;
        }
        gap.Read(old);
        gap.Write(fed);
        old.CopyTo(fed);
        foreach (var diffuser in diffusers)
        {
            // An all-pass: it smears a click over time yet leaves the strength of each frequency
            // alone. That holds only while both steps use the same Spread with opposite signs.
            diffuser.Read(old);
            for (var i = 0; i < fed.Length; i++) fed[i] += Spread * old[i];
            diffuser.Write(fed);
            for (var i = 0; i < fed.Length; i++) fed[i] = old[i] - Spread * fed[i];
        }
    }

    static Vector256<float> Mingle(Vector256<float> x)
    {
        x = Vector256.Shuffle(x, Vector256.Create(1, 0, 3, 2, 5, 4, 7, 6)) + x * Vector256.Create(1f, -1, 1, -1, 1, -1, 1, -1);
        x = Vector256.Shuffle(x, Vector256.Create(2, 3, 0, 1, 6, 7, 4, 5)) + x * Vector256.Create(1f, 1, -1, -1, 1, 1, -1, -1);
        return Vector256.Shuffle(x, Vector256.Create(4, 5, 6, 7, 0, 1, 2, 3)) + x * Vector256.Create(1f, 1, 1, 1, -1, -1, -1, -1);
    }
}
