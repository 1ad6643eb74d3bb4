/*
 * Finds the objects that assets name but do not spell out, such as pictures, by asking the source
 * registered for their type or its nearest base class. Find counts on Has being true for the type
 * and fails without a source. What it finds is kept per type and name, so a repeated name yields
 * the same object and its placeholder is logged once.
 */
namespace Engine;

/// <summary>Sources of objects that are named in assets but are not text themselves.</summary>
sealed class AssetProviders
{
    readonly Dictionary<Type, Provider> registered = [];
    readonly Dictionary<Type, Provider?> byType = [];
    readonly Dictionary<(Type, string), object> given = [];

    public void Register(Type type, Func<Type, string, object?> find, Func<Type, string, object>? placeholder)
    {
        registered[type] = new(find, placeholder);
        // Types may already be matched to a base class's source, or to none, and the new source
        // can change both.
        byType.Clear();
    }

    public bool Has(Type type) => Of(type) != null;

    public object? Find(Type type, string name, JsonSource source, long place)
    {
        if (given.TryGetValue((type, name), out var known)) return known;
        var provider = Of(type)!;
        object? found;
        try
        {
            found = provider.Find(type, name);
        }
        catch (AssetException error)
        {
            source.Add(error.Problems);
            return null;
        }
        if (found == null)
        {
            var missing = $"there is no {ObjectFormat.TitleOf(type)} \"{name}\"";
            if (provider.Placeholder == null)
            {
                source.Report(place, missing);
                return null;
            }
            Log.Error($"{source.At(place, source.Member, missing)}; a placeholder stands in");
            found = provider.Placeholder(type, name);
        }
        return given[(type, name)] = found;
    }

    Provider? Of(Type type)
    {
        if (byType.TryGetValue(type, out var known)) return known;
        Provider? found = null;
        // Walks up from the type itself, so the nearest registration wins; a search without result
        // is kept as well.
        for (var at = type; at != null && found == null; at = at.BaseType) registered.TryGetValue(at, out found);
        return byType[type] = found;
    }

    sealed record Provider(Func<Type, string, object?> Find, Func<Type, string, object>? Placeholder);
}
