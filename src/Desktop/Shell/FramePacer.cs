using System.Diagnostics;

namespace Desktop.Shell;

/// <summary>Holds the game at 60 frames a second on screens that show more, without drifting against a screen of 60.</summary>
sealed class FramePacer
{
    // A hair shorter than the frame, so that a 60 Hz screen sets the pace itself.
    const double Shortest = 1 / 60.5;

    readonly Stopwatch watch = Stopwatch.StartNew();
    double last;
    double due;

    /// <summary>Waits until the next frame is due; returns the seconds since the last one.</summary>
    public float Next()
    {
        var now = watch.Elapsed.TotalSeconds;
        if (due - now > .0015) Thread.Sleep((int)((due - now) * 1000 - .5));
        while ((now = watch.Elapsed.TotalSeconds) < due) Thread.SpinWait(20);
        // After a stall the frames missed are not caught up.
        due = Math.Max(due + Shortest, now);
        var passed = now - last;
        last = now;
        return (float)passed;
    }
}
