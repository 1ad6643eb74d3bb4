/*
 * Chooses the format that reads and writes the values of a type. Of looks it up or has Make build
 * it, and keeps it for later callers, so one format object serves every place where its type
 * occurs. WriteAny goes by the runtime type of the value, not by the declared type of the member
 * or list that holds it.
 */
using System.Collections;
using System.Numerics;
using System.Text.Json;

namespace Engine;

/// <summary>How the values of one type stand in JSON text.</summary>
abstract class JsonFormat
{
    /// <summary>Returned for a value whose mistake has been reported; the member keeps the value that it had.</summary>
    public static readonly object Unusable = new();

    static readonly Dictionary<Type, JsonFormat> Known = [];

    /// <summary>Reads from the value's first token to its last one.</summary>
    public abstract object? Read(ref Utf8JsonReader json, JsonSource source);

    public abstract void Write(Utf8JsonWriter json, object value);

    public static JsonFormat Of(Type type)
    {
        // Make calls Of again for a nullable type, which works because a lock admits the thread
        // that already holds it. So int? and int share one format.
        lock (Known)
        {
            if (!Known.TryGetValue(type, out var format)) Known[type] = format = Make(type);
            return format;
        }
    }

    public static void WriteAny(Utf8JsonWriter json, object? value)
    {
        if (value == null) json.WriteNullValue();
        else Of(value.GetType()).Write(json, value);
    }

    static JsonFormat Make(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return Of(inner);
        if (type.IsEnum) return new EnumFormat(type);
        // The order of the tests matters: a string is also a sequence of char and a dictionary a
        // sequence of pairs, so both have to be caught before the test for lists, and int[] before
        // it as well to get its own format.
        if (type == typeof(string) || type.IsPrimitive || type == typeof(decimal)) return new PlainFormat(type);
        if (type == typeof(Color)) return new ColorFormat();
        if (type == typeof(LayerMask)) return new LayerMaskFormat();
        if (type == typeof(Vector2)) return new VectorFormat(2);
        if (type == typeof(Vector3)) return new VectorFormat(3);
        if (type == typeof(Vector4)) return new VectorFormat(4);
        if (type == typeof(int[])) return new IntArrayFormat();
        if (GenericArguments(type, typeof(IDictionary<,>), typeof(IReadOnlyDictionary<,>)) is [var key, var value])
            return new DictionaryFormat(type, key, value);
        if (typeof(IEnumerable).IsAssignableFrom(type) && GenericArguments(type, typeof(IEnumerable<>)) is [var element])
            return new ListFormat(type, element);
        return new ObjectFormat(type);
    }

    static Type[]? GenericArguments(Type type, params ReadOnlySpan<Type> kinds)
    {
        foreach (var kind in kinds)
        {
            // GetInterfaces leaves out the type itself, so an IDictionary of string and int is
            // recognised here and a Dictionary of them in the loop below; both give string and
            // int.
            if (type.IsGenericType && type.GetGenericTypeDefinition() == kind) return type.GetGenericArguments();
            foreach (var candidate in type.GetInterfaces())
                if (candidate.IsGenericType && candidate.GetGenericTypeDefinition() == kind) return candidate.GetGenericArguments();
        }
        return null;
    }
}
