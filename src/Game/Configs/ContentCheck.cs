using System.Xml;
using System.Xml.Linq;
using Engine;
using Engine.Sound;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;
using GameMonetization.Runtime;

namespace Game.Runtime.Configs;

/// <summary>Loads all authored content and reports what breaks a rule, with file and line.</summary>
public static class ContentCheck
{
    /// <param name="content">The content folder. Skeletons and interface pictures are always the program's own.</param>
    public static IReadOnlyList<AssetProblem> Run(string content)
    {
        var findings = new List<AssetProblem>();
        var drawings = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var figure in Skeletons.Names) Collect(findings, () => drawings.UnionWith(Skeletons.Get(figure).Art));
        findings.AddRange(drawings.Select(drawing => CheckDrawing(content, $"art/figures/{drawing}.svg")).OfType<AssetProblem>());
        var hasPictures = Collect(findings, static () => _ = Pictures.All);
        Collect(findings, () =>
        {
            var sounds = new SoundSources(content);
            findings.AddRange(SongRules.Check(sounds));
            _ = new AudioService(sounds);
        });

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
        Collect(findings, () => assets.Load<FeedbackConfig>(FeedbackConfig.AssetName));
        if (findings.Count == 0) findings.AddRange(FindFeedbackGaps(assets, content));
        // A modifier counts as used even if no stage or perk offers it yet.
        foreach (var modifier in assets.NamesIn("modifiers").ToArray()) Collect(findings, () => assets.Load<ModifierDefinition>(modifier));
        foreach (var island in IslandMaps.Names(content)) Collect(findings, () => IslandMaps.Read(content, island));
        // After a failed load, unused assets may only be unreached.
        if (findings.Count == 0) findings.AddRange(assets.Unused.Select(name => assets.Tell(name, $"nothing uses \"{name}\"")));
        return [.. findings.Distinct()];
    }

    static IEnumerable<AssetProblem> FindFeedbackGaps(Assets assets, string content) =>
        assets.Load<FeedbackConfig>(FeedbackConfig.AssetName).FindGaps(new(content), Skeletons.Names.Select(Skeletons.Get))
            .Select(gap => assets.Tell(FeedbackConfig.AssetName, gap));

    static AssetProblem? CheckDrawing(string content, string file)
    {
        var path = Path.Combine(content, file);
        if (!File.Exists(path)) return new($"content/{file}", 0, "a skeleton names this drawing, which is missing");
        try
        {
            XDocument.Load(path);
            return null;
        }
        catch (XmlException error)
        {
            return new($"content/{file}", error.LineNumber, error.Message);
        }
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
