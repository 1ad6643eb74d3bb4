using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Everything that is authored about sound: recipes, songs, playlists and events.</summary>
public sealed class SoundSources
{
    public SoundSources(string content)
    {
        (Style, StyleText) = Read<SoundStyle>(content, "sounds", "style.json");
        foreach (var (name, kind) in Style.Classes) kind.Name = name;
        foreach (var file in Names(content, "sounds", "effects"))
        {
            var (recipes, text) = Read<Dictionary<string, Recipe>>(content, "sounds", "effects", file);
            using var parts = JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            foreach (var (name, recipe) in recipes) Effects.Add(name, (recipe, parts.RootElement.GetProperty(name).GetRawText()));
        }
        (Band, BandText) = Read<Dictionary<string, Instrument>>(content, "music", "band.json");
        foreach (var file in Names(content, "music", "songs"))
            Songs.Add(Path.GetFileNameWithoutExtension(file), Read<Song>(content, "music", "songs", file));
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

    static IEnumerable<string> Names(params string[] folder) =>
        Directory.GetFiles(Path.Combine(folder), "*.json").Select(file => Path.GetFileName(file)).Order(StringComparer.Ordinal);

    static (T Value, string Text) Read<T>(params string[] path)
    {
        var text = File.ReadAllText(Path.Combine(path));
        try
        {
            return ((T)JsonSerializer.Deserialize(text, typeof(T), SoundFormat.Default)!, text);
        }
        catch (JsonException error)
        {
            throw new FormatException($"{string.Join('/', path[1..])}:{error.LineNumber + 1}: {error.Message.Split(" Path:")[0]}", error);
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
