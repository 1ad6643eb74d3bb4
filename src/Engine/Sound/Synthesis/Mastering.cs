/*
 * Brings finished channels to a loudness while holding peaks under the ceiling, working in place
 * except for Trim, which returns shorter copies. Finish alternates gain and Limit, because turning
 * peaks down also lowers the loudness. Channels share every gain, which keeps their balance, and
 * must be equally long.
 */
namespace Engine.Sound.Synthesis;

/// <summary>The last step of every sound: clean ends, the loudness of its class, room under the ceiling.</summary>
public static class Mastering
{
    const double Ceiling = -1.5;

    /// <param name="whole">Measure the whole instead of the loudest moment.</param>
    public static void Finish(float[][] channels, double lufs, bool whole, bool ring)
    {
        if (!ring) foreach (var x in channels) Signal.Soften(x, Signal.Rate / 2000, Signal.Rate / 50);
        // Ends early once no peak needed limiting. Limit comes last in a round, so after four
        // rounds the ceiling wins over the exact loudness.
        for (var round = 0; round < 4; round++)
        {
            var gain = Signal.Gain(lufs - (whole ? Loudness.Integrated(channels) : Loudness.Momentary(channels)));
            foreach (var x in channels) Signal.Scale(x, gain);
            if (!Limit(channels, ring)) return;
        }
    }

    /// <summary>Cuts what lies 66 dB under the loudest moment.</summary>
    public static float[][] Trim(float[][] channels)
    {
        var floor = channels.Max(x => Signal.Peak(x)) * 0.0005f;
        // The latest end among the channels counts, plus 20 ms for the fade in Finish.
        var end = channels.Max(x => Array.FindLastIndex(x, v => Math.Abs(v) > floor)) + Signal.Rate / 50;
        return [.. channels.Select(x => x[..Math.Min(end, x.Length)])];
    }

    /// <summary>Turns peaks down smoothly, 3 ms ahead of them; says whether there were any.</summary>
    static bool Limit(float[][] channels, bool ring)
    {
        const int Reach = Signal.Rate * 3 / 1000;
        var length = channels[0].Length;
        var ceiling = (float)Signal.Gain(Ceiling);
        // The margin of half leaves room for peaks between samples, which Signal.Peak may not
        // show.
        if (channels.Max(x => Signal.Peak(x)) < ceiling / 2) return false;

        int At(int i) => ring ? (i % length + length) % length : Math.Clamp(i, 0, length - 1);
        float[]? lowest = null;
        for (var i = 0; i < length; i++)
        {
            var peak = channels.Max(x => Loudness.PeakAt(x, i));
            if (peak <= ceiling) continue;
            if (lowest == null) Array.Fill(lowest = new float[length], 1);
            // Lowering the whole reach around a peak means the smoothing window centred on it
            // averages only values low enough.
            for (var j = i - Reach; j <= i + Reach; j++) lowest[At(j)] = Math.Min(lowest[At(j)], ceiling / peak);
        }
        if (lowest == null) return false;

        var window = new double[2 * Reach + 1];
        for (var i = 0; i < window.Length; i++) window[i] = 1 - Math.Cos(2 * Math.PI * (i + 1) / (window.Length + 1));
        var total = window.Sum();
        for (var i = 0; i < length; i++)
        {
            // A dip is as wide as the window, so it can't hide between these three places.
            if (lowest[At(i - Reach)] == 1 && lowest[i] == 1 && lowest[At(i + Reach)] == 1) continue;
            double gain = 0;
            for (var j = 0; j < window.Length; j++) gain += lowest[At(i + j - Reach)] * window[j];
            foreach (var x in channels) x[i] *= (float)(gain / total);
        }
        return true;
    }
}
