using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace Desktop.Graphics;

/// <summary>
/// One file under content/shaders: a part for each stage, begun by "#vertex" and "#fragment"; what stands before them
/// belongs to both. <c>#include "name"</c> puts in another file. Mistakes are told with the file and line they stand in.
/// </summary>
sealed partial class ShaderSource
{
    readonly List<string> files = [];
    readonly HashSet<(string File, int Part)> taken = [];

    /// <param name="settings">Lines that come before everything else.</param>
    public ShaderSource(string name, string settings)
    {
        Name = name;
        var parts = new StringBuilder[3];
        for (var i = 0; i < parts.Length; i++) parts[i] = new();
        var at = 0;
        Read(name + ".glsl", parts, ref at);
        if (parts[1].Length == 0 || parts[2].Length == 0)
            throw new FormatException($"{PathOf(files[0])}:1: expected a part \"#vertex\" and a part \"#fragment\"");
        UsesQuality = parts.Any(static part => QualityUse().IsMatch(part.ToString()));
        var start = "#version 330 core\n" + settings;
        Vertex = start + parts[0] + parts[1];
        Fragment = start + parts[0] + parts[2];
    }

    public string Name { get; }
    public string Vertex { get; }
    public string Fragment { get; }

    /// <summary>Whether its code reads DETAIL or SHADOWS.</summary>
    public bool UsesQuality { get; }

    /// <summary>When the newest file was written, as it was read. One that is saved meanwhile counts as changed.</summary>
    public DateTime Written { get; private set; }

    public DateTime Changed => files.Max(static file => File.GetLastWriteTimeUtc(PathOf(file)));

    /// <summary>The driver's words with our file names in place of its numbers.</summary>
    public FormatException Mistake(string log)
    {
        var line = log.Split('\n').FirstOrDefault(static text => text.Contains("error", StringComparison.OrdinalIgnoreCase)) ?? log;
        var place = Place().Match(line);
        if (!place.Success || !int.TryParse(place.Groups[1].Value, out var file) || file >= files.Count)
            return new($"{PathOf(files[0])}: {line.Trim()}");
        return new($"{PathOf(files[file])}:{place.Groups[2].Value}: {line[(place.Index + place.Length)..].Trim(' ', ':')}");
    }

    void Read(string file, StringBuilder[] parts, ref int at)
    {
        if (!taken.Add((file, at))) return;
        var number = files.IndexOf(file);
        if (number < 0)
        {
            number = files.Count;
            files.Add(file);
        }
        var path = PathOf(file);
        if (!File.Exists(path)) throw new FormatException($"{path}: there is no such shader file");
        if (File.GetLastWriteTimeUtc(path) is var written && written > Written) Written = written;

        var line = 0;
        parts[at].Append($"#line 1 {number}\n");
        foreach (var text in File.ReadLines(path))
        {
            line++;
            var word = text.AsSpan().Trim();
            if (word is "#vertex") at = 1;
            else if (word is "#fragment") at = 2;
            else if (word.StartsWith("#include"))
            {
                Read(text.Split('"') is [_, var other, _] ? other : throw new FormatException($"{path}:{line}: expected #include \"file\""), parts, ref at);
            }
            else
            {
                parts[at].Append(text).Append('\n');
                continue;
            }
            parts[at].Append($"#line {line + 1} {number}\n");
        }
    }

    static string PathOf(string file) => ContentFolder.PathOf(Path.Combine("shaders", file));

    [GeneratedRegex(@"^(?:(?!//).)*\b(?:DETAIL|SHADOWS)\b", RegexOptions.Multiline)]
    private static partial Regex QualityUse();

    // "0:12(5): error", "0(12) : error" and "ERROR: 0:12:" all begin with file and line.
    [GeneratedRegex(@"(\d+)[:(](\d+)[):(]*(?:\d+\))?")]
    private static partial Regex Place();
}
