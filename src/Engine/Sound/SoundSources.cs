using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Everything that is authored about sound: recipes, songs, playlists and events.</summary>
public sealed class SoundSources
{
    readonly string content;

    /// <summary>The file that describes each recording.</summary>
    readonly Dictionary<string, string> files = [];

    public SoundSources(string content)
    {
        this.content = content;
        (Style, StyleText) = Read<SoundStyle>(content, "sounds", "style.json");
        foreach (var (name, kind) in Style.Classes) kind.Name = name;
        foreach (var file in Names(content, "sounds", "effects"))
        {
            var (recipes, text) = Read<Dictionary<string, Recipe>>(content, "sounds", "effects", file);
            using var parts = JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            foreach (var (name, recipe) in recipes)
            {
                ExpectClass(recipe.Class, $"sounds/effects/{file}", name);
                Own(name, $"sounds/effects/{file}");
                Effects.Add(name, (recipe, parts.RootElement.GetProperty(name).GetRawText()));
            }
        }
        (Band, BandText) = Read<Dictionary<string, Instrument>>(content, "music", "band.json");
        foreach (var file in Names(content, "music", "songs"))
        {
            var (name, song) = (Path.GetFileNameWithoutExtension(file), Read<Song>(content, "music", "songs", file));
            ExpectClass(song.Value.Class, $"music/songs/{file}", "class");
            Songs.Add(name, song);
            foreach (var recording in RecordingsOf(name)) Own(recording, $"music/songs/{file}");
        }
        Playlists = Read<Dictionary<string, PlaylistSource>>(content, "music", "playlists.json").Value;
        Events = Read<Dictionary<string, SoundAction[]>>(content, "sounds", "events.json").Value;
        Crowd = Read<Dictionary<string, double>>(content, "sounds", "crowd.json").Value;
    }

    public SoundStyle Style { get; }

    public string StyleText { get; }

    /// <summary>Each recipe with its own text, by which a kept rendering is known to be its own.</summary>
    public Dictionary<string, (Recipe Recipe, string Text)> Effects { get; } = [];

    public Dictionary<string, Instrument> Band { get; }

    public string BandText { get; }

    public Dictionary<string, (Song Song, string Text)> Songs { get; } = [];

    public Dictionary<string, PlaylistSource> Playlists { get; }

    public Dictionary<string, SoundAction[]> Events { get; }

    /// <summary>The events of a wild moment, each with how often it comes in a second.</summary>
    public Dictionary<string, double> Crowd { get; }

    /// <summary>The names under which a song's recordings are played.</summary>
    public string[] RecordingsOf(string song) => Songs[song].Song.Mixes.Count > 0 ? [.. Songs[song].Song.Mixes.Keys] : [song];

    /// <summary>A recording that cannot be made.</summary>
    public AssetException Mistake(string recording, string what) => Mistake(files[recording], recording, what);

    /// <summary>Points to the line on which the part begins, or to the whole file if it is not written there.</summary>
    internal AssetException Mistake(string file, string part, string what)
    {
        var line = 1 + Array.FindIndex(File.ReadAllLines(Path.Combine(content, file)), text => text.Contains($"\"{part}\"", StringComparison.Ordinal));
        return new([new($"content/{file}", line, $"{part}: {what}")]);
    }

    void Own(string recording, string file)
    {
        if (!files.TryAdd(recording, file)) throw Mistake(file, recording, $"{files[recording]} has a sound of this name");
    }

    void ExpectClass(string name, string file, string part)
    {
        if (!Style.Classes.ContainsKey(name)) throw Mistake(file, part, $"there is no class of sounds called '{name}'");
    }

    static IEnumerable<string> Names(params string[] folder) =>
        Directory.GetFiles(Path.Combine(folder), "*.json").Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal);

    /// <summary>The serializer would pass null on as a recipe, an event or a list.</summary>
    static void RefuseNull(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var json = new Utf8JsonReader(bytes, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        while (json.Read())
            if (json.TokenType == JsonTokenType.Null)
                throw new JsonException("expected a value, found null", null, bytes.AsSpan(0, (int)json.TokenStartIndex).Count((byte)'\n'), null);
    }

    static (T Value, string Text) Read<T>(params string[] path)
    {
        var text = File.ReadAllText(Path.Combine(path));
        try
        {
            RefuseNull(text);
            return ((T)JsonSerializer.Deserialize(text, typeof(T), SoundFormat.Default)!, text);
        }
        catch (JsonException error)
        {
            throw new AssetException([new($"content/{string.Join('/', path[1..])}", (int)(error.LineNumber ?? 0) + 1, error.Message.Split(" Path:")[0])]);
        }
    }
}

/// <summary>A playlist as it is written: names of recordings.</summary>
public sealed class PlaylistSource
{
    public string[] Calm = [], Fierce = [];
    public string Bed = "";
}

/// <summary>Written out at build time, since finding out at every start how to read these files takes longer than reading them.</summary>
[JsonSourceGenerationOptions(
    IncludeFields = true,
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase,
    ReadCommentHandling = JsonCommentHandling.Skip,
    AllowTrailingCommas = true,
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    GenerationMode = JsonSourceGenerationMode.Metadata)]
[JsonSerializable(typeof(SoundStyle))]
[JsonSerializable(typeof(Dictionary<string, Recipe>))]
[JsonSerializable(typeof(Dictionary<string, Instrument>))]
[JsonSerializable(typeof(Song))]
[JsonSerializable(typeof(Dictionary<string, PlaylistSource>))]
[JsonSerializable(typeof(Dictionary<string, SoundAction[]>))]
[JsonSerializable(typeof(Dictionary<string, double>))]
sealed partial class SoundFormat : JsonSerializerContext;
