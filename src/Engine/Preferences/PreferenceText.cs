using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A number or a text.</summary>
readonly record struct PreferenceValue(string? Text, double Number);

/// <summary>
/// The readable form of preferences: a line for each, <c>key = value</c>, sorted. A value is a number or a text to the end of the
/// line; quotes, as in JSON, are needed only where it would be taken for something else. What the program writes ends with a
/// mark, by which a file that was cut off is known; a file written by hand needs neither the first line nor the mark.
/// </summary>
static class PreferenceText
{
    const string First = "# key = value; written by the program, which replaces the file while it runs";
    const string Last = "# end";

    static readonly UTF8Encoding Encoding = new(false, throwOnInvalidBytes: true);

    public static byte[] Write(IEnumerable<KeyValuePair<string, PreferenceValue>> values)
    {
        var text = new StringBuilder(First).Append('\n');
        foreach (var (key, value) in values.OrderBy(static pair => pair.Key, StringComparer.Ordinal))
            text.Append(key.Contains('=') || key.StartsWith('#') || !IsPlain(key) ? Json.Write(key) : key)
                .Append(" = ")
                .Append(value.Text is not { } words ? Digits(value.Number) : IsPlain(words) && !IsNumber(words, out _) ? words : Json.Write(words))
                .Append('\n');
        return Encoding.GetBytes(text.Append(Last).Append('\n').ToString());
    }

    /// <exception cref="FormatException">It is no such text, or only a part of one.</exception>
    public static Dictionary<string, PreferenceValue> Read(byte[] bytes)
    {
        if (bytes.Length == 0) throw new FormatException("it is empty");
        string[] lines;
        try
        {
            lines = Encoding.GetString(bytes).TrimStart('\uFEFF').Split(["\r\n", "\n", "\r"], StringSplitOptions.None);
        }
        catch (DecoderFallbackException)
        {
            throw new FormatException("it is no text");
        }
        if (lines[0].TrimEnd() == First && !lines.Any(line => line.TrimEnd() == Last)) throw new FormatException("its end is missing");

        var values = new Dictionary<string, PreferenceValue>();
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].Trim();
            if (line.Length == 0 || line[0] == '#') continue;
            var split = line.IndexOf('=', line[0] == '"' ? EndOfQuote(line) : 0);
            if (split <= 0 || line.Contains('\0')) throw new FormatException($"line {i + 1} is no \"key = value\"");
            var value = line[(split + 1)..].Trim();
            values[Unquote(line[..split].Trim())] = IsNumber(value, out var number) ? new(null, number) : new(Unquote(value), 0);
        }
        // Only the program itself writes a file without keys, after erasing them all.
        if (values.Count == 0 && lines[0].TrimEnd() != First) throw new FormatException("it holds nothing");
        return values;
    }

    /// <summary>The fewest digits that give the same number back, as an integer or as a single-precision one.</summary>
    public static string Digits(double number) =>
        (double)(float)number == number && number != Math.Floor(number)
            ? ((float)number).ToString(CultureInfo.InvariantCulture)
            : number.ToString(CultureInfo.InvariantCulture);

    static bool IsNumber(string text, out double number) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    static bool IsPlain(string text) =>
        text.Length > 0 && text[0] != '"' && text.AsSpan().Trim().Length == text.Length && !text.Any(char.IsControl);

    static int EndOfQuote(string line)
    {
        var end = 1;
        while (end < line.Length && line[end] != '"') end += line[end] == '\\' ? 2 : 1;
        return Math.Min(end, line.Length);
    }

    static string Unquote(string text) => text.StartsWith('"') ? Json.Read<string>(text) : text;
}
