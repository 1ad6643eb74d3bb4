/*
 * Packs province, island and stage numbers into one integer key and translates between the state
 * flags of a stage and a single number. The key ties a stage to its difficulties, modifiers and
 * rewards, and BelongsTo compares it. The other helpers change lock and selection flags together
 * with the event flags that announce them, and CountProgress sums up a province from its stages.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

public static class MetaIslandFeatureExtensions
{
    public const int MinIslandStageMetaId = 100000;

    /// <summary>
    /// Province 2, island 3, stage 4 gives 100000 + 20000 + 300 + 4 = 120304. Island and stage have
    /// two digits each, so both must stay within 0 to 99, or two stages could share a key.
    /// </summary>
    public static int GetIslandStageMetaId(int province, int island, int stage) => MinIslandStageMetaId + province * 10000 + island * 100 + stage;

    /// <summary>
    /// Cuts off the province, then the stage: 120304 % 10000 is 304, and 304 / 100 is 3.
    /// </summary>
    public static int GetIslandId(int stageMetaId) => stageMetaId % 10000 / 100;

    /// <summary>From the stage's own numbers.</summary>
    public static void CreateIslandStageMetaId(this MetaEntity stage) =>
        stage.CreateIslandStageMetaId(stage.islandProvinceId.value, stage.islandId.value, stage.id.value);

    public static void CreateIslandStageMetaId(this MetaEntity entity, int province, int island, int stage) =>
        entity.ReplaceIslandStageMetaId(GetIslandStageMetaId(province, island, stage));

    /// <summary>-1 for a locked stage, otherwise the number of difficulties won; optionally after one more victory.</summary>
    public static int ConvertIslandDifficultToInt(this MetaEntity stage, bool isNext = false)
    {
        var step = isNext ? 1 : 0;
        // The highest state is tested first because a won stage keeps its unlocked flag too. With
        // isNext, locked gives 0, unlocked 1, normal 2 and hard 3, while insane stays at 3 and
        // grind at 4.
        return stage.isIslandGrindState ? 4
            : stage.isIslandInsaneState ? 3
            : stage.isIslandHardState ? 2 + step
            : stage.isIslandNormalState ? 1 + step
            : stage.isIslandUnlockedState ? step
            : step - 1;
    }

    public static void ConvertIslandDifficultToComponent(this MetaEntity stage, int state)
    {
        // Each state flag is rewritten from the one number, so nothing of the former state
        // remains: 2 leaves unlocked and hard set and clears locked, normal, insane and grind.
        stage.isIslandLockedState = stage.isIslandLockedStateEvent = state < 0;
        stage.isIslandUnlockedState = stage.isIslandUnlockedStateEvent = state >= 0;
        stage.isIslandNormalState = stage.isIslandNormalStateEvent = state == 1;
        stage.isIslandHardState = stage.isIslandHardStateEvent = state == 2;
        stage.isIslandInsaneState = stage.isIslandInsaneStateEvent = state == 3;
        stage.isIslandGrindState = state == 4;
    }

    /// <summary>As the reports name it.</summary>
    public static string ConvertIslandDifficultToString(this MetaEntity stage) =>
        stage.isIslandGrindState ? "legacy"
        : stage.isIslandInsaneState ? "insane"
        : stage.isIslandHardState ? "hard"
        : stage.isIslandNormalState ? "normal"
        : stage.isIslandHeadState ? "head"
        : "locked";

    internal static void Unlock(this MetaEntity entity)
    {
        entity.isIslandLockedState = false;
        entity.isIslandUnlockedState = true;
        entity.isIslandUnlockedStateEvent = true;
    }

    internal static void Select(this MetaEntity entity) => entity.isSelected = entity.isSelectedEvent = true;

    internal static void Deselect(this MetaEntity entity)
    {
        entity.isSelected = false;
        entity.isDeselectedEvent = true;
    }

    internal static bool IsInIsland(this MetaEntity entity, int province, int island) =>
        entity.islandProvinceId.value == province && entity.islandId.value == island;

    /// <summary>A modifier or a reward of this difficulty.</summary>
    internal static bool BelongsTo(this MetaEntity part, MetaEntity difficulty) =>
        difficulty.hasIslandStageMetaId && part.islandStageMetaId.value == difficulty.islandStageMetaId.value
        && part.islandStageDifficultyId.value == difficulty.id.value;

    internal static void CountProgress(this IGroup<MetaEntity> stages, MetaEntity province)
    {
        int completed = 0, total = 0;
        foreach (var stage in stages)
        {
            if (stage.islandProvinceId.value != province.id.value) continue;
            total++;
            // An open stage without a victory gives 0 and counts only towards the total.
            if (stage.ConvertIslandDifficultToInt() >= 1) completed++;
        }
        province.ReplaceIslandProvinceProgress(completed, total);
    }
}
