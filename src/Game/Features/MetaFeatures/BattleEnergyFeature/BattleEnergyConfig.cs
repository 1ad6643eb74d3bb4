using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.BattleEnergyFeature;

public sealed class BattleEnergyConfig : ConfigurationAsset
{
    [Required, MetaId(Table.Currency)] public string id = "";
    [Range(1)] public int limit = 5;

    /// <summary>Seconds until one energy comes back.</summary>
    [Range(1)] public int recoveryTime = 10;

    // What the purchase popup offers.
    public string placementId = "";
    public Price price;
    public int quantity;
}
