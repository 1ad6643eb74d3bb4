using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine.Sound.Synthesis;

/// <summary>A value that is written as a short text in the recipes.</summary>
public interface IWritten<TSelf> where TSelf : IWritten<TSelf>
{
    static abstract TSelf Parse(string text);
}

/// <summary>Reads such values; a mistake in the text is reported at its place in the file.</summary>
public sealed class WrittenConverter<T> : JsonConverter<T> where T : IWritten<T>
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        try
        {
            return T.Parse(reader.TokenType == JsonTokenType.Number ? Encoding.UTF8.GetString(reader.ValueSpan) : reader.GetString()!);
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or OverflowException)
        {
            throw new JsonException(e.Message);
        }
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
}

/// <summary>Numbers in a row, "0 -7 12"; asked beyond its end, the row begins again.</summary>
[JsonConverter(typeof(WrittenConverter<Numbers>))]
public sealed class Numbers(params double[] values) : IWritten<Numbers>
{
    public int Count => values.Length;

    public double this[int i] => values[i % values.Length];

    public static Numbers Parse(string text)
    {
        var row = Words(text).Select(Number).ToArray();
        return row.Length > 0 ? new Numbers(row) : throw new FormatException("expected at least one number");
    }

    public static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"'{text}' is no number");
}
