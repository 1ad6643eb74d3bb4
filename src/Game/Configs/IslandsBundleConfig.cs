using Engine;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Configs;

/// <summary>The campaign. Provinces, islands and stages are numbered by their places in these lists.</summary>
public sealed class IslandsBundleConfig : ConfigurationAsset
{
    [Count(1)] public ProvinceConfig[] provinces = [];

    /// <summary>Told after the last victory.</summary>
    public Ending? ending;

    /// <summary>A finished province opens the next one, which is told like all that opens; behind the last comes the ending.</summary>
    public IEnumerable<UserContent> News
    {
        get
        {
            for (var number = 1; number < provinces.Length; number++)
                yield return After(number - 1, $"province-{number + 1}", provinces[number].header, provinces[number].description, provinces[number].icon);
            if (ending != null) yield return After(provinces.Length - 1, nameof(ending), ending.header, ending.description, ending.icon);
        }
    }

    UserContent After(int province, string name, string header, string description, Sprite? icon) => new()
    {
        id = $"id_user-content_{name}",
        province = province,
        island = provinces[province].islandData.Length - 1,
        level = provinces[province].islandData[^1].islandStages.Length - 1,
        header = header,
        description = description,
        icon = icon,
    };

    public sealed class Ending
    {
        [Required] public string header = "";
        [Required] public string description = "";
        [Required] public Sprite icon = null!;
    }
}

public sealed class ProvinceConfig : ConfigurationAsset
{
    [Required] public string header = "";
    public string description = "";

    /// <summary>Shown when it opens.</summary>
    public Sprite? icon;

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
