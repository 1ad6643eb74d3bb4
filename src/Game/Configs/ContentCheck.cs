using Engine;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Configs;

/// <summary>Reads everything that designers write and tells what breaks a rule, with file and line.</summary>
public static class ContentCheck
{
    /// <param name="content">The folder with "config" and "islands".</param>
    public static IReadOnlyList<AssetProblem> Run(string content)
    {
        var assets = new Assets(Path.Combine(content, "config"));
        // The game puts up with a missing picture; a designer wants to know.
        assets.Register<Sprite>(static (_, name) => Pictures.Find(name));
        var findings = new List<AssetProblem>();
        Collect(findings, () => RootConfig.Load(assets, content));
        foreach (var island in IslandMaps.Names(content)) Collect(findings, () => IslandMaps.Read(content, island));
        return [.. findings.Distinct()];
    }

    static void Collect(List<AssetProblem> findings, Action load)
    {
        try
        {
            load();
        }
        catch (AssetException error)
        {
            findings.AddRange(error.Problems);
        }
    }
}
