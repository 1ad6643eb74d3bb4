using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Compact text for saved records and reports: members under their own names in the order of declaration. A record may be a
/// class with one constructor; its arguments are the members of the same names, and a missing one is 0 or none.
/// </summary>
public static class Json
{
    internal static readonly JsonWriterOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Write(object? value)
    {
        var buffer = new ArrayBufferWriter<byte>(256);
        using (var json = new Utf8JsonWriter(buffer, Options)) JsonFormat.WriteAny(json, value);
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <exception cref="FormatException">The text is no such record.</exception>
    public static T Read<T>(string text) where T : notnull =>
        TryRead<T>(text, out var value, out var problem) ? value : throw new FormatException(problem);

    public static bool TryRead<T>(string text, [NotNullWhen(true)] out T? value, [NotNullWhen(false)] out string? problem) where T : notnull
    {
        var problems = new List<AssetProblem>();
        var source = new JsonSource("", Encoding.UTF8.GetBytes(text), problems);
        object? read = null;
        try
        {
            var json = new Utf8JsonReader(source.Text.Span, JsonSource.Options);
            json.Read();
            read = JsonFormat.Of(typeof(T)).Read(ref json, source);
            json.Read();
        }
        catch (JsonException error)
        {
            source.Report(error);
        }
        catch (InvalidOperationException error)
        {
            // Half of a surrogate pair passes the reader and fails when it becomes a string.
            problems.Add(new("", 0, error.Message));
        }
        value = read is T good && problems.Count == 0 ? good : default;
        problem = problems.Count > 0 ? problems[0].Message : value == null ? "nothing is written" : null;
        return problem == null;
    }
}
