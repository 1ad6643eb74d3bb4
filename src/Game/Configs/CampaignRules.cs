/*
 * Walks the campaign stage by stage, then the tasks, the unlockable content and the advertisement
 * and perk settings, and reports what does not fit the campaign. Check drives this and leaves
 * single questions to CheckSquads, CheckReward and CheckStage. A stage is a tuple of province,
 * island and stage indexes from zero, compared from left to right, so tuple order is campaign
 * order. Findings go to the Place of the asset concerned; an asset without a Place is passed over
 * silently.
 */
using Engine;
using Game.Runtime.Data;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Configs;

/// <summary>Content rules across stages, unlocks and rewards: everything opens in time and can be owned.</summary>
static class CampaignRules
{
    public static void Check(RootConfig root)
    {
        var (campaign, content, ads) = (root.islandsBundleConfig, root.userContentConfig, root.adsConfig);
        (int, int, int)? last = null;
        // The indexes rise, so last ends at the final stage of the campaign. Without any stage it
        // stays null and equals no item's stage.
        for (var province = 0; province < campaign.provinces.Length; province++)
            for (var island = 0; island < campaign.provinces[province].islandData.Length; island++)
                for (var stage = 0; stage < campaign.provinces[province].islandData[island].islandStages.Length; stage++)
                {
                    var place = (province, island, stage);
                    last = place;
                    var config = campaign.provinces[province].islandData[island].islandStages[stage];
                    CheckSquads(config, content, place);
                    foreach (var reward in Enum.GetValues<IslandStageDifficulty>().SelectMany(config.RewardsAt))
                        CheckReward(root, reward, reward.gameItem.MetaId, nameof(reward.gameItem));
                }
        foreach (var reward in root.metaConfig.tasksConfig.tasks.SelectMany(static task => task.rewards))
            CheckReward(root, reward.reward, reward.reward.id, nameof(reward.reward.id));

        foreach (var item in content.All)
        {
            // Only an item that has yet to open needs a stage to open it.
            if (item.unlocked || item.disabled) continue;
            CheckStage(campaign, StageOf(item), item, nameof(item.level));
            if (StageOf(item) == last) item.Place?.Error("it would never open: behind the last stage nothing follows", nameof(item.level));
        }
        foreach (var item in (UserContent[])[content.squadsMenuSummon1, content.unitSwords, content.navigationMenuOption3, content.buildingMonasteryLevel1])
            if (!item.unlocked) item.Place?.Error("the first battle and the main screen need it from the start", nameof(item.unlocked));
        CheckStage(campaign, (ads.ProvinceId, ads.IslandId, ads.IslandStageId), ads, nameof(ads.IslandId));
        var perks = root.perkConfig;
        CheckStage(campaign, (perks.ProvinceId, perks.IslandId, perks.IslandStageId), perks, nameof(perks.IslandId));
    }

    /// <summary>A squad without an open slot could not be led.</summary>
    static void CheckSquads(IslandStageConfig stage, UserContentConfig content, (int, int, int) place)
    {
        UserContent[] slots = [content.squadsMenuSummon1, content.squadsMenuSummon2, content.squadsMenuSummon3, content.squadsMenuSummon4];
        // A slot opens behind its stage, so that stage must come strictly before this one: a slot
        // of stage 0.0.2 counts at 0.0.3, but not at 0.0.2 itself.
        var open = slots.Count(slot => !slot.disabled && (slot.unlocked || StageOf(slot).CompareTo(place) < 0));
        var squads = stage.squadsPreset.MasterySquads.Length;
        if (squads > open)
            stage.Place?.Error($"{squads} squads begin the battle, but only {open} slots are open by then", nameof(stage.squadsPreset));
    }

    static void CheckReward(RootConfig root, ConfigurationAsset reward, string id, string field)
    {
        // Mana lasts for one battle.
        if (id != "id_currency-mana" && LocalDataBase.DataTable[Table.Currency].ContainsKey(id)) return;
        if (!Array.Exists(root.consumablesBundleConfig.boosters, booster => booster.metaId == id))
            reward.Place?.Error($"expected a currency or a booster that players can own, found \"{id}\"", field);
    }

    static void CheckStage(IslandsBundleConfig campaign, (int Province, int Island, int Stage) wanted, ConfigurationAsset asker, string field)
    {
        // An index outside the list yields null here. Null does not match the empty-list test
        // below, so a missing province or island still reaches the error.
        var islands = campaign.provinces.ElementAtOrDefault(wanted.Province)?.islandData;
        var stages = islands?.ElementAtOrDefault(wanted.Island)?.islandStages;
        // An empty list could not be read; that is reported where it is read.
        if (campaign.provinces is [] || islands is [] || stages is []) return;
        // A missing list counts as length zero. With three stages, index 2 is the last that exists
        // and 3 is reported.
        if (wanted.Stage >= (stages?.Length ?? 0))
            asker.Place?.Error($"the campaign has no stage {wanted.Province}.{wanted.Island}.{wanted.Stage}", field);
    }

    static (int, int, int) StageOf(UserContent item) => (item.province, item.island, item.level);
}
