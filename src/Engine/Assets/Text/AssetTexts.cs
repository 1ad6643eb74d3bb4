/*
 * Maps asset names to the bytes they are written in, below one folder. Find tries the name as a
 * file first, then splits it at the last slash and looks for an entry in the file named before it.
 * The list of files and the collections are filled on demand and kept until Forget, while a whole
 * file is read from disk at each Find. The names asked for outlast Forget, and Unused is what they
 * leave over.
 */
using System.Text.Json;

namespace Engine;

/// <summary>Where an asset is written: its file, the text of that file, and the byte at which the asset begins.</summary>
readonly record struct AssetText(string File, ReadOnlyMemory<byte> Text, int Start);

/// <summary>The texts of a folder by name. A file's own entries can be asked for as if the file were a folder.</summary>
sealed class AssetTexts(string folder)
{
    const string Ending = ".json";

    /// <summary>
    /// The last two folders of the path, for messages: "/game/config" gives "game/config/", so
    /// "units/swords" is told as "game/config/units/swords.json".
    /// </summary>
    readonly string title = $"{Path.GetFileName(Path.GetDirectoryName(Path.GetFullPath(folder)))}/{Path.GetFileName(folder)}/";
    readonly Dictionary<string, Collection> collections = [];
    readonly HashSet<string> asked = [];
    Dictionary<string, string>? files;

    Dictionary<string, string> Files => files ??= Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories).ToDictionary(NameOf)
        : [];

    /// <summary>
    /// A file that was opened as a collection gives way to its entries, so the result depends on
    /// what was asked for before.
    /// </summary>
    public IEnumerable<string> Names =>
        Files.Keys.Where(name => !collections.ContainsKey(name))
            .Concat(collections.SelectMany(pair => pair.Value.Entries.Keys.Select(entry => $"{pair.Key}/{entry}")));

    public IEnumerable<string> Unused => Names.Where(name => !asked.Contains(name)).Order();

    public string Title(string name) => title + name + Ending;

    public AssetText? Find(string name, List<AssetProblem> problems)
    {
        asked.Add(name);
        // Start 0 marks a whole file, and Assets.Read relies on it. An entry cannot have it, since
        // a brace and the entry's key stand before its value.
        if (Files.TryGetValue(name, out var path)) return new(Title(name), ReadText(path), 0);
        var slash = name.LastIndexOf('/');
        return slash >= 0 && CollectionOf(name[..slash], problems) is { } collection && collection.Entries.TryGetValue(name[(slash + 1)..], out var start)
            ? new(collection.File, collection.Text, start)
            : null;
    }

    public IEnumerable<string> NamesIn(string file) => CollectionOf(file, [])?.Entries.Keys.Select(entry => $"{file}/{entry}") ?? [];

    /// <summary>Reads everything anew from now on.</summary>
    public void Forget()
    {
        files = null;
        collections.Clear();
    }

    /// <summary>
    /// Mistakes go to the caller whose request first reads the file; later callers get the kept
    /// collection.
    /// </summary>
    Collection? CollectionOf(string file, List<AssetProblem> problems)
    {
        if (collections.TryGetValue(file, out var known)) return known;
        return Files.TryGetValue(file, out var path) ? collections[file] = Collection.Read(Title(file), ReadText(path), problems) : null;
    }

    string NameOf(string path) => Path.GetRelativePath(folder, path)[..^Ending.Length].Replace('\\', '/');

    static ReadOnlyMemory<byte> ReadText(string path)
    {
        var text = File.ReadAllBytes(path);
        // Utf8JsonReader refuses a byte order mark, so it is cut off, and all offsets count from
        // behind it.
        return text is [0xEF, 0xBB, 0xBF, ..] ? text.AsMemory(3) : text;
    }

    sealed record Collection(string File, ReadOnlyMemory<byte> Text, Dictionary<string, int> Entries)
    {
        public static Collection Read(string file, ReadOnlyMemory<byte> text, List<AssetProblem> problems)
        {
            var entries = new Dictionary<string, int>();
            var source = new JsonSource(file, text, problems);
            try
            {
                var json = new Utf8JsonReader(text.Span, JsonSource.Options);
                json.Read();
                while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
                {
                    var name = json.GetString()!;
                    if (entries.ContainsKey(name)) source.Report(json.TokenStartIndex, null, $"\"{name}\" is written twice");
                    json.Read();
                    // Only the place of the value is kept, and Skip passes over what is nested in
                    // it, so the loop meets the outermost names alone. Of two equal names the
                    // later place stays.
                    entries[name] = (int)json.TokenStartIndex;
                    json.Skip();
                }
            }
            catch (JsonException error)
            {
                source.Report(error);
            }
            return new(file, text, entries);
        }
    }
}
