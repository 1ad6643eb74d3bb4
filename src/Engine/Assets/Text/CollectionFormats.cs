/*
 * Reads and writes the values that hold others: lists, int arrays and dictionaries.
 * JsonFormat.Make picks the format by type; those for lists and dictionaries ask JsonFormat.Of for
 * the format of what they hold, so nested collections work by recursion. A bad element does not
 * stop the reading: the rest is still read, so that its mistakes are reported too, and only at the
 * closing bracket does the whole collection become Unusable.
 */
using System.Collections;
using System.Text.Json;

namespace Engine;

/// <summary>Arrays, lists, and the collection interfaces that either can fill.</summary>
sealed class ListFormat : JsonFormat
{
    readonly Type element;
    readonly Type? list;
    readonly bool holdsNothing;
    /// <summary>
    /// Fetched at the first Read, not in the constructor: a class Node derived from a list of Node
    /// would otherwise ask for its own format before that is known, without end.
    /// </summary>
    JsonFormat? elements;

    public ListFormat(Type type, Type element)
    {
        this.element = element;
        // An array serves every read-only interface; a class has to take its elements one by one.
        if (!type.IsArray && !type.IsInterface) list = type;
        holdsNothing = !element.IsValueType || Nullable.GetUnderlyingType(element) != null;
    }

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        if (json.TokenType != JsonTokenType.StartArray) return source.Refuse(ref json, "a list [ ... ]");
        elements ??= Of(element);
        // A list class needs a constructor without parameters and has to implement IList. For
        // arrays and interfaces the items are gathered first, because the length is known only at
        // the end.
        var items = list == null ? new List<object?>() : (IList)Activator.CreateInstance(list)!;
        var usable = true;
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            // A saved record may have gaps; in authored data, null is a mistake.
            var item = json.TokenType == JsonTokenType.Null && holdsNothing && source.Assets == null ? null : elements.Read(ref json, source);
            if (item == Unusable) usable = false;
            else items.Add(item);
        }
        if (!usable) return Unusable;
        if (list != null) return items;
        var array = Array.CreateInstance(element, items.Count);
        items.CopyTo(array, 0);
        return array;
    }

    public override void Write(Utf8JsonWriter json, object value)
    {
        json.WriteStartArray();
        foreach (var item in (IEnumerable)value) WriteAny(json, item);
        json.WriteEndArray();
    }
}

/// <summary>Grids hold thousands of numbers, so these are read and written without boxing each one.</summary>
sealed class IntArrayFormat : JsonFormat
{
    /// <summary>
    /// One buffer per thread, which keeps its capacity between reads. Sharing it is possible
    /// because the loop in Read calls no other format and ToArray hands out a copy.
    /// </summary>
    [ThreadStatic] static List<int>? scratch;

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        if (json.TokenType != JsonTokenType.StartArray) return source.Refuse(ref json, "a list [ ... ]");
        var items = scratch ??= [];
        items.Clear();
        var usable = true;
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            // Both 1.5 and 3000000000 are refused here, the second because it exceeds the range of
            // an int.
            if (json.TokenType == JsonTokenType.Number && json.TryGetInt32(out var number)) items.Add(number);
            else
            {
                source.Refuse(ref json, "a whole number");
                usable = false;
            }
        }
        return usable ? items.ToArray() : Unusable;
    }

    public override void Write(Utf8JsonWriter json, object value)
    {
        json.WriteStartArray();
        foreach (var number in (int[])value) json.WriteNumberValue(number);
        json.WriteEndArray();
    }
}

/// <summary>An object whose members are entries; keys are texts, whole numbers or names of an enumeration.</summary>
sealed class DictionaryFormat(Type type, Type key, Type value) : JsonFormat
{
    readonly Type made = type.IsInterface ? typeof(Dictionary<,>).MakeGenericType(key, value) : type;
    JsonFormat? values;

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        if (json.TokenType != JsonTokenType.StartObject) return source.Refuse(ref json, "entries { \"key\": ... }");
        values ??= Of(value);
        var entries = (IDictionary)Activator.CreateInstance(made)!;
        var usable = true;
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            // Taken before the reader moves on to the value, so that a wrong or repeated key is
            // reported where the key stands.
            var at = json.TokenStartIndex;
            var text = json.GetString()!;
            var name = KeyOf(text);
            json.Read();
            // The value is read even under a wrong key: the reader has to get past it, and its own
            // mistakes count too.
            var entry = json.TokenType == JsonTokenType.Null && !value.IsValueType && source.Assets == null ? null : values.Read(ref json, source);
            if (name == null) source.Report(at, $"\"{text}\" is no {key.Name}");
            else if (entries.Contains(name)) source.Report(at, $"\"{text}\" is written twice");
            else if (entry != Unusable)
            {
                entries.Add(name, entry);
                continue;
            }
            usable = false;
        }
        return usable ? entries : Unusable;
    }

    public override void Write(Utf8JsonWriter json, object value)
    {
        json.WriteStartObject();
        foreach (DictionaryEntry entry in (IDictionary)value)
        {
            json.WritePropertyName(Convert.ToString(entry.Key, System.Globalization.CultureInfo.InvariantCulture)!);
            WriteAny(json, entry.Value);
        }
        json.WriteEndObject();
    }

    /// <summary>
    /// Null means that the text is no such key. Keys are compared after conversion: "7" and "07"
    /// both give the int 7, so the second is reported as written twice. For types other than
    /// string, int and enumerations, Enum.TryParse throws.
    /// </summary>
    object? KeyOf(string text)
    {
        if (key == typeof(string)) return text;
        if (key == typeof(int)) return int.TryParse(text, out var number) ? number : null;
        return Enum.TryParse(key, text, out var named) ? named : null;
    }
}
