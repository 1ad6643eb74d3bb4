namespace Game.Runtime.Core;

public static class Countdown
{
    /// <summary>Takes this frame's Game time off a timer, in place, and tells whether it has reached 0.</summary>
    public static bool RunsOut(ref float seconds) => (seconds -= Time.deltaTimeGame) <= 0;
}
