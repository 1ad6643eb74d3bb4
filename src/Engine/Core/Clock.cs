namespace Engine;

/// <summary>The time of the frame that runs; constant within it.</summary>
public static class Clock
{
    /// <summary>A longer frame counts as this long, so that a stall never throws the game far ahead.</summary>
    public const float LongestFrame = 0.1f;

    public static float TimeScale { get; set; } = 1;

    public static float UnscaledDelta { get; private set; }

    public static float Delta { get; private set; }

    /// <summary>Seconds since the start, following <see cref="TimeScale"/>.</summary>
    public static double Now { get; private set; }

    public static double UnscaledNow { get; private set; }

    public static long Frame { get; private set; }

    public static void Advance(float seconds)
    {
        UnscaledDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = UnscaledDelta * TimeScale;
        Now += Delta;
        UnscaledNow += UnscaledDelta;
        Frame++;
    }

    /// <summary>Lets the frame count as this long until the end of the returned scope.</summary>
    internal static Loan Lend(float seconds)
    {
        var loan = new Loan(Delta, UnscaledDelta);
        (Delta, UnscaledDelta) = (seconds, seconds);
        return loan;
    }

    internal readonly struct Loan(float delta, float unscaledDelta) : IDisposable
    {
        public void Dispose() => (Delta, UnscaledDelta) = (delta, unscaledDelta);
    }

    public static void Reset()
    {
        (TimeScale, UnscaledDelta, Delta, Now, UnscaledNow, Frame) = (1, 0, 0, 0, 0, 0);
    }
}
