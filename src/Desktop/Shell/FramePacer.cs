using System.Diagnostics;

namespace Desktop.Shell;

/// <summary>
/// Holds the game at about 60 frames a second on screens that show more. Each frame is shown for the same number of refreshes, or
/// motion would be uneven.
/// </summary>
sealed class FramePacer
{
    /// <summary>Frames a second. A screen that tells no rate gets so many, and a fast one never fewer.</summary>
    public const float LeastRate = 60;

    /// <summary>Enough while the player is away: nothing moves then, and a notebook should not grow warm over it.</summary>
    public const float RestingRate = 15;

    // A hair shorter than the frame, so that the screen sets the pace itself.
    const double Share = 60 / 60.5;

    readonly Stopwatch watch = Stopwatch.StartNew();
    double last;
    double due;

    /// <summary>How often the screen refreshes for one frame: 1 at 60 and 75 times a second, 2 at 144 and 165.</summary>
    public static int RefreshesForFrame(float refreshRate) => Math.Max((int)(refreshRate / (LeastRate - 1)), 1);

    /// <summary>Waits until the next frame is due; returns the seconds since the last one.</summary>
    public float Next(float rate)
    {
        var now = watch.Elapsed.TotalSeconds;
        if (due - now > .0015) Thread.Sleep((int)((due - now) * 1000 - .5));
        while ((now = watch.Elapsed.TotalSeconds) < due) Thread.SpinWait(20);
        // After a stall the frames missed are not caught up.
        due = Math.Max(due + Share / rate, now);
        var passed = now - last;
        last = now;
        return (float)passed;
    }
}
