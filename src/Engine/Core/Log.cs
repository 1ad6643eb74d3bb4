namespace Engine;

public enum LogLevel { Detail, Info, Warning, Error }

/// <summary>The program's log: standard error, a file when one is set, and whoever listens.</summary>
public static class Log
{
    static readonly Lock Gate = new();
    static readonly HashSet<string> Told = [];

    public static event Action<LogLevel, string>? Written;

    /// <summary>Lines below this level are not printed; listeners still hear them.</summary>
    public static LogLevel PrintFrom { get; set; } = LogLevel.Info;

    public static TextWriter? File { get; set; }

    /// <summary>For the log file; not printed.</summary>
    public static void Detail(string text) => Write(LogLevel.Detail, text);

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(string what, Exception error) => Write(LogLevel.Error, $"{what}: {error}");

    /// <summary>Logs the same text only once, for a fault that would otherwise repeat in every frame.</summary>
    public static void ErrorOnce(string text)
    {
        lock (Gate)
            if (!Told.Add(text)) return;
        Error(text);
    }

    static void Write(LogLevel level, string text)
    {
        lock (Gate)
        {
            var line = level <= LogLevel.Info ? text : $"{level}: {text}";
            // A full disk or a closed terminal must not stop the game.
            try
            {
                if (level >= PrintFrom) Console.Error.WriteLine(line);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
            try
            {
                File?.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {line}");
                File?.Flush();
            }
            catch (IOException)
            {
                File = null;
            }
        }
        Written?.Invoke(level, text);
    }
}
