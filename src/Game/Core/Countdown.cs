namespace Game.Runtime.Core;

public static class Countdown
{
    /// <summary>Takes this frame's Game time off a timer, in place, and tells whether it has reached 0.</summary>
    public static bool RunsOut(ref float seconds) => (seconds -= Time.deltaTimeGame) <= 0;

    /// <summary>Like <see cref="RunsOut"/> for a timer that then starts anew. What it overshot is dropped.</summary>
    public static bool RunsOutAndRestarts(ref float seconds, float period)
    {
        if (!RunsOut(ref seconds)) return false;
        seconds = period;
        return true;
    }
}
