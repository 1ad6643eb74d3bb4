namespace Desktop.World;

/// <summary>What the picture may cost.</summary>
/// <param name="Samples">Samples along a device pixel: 2 draws four times the picture and shrinks it.</param>
/// <param name="Shadows">0 none, 1 hard, 2 soft, 3 soft with edges that widen.</param>
/// <param name="Detail">2 everything, 1 without small lights, 0 the least.</param>
/// <param name="ShadowSize">Width of the shadow map. A software renderer keeps it in the program's own memory.</param>
public readonly record struct WorldQuality(float Samples, bool Mirror, int Shadows, int ShadowSize, bool Glow, bool SmoothEdges, int Detail)
{
    /// <summary>From the best to the cheapest.</summary>
    public static readonly WorldQuality[] Steps =
    [
        new(2, true, 3, 2048, true, false, 2),
        new(2, false, 3, 2048, true, false, 2),
        new(1, false, 3, 2048, true, true, 2),
        new(1, false, 2, 2048, true, true, 1),
        new(1, false, 1, 2048, true, true, 1),
        new(1, false, 1, 1536, false, true, 0),
        new(.75f, false, 1, 1536, false, false, 0),
        // A large window with a software renderer.
        new(.5f, false, 1, 1536, false, true, 0),
    ];

    /// <summary>Four samples a pixel up to a wide screen of 1440 rows.</summary>
    const float MostSamples = 20e6f;

    /// <summary>
    /// The same in a picture of so many pixels. Those of a denser screen are too small to need more samples than one, and several would take
    /// hundreds of megabytes, or a texture larger than the graphics card has.
    /// </summary>
    public WorldQuality For(int width, int height) =>
        Samples > 1 && Samples * Samples * width * height > MostSamples ? this with { Samples = 1, SmoothEdges = true } : this;
}
