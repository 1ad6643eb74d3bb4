namespace Game.Runtime.Configs;

/// <summary>What unlocks and stages have to keep between them, so that everything opens in time.</summary>
static class CampaignRules
{
    public static void Check(IslandsBundleConfig campaign, UserContentConfig content)
    {
        (int, int, int) last = default;
        for (var province = 0; province < campaign.provinces.Length; province++)
            for (var island = 0; island < campaign.provinces[province].islandData.Length; island++)
                for (var stage = 0; stage < campaign.provinces[province].islandData[island].islandStages.Length; stage++)
                {
                    last = (province, island, stage);
                    CheckSquads(campaign.provinces[province].islandData[island].islandStages[stage], content, last);
                }

        foreach (var item in content.All)
        {
            if (item.unlocked || item.disabled) continue;
            if (!Exists(campaign, item)) item.Place?.Error($"the campaign has no stage {item.province}.{item.island}.{item.level}", nameof(item.level));
            else if (StageOf(item) == last) item.Place?.Error("it would never open: behind the last stage nothing follows", nameof(item.level));
        }
        foreach (var item in (UserContent[])[content.squadsMenuSummon1, content.unitSwords, content.navigationMenuOption3, content.buildingMonasteryLevel1])
            if (!item.unlocked) item.Place?.Error("the first battle and the main screen need it from the start", nameof(item.unlocked));
    }

    /// <summary>A squad without an open slot could not be led.</summary>
    static void CheckSquads(IslandStageConfig stage, UserContentConfig content, (int, int, int) place)
    {
        UserContent[] slots = [content.squadsMenuSummon1, content.squadsMenuSummon2, content.squadsMenuSummon3, content.squadsMenuSummon4];
        var open = slots.Count(slot => !slot.disabled && (slot.unlocked || StageOf(slot).CompareTo(place) < 0));
        if (stage.squadsPreset.MasterySquads.Length > open)
            stage.Place?.Error($"{stage.squadsPreset.MasterySquads.Length} squads begin the battle, but only {open} slots are open by then", nameof(stage.squadsPreset));
    }

    static (int, int, int) StageOf(UserContent item) => (item.province, item.island, item.level);

    static bool Exists(IslandsBundleConfig campaign, UserContent item) =>
        item.province < campaign.provinces.Length
        && item.island < campaign.provinces[item.province].islandData.Length
        && item.level < campaign.provinces[item.province].islandData[item.island].islandStages.Length;
}
