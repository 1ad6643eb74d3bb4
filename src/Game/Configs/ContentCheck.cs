using Engine;
using Engine.Sound;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;
using GameMonetization.Runtime;

namespace Game.Runtime.Configs;

/// <summary>Reads everything that designers write and tells what breaks a rule, with file and line.</summary>
public static class ContentCheck
{
    /// <param name="content">The folder with "config" and "islands". Figures, pictures and sounds are the program's own.</param>
    public static IReadOnlyList<AssetProblem> Run(string content)
    {
        var findings = new List<AssetProblem>();
        foreach (var figure in Skeletons.Names) Collect(findings, () => Skeletons.Get(figure));
        var hasPictures = Collect(findings, static () => _ = Pictures.All);
        Collect(findings, static () => _ = new AudioService(new(ContentFolder.Root)));

        var assets = new Assets(Path.Combine(content, "config"));
        // The game puts up with a missing picture; a designer wants to know. If a drawing is broken, all else is checked without any.
        assets.Register<Sprite>((_, name) => hasPictures ? Pictures.Find(name) : Pictures.Placeholder(name));
        assets.Register<Texture>((_, name) => (hasPictures ? Pictures.Find(name) : Pictures.Placeholder(name))?.Texture);
        Collect(findings, () => RootConfig.Load(assets, content));
        Collect(findings, () => assets.Load<CameraRigConfig>("camera/battle"));
        Collect(findings, () => assets.Load<IslandsGearConfig>(IslandsGearConfig.AssetName));
        Collect(findings, () => assets.Load<IslandsGearCameraRigConfig>(IslandsGearCameraRigConfig.AssetName));
        Collect(findings, () => assets.Load<MonetizationConfig>("MonetizationConfig"));
        Collect(findings, () => assets.Load<LocalStoreOffers>("platform-store"));
        // Some wait for a place where they are offered.
        foreach (var modifier in assets.NamesIn("modifiers").ToArray()) Collect(findings, () => assets.Load<ModifierDefinition>(modifier));
        foreach (var island in IslandMaps.Names(content)) Collect(findings, () => IslandMaps.Read(content, island));
        // A load that failed has not come to everything.
        if (findings.Count == 0) findings.AddRange(assets.Unused.Select(name => assets.Tell(name, $"nothing uses \"{name}\"")));
        return [.. findings.Distinct()];
    }

    static bool Collect(List<AssetProblem> findings, Action load)
    {
        try
        {
            load();
            return true;
        }
        catch (AssetException error)
        {
            findings.AddRange(error.Problems);
            return false;
        }
    }
}
