using Engine;

namespace Desktop.Shell;

/// <summary>Where a player's progress is kept. One copy of the game at a time has it: two would write over each other's.</summary>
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
        catch (IOException) when (File.Exists(path))
        {
            throw new IOException($"Skerryhold is running already, with the progress in {Folder}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Whoever may not write there cannot harm it either.
        }
    }

    public string Folder { get; }

    public void Dispose() => claim?.Dispose();
}
