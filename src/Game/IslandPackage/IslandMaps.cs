using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>The islands that configuration refers to: "landfall/meadow" is drawn in "content/islands/landfall/meadow.txt".</summary>
public static class IslandMaps
{
    const string Folder = "islands";

    /// <param name="content">The folder with "config" and "islands".</param>
    public static void AddTo(Assets assets, string content) => assets.Register<IslandMapData>((_, name) =>
    {
        var path = Path.Combine(content, Folder, name + ".txt");
        return File.Exists(path) ? IslandMapReader.Read(name, $"{Path.GetFileName(content)}/{Folder}/{name}.txt", File.ReadAllText(path)) : null;
    });
}
