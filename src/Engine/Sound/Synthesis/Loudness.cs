namespace Engine.Sound.Synthesis;

/// <summary>Loudness after ITU-R BS.1770 and true peak. A single channel counts as heard from both speakers.</summary>
public static class Loudness
{
    const int Taps = 24;

    static readonly float[][] Between = MakeBetween();

    /// <summary>The loudest 400 ms: what a short sound is felt as.</summary>
    public static double Momentary(float[][] channels) => Lufs(Blocks(channels, Signal.Rate / 100).Max());

    /// <summary>The whole, without its silences.</summary>
    public static double Integrated(float[][] channels)
    {
        if (channels[0].Length < Signal.Rate) return Momentary(channels);
        var blocks = Blocks(channels, Signal.Rate / 10)[3..].Where(b => Lufs(b) > -70).DefaultIfEmpty(0).ToArray();
        var gate = Lufs(blocks.Average()) - 10;
        return Lufs(blocks.Where(b => Lufs(b) > gate).DefaultIfEmpty(0).Average());
    }

    /// <summary>The highest point of the wave, also between the samples, in dB.</summary>
    public static double TruePeak(float[][] channels) =>
        Signal.Decibels(channels.Max(x => Enumerable.Range(0, x.Length).Max(i => PeakAt(x, i))));

    /// <summary>The height of the wave around a sample. Soft places are not looked at closely.</summary>
    public static float PeakAt(float[] x, int i)
    {
        var best = Math.Abs(x[i]);
        if (best < 0.3) return best;
        foreach (var kernel in Between)
        {
            float sum = 0;
            for (int tap = 0, j = i - Taps / 2 + 1; tap < Taps; tap++, j++)
                if (j >= 0 && j < x.Length) sum += x[j] * kernel[tap];
            best = Math.Max(best, Math.Abs(sum));
        }
        return best;
    }

    /// <summary>How sharp the corner is where a loop closes, against those of the 20 ms around it: a click scores above 5.</summary>
    public static double Seam(float[] x)
    {
        float At(int i) => x[(i + x.Length) % x.Length];
        double Corner(int i) => Math.Abs(At(i - 1) - 2 * At(i) + At(i + 1));
        var around = Math.Sqrt(Enumerable.Range(-480, 960).Average(i => Corner(i) * Corner(i)));
        return Math.Max(Corner(-1), Corner(0)) / Math.Max(around, 1e-9);
    }

    /// <summary>Weights that give the wave at a quarter, a half and three quarters of the way to the next sample.</summary>
    static float[][] MakeBetween() => [.. Enumerable.Range(1, 3).Select(phase => Enumerable.Range(0, Taps).Select(tap =>
    {
        var t = tap - Taps / 2 + 1 - phase / 4.0;
        var window = Math.Cos(Math.PI * t / Taps);
        return (float)(Math.Sin(Math.PI * t) / (Math.PI * t) * window * window);
    }).ToArray())];

    /// <summary>Power of the 400 ms before each hop.</summary>
    static double[] Blocks(float[][] channels, int hop)
    {
        var length = channels[0].Length;
        var hops = new double[(length + hop - 1) / hop];
        foreach (var x in channels)
        {
            // Two filters that hear like an ear does: less low, more high.
            double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
            for (var i = 0; i < length; i++)
            {
                var v = x[i] + 1.69065929318241 * a1 - 0.73248077421585 * a2;
                var w = 1.53512485958697 * v - 2.69169618940638 * a1 + 1.19839281085285 * a2 + 1.99004745483398 * b1 - 0.99007225036621 * b2;
                var heard = w - 2 * b1 + b2;
                (a1, a2, b1, b2) = (v, a1, w, b1);
                hops[i / hop] += heard * heard * (channels.Length == 1 ? 2 : 1);
            }
        }
        var reach = Signal.Rate * 4 / 10 / hop;
        var blocks = new double[hops.Length];
        double sum = 0;
        for (var i = 0; i < hops.Length; i++)
        {
            sum += hops[i] - (i >= reach ? hops[i - reach] : 0);
            blocks[i] = sum / (reach * hop);
        }
        return blocks;
    }

    static double Lufs(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));
}
