/*
 * Turns JSON objects into instances of one class or structure and writes such instances out again,
 * using the members that JsonMember finds. Read settles whether a name may stand for the object
 * and otherwise calls ReadObject, which picks the concrete type by "$type" and lets that type's
 * format run ReadMembers. A type that can be created empty is created first and filled; otherwise
 * the values are collected and Construct passes them on at the end. Problems are reported to the
 * JsonSource and reading goes on, so one pass can find several.
 */
using System.Reflection;
using System.Text.Json;

namespace Engine;

/// <summary>Classes and structures, member by member. Where assets are known, a text in place of an object is a name.</summary>
sealed class ObjectFormat(Type type) : JsonFormat
{
    /// <summary>
    /// Null makes ReadMembers create the object first and set its members; otherwise the values
    /// wait for this constructor.
    /// </summary>
    readonly ConstructorInfo? constructor = OnlyConstructor(type);
    JsonMember[]? members;

    /// <summary>
    /// Collected at the first use and kept. The constructor is passed along because a readable
    /// property without a public setter still counts as a member when a parameter bears its name.
    /// </summary>
    JsonMember[] Members => members ??= JsonMember.Of(type, constructor);

    bool IsAsset => typeof(ConfigurationAsset).IsAssignableFrom(type);

    public override object? Read(ref Utf8JsonReader json, JsonSource source)
    {
        if (source.Assets is { } assets)
        {
            // A provided type goes by name alone. A ConfigurationAsset that is not provided may be
            // named or written out in place, and the latter falls through to ReadObject.
            var named = assets.Provides(type);
            if (json.TokenType == JsonTokenType.String && (named || IsAsset))
                return assets.Resolve(type, json.GetString()!, source, json.TokenStartIndex) ?? Unusable;
            if (named) return source.Refuse(ref json, $"the name of a {Title}");
            // Comes before ReadObject, which would ask for an object here, although the real
            // obstacle is that the type has no source of names.
            if (json.TokenType == JsonTokenType.String && type.Assembly == typeof(Assets).Assembly)
                return source.Refuse(ref json, $"nothing here, as no source of a {Title} is registered");
        }
        return ReadObject(ref json, source, null);
    }

    /// <summary>With a name the object is an asset of its own, known to others before its members are read.</summary>
    public object? ReadObject(ref Utf8JsonReader json, JsonSource source, string? name)
    {
        if (json.TokenType != JsonTokenType.StartObject)
            return source.Refuse(ref json, IsAsset && name == null ? $"the name of a {Title}, or one written out in {{ ... }}" : "{ ... }");

        var start = json.TokenStartIndex;
        json.Read();
        var format = this;
        // Only the first field is checked, because the type must be known before any member can be
        // matched. A later "$type" is looked up like any other field name.
        if (json.TokenType == JsonTokenType.PropertyName && json.ValueTextEquals("$type"u8))
        {
            json.Read();
            var chosen = json.TokenType == JsonTokenType.String ? DerivedTypes.Find(type, json.GetString()!) : null;
            if (chosen == null)
            {
                source.Member = "$type";
                source.Refuse(ref json, $"one of {DerivedTypes.List(type)}");
            }
            // Needed on both paths: the reader stands at the end of the "$type" value and must
            // reach the next name or the closing brace, where StepOver and ReadMembers begin.
            json.Read();
            if (chosen == null) return StepOver(ref json);
            // The chosen type's format brings its own members and constructor; with the present
            // ones, fields added by the derived class would be unknown.
            format = (ObjectFormat)Of(chosen);
        }
        else if (type.IsAbstract)
        {
            source.Report(start, $"expected \"$type\" as the first field, one of {DerivedTypes.List(type)}");
            return StepOver(ref json);
        }
        return format.ReadMembers(ref json, source, start, name);
    }

    /// <summary>
    /// Expects the reader on the first member's name or the closing brace and leaves it on the
    /// closing brace, so that the caller's next Read continues behind the object.
    /// </summary>
    object? ReadMembers(ref Utf8JsonReader json, JsonSource source, long start, string? name)
    {
        var all = Members;
        object? target = null;
        object?[]? values = null;
        if (constructor != null) values = new object?[all.Length];
        else
        {
            // A structure is boxed here, and reflection sets its members inside that box, so
            // nothing has to be copied back.
            target = Activator.CreateInstance(type, nonPublic: true)!;
            // Remembered while still empty, so that a member referring back to this name can find
            // it. An object that needs its constructor does not exist yet and is not remembered
            // here.
            if (name != null) source.Assets!.Remember(name, target);
        }

        Span<bool> seen = stackalloc bool[all.Length];
        var outer = source.Member;
        var unusable = false;
        var next = 0;
        for (; json.TokenType == JsonTokenType.PropertyName; json.Read())
        {
            var at = json.TokenStartIndex;
            var index = Match(ref json, all, next);
            if (index < 0)
            {
                // A saved record passes over unknown fields in silence, so it stays readable after
                // a member was removed from the type.
                if (source.Assets != null) source.Report(at, null, UnknownField(json.GetString()!, all));
                json.Skip();
                continue;
            }
            var member = all[index];
            // Reading goes on regardless, and a usable second value replaces the first.
            if (seen[index]) source.Report(at, null, $"\"{member.Name}\" is written twice");
            seen[index] = true;
            next = index + 1;

            json.Read();
            source.Member = member.Name;
            // A null that is not allowed goes to the member's format like any other token;
            // PlainFormat, for one, refuses it with "expected a whole number, found null".
            var isNull = json.TokenType == JsonTokenType.Null && member.MayBeNull(isAuthored: source.Assets != null);
            var value = isNull ? null : member.Format.Read(ref json, source);
            if (value == Unusable)
            {
                // The member already counts as seen, so it is not reported as missing as well. An
                // object that was created first keeps its default there and is still returned.
                unusable = true;
                continue;
            }
            foreach (var rule in member.Rules)
                if (rule.Explain(value) is { } broken) source.Report(at, member.Name, broken);
            if (values != null) values[index] = value;
            else member.Set(target!, value);
        }
        source.Member = outer;

        if (source.Assets is { } assets)
        {
            for (var i = 0; i < all.Length; i++)
                if (!seen[i]) CheckLeftOut(all[i], target, source, start);
            // With a constructor the target is null here, so neither the place nor the later check
            // applies to such objects.
            if (target is ConfigurationAsset asset) asset.Place = new(source, start);
            if (target is IValidated validated) assets.CheckLater(validated, source, start);
        }
        // A constructor may rely on what could not be read.
        return values == null ? target : unusable ? Unusable : Construct(all, values);
    }

    /// <summary>A field's own default has to keep the rules, too, where nothing else is written.</summary>
    static void CheckLeftOut(JsonMember member, object? target, JsonSource source, long start)
    {
        if (member.IsRequired) source.Report(start, null, $"\"{member.Name}\" is missing");
        else if (target != null)
            foreach (var rule in member.Rules)
                if (rule.Explain(member.Get(target)) is { } broken) source.Report(start, member.Name, broken);
    }

    /// <summary>
    /// Names go out in the order in which Match looks for them, so reading the same type back finds
    /// each at the first try.
    /// </summary>
    public override void Write(Utf8JsonWriter json, object value)
    {
        json.WriteStartObject();
        foreach (var member in Members)
        {
            json.WritePropertyName(member.Name);
            WriteAny(json, member.Get(value));
        }
        json.WriteEndObject();
    }

    object Construct(JsonMember[] all, object?[] values)
    {
        var parameters = constructor!.GetParameters();
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < arguments.Length; i++)
        {
            var member = Array.FindIndex(all, m => m.Fits(parameters[i]));
            // A member that was not written passes null, which Invoke turns into the zero value
            // for a parameter of a value type. The declared default counts only where no member
            // fits the parameter.
            arguments[i] = member >= 0 ? values[member] : parameters[i].HasDefaultValue ? parameters[i].DefaultValue : null;
        }
        return constructor.Invoke(arguments);
    }

    /// <summary>Fields mostly come in the order of their declaration, so the search begins behind the last one.</summary>
    static int Match(ref Utf8JsonReader json, JsonMember[] all, int next)
    {
        for (var i = 0; i < all.Length; i++)
        {
            // Wraps around at the end: with three members and next at 2 the order is 2, 0, 1.
            // Behind the last member, next is 3 and the search starts at 0 again.
            var index = next + i < all.Length ? next + i : next + i - all.Length;
            if (json.ValueTextEquals(all[index].Utf8Name)) return index;
        }
        return -1;
    }

    /// <summary>Passes the rest of an object that cannot be used.</summary>
    static object StepOver(ref Utf8JsonReader json)
    {
        // Skip on a name passes its value too, however deep, and Read then reaches the next name
        // or the closing brace, where the loop ends.
        while (json.TokenType == JsonTokenType.PropertyName)
        {
            json.Skip();
            json.Read();
        }
        return Unusable;
    }

    string UnknownField(string name, JsonMember[] all)
    {
        var names = Array.ConvertAll(all, member => member.Name);
        // "Widt" is one letter away from "Width" and gets that suggestion; a name close to none
        // gets the whole list.
        return $"{Title} has no field \"{name}\"; {Spelling.Nearest(name, names) ?? $"it has {string.Join(", ", names)}"}";
    }

    string Title => TitleOf(type);

    /// <summary>
    /// The name of a generic type ends in a backtick and a count, which is cut off: a list of int
    /// becomes "List of Int32".
    /// </summary>
    public static string TitleOf(Type type) =>
        type.IsGenericType ? $"{type.Name.Split('`')[0]} of {type.GetGenericArguments()[0].Name}" : type.Name;

    /// <summary>Null for a type that can be created empty and then filled.</summary>
    static ConstructorInfo? OnlyConstructor(Type type)
    {
        if (type.IsValueType || type.IsAbstract) return null;
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // A class read here needs an empty constructor, which may be private, or exactly one
        // public constructor. The copy constructor of a record is not public and so does not
        // count.
        return type.GetConstructor(own, []) != null ? null : type.GetConstructors() is [var only] ? only : null;
    }
}
