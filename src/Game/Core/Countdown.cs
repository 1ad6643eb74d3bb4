namespace Game.Runtime.Core;

/// <summary>Timers in Game time. One that follows another takes over its overshoot, or attacks would come slower at low frame rates.</summary>
public static class Countdown
{
    /// <summary>Takes this frame's Game time off a timer, in place, and tells whether it has reached 0.</summary>
    public static bool RunsOut(ref float seconds) => (seconds -= Time.deltaTimeGame) <= 0;

    /// <summary>Like <see cref="RunsOut"/> for a timer that then starts anew.</summary>
    public static bool RunsOutAndRestarts(ref float seconds, float period)
    {
        if (!RunsOut(ref seconds)) return false;
        seconds = period - GetOvershoot(seconds);
        return true;
    }

    /// <summary>By how much a timer has run past 0, at most a frame.</summary>
    public static float GetOvershoot(float seconds) => Math.Clamp(-seconds, 0, Time.deltaTimeGame);

    /// <summary>The start value of a timer that follows one which has just run out, and that is itself counted later in the same frame.</summary>
    public static float Follow(float ended, float duration) => duration - GetOvershoot(ended) + Time.deltaTimeGame;
}
