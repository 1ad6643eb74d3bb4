namespace Desktop.World;

/// <summary>
/// Chooses how much the picture may cost: a step down after half a second of slow frames, a step up only after seconds of
/// easy ones, and ever more rarely where an earlier attempt has failed.
/// </summary>
/// <param name="slow">Milliseconds of drawing that are too many.</param>
/// <param name="easy">Milliseconds that leave room for a better picture.</param>
public sealed class QualityControl(int start, float slow, float easy)
{
    const float DownAfter = 500, UpAfter = 4000;

    /// <summary>The most that a single frame counts for.</summary>
    const float LongestFrame = 100;

    readonly float[] patience = Enumerable.Repeat(UpAfter, WorldQuality.Steps.Length).ToArray();
    float slowFor, easyFor;
    bool tried;

    public int Step { get; private set; } = start;

    public WorldQuality Quality => WorldQuality.Steps[Step];

    /// <summary>How many times as many samples the next better picture has.</summary>
    float GrowthAbove => Step == 0 ? 1 : MathF.Pow(WorldQuality.Steps[Step - 1].Samples / Quality.Samples, 2);

    /// <param name="milliseconds">What drawing took, without waiting for the screen.</param>
    /// <param name="passed">Milliseconds since the last frame.</param>
    public void Add(float milliseconds, float passed)
    {
        passed = MathF.Min(passed, LongestFrame);
        slowFor = milliseconds > slow ? slowFor + passed : 0;
        easyFor = milliseconds < easy && milliseconds * GrowthAbove < slow ? easyFor + passed : 0;
        if (slowFor > DownAfter && Step < WorldQuality.Steps.Length - 1)
        {
            if (tried) patience[Step] *= 4;
            Go(Step + 1, false);
        }
        else if (Step > 0 && easyFor > patience[Step - 1]) Go(Step - 1, true);
    }

    /// <summary>Call when the window has another size: what was too slow to draw in the last one may be fast in this.</summary>
    public void ForgetAttempts()
    {
        Array.Fill(patience, UpAfter);
        tried = false;
    }

    void Go(int step, bool up) => (Step, slowFor, easyFor, tried) = (step, 0, 0, up);
}
