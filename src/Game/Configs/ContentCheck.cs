/*
 * Loads the skeletons' drawings, pictures, sounds, configurations and island maps in turn and
 * gathers the problems in one list. Run passes each step through Collect, which turns an exception
 * into findings, so one broken asset does not hide the problems of the next. The checks that
 * compare assets with each other load them again, so they run only while the list is empty. The
 * search for unused assets comes last, because it relies on all earlier loads having reached what
 * they use.
 */
using System.Xml;
using System.Xml.Linq;
using Engine;
using Engine.Sound;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.FeedbackFeature;
using Game.Runtime.Features.GameFeatures.ModifierFeature;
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
        // A rig lists its drawings in Art. CheckDrawing gives null for a good one, and OfType
        // drops the nulls.
        foreach (var figure in Skeletons.Names)
            Collect(findings, $"skeletons/{figure}.rig",
                () => findings.AddRange(Skeletons.Get(figure).Art.Select(drawing => CheckDrawing(content, figure, drawing)).OfType<AssetProblem>()));
        // Reading All is enough to make a broken picture throw here; the result decides how
        // sprites and textures are looked up below.
        var hasPictures = Collect(findings, "art/ui", static () => _ = Pictures.All);
        Collect(findings, "sounds", () =>
        {
            var sounds = new SoundSources(content);
            findings.AddRange(EffectRules.Check(sounds).Concat(SongRules.Check(sounds)));
            // Built only so that a failure to set up the sounds is reported; the service itself is
            // dropped.
            _ = new AudioService(sounds);
        });

        // One Assets serves all loads below, since its record of use decides what counts as unused
        // at the end.
        var assets = new Assets(Path.Combine(content, "config"));
        // The game puts up with a missing picture; a designer wants to know. If a drawing is broken, all else is checked without any.
        assets.Register<Sprite>((_, name) => hasPictures ? Pictures.Find(name) : Pictures.Placeholder(name));
        assets.Register<Texture>((_, name) => (hasPictures ? Pictures.Find(name) : Pictures.Placeholder(name))?.Texture);
        Collect(findings, "config/RootConfig.json", () => RootConfig.Load(assets, content));
        Load<CameraRigConfig>("camera/battle");
        Load<IslandsGearConfig>(IslandsGearConfig.AssetName);
        Load<IslandsGearCameraRigConfig>(IslandsGearCameraRigConfig.AssetName);
        Load<MonetizationConfig>("MonetizationConfig");
        Load<LocalStoreOffers>("platform-store");
        Load<FeedbackConfig>(FeedbackConfig.AssetName);
        // With a broken configuration these comparisons would fail again or report mere
        // consequences.
        if (findings.Count == 0)
        {
            Collect(findings, "config/store.json", () => findings.AddRange(FindStoreGaps(assets, content)));
            Collect(findings, "config/feedback.json", () => findings.AddRange(FindFeedbackGaps(assets, content)));
        }
        // A modifier counts as used even if no stage or perk offers it yet.
        foreach (var modifier in assets.NamesIn("modifiers").ToArray()) Load<ModifierDefinition>(modifier);
        // Asked anew, because loading the modifiers just above may have added findings.
        if (findings.Count == 0) Collect(findings, "config/modifiers.json", () => findings.AddRange(FindModifierGaps(assets)));
        // Goes through the maps by name, so a map that no stage refers to is read as well.
        foreach (var island in IslandMaps.Names(content)) Collect(findings, $"islands/{island}.txt", () => IslandMaps.Read(content, island));
        // After a failed load, unused assets may only be unreached.
        if (findings.Count == 0) findings.AddRange(assets.Unused.Select(name => assets.Tell(name, $"nothing uses \"{name}\"")));
        // One mistake can be found twice: a malformed drawing that two rigs share gives the same
        // file, line and message for both.
        return [.. findings.Distinct()];

        void Load<T>(string name) where T : class => Collect(findings, $"config/{name}.json", () => assets.Load<T>(name));
    }

    /// <summary>An item is not shown unless the platform knows its product and its price.</summary>
    static IEnumerable<AssetProblem> FindStoreGaps(Assets assets, string content)
    {
        var sold = RootConfig.Load(assets, content).storeMenuConfig.ProductIds;
        var products = assets.Load<MonetizationConfig>(MonetizationProvider.ConfigName).storeProducts.Select(static product => product.id);
        var prices = assets.Load<LocalStoreOffers>("platform-store").products.Keys;
        // Except keeps what is sold but not listed, each id once. An id that lacks both product
        // and price gives two findings, one for each file to be completed.
        return sold.Except(products).Select(id => assets.Tell(MonetizationProvider.ConfigName, $"\"{id}\" is on sale, but missing here"))
            .Concat(sold.Except(prices).Select(id => assets.Tell("platform-store", $"\"{id}\" is on sale, but has no price")));
    }

    static IEnumerable<AssetProblem> FindFeedbackGaps(Assets assets, string content)
    {
        var units = RootConfig.Load(assets, content).unitsBundleConfig;
        return assets.Load<FeedbackConfig>(FeedbackConfig.AssetName).FindGaps(new(content), [.. units.Squads, .. units.Enemies])
            .Select(gap => assets.Tell(FeedbackConfig.AssetName, gap));
    }

    static IEnumerable<AssetProblem> FindModifierGaps(Assets assets)
    {
        var makers = new CreateModifierSystem(new());
        // The query runs only when AddRange reads it. That happens inside Collect, so a failing
        // load is still caught.
        return from name in assets.NamesIn("modifiers")
               let id = assets.Load<ModifierDefinition>(name).id
               where !makers.Makes(id)
               select assets.Tell(name, $"the game has no {id}");
    }

    static AssetProblem? CheckDrawing(string content, string figure, string drawing)
    {
        var file = $"art/figures/{drawing}.svg";
        if (!File.Exists(Path.Combine(content, file))) return new($"content/skeletons/{figure}.rig", 0, $"there is no drawing {file}");
        try
        {
            // Parsed only to see whether it is well-formed XML; the document is not kept.
            XDocument.Load(Path.Combine(content, file));
            return null;
        }
        catch (XmlException error)
        {
            return new($"content/{file}", error.LineNumber, error.Message);
        }
    }

    /// <param name="file">Told for a mistake that no rule foresees.</param>
    static bool Collect(List<AssetProblem> findings, string file, Action load)
    {
        try
        {
            load();
            // True means that load did not throw. Findings that load adds to the list itself do
            // not change the result.
            return true;
        }
        catch (AssetException error)
        {
            // These problems already carry their own file and line, so the file parameter is not
            // used.
            findings.AddRange(error.Problems);
        }
        catch (Exception error)
        {
            findings.Add(new($"content/{file}", 0, $"this cannot be used: {error.GetBaseException().Message}"));
        }
        return false;
    }
}
