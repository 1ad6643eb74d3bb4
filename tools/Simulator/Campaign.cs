using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using static Game.Runtime.Core.GlobalConstants;

namespace Simulator;

/// <param name="Number">Its place in the campaign, from 1.</param>
/// <param name="Label">Province, island and stage, each from 1: "2-1-3".</param>
public sealed record Stage(int Number, int Id, string Label, string Province, IslandStageConfig Config)
{
    /// <summary>What the first victory pays.</summary>
    public int Coins => Config.RewardsAt(IslandStageDifficulty.Normal)
        .Where(static reward => reward.gameItem.MetaId == LocalDataBase.GetSoftCurrencyId()).Sum(static reward => reward.amount);
}

/// <summary>The stages in their order, and what a player owns on coming to each.</summary>
public sealed class Campaign
{
    /// <summary>The kinds of squads, in the order of their saved upgrades.</summary>
    public static readonly string[] Kinds = ["swords", "bows", "spears", "mages"];

    readonly RootConfig config;

    public Campaign()
    {
        Content.AuthoredTemplates.Install();
        config = RootConfig.Load(new(ContentFolder.PathOf("config")), ContentFolder.Root);
        foreach (var (p, province) in config.islandsBundleConfig.provinces.Index())
            foreach (var (i, island) in province.islandData.Index())
                foreach (var (s, stage) in island.islandStages.Index())
                {
                    var id = MetaIslandFeatureExtensions.GetIslandStageMetaId(p, i, s);
                    Stages.Add(new(Stages.Count + 1, id, $"{p + 1}-{i + 1}-{s + 1}", province.header, stage));
                }
    }

    public List<Stage> Stages { get; } = [];

    /// <summary>How many upgrades swords, bows, spears and mages have when each first victory's coins went into the cheapest on offer.</summary>
    public int[] UpgradesAt(Stage stage)
    {
        var (upgrades, content) = (config.unitsBundleConfig.UnitMetaUpgradeConfig, config.userContentConfig);
        UnitMetaUpgradeData[][] levels = [upgrades.swords, upgrades.bows, upgrades.spears, upgrades.mages];
        UserContent[] unlocks = [content.unitUpgradeMenuSwords, content.unitUpgradeMenuBows, content.unitUpgradeMenuSpears, content.unitUpgradeMenuMages];
        var bought = new int[levels.Length];
        var coins = 0;
        foreach (var won in Stages.Take(stage.Number - 1))
        {
            coins += won.Coins;
            int PriceOf(int kind) => IsOpen(unlocks[kind], won) && bought[kind] < levels[kind].Length ? levels[kind][bought[kind]].cost : int.MaxValue;
            while (Enumerable.Range(0, levels.Length).MinBy(PriceOf) is var cheapest && PriceOf(cheapest) <= coins)
            {
                coins -= PriceOf(cheapest);
                bought[cheapest]++;
            }
        }
        return bought;
    }

    /// <summary>All earlier stages won once, their coins spent. By default without pearls: the curve must hold without comforts.</summary>
    public PreferenceStore ProfileAt(Stage stage, int pearls = 0)
    {
        var profile = Profiles.AfterStages(stage.Number - 1).WithWallet(coins: 0, pearls);
        foreach (var (kind, count) in UpgradesAt(stage).Index()) profile.SetInt($"UnitMetaUpgrade-{kind}", count - 1);
        return profile;
    }

    static bool IsOpen(UserContent content, Stage won) =>
        content.unlocked || MetaIslandFeatureExtensions.GetIslandStageMetaId(content.province, content.island, content.level) <= won.Id;
}
