using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using GameMonetization.Runtime;

namespace Playtest;

/// <summary>Saved progress to start a test or a script from. Each method adds to the profile and returns it.</summary>
public static class Profiles
{
    /// <summary>A player who has given consent and has won the campaign's first stages at Normal.</summary>
    public static PreferenceStore AfterStages(int won, int stars = 2) => new PreferenceStore(null).WithStagesWon(won, stars);

    /// <summary>A returning player to whom these parts of the game are open, wherever the campaign opens them.</summary>
    /// <param name="names">The ends of ids in userContent.json, such as "mages" or "mana"; none for all there is.</param>
    public static PreferenceStore With(params string[] names) => new PreferenceStore(null).WithUnlocked(names);

    /// <summary>Wins the fewest stages that unlock all of it.</summary>
    public static PreferenceStore WithUnlocked(this PreferenceStore profile, params string[] names)
    {
        var root = LoadCampaign();
        if (Array.Find(names, name => !root.userContentConfig.All.Any(item => item.id.EndsWith(name, StringComparison.Ordinal))) is { } unknown)
            throw new ArgumentException($"Nothing that can be unlocked has an id ending in \"{unknown}\"");

        var last = root.userContentConfig.All
            .Where(item => item is { unlocked: false, disabled: false })
            .Where(item => names.Length == 0 || names.Any(name => item.id.EndsWith(name, StringComparison.Ordinal)))
            .Select(item => (item.province, item.island, item.level)).DefaultIfEmpty().Max();
        return profile.WithStagesWon(Stages(root).Count(stage => stage.CompareTo(last) <= 0));
    }

    public static PreferenceStore WithConsent(this PreferenceStore profile)
    {
        profile.SetInt(ContextConsent.ConsentAuthorizedKey, 1);
        profile.SetString("App.InstallVersion", ApplicationInfo.Version);
        return profile;
    }

    public static PreferenceStore WithStagesWon(this PreferenceStore profile, int won, int stars = 2)
    {
        foreach (var (number, (province, island, stage)) in Stages(LoadCampaign()).Take(won + 1).Index())
        {
            var isWon = number < won;
            // The first stage has no record before its first victory.
            if (number == 0 && !isWon) break;
            var record = new StorageData.IslandStageData.SaveData(province, island, stage, isWon ? 1 : 0, null, [isWon ? stars : 0, 0, 0, 0]);
            profile.SetString($"IslandStage.{record.GetKey()}", Json.Write(record));
        }
        return profile.WithConsent();
    }

    public static PreferenceStore WithWallet(this PreferenceStore profile, int coins, int pearls)
    {
        profile.SetInt("Wallet.id_currency-coins", coins);
        profile.SetInt("Wallet.id_currency-pearls", pearls);
        return profile;
    }

    public static int CountStagesBefore(int stageMetaId) =>
        Stages(LoadCampaign()).Count(place => MetaIslandFeatureExtensions.GetIslandStageMetaId(place.Province, place.Island, place.Stage) < stageMetaId);

    static RootConfig LoadCampaign()
    {
        Content.AuthoredTemplates.Install();
        return RootConfig.Load(new(ContentFolder.PathOf("config")), ContentFolder.Root);
    }

    static IEnumerable<(int Province, int Island, int Stage)> Stages(RootConfig root) =>
        from province in root.islandsBundleConfig.provinces.Index()
        from island in province.Item.islandData.Index()
        from stage in island.Item.islandStages.Index()
        select (province.Index, island.Index, stage.Index);
}
