using Engine;

namespace Desktop.Shell;

/// <summary>The folder with a player's progress and log. One copy of the game at a time has it: two would write over each other.</summary>
sealed class Profile : IDisposable
{
    readonly FileStream? claim;

    /// <exception cref="IOException">Another copy has it.</exception>
    public Profile(string? folder)
    {
        Folder = folder ?? UserFolders.Data("skerryhold");
        var path = Path.Combine(Folder, "in-use");
        try
        {
            Directory.CreateDirectory(Folder);
            claim = new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (IsLocked(path)) throw new IOException($"Skerryhold is running already, with the progress in {Folder}");
            // A folder that cannot be written cannot be harmed either. The first failed save tells the player.
        }
    }

    public string Folder { get; }

    /// <summary>Sends the log to log.txt until the program ends. The last run's becomes log.previous.txt.</summary>
    public void StartLog()
    {
        var path = Path.Combine(Folder, "log.txt");
        try
        {
            if (File.Exists(path)) File.Move(path, Path.Combine(Folder, "log.previous.txt"), overwrite: true);
            Log.File = File.CreateText(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"No log is kept: {error.Message}");
        }
    }

    public void Dispose() => claim?.Dispose();

    /// <summary>A lock file that a crash has left on a read-only disk can still be opened for reading; a held one cannot.</summary>
    static bool IsLocked(string path)
    {
        if (!File.Exists(path)) return false;
        try
        {
            File.Open(path, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error is IOException;
        }
    }
}
