using System.Diagnostics;

namespace Engine;

/// <summary>
/// Writes in the background, soon after it was asked to and at once when the program ends, so that many small changes cost
/// one write. What fails is told once and tried again until it succeeds.
/// </summary>
public sealed class DelayedWriter : IDisposable
{
    static readonly TimeSpan Delay = TimeSpan.FromMilliseconds(400);

    // What belongs together, a price and what it bought, is changed within a few frames; a write does not come between,
    // also not while one of them takes long.
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);
    const int PauseFrames = 3;
    static readonly TimeSpan LongestDelay = TimeSpan.FromMilliseconds(500);

    static readonly TimeSpan Retry = TimeSpan.FromSeconds(2);

    readonly string what;
    readonly Action write;
    readonly Action<string>? failed;
    readonly Lock writing = new();
    readonly Timer timer;
    long firstChange;
    long lastChange;
    long lastFrame;
    int wanted;
    bool failing;

    /// <param name="failed">Told once when writing begins to fail.</param>
    public DelayedWriter(string what, Action write, Action<string>? failed = null)
    {
        this.failed = failed;
        this.what = what;
        this.write = write;
        timer = new(_ => WriteInPause());
        AppDomain.CurrentDomain.ProcessExit += WriteLast;
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
    }

    public void Request()
    {
        Volatile.Write(ref lastChange, Stopwatch.GetTimestamp());
        Volatile.Write(ref lastFrame, Clock.Frame);
        if (Interlocked.Exchange(ref wanted, 1) != 0) return;
        Volatile.Write(ref firstChange, lastChange);
        timer.Change(Delay, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Writes what waits in the next pause already.</summary>
    public void Hurry()
    {
        if (Volatile.Read(ref wanted) != 0) timer.Change(Pause, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Writes now if anything waits to be written. False if it could not.</summary>
    public bool Flush()
    {
        lock (writing)
        {
            if (Interlocked.Exchange(ref wanted, 0) == 0) return true;
            try
            {
                write();
                if (failing) Log.Info($"{what} can be written again");
                failing = false;
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                if (!failing)
                {
                    var message = $"{what} cannot be written and will be tried again: {error.Message}";
                    Log.Error(message);
                    failed?.Invoke(message);
                }
                failing = true;
                Volatile.Write(ref wanted, 1);
                timer.Change(Retry, Timeout.InfiniteTimeSpan);
                return false;
            }
        }
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.ProcessExit -= WriteLast;
        AppDomain.CurrentDomain.UnhandledException -= WriteLast;
        timer.Dispose();
        Flush();
    }

    void WriteInPause()
    {
        var isPause = Stopwatch.GetElapsedTime(Volatile.Read(ref lastChange)) >= Pause && Clock.Frame >= Volatile.Read(ref lastFrame) + PauseFrames;
        if (isPause || Stopwatch.GetElapsedTime(Volatile.Read(ref firstChange)) >= LongestDelay) Flush();
        else timer.Change(Pause, Timeout.InfiniteTimeSpan);
    }

    void WriteLast(object? sender, EventArgs e) => Flush();
}
