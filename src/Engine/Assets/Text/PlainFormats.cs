/*
 * Reads and writes values that are no objects with members: texts, numbers, truth values, enums,
 * colours, vectors and layer masks. A Read checks the token at hand, returns the boxed value and
 * leaves the reader on the value's last token, as the loop in ObjectFormat needs it. What does not
 * fit goes to JsonSource.Refuse, which reports it, steps over it and yields Unusable, so the
 * caller can go on with the next member.
 */
using System.Numerics;
using System.Text.Json;

namespace Engine;

/// <summary>Texts, numbers and truth values.</summary>
sealed class PlainFormat(Type type) : JsonFormat
{
    readonly TypeCode code = Type.GetTypeCode(type);

    string Expected => code switch
    {
        TypeCode.String => "a text",
        TypeCode.Boolean => "true or false",
        TypeCode.Single or TypeCode.Double or TypeCode.Decimal => "a number",
        _ => "a whole number",
    };

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        // Nothing is converted between kinds: a quoted "5" is refused for a number, and 1 is
        // refused for a truth value.
        switch (code)
        {
            case TypeCode.String when json.TokenType == JsonTokenType.String: return json.GetString();
            case TypeCode.Boolean when json.TokenType is JsonTokenType.True or JsonTokenType.False: return json.GetBoolean();
        }
        if (json.TokenType == JsonTokenType.Number)
        {
            // A failed guard leaves the switch and ends in the refusal below, so 2.5 for an Int32
            // or 300 for a Byte is reported instead of being rounded or cut.
            switch (code)
            {
                case TypeCode.Int32 when json.TryGetInt32(out var number): return number;
                // A number such as 1e40 is too large for a float and can come back as infinity
                // with success, hence the test for a finite result.
                case TypeCode.Single when json.TryGetSingle(out var number) && float.IsFinite(number): return number;
                case TypeCode.Double when json.TryGetDouble(out var number) && double.IsFinite(number): return number;
                case TypeCode.Int64 when json.TryGetInt64(out var number): return number;
                case TypeCode.Decimal when json.TryGetDecimal(out var number): return number;
                case TypeCode.Byte when json.TryGetByte(out var number): return number;
            }
        }
        return source.Refuse(ref json, Expected);
    }

    public override void Write(Utf8JsonWriter json, object value)
    {
        switch (value)
        {
            case string text: json.WriteStringValue(text); break;
            case bool truth: json.WriteBooleanValue(truth); break;
            case int number: json.WriteNumberValue(number); break;
            case float number: json.WriteNumberValue(number); break;
            case double number: json.WriteNumberValue(number); break;
            case decimal number: json.WriteNumberValue(number); break;
            // Takes long and byte; a boxed byte does not match the case for int, since unboxing
            // patterns need the exact type.
            default: json.WriteNumberValue(Convert.ToInt64(value)); break;
        }
    }
}

/// <summary>Authored by name, saved as numbers, read either way.</summary>
sealed class EnumFormat(Type type) : JsonFormat
{
    /// <summary>
    /// Names and values run in parallel, as both calls sort by the value; Read relies on the shared
    /// index.
    /// </summary>
    readonly string[] names = Enum.GetNames(type);
    readonly Array values = Enum.GetValues(type);

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        if (json.TokenType == JsonTokenType.String)
        {
            // The comparison is exact, so a name in another case is refused.
            for (var i = 0; i < names.Length; i++)
                if (json.ValueTextEquals(names[i])) return values.GetValue(i);
        }
        else if (json.TokenType == JsonTokenType.Number && json.TryGetInt32(out var number))
        {
            var value = Enum.ToObject(type, number);
            // ToObject accepts any number, so undeclared ones are sorted out here. With members 1
            // and 2 alone, a 3 is refused, even as a combination of flags.
            if (Enum.IsDefined(type, value)) return value;
        }
        return source.Refuse(ref json, $"one of {string.Join(", ", names)}");
    }

    /// <summary>
    /// As the number is saved, renaming a member leaves old records readable, while renumbering
    /// changes what they mean.
    /// </summary>
    public override void Write(Utf8JsonWriter json, object value) => json.WriteNumberValue(Convert.ToInt64(value));
}

sealed class ColorFormat : JsonFormat
{
    public override object? Read(ref Utf8JsonReader json, JsonSource source) =>
        json.TokenType == JsonTokenType.String && Color.TryParse(json.GetString()!, out var color)
            ? color
            : source.Refuse(ref json, "a colour \"#RRGGBB\" or \"#RRGGBBAA\"");

    /// <summary>
    /// Color.ToString gives "#RRGGBBAA", which Read accepts; parts are limited to 0..1 and rounded
    /// to 255 steps on the way.
    /// </summary>
    public override void Write(Utf8JsonWriter json, object value) => json.WriteStringValue(value.ToString());
}

sealed class VectorFormat(int size) : JsonFormat
{
    /// <summary>
    /// Indexed by size, from 2 to 4; the first two entries only fill the places of 0 and 1.
    /// </summary>
    static readonly string[] Shapes = ["", "", "[x, y]", "[x, y, z]", "[x, y, z, w]"];

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        // The reader is a structure, so this is a copy that can run ahead. On a refusal the
        // original still stands at the start of the value, where Refuse takes the position and
        // skips the whole array.
        var look = json;
        Span<float> parts = stackalloc float[4];
        var count = 0;
        var good = look.TokenType == JsonTokenType.StartArray;
        // The count is tested before the slot is written, so a longer list cannot run past the
        // span. For size 2, [1, 2, 3] fails at the third number, and [1] ends the loop with a
        // count of 1 and fails below.
        while (good && look.Read() && look.TokenType != JsonTokenType.EndArray)
            good = count < size && look.TokenType == JsonTokenType.Number && look.TryGetSingle(out parts[count++]);
        if (!good || count != size) return source.Refuse(ref json, $"{size} numbers {Shapes[size]}");
        // Moves the caller's reader to the closing bracket, the last token of the value.
        json = look;
        return size switch
        {
            2 => new Vector2(parts),
            3 => new Vector3(parts),
            _ => new Vector4(parts),
        };
    }

    public override void Write(Utf8JsonWriter json, object value)
    {
        // Widened to four parts so that one loop serves all sizes; the added zeros are not
        // written, as the loop stops at size.
        var all = value switch
        {
            Vector2 v => new Vector4(v, 0, 0),
            Vector3 v => new Vector4(v, 0),
            _ => (Vector4)value,
        };
        json.WriteStartArray();
        for (var i = 0; i < size; i++) json.WriteNumberValue(all[i]);
        json.WriteEndArray();
    }
}

/// <summary>A list of layer names.</summary>
sealed class LayerMaskFormat : JsonFormat
{
    static readonly JsonFormat Names = Of(typeof(string[]));

    /// <summary>
    /// The list is read as a string array first. Any other result, Unusable included, is passed on
    /// as Unusable without a report from here.
    /// </summary>
    public override object? Read(ref Utf8JsonReader json, JsonSource source) =>
        json.TokenType != JsonTokenType.StartArray ? source.Refuse(ref json, "a list of layer names")
        : Names.Read(ref json, source) is string[] names ? LayerMask.Of(names)
        : Unusable;

    /// <summary>
    /// A type with a layer mask among its members can therefore be read but not written by
    /// ObjectFormat.
    /// </summary>
    public override void Write(Utf8JsonWriter json, object value) => throw new NotSupportedException("Layer masks are authored, never saved");
}
