using Engine;
using GameMonetization.Runtime;

namespace Game.Runtime.Configs;

/// <summary>The advertisement after a battle.</summary>
public sealed class AdsConfig : ConfigurationAsset
{
    public bool AdsEnabled = true;

    /// <summary>Seconds between two advertisements.</summary>
    [Range(0)] public float AdsTimer = 1;
    [Required, PlacementId] public string GameEndAdsType = "";

    // No advertisement is shown before this stage is reached.
    public int ProvinceId;
    public int IslandId;
    public int IslandStageId;
}
