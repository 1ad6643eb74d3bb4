using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>A text that is being read: finds lines and collects everything that is wrong with it.</summary>
sealed class JsonSource(string file, ReadOnlyMemory<byte> text, List<AssetProblem> problems, Assets? assets = null)
{
    public static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public ReadOnlyMemory<byte> Text => text;

    /// <summary>Where names are looked up; none while a saved record is read.</summary>
    public Assets? Assets => assets;

    /// <summary>Where the part that is read now begins in the text.</summary>
    public int Start { get; init; }

    /// <summary>The member whose value is read, for the messages.</summary>
    public string? Member { get; set; }

    /// <summary>Reports the value at hand, steps over it, and gives the mark of a value that cannot be used.</summary>
    public object Refuse(ref Utf8JsonReader json, string expected)
    {
        Report(json.TokenStartIndex, $"expected {expected}, found {Describe(ref json)}");
        json.Skip();
        return JsonFormat.Unusable;
    }

    public void Report(long offset, string message) => Report(offset, Member, message);

    public void Report(long offset, string? member, string message) => problems.Add(At(offset, member, message));

    /// <summary>Adds the problems of an asset that this text refers to.</summary>
    public void Add(IEnumerable<AssetProblem> found) => problems.AddRange(found);

    public AssetProblem At(long offset, string? member, string message) =>
        new(file, LineOf(offset), member == null ? message : $"{member}: {message}");

    public void Report(JsonException error) =>
        problems.Add(new(file, LineOf(0) + (int)(error.LineNumber ?? 0), $"not readable here: {FirstSentence(error.Message)}"));

    int LineOf(long offset) => text.Span[..(int)Math.Min(Start + offset, text.Length)].Count((byte)'\n') + 1;

    /// <summary>The place of an object's own member, or of the object if the member is not written there.</summary>
    public long Find(string member, long owner)
    {
        var json = new Utf8JsonReader(text.Span[(Start + (int)owner)..], Options);
        json.Read();
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var at = json.TokenStartIndex;
            if (json.ValueTextEquals(member)) return owner + at;
            json.Skip();
        }
        return owner;
    }

    static string Describe(ref Utf8JsonReader json) => json.TokenType switch
    {
        JsonTokenType.StartObject => "{ ... }",
        JsonTokenType.StartArray => "[ ... ]",
        JsonTokenType.String => $"\"{Shorten(json.GetString()!)}\"",
        JsonTokenType.Null => "null",
        _ => Encoding.UTF8.GetString(json.ValueSpan),
    };

    static string Shorten(string text) => text.Length <= 40 ? text : text[..37] + "...";

    // The reader's own text goes on with its way of counting lines and bytes.
    static string FirstSentence(string text) => text.Split(" LineNumber:")[0];
}
