namespace Engine;

/// <summary>What a routine waits for; waiting for nothing (null) means the next frame.</summary>
public interface IWait
{
    bool IsOver { get; }
}

/// <summary>A step-by-step routine. Stopping it runs the finally blocks that it stands in.</summary>
public sealed class Routine(IEnumerator<IWait?> steps)
{
    bool advancing;

    public bool IsRunning { get; private set; } = true;

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        if (!advancing) steps.Dispose();
    }

    /// <summary>True while there is more to come.</summary>
    internal bool Advance()
    {
        if (!IsRunning || steps.Current is { IsOver: false }) return IsRunning;
        advancing = true;
        var more = false;
        try
        {
            more = steps.MoveNext();
        }
        finally
        {
            advancing = false;
            if (!more || !IsRunning)
            {
                IsRunning = false;
                steps.Dispose();
            }
        }
        return IsRunning;
    }
}
