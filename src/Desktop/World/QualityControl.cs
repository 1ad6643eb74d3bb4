namespace Desktop.World;

/// <summary>
/// Chooses how much the picture may cost: a step down after half a second of slow frames, a step up only after seconds of
/// easy ones, and ever more rarely where an earlier attempt has failed.
/// </summary>
public sealed class QualityControl(int start)
{
    const float Slow = 20, Easy = 7;
    const float DownAfter = 500, UpAfter = 4000;

    readonly float[] patience = Enumerable.Repeat(UpAfter, WorldQuality.Steps.Length).ToArray();
    float slow, easy;
    bool tried;

    public int Step { get; private set; } = start;

    public WorldQuality Quality => WorldQuality.Steps[Step];

    /// <param name="milliseconds">What drawing took, without waiting for the screen.</param>
    /// <param name="passed">Milliseconds since the last frame.</param>
    public void Add(float milliseconds, float passed)
    {
        slow = milliseconds > Slow ? slow + passed : 0;
        easy = milliseconds < Easy ? easy + passed : 0;
        if (slow > DownAfter && Step < WorldQuality.Steps.Length - 1)
        {
            if (tried) patience[Step] *= 4;
            Go(Step + 1, false);
        }
        else if (Step > 0 && easy > patience[Step - 1]) Go(Step - 1, true);
    }

    void Go(int step, bool up) => (Step, slow, easy, tried) = (step, 0, 0, up);
}
