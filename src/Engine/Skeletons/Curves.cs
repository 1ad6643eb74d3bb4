namespace Engine;

enum Curve
{
    Smooth,
    Line,

    /// <summary>Gathers speed: a blow before it lands.</summary>
    In,

    /// <summary>Loses speed: a blow after it.</summary>
    Out,

    /// <summary>Keeps the value and jumps at the next key.</summary>
    Hold,

    /// <summary>Shoots a little past the next key and comes back.</summary>
    Over,
}

static class Curves
{
    public static float Ease(Curve curve, float t) => curve switch
    {
        Curve.Smooth => Maths.Smooth(t),
        Curve.Line => t,
        Curve.In => t * t * t,
        Curve.Out => 1 - (1 - t) * (1 - t) * (1 - t),
        Curve.Hold => 0,
        _ => 1 + (t - 1) * (t - 1) * (2.4f * (t - 1) + 1.4f),
    };
}
