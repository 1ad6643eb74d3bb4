using System.Text;
using Engine;

namespace Game.Runtime.IslandPackage;

/// <summary>The islands that configuration refers to: "landfall/meadow" is drawn in "content/islands/landfall/meadow.txt".</summary>
public static class IslandMaps
{
    const string Folder = "islands";
    const string Ending = ".txt";

    /// <param name="content">The folder with "config" and "islands".</param>
    public static void AddTo(Assets assets, string content) =>
        assets.Register<IslandMapData>((_, name) => File.Exists(PathOf(content, name)) ? Read(content, name) : null);

    /// <exception cref="AssetException">The drawing breaks a rule.</exception>
    public static IslandMapData Read(string content, string name)
    {
        // File.ReadAllText would take ten times the memory for so short a text.
        var text = Encoding.UTF8.GetString(File.ReadAllBytes(PathOf(content, name))).TrimStart('\uFEFF');
        return IslandMapReader.Read(name, $"{Path.GetFileName(content)}/{Folder}/{name}{Ending}", text);
    }

    public static IEnumerable<string> Names(string content)
    {
        var folder = Path.Combine(content, Folder);
        return Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(folder, path)[..^Ending.Length].Replace('\\', '/')).Order();
    }

    static string PathOf(string content, string name) => Path.Combine(content, Folder, name + Ending);
}
