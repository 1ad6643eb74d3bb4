namespace Engine;

/// <summary>
/// Writes in the background, soon after it was asked to and at once when the program ends, so that many small changes cost
/// one write. What fails is told once and tried again until it succeeds.
/// </summary>
public sealed class DelayedWriter : IDisposable
{
    static readonly TimeSpan Delay = TimeSpan.FromMilliseconds(400);
    static readonly TimeSpan Retry = TimeSpan.FromSeconds(2);

    readonly string what;
    readonly Action write;
    readonly Lock writing = new();
    readonly Timer timer;
    int wanted;
    bool failing;

    public DelayedWriter(string what, Action write)
    {
        this.what = what;
        this.write = write;
        timer = new(_ => Flush());
        AppDomain.CurrentDomain.ProcessExit += WriteLast;
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
    }

    public void Request()
    {
        if (Interlocked.Exchange(ref wanted, 1) == 0) timer.Change(Delay, Timeout.InfiniteTimeSpan);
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
                if (!failing) Log.Error($"{what} cannot be written and will be tried again: {error.Message}");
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

    void WriteLast(object? sender, EventArgs e) => Flush();
}
