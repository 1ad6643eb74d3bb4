/*
 * Walks the configuration from provinces through islands and stages to difficulties, creating a
 * meta entity at each step, and others for biomes, modifiers and rewards. The entities are tied
 * together by numbers, not references: a child carries copies of its parents' ids. The table of
 * biomes and the running count of stages are shared by the whole walk, so a second Build on the
 * same instance would go on from where the first stopped.
 */
using System.Globalization;
using System.Numerics;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>Turns the configuration of the campaign into entities, all of them locked.</summary>
sealed class CampaignBuilder(MetaContext context, IslandsGearView gear)
{
    /// <summary>
    /// The id already given to each biome configuration; the number of entries is the next free id.
    /// </summary>
    readonly Dictionary<IslandBiomeConfig, int> biomes = [];
    /// <summary>
    /// Stages built so far in the whole campaign, not just in the current island.
    /// </summary>
    int stages;

    public void Build(IslandsBundleConfig config)
    {
        for (var province = 0; province < config.provinces.Length; province++)
        {
            var islands = config.provinces[province].islandData;
            var entity = context.CreateEntity();
            entity.AddId(province);
            entity.AddIslandProvince(config.provinces[province].header, config.provinces[province].description);
            entity.isIslandLockedState = entity.isIslandLockedStateEvent = true;
            MarkPlace(entity, province, config.provinces.Length);
            for (var island = 0; island < islands.Length; island++) BuildIsland(islands, province, island);
        }
    }

    /// <summary>
    /// A list with a single entry gets both marks.
    /// </summary>
    static void MarkPlace(MetaEntity entity, int index, int count)
    {
        entity.isIslandIndexFirst = index == 0;
        entity.isIslandIndexLast = index == count - 1;
    }

    void BuildIsland(ProvinceConfig.IslandData[] islands, int province, int island)
    {
        var config = islands[island];
        // An island needs at least one stage, or this index fails. The first stage's map stands
        // for the whole island in its template, height, grid and bounds.
        var map = config.islandStages[0].islandMapData;
        var entity = context.CreateEntity();
        entity.AddId(island);
        entity.AddIslandProvinceId(province);
        entity.AddIsland(config.header, config.description);
        entity.AddIslandBiomeId(BuildBiome(config.biome));
        entity.isIslandLockedState = entity.isIslandLockedStateEvent = true;
        MarkPlace(entity, island, islands.Length);
        entity.AddIslandMetaPrefab(config.metaIslandPrefab ?? gear.IslandTemplateOf(map, config.biome));
        // Has to run before this island's stages are built: the default cost is the number of
        // stages in all islands before it. After two islands of 5 stages each, the third costs 10,
        // and the very first costs 0.
        entity.AddIslandUnlockCost(config.unlockCost ?? stages);
        entity.AddIslandFullHeight(Math.Max(map.height, config.biome.MapHeight));
        entity.AddIslandMapData(map.width, map.height, map.length, map.heights, map.banners);
        for (var stage = 0; stage < config.islandStages.Length; stage++) BuildStage(config, province, island, stage);
        // Reads the map data back from the entity, so it must follow AddIslandMapData.
        AddBounds(entity);
    }

    /// <summary>The land's extent, from the middles of its cells; the middle of the grid always counts as land.</summary>
    static void AddBounds(MetaEntity island)
    {
        var map = island.islandMapData;
        Vector3 min = default, max = default;
        for (var cell = 0; cell < map.heights.Length; cell++)
        {
            // A height of 0 means there is no land in the cell.
            if (map.heights[cell] == 0) continue;
            // Flattened to Y = 0, so that the height of the land does not shift the center.
            var at = map.TopOf(cell) with { Y = 0 };
            (min, max) = (Vector3.Min(min, at), Vector3.Max(max, at));
        }
        // Land whose cell middles run from -2 to 6 on X gets a center of 2, an offset of -2 and a
        // width of 8.
        var center = (min + max) / 2;
        island.AddIslandMapBoundsData(center, -center, max.X - min.X, max.Z - min.Z);
    }

    int BuildBiome(IslandBiomeConfig biome)
    {
        // Islands with the same biome configuration share one biome entity.
        if (biomes.TryGetValue(biome, out var known)) return known;
        // Count is read before the new entry goes in, so ids run 0, 1, 2 and so on.
        var id = biomes[biome] = biomes.Count;
        var entity = context.CreateEntity();
        entity.AddIslandBiome(biome);
        entity.AddIslandBiomeMaterials(gear.MaterialsOf(biome));
        entity.AddId(id);
        return id;
    }

    void BuildStage(ProvinceConfig.IslandData island, int provinceId, int islandId, int stageId)
    {
        var config = island.islandStages[stageId];
        // A stage may override its island's biome; this affects its template and start time, not
        // the island's biome id.
        var biome = config.biome ?? island.biome;
        var entity = context.CreateEntity();
        // Index runs on through the whole campaign, while Id starts again at 0 on each island.
        entity.AddIndex(stages++);
        entity.AddId(stageId);
        entity.AddIslandId(islandId);
        entity.AddIslandProvinceId(provinceId);
        // Must come before the parts are made, since CreatePart copies this id. By its component's
        // formula, province 1, island 2, stage 3 gives 110203.
        entity.CreateIslandStageMetaId();
        entity.AddIslandStage(config.header, config.description, config.islandMapData, config.Waves);
        entity.isIslandLockedState = true;
        MarkPlace(entity, stageId, island.islandStages.Length);
        entity.AddIslandGamePrefab(config.islandPrefab ?? new IslandTemplate(config.islandMapData, biome));

        // The enum's number becomes the difficulty's Id, which also picks its slot in the saved
        // waves and stars, so renumbering the enum would mix up existing records.
        foreach (var difficulty in Enum.GetValues<IslandStageDifficulty>())
        {
            var made = CreatePart(entity);
            made.isIslandStageDifficulty = true;
            made.AddId((int)difficulty);
            made.AddIslandStageDifficultyName(difficulty.ToString());
            made.AddIslandStageMaxReachedWave(0);
            made.AddIslandStageCompleteStars(0);
            made.AddIslandStageTotalWaves(config.Waves.Length);
            made.AddIslandStageDifficultyWavesData(config.WavesAt(difficulty));
            made.AddIslandStartSimulationTime(biome.ChunksConfig.StartSimulationTime);
            made.AddIslandStageDifficultySquadsPresetData(config.SquadsAt(difficulty));
            made.isIslandLockedState = true;
            BuildModifiers(entity, difficulty, config.ModifiersAt(difficulty));
            BuildRewards(entity, difficulty, config.RewardsAt(difficulty));
        }
    }

    /// <summary>
    /// Starts an entity that belongs to a stage by copying the stage's four ids, which must all be
    /// set by then. The caller adds the part's own Id or Index.
    /// </summary>
    MetaEntity CreatePart(MetaEntity stage)
    {
        var part = context.CreateEntity();
        part.AddIslandProvinceId(stage.islandProvinceId.value);
        part.AddIslandId(stage.islandId.value);
        part.AddIslandStageId(stage.id.value);
        part.AddIslandStageMetaId(stage.islandStageMetaId.value);
        return part;
    }

    void BuildModifiers(MetaEntity stage, IslandStageDifficulty difficulty, IslandStageDifficultyModifierData[] modifiers)
    {
        for (var i = 0; i < modifiers.Length; i++)
        {
            var (data, definition, values) = (modifiers[i], modifiers[i].modifier.definition, modifiers[i].modifier.values);
            var entity = CreatePart(stage);
            entity.isIslandStageDifficultyModifier = entity.isIslandStageDifficultyModifierVisibleInUi = true;
            entity.AddIndex(i);
            entity.AddIslandStageDifficultyId((int)difficulty);
            entity.AddIslandStageDifficultyModifierIcon(data.icon ?? definition.icon);
            // A label of its own wins; otherwise one is put together from the first value, so 1.5
            // between "+" and "%" reads "+1.5%". In that case the modifier needs at least one
            // value. The invariant culture keeps the decimal point the same in every locale.
            entity.AddIslandStageDifficultyModifierLabel(data.label.Length > 0
                ? data.label
                : definition.labelPrefix + values[0].ToString(CultureInfo.InvariantCulture) + definition.labelSuffix);
            entity.AddIslandStageDifficultyModifierTooltip(data.tooltip.Length > 0 ? data.tooltip : definition.description);
            entity.AddIslandStageDifficultyModifierId(definition.id);
            // Copied, so that a change to the entity's array does not reach the configuration.
            entity.AddIslandStageDifficultyModifierParameters([.. values]);
        }
    }

    void BuildRewards(MetaEntity stage, IslandStageDifficulty difficulty, IslandStageRewardData[] rewards)
    {
        for (var i = 0; i < rewards.Length; i++)
        {
            var id = rewards[i].gameItem.MetaId;
            var entity = CreatePart(stage);
            entity.isIslandStageDifficultyReward = true;
            // Keeps the configured order, as entities in a group have no position of their own.
            entity.AddIndex(i);
            entity.AddIslandStageDifficultyId((int)difficulty);
            entity.AddIslandStageDifficultyRewardId(id);
            entity.AddIslandStageDifficultyRewardIcon(RootConfig.Instance.gameItemDataBaseConfig.GetIcon(id));
            entity.AddIslandStageDifficultyRewardCount(rewards[i].amount);
        }
    }
}
