namespace Engine;

/// <summary>Layers by name: what cameras draw and what a ray may hit. New names take the next free number.</summary>
public static class Layers
{
    static readonly List<string> Names = ["Default", "UI"];

    public const int Default = 0;
    public const int Ui = 1;
    public const int All = -1;

    public static int Get(string name)
    {
        lock (Names)
        {
            var index = Names.IndexOf(name);
            if (index >= 0) return index;
            if (Names.Count == 32) throw new InvalidOperationException($"No layer is left for \"{name}\"");
            Names.Add(name);
            return Names.Count - 1;
        }
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names) mask |= 1 << Get(name);
        return mask;
    }
}
