/*
 * Describes one stage of an island and answers what a battle there consists of at a given
 * difficulty. WavesAt, SquadsAt, ModifiersAt and RewardsAt each name the difficulties that differ
 * and let the rest fall through to the values of Normal. Validate puts the waves through
 * StageRules against the stage's map, in the form in which WavesAt hands them out.
 */
using Engine;
using Game.Runtime.IslandPackage;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Configs;

public sealed class IslandStageConfig : ConfigurationAsset, IValidated
{
    [Required] public string header = "";
    public string description = "";
    [Required] public IslandMapData islandMapData = null!;
    [Required] public SquadsPreset squadsPreset = null!;

    /// <summary>The waves whose count the menus show for all difficulties; by default those of Normal.</summary>
    public WaveData[] wavesData = [];

    /// <summary>At Normal and Legacy.</summary>
    [Required] public WavesPreset MasteryWaves = null!;

    /// <summary>At Hard.</summary>
    public WavesPreset TacticsWaves = new() { enemies = 1.25f };

    /// <summary>At Insane.</summary>
    public WavesPreset StrategyWaves = new() { enemies = 1.5f, delays = 0.9f };

    /// <summary>Defaults to the island's biome.</summary>
    public IslandBiomeConfig? biome;

    /// <summary>The island in battle; left out, it is built from the map.</summary>
    public Template? islandPrefab;

    public IslandStageDifficultyConfig? islandStageDifficultyConfig;
    public IslandStageRewardConfig? islandStageRewardConfig;

    public WaveData[] Waves => wavesData.Length > 0 ? wavesData : MasteryWaves.wavesData;

    /// <summary>
    /// The presets of Hard and Insane are given the waves of Normal to work from, so a change to
    /// MasteryWaves can alter these difficulties too.
    /// </summary>
    public WaveData[] WavesAt(IslandStageDifficulty difficulty) => difficulty switch
    {
        IslandStageDifficulty.Hard => TacticsWaves.Of(MasteryWaves.wavesData),
        IslandStageDifficulty.Insane => StrategyWaves.Of(MasteryWaves.wavesData),
        _ => MasteryWaves.wavesData,
    };

    /// <summary>
    /// Insane begins without any squad. Legacy takes the default branch and gets the squads of
    /// Normal.
    /// </summary>
    public InitialSquad[] SquadsAt(IslandStageDifficulty difficulty) => difficulty switch
    {
        IslandStageDifficulty.Hard => squadsPreset.TacticsSquads,
        IslandStageDifficulty.Insane => [],
        _ => squadsPreset.MasterySquads,
    };

    /// <summary>
    /// A stage without this configuration has no modifiers: the null passes through and becomes an
    /// empty list.
    /// </summary>
    public IslandStageDifficultyModifierData[] ModifiersAt(IslandStageDifficulty difficulty) => (difficulty switch
    {
        IslandStageDifficulty.Hard => islandStageDifficultyConfig?.hard,
        IslandStageDifficulty.Insane => islandStageDifficultyConfig?.insane,
        _ => islandStageDifficultyConfig?.normal,
    })?.modifiers ?? [];

    /// <summary>
    /// Unlike the other lookups, this one has a branch for Legacy, which pays from its own section.
    /// </summary>
    public IslandStageRewardData[] RewardsAt(IslandStageDifficulty difficulty) => (difficulty switch
    {
        IslandStageDifficulty.Hard => islandStageRewardConfig?.hard,
        IslandStageDifficulty.Insane => islandStageRewardConfig?.insane,
        IslandStageDifficulty.Legacy => islandStageRewardConfig?.legacy,
        _ => islandStageRewardConfig?.normal,
    })?.rewards ?? [];

    public void Validate(AssetReport report)
    {
        // Normal goes first, as its result decides whether the other two are worth checking.
        var isNormalRight = Check(IslandStageDifficulty.Normal, nameof(MasteryWaves));
        // A difficulty without waves of its own would repeat the findings of Normal.
        if (isNormalRight || TacticsWaves.wavesData.Length > 0) Check(IslandStageDifficulty.Hard, nameof(TacticsWaves));
        if (isNormalRight || StrategyWaves.wavesData.Length > 0) Check(IslandStageDifficulty.Insane, nameof(StrategyWaves));
        var normal = MasteryWaves.wavesData.Length;
        // An empty wavesData passes, since Waves then is the list of Normal. Four entries against
        // five waves at Normal are reported.
        report.Expect(Waves.Length == normal, $"the menus would show {Waves.Length} waves, but Normal has {normal}", nameof(wavesData));

        bool Check(IslandStageDifficulty difficulty, string field)
        {
            var isRight = true;
            foreach (var (problem, wave) in StageRules.CheckWaves(WavesAt(difficulty), islandMapData))
            {
                isRight = false;
                // A wave with a Place gets the problem at its own position; otherwise it is
                // reported on the stage, at the field of the preset.
                if (wave?.Place is { } place) place.Error(problem);
                else report.Error(problem, field);
            }
            return isRight;
        }
    }
}
