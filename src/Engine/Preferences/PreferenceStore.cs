namespace Engine;

/// <summary>
/// Values by key that outlive the program. A write counts at once for every reader, and is on the disk within a second and
/// when the program ends. The file is replaced as a whole, with the one before kept beside it, so whoever kills the program
/// loses the last second at most.
/// </summary>
public sealed class PreferenceStore : IDisposable
{
    const string FileName = "preferences.txt";
    const string BackupName = "preferences.backup.txt";

    readonly string? folder;
    readonly Dictionary<string, PreferenceValue> values;
    readonly DelayedWriter? writer;
    KeyValuePair<string, PreferenceValue>[]? beforeTransaction;

    /// <summary>Keeps everything in this folder; without one it is forgotten with the store.</summary>
    /// <param name="tellPlayer">Told, on any thread, when saved values are lost or cannot be saved.</param>
    /// <exception cref="IOException">The file is there and the system refuses to read it. Going on would write over it.</exception>
    public PreferenceStore(string? folder, Action<string>? tellPlayer = null)
    {
        this.folder = folder;
        values = folder == null ? [] : Open(folder, tellPlayer);
        if (folder != null) writer = new($"The file {Path.Combine(folder, FileName)}", Save, tellPlayer);
    }

    public int GetInt(string key, int fallback = 0) => TryGetNumber(key, out var number) ? (int)number : fallback;

    public float GetFloat(string key, float fallback = 0) => TryGetNumber(key, out var number) ? (float)number : fallback;

    public string GetString(string key, string fallback = "")
    {
        lock (values)
            return values.TryGetValue(key, out var value) ? value.Text ?? PreferenceText.Digits(value.Number) : fallback;
    }

    public void SetInt(string key, int value) => Set(key, new(null, value));

    public void SetFloat(string key, float value) => Set(key, new(null, value));

    public void SetString(string key, string value) => Set(key, new(value, 0));

    public bool Has(string key)
    {
        lock (values) return values.ContainsKey(key);
    }

    public void Delete(string key)
    {
        lock (values)
            if (!values.Remove(key)) return;
        writer?.Request();
    }

    public void DeleteAll()
    {
        lock (values) values.Clear();
        writer?.Request();
    }

    /// <summary>For what a player has fought for: it is on the disk as soon as nothing changes any more.</summary>
    public void Hurry() => writer?.Hurry();

    public bool IsInTransaction => beforeTransaction != null;

    /// <summary>
    /// Until the commit the file keeps the values as they are now, so what follows is saved whole or not at all. A second call
    /// changes nothing.
    /// </summary>
    public void BeginTransaction()
    {
        lock (values) beforeTransaction ??= [.. values];
    }

    public void Commit()
    {
        lock (values) beforeTransaction = null;
        writer?.Request();
    }

    /// <summary>Forgets the changes of an open transaction, as the end of the program would.</summary>
    public void RollBack()
    {
        lock (values)
        {
            if (beforeTransaction == null) return;
            values.Clear();
            foreach (var (key, value) in beforeTransaction) values[key] = value;
            beforeTransaction = null;
        }
    }

    /// <summary>Writes now what still waits to be written. False if the disk refuses.</summary>
    public bool Flush() => writer?.Flush() ?? true;

    public void Dispose() => writer?.Dispose();

    bool TryGetNumber(string key, out double number)
    {
        lock (values)
        {
            var found = values.TryGetValue(key, out var value) && value.Text == null;
            number = value.Number;
            return found;
        }
    }

    void Set(string key, PreferenceValue value)
    {
        lock (values)
        {
            if (values.TryGetValue(key, out var old) && old == value) return;
            values[key] = value;
        }
        writer?.Request();
    }

    void Save()
    {
        KeyValuePair<string, PreferenceValue>[] copy;
        lock (values) copy = beforeTransaction ?? [.. values];

        Directory.CreateDirectory(folder!);
        var path = Path.Combine(folder!, FileName);
        var unfinished = path + ".new";
        using (var file = File.Create(unfinished))
        {
            file.Write(PreferenceText.Write(copy));
            // Without this a power cut can leave a renamed file without content.
            file.Flush(flushToDisk: true);
        }
        if (File.Exists(path)) File.Replace(unfinished, path, Path.Combine(folder!, BackupName));
        else File.Move(unfinished, path);
    }

    static Dictionary<string, PreferenceValue> Open(string folder, Action<string>? tellPlayer)
    {
        string? damage = null;
        foreach (var name in (string[])[FileName, BackupName])
        {
            var path = Path.Combine(folder, name);
            try
            {
                var read = PreferenceText.Read(File.ReadAllBytes(path));
                if (name == BackupName) Log.Warning($"Preferences were taken from {path}");
                return read;
            }
            catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException) { }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                throw new IOException($"The saved progress cannot be opened: {error.Message}", error);
            }
            catch (FormatException error)
            {
                damage = $"{path} is unreadable: {error.Message}. {KeepAside(path)}";
                Log.Error(damage);
            }
        }
        if (damage != null) tellPlayer?.Invoke($"The saved progress is damaged, so the game begins anew.\n{damage}");
        return [];
    }

    static string KeepAside(string path)
    {
        try
        {
            var aside = $"{Path.ChangeExtension(path, null)}.unreadable-{DateTime.Now:yyyyMMdd-HHmmss-fff}.txt";
            File.Move(path, aside);
            return $"It is kept as {aside}";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return $"It could not be kept aside: {error.Message}";
        }
    }
}
