namespace Desktop.World;

/// <summary>What the picture may cost.</summary>
/// <param name="Samples">Samples along a device pixel: 2 draws four times the picture and shrinks it.</param>
/// <param name="Shadows">0 none, 1 hard, 2 soft, 3 soft with edges that widen.</param>
/// <param name="ShadowSize">Width of the shadow map.</param>
public readonly record struct WorldQuality(float Samples, bool Mirror, int Shadows, int ShadowSize, bool Glow, bool SmoothEdges)
{
    /// <summary>From the best to the cheapest.</summary>
    public static readonly WorldQuality[] Steps =
    [
        new(2, true, 3, 2048, true, false),
        new(2, false, 3, 2048, true, false),
        new(1, false, 3, 2048, true, true),
        new(1, false, 2, 2048, true, true),
        new(1, false, 1, 1024, true, true),
        new(1, false, 1, 1024, false, false),
        new(.75f, false, 1, 1024, false, false),
    ];
}
