using System.IO.Hashing;

namespace Engine;

/// <summary>
/// Keeps what is costly to make and depends only on authored data (baked light, atlases, sounds). An entry's key names
/// everything it was made from, so a changed source simply asks for another entry; long unused ones are removed.
/// </summary>
public static class DerivedCache
{
    /// <summary>Bytes of the disk that are left to the player's progress.</summary>
    const long Reserve = 16 << 20;

    static readonly TimeSpan Kept = TimeSpan.FromDays(30);
    static string? folder;
    static bool isComplained;

    public static string Folder
    {
        get => folder ??= Environment.GetEnvironmentVariable("SKERRYHOLD_CACHE") is { Length: > 0 } given
            ? given
            : DefaultFolder();
        set => folder = value;
    }

    /// <summary>A short text that stands for all the given pieces, in order.</summary>
    public static string KeyOf(params ReadOnlySpan<string> pieces)
    {
        var hash = new XxHash128();
        foreach (var piece in pieces)
        {
            hash.Append(System.Text.Encoding.UTF8.GetBytes(piece));
            hash.Append([0]);
        }
        return Convert.ToHexStringLower(hash.GetCurrentHash());
    }

    /// <summary>The kept bytes, or newly made ones. A cache that cannot be read or written only costs time.</summary>
    public static byte[] Get(string kind, string key, Func<byte[]> make)
    {
        if (TryRead(kind, key) is { } kept) return kept;
        var made = make();
        Write(kind, key, made);
        return made;
    }

    public static bool Has(string kind, string key) => File.Exists(PathOf(kind, key));

    public static byte[]? TryRead(string kind, string key) => TryRead(kind, key, static (opened, hash) =>
    {
        using var file = opened;
        var bytes = GC.AllocateUninitializedArray<byte>((int)(file.Length - file.Position));
        file.ReadExactly(bytes);
        return XxHash64.HashToUInt64(bytes) == hash ? bytes : null;
    });

    /// <summary>For an entry that is too large to be held in memory: its file, checked, and positioned where the data begin.</summary>
    public static Stream? TryOpen(string kind, string key) => TryRead(kind, key, static (file, hash) =>
    {
        var found = new XxHash64();
        found.Append(file);
        file.Position = sizeof(ulong);
        return found.GetCurrentHashAsUInt64() == hash ? file : null;
    });

    public static void Write(string kind, string key, ReadOnlySpan<byte> data)
    {
        var path = PathOf(kind, key);
        var unfinished = $"{path}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (!HasRoom(data.Length)) throw new IOException("The disk is nearly full");
            using (var file = File.Create(unfinished))
            {
                file.Write(BitConverter.GetBytes(XxHash64.HashToUInt64(data)));
                file.Write(data);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Warn only once: the next entries cannot be written either.
            if (!Interlocked.Exchange(ref isComplained, true)) Log.Warning($"Cannot keep {kind} in {Folder}, so it is made anew each time: {error.Message}");
            Remove(unfinished);
        }
    }

    static bool HasRoom(int bytes)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(Folder)).AvailableFreeSpace > bytes + Reserve;
        }
        catch (ArgumentException)
        {
            // Windows tells nothing about a network share that has no letter.
            return true;
        }
    }

    static void Remove(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Removes what no start has asked for lately.</summary>
    public static void RemoveOld()
    {
        try
        {
            if (!Directory.Exists(Folder)) return;
            foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
                if (IsEntry(file) && DateTime.UtcNow - File.GetLastAccessTimeUtc(file) > Kept) File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Cannot clean {Folder}: {error.Message}");
        }
    }

    /// <param name="read">Takes the file, positioned after the hash, and the hash; returns null if the data do not match it.</param>
    static T? TryRead<T>(string kind, string key, Func<FileStream, ulong, T?> read) where T : class
    {
        var path = PathOf(kind, key);
        if (!File.Exists(path)) return null;
        FileStream? file = null;
        try
        {
            // Another copy of the game may replace or remove the entry while this one has it open.
            file = new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            Span<byte> hash = stackalloc byte[sizeof(ulong)];
            file.ReadExactly(hash);
            if (read(file, BitConverter.ToUInt64(hash)) is { } found)
            {
                Touch(path);
                return found;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // An entry that cannot be read counts as missing.
        }
        file?.Dispose();
        return null;
    }

    /// <summary>Tells <see cref="RemoveOld"/> that it is still in use. Where nothing may be written, nothing is removed either.</summary>
    static void Touch(string path)
    {
        try
        {
            File.SetLastAccessTimeUtc(path, DateTime.UtcNow);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    static string PathOf(string kind, string key) => Path.Combine(Folder, kind, key);

    /// <summary>Whether a file is named like an entry or an unfinished one. The folder may hold other people's files, too.</summary>
    static bool IsEntry(string file) => Path.GetFileName(file).Split('.')[0] is { Length: 32 } key && key.All(char.IsAsciiHexDigitLower);

    static string DefaultFolder()
    {
        const string Program = "skerryhold";
        if (Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } given) return Path.Combine(given, Program);
        // Windows has one folder for both, and the cache must not share it with the profile.
        if (OperatingSystem.IsWindows()) return Path.Combine(UserFolders.Data(Program), "cache");
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(home.Length > 0 ? home : Path.GetTempPath(), OperatingSystem.IsMacOS() ? "Library/Caches" : ".cache", Program);
    }
}
