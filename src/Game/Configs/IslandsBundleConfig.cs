using Engine;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Configs;

/// <summary>The campaign. Provinces, islands and stages are numbered by their places in these lists.</summary>
public sealed class IslandsBundleConfig : ConfigurationAsset
{
    [Count(1)] public ProvinceConfig[] provinces = [];
}

public sealed class ProvinceConfig : ConfigurationAsset
{
    [Required] public string header = "";
    public string description = "";

    /// <summary>The limit comes from the digits of a stage's id.</summary>
    [Count(1, 100)] public IslandData[] islandData = [];

    public sealed class IslandData : IValidated
    {
        [Required] public string header = "";
        public string description = "";

        /// <summary>Islands that share a biome look alike.</summary>
        [Required] public IslandBiomeConfig biome = null!;

        /// <summary>The island on the island map; left out, it is built from the first stage's map.</summary>
        public Template<MetaIslandView>? metaIslandPrefab;

        /// <summary>The stars shown beside a locked island; left out, the number of stages before it.</summary>
        public int? unlockCost;

        [Count(1, 100)] public IslandStageConfig[] islandStages = [];

        public void Validate(AssetReport report)
        {
            var map = islandStages[0].islandMapData;
            for (var stage = 1; stage <= islandStages.Length; stage++)
                report.Expect(map.banners.Contains(stage), $"the island {map.name} has no place for the banner of stage {stage}", nameof(islandStages));
        }
    }
}
