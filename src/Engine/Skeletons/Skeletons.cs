namespace Engine;

/// <summary>Figures by name, read once.</summary>
public static class Skeletons
{
    static readonly Dictionary<string, SkeletonData> Known = [];

    public static string Folder => ContentFolder.PathOf("skeletons");

    /// <summary>All authored figures that can stand by themselves.</summary>
    public static IEnumerable<string> Names =>
        from path in Directory.EnumerateFiles(Folder, "*.rig").Order(StringComparer.Ordinal)
        let name = Path.GetFileNameWithoutExtension(path)
        where name[0] != '_'
        select name;

    /// <exception cref="AssetException">The figure is missing or has mistakes, each named with its file and line.</exception>
    public static SkeletonData Get(string name)
    {
        // Pictures of figures and their atlas are made in the background.
        lock (Known)
        {
            if (!Known.TryGetValue(name, out var data)) Known[name] = data = SkeletonReader.Read(Folder, name);
            return data;
        }
    }
}
