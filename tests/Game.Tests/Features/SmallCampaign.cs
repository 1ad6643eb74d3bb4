/*
 * Builds a small, predictable campaign and puts it in place of the one in a RootConfig. PutInto
 * makes one province per argument, each island repeats one stage, and the helpers at the end fill
 * in squads, waves, modifiers and rewards. Biomes and modifier definitions are loaded while it
 * builds, so Assets.Current must be ready before the call.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features;

/// <summary>
/// A campaign of the tests' own, so that whoever tunes or extends the real one breaks none of them. Every island has three stages,
/// all alike. Odd islands have harder enemies and another biome. Only the very first victory unlocks anything.
/// </summary>
static class SmallCampaign
{
    public const int StagesPerIsland = 3;

    const string Coins = "id_currency-coins", Pearls = "id_currency-pearls";

    /// <summary>
    /// Both halves have six rows of five cells, with the dots in the same places. Keep them in step
    /// when editing.
    /// </summary>
    const string Island = """
        .  0a 0  0  .  | . 1 1 1 .
        0  0  0M 0  0  | 1 1 1 1 1
        0  0  0  0  0c | 1 1 1 1 1
        0  0  0  0  0  | 1 1 1 1 1
        .  0b 0  0  .  | . 1 1 1 .
        .  0  0  0  .  | . 2 3 4 .
        """;

    /// <param name="islands">How many there are in each province.</param>
    public static void PutInto(RootConfig root, params int[] islands)
    {
        // Select also passes the index, which becomes the province number: PutInto(root, 2, 1)
        // gives province 0 two islands and province 1 one.
        root.islandsBundleConfig = new() { provinces = [.. islands.Select(Province)] };
        foreach (var item in root.userContentConfig.All) (item.province, item.island, item.level) = (0, 0, 0);
    }

    /// <summary>
    /// Repeat puts the same stage object into the island three times, so a test that changes one
    /// stage changes its neighbours too.
    /// </summary>
    static ProvinceConfig Province(int islands, int number) => new()
    {
        header = $"Province {number}",
        islandData =
        [
            .. Enumerable.Range(0, islands).Select(island => new ProvinceConfig.IslandData
            {
                header = $"Isle {number}.{island}",
                biome = Assets.Current.Load<IslandBiomeConfig>(island % 2 == 0 ? "biomes/golden" : "biomes/autumn"),
                islandStages = [.. Enumerable.Repeat(Stage(isHard: island % 2 == 1), StagesPerIsland)],
            }),
        ],
    };

    /// <summary>
    /// Even islands have null for the difficulty config, while odd ones get modifiers for normal
    /// and insane.
    /// </summary>
    static IslandStageConfig Stage(bool isHard) => new()
    {
        header = "Stage",
        islandMapData = IslandMapReader.Read("small", "test", Island),
        squadsPreset = new() { MasterySquads = [Squad("swords", 1), Squad("bows", 1)], TacticsSquads = [Squad("swords", 2), Squad("bows", 2)] },
        MasteryWaves = new() { wavesData = [Wave(2, 4), Wave(3, 4), Wave(4, 8)] },
        islandStageDifficultyConfig = !isHard ? null : new()
        {
            normal = new() { modifiers = [Modifier("EnemyUnitsHealthIncrease", 45), Modifier("EnemyUnitsDamageIncrease", 25)] },
            insane = new() { modifiers = [Modifier("ManaStartingAmountAndLimit", 16, 16)] },
        },
        islandStageRewardConfig = new()
        {
            normal = new() { rewards = [Reward(Coins, 60)] },
            hard = new() { rewards = [Reward(Coins, 90)] },
            insane = new() { rewards = [Reward(Coins, 120), Reward(Pearls, 5)] },
            legacy = new() { rewards = [Reward(Coins, 15)] },
        },
    };

    static InitialSquad Squad(string kind, int level) => new() { squadType = $"id_unit_player_{kind}", squadLevel = level };

    /// <summary>
    /// The first argument is the chunk's number, not a count of chunks: Wave(4, 8) is one chunk
    /// with number 4 and 8 enemies.
    /// </summary>
    static WaveData Wave(int chunk, int swordsmen) =>
        new() { delay = 10, chunks = [new() { number = chunk, enemies = [new() { id = "id_unit_enemy_sword", count = swordsmen }] }] };

    /// <summary>
    /// How many values to pass depends on the definition: the health increase gets one here, the
    /// mana modifier two.
    /// </summary>
    static IslandStageDifficultyModifierData Modifier(string name, params float[] values) =>
        new() { modifier = new() { definition = Assets.Current.Load<ModifierDefinition>($"modifiers/{name}"), values = values } };

    static IslandStageRewardData Reward(string currency, int amount) =>
        new() { gameItem = new() { type = GameItemData.Type.Currency, currencyId = currency }, amount = amount };
}
