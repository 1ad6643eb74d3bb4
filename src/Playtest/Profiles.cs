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

    public static PreferenceStore WithConsent(this PreferenceStore profile)
    {
        profile.SetInt(ContextConsent.ConsentAuthorizedKey, 1);
        profile.SetString("App.InstallVersion", ApplicationInfo.Version);
        return profile;
    }

    public static PreferenceStore WithStagesWon(this PreferenceStore profile, int won, int stars = 2)
    {
        foreach (var (number, (province, island, stage)) in CampaignStages().Take(won + 1).Index())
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
        CampaignStages().Count(place => MetaIslandFeatureExtensions.GetIslandStageMetaId(place.Province, place.Island, place.Stage) < stageMetaId);

    static IEnumerable<(int Province, int Island, int Stage)> CampaignStages()
    {
        Content.AuthoredTemplates.Install();
        return
            from province in RootConfig.Load(new(ContentFolder.PathOf("config")), ContentFolder.Root).islandsBundleConfig.provinces.Index()
            from island in province.Item.islandData.Index()
            from stage in island.Item.islandStages.Index()
            select (province.Index, island.Index, stage.Index);
    }
}
