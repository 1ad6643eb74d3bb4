namespace Engine.Sound.Synthesis;

/// <summary>A short room: sixteen delays that feed each other, darker with every round.</summary>
public sealed class Reverb
{
    const int Lines = 16;
    const double Spread = 0.6;

    static readonly double[] Lengths = // ms
        [11.03, 12.71, 14.37, 16.19, 18.07, 20.33, 22.61, 25.07, 27.83, 30.71, 33.97, 37.61, 41.33, 45.59, 50.11, 55.27];

    readonly Delay gap;
    readonly Delay[] diffusers, lines = new Delay[Lines];
    readonly float[] gains = new float[Lines], heard = new float[Lines];
    readonly float dark, thin;
    float bass;

    struct Delay(int length)
    {
        readonly float[] samples = new float[length];
        int at;

        public readonly float Value => samples[at];

        public void Push(float value)
        {
            samples[at] = value;
            if (++at == samples.Length) at = 0;
        }
    }

    Reverb(Room room)
    {
        static int Odd(double ms) => (int)(ms * Signal.Rate / 1000) | 1;
        gap = new Delay(Math.Max(1, Signal.Samples(room.Gap)));
        diffusers = [.. new[] { 3.1, 4.7, 7.3, 9.7 }.Select(ms => new Delay(Odd(ms * Math.Min(1, room.Size))))];
        for (var k = 0; k < Lines; k++)
        {
            var length = Odd(Lengths[k] * room.Size);
            lines[k] = new Delay(length);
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
        Span<float> taps = stackalloc float[Lines];
        for (var i = 0; i < left.Length; i++)
        {
            var dry = (left[i] + right[i]) / 2;
            var side = (left[i] - right[i]) / 4;
            bass = dry + (bass - dry) * thin;
            var value = gap.Value;
            gap.Push(dry - bass);
            foreach (ref var diffuser in diffusers.AsSpan())
            {
                var old = diffuser.Value;
                var fed = value + (float)Spread * old;
                diffuser.Push(fed);
                value = old - (float)Spread * fed;
            }

            float even = 0, odd = 0;
            for (var k = 0; k < Lines; k += 2)
            {
                var (a, b) = (lines[k].Value * gains[k], lines[k + 1].Value * gains[k + 1]);
                taps[k] = heard[k] = a + (heard[k] - a) * dark;
                taps[k + 1] = heard[k + 1] = b + (heard[k + 1] - b) * dark;
                even += taps[k];
                odd += taps[k + 1];
            }
            wetLeft[i] = even - odd / 4;
            wetRight[i] = odd + even / 4;

            // Every delay feeds all others equally: a Hadamard matrix in four rounds of sums and differences.
            for (var step = 1; step < Lines; step *= 2)
                for (var from = 0; from < Lines; from += 2 * step)
                    for (var k = from; k < from + step; k++)
                        (taps[k], taps[k + step]) = (taps[k] + taps[k + step], taps[k] - taps[k + step]);
            for (var k = 0; k < Lines; k += 2)
            {
                lines[k].Push(taps[k] / 4 + value + side);
                lines[k + 1].Push(taps[k + 1] / 4 + value - side);
            }
        }
    }
}
