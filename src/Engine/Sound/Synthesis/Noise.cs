namespace Engine.Sound.Synthesis;

/// <summary>Everything without a pitch, already under its level line.</summary>
public static class Noise
{
    public static void White(Span<float> x, ReadOnlySpan<float> level, Chance chance)
    {
        for (var i = 0; i < x.Length; i++) x[i] = (float)chance.Spread(level[i]);
    }

    /// <summary>Equal strength in every octave.</summary>
    public static void Pink(Span<float> x, ReadOnlySpan<float> level, Chance chance, bool ring)
    {
        double b0 = 0, b1 = 0, b2 = 0;
        White(x, level, chance, ring, white =>
        {
            b0 = 0.99765 * b0 + white * 0.0990460;
            b1 = 0.96300 * b1 + white * 0.2965164;
            b2 = 0.57000 * b2 + white * 1.0526913;
            return b0 + b1 + b2 + white * 0.1848;
        });
    }

    /// <summary>Falls twice as fast as pink.</summary>
    public static void Brown(Span<float> x, ReadOnlySpan<float> level, Chance chance, bool ring)
    {
        double sum = 0;
        White(x, level, chance, ring, white => sum = 0.997 * sum + white * 0.08);
    }

    /// <summary>In a ring the colouring runs ahead over the end, so that the start follows from it.</summary>
    static void White(Span<float> x, ReadOnlySpan<float> level, Chance chance, bool ring, Func<double, double> colour)
    {
        for (var i = 0; i < x.Length; i++) x[i] = (float)chance.Spread(1);
        if (ring) foreach (var white in x[^Math.Min(x.Length, Signal.Rate / 10)..]) colour(white);
        for (var i = 0; i < x.Length; i++) x[i] = (float)colour(x[i]) * level[i];
    }

    /// <summary>Short grains at random, most of them faint.</summary>
    public static void Crackle(Span<float> x, ReadOnlySpan<float> level, Curve density, double stretch, Chance chance, bool ring)
    {
        x.Clear();
        for (var i = 0; i < x.Length; i++)
        {
            if (chance.Unit() >= density.At(i / (double)Signal.Rate / stretch) / Signal.Rate) continue;
            var grain = Math.Pow(chance.Unit(), 2.5) * level[i];
            var fade = 1 - 1 / (Signal.Rate * (0.0002 + 0.0012 * chance.Unit()));
            for (var j = i; grain > 0.001 && (ring || j < x.Length); j++, grain *= fade)
                x[j % x.Length] += (float)chance.Spread(grain);
        }
    }
}
