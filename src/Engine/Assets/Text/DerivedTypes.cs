namespace Engine;

/// <summary>The classes that may stand where a base class is asked for, by their plain names.</summary>
static class DerivedTypes
{
    static readonly Dictionary<Type, Type[]> Known = [];

    public static Type? Find(Type declared, string name)
    {
        // Most kinds live beside their base class, which spares the search through the whole program.
        var beside = declared.Assembly.GetType($"{declared.Namespace}.{name}");
        if (beside != null && Fits(declared, beside)) return beside;
        return Array.Find(All(declared), type => type.Name == name);
    }

    public static string List(Type declared) => string.Join(", ", All(declared).Select(type => type.Name).Order());

    static Type[] All(Type declared)
    {
        lock (Known)
        {
            if (!Known.TryGetValue(declared, out var types))
                Known[declared] = types = [.. declared.Assembly.GetTypes().Where(type => Fits(declared, type))];
            return types;
        }
    }

    static bool Fits(Type declared, Type type) => !type.IsAbstract && declared.IsAssignableFrom(type);
}
