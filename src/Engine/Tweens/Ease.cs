namespace Engine;

/// <summary>How a motion gains and loses speed. Authored data stores these by name; straight is the default.</summary>
public enum Ease
{
    Linear,
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircIn, CircOut, CircInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BackIn, BackOut, BackInOut,
    BounceIn, BounceOut, BounceInOut,
    Flash,
}

public static class Eases
{
    const float Overshoot = 1.70158f;
    const float ElasticPeriod = .3f;

    /// <summary>The share of the way covered at a share of the time; exactly 0 at the start and 1 at the end.</summary>
    public static float Evaluate(this Ease ease, float time)
    {
        if (time <= 0) return 0;
        if (time >= 1) return 1;
        if (ease == Ease.Linear) return time;
        if (ease == Ease.Flash) return Maths.Smooth(time);
        // Every family is written once, as its slow start; the other two are mirrors of it.
        var family = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => Start(family, time),
            1 => 1 - Start(family, 1 - time),
            _ => time < .5f ? Start(family, time * 2) / 2 : 1 - Start(family, 2 - time * 2) / 2,
        };
    }

    static float Start(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - ElasticPeriod / 4) * MathF.Tau / ElasticPeriod),
        8 => t * t * ((Overshoot + 1) * t - Overshoot),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t)
    {
        const float strength = 7.5625f, width = 2.75f;
        return t switch
        {
            < 1 / width => strength * t * t,
            < 2 / width => strength * (t -= 1.5f / width) * t + .75f,
            < 2.5f / width => strength * (t -= 2.25f / width) * t + .9375f,
            _ => strength * (t -= 2.625f / width) * t + .984375f,
        };
    }
}
