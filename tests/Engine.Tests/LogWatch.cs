/*
 * Gathers the text of log entries above Info from Log.Written until it is disposed, with a lock
 * around the list and a copy for readers.
 */
namespace Engine.Tests;

/// <summary>Hears warnings and errors while it lives.</summary>
public sealed class LogWatch : IDisposable
{
    readonly List<string> lines = [];

    public LogWatch() => Log.Written += Hear;

    public IReadOnlyList<string> Lines
    {
        get { lock (lines) return [.. lines]; }
    }

    public void Dispose() => Log.Written -= Hear;

    void Hear(LogLevel level, string text)
    {
        if (level == LogLevel.Info) return;
        lock (lines) lines.Add(text);
    }
}
