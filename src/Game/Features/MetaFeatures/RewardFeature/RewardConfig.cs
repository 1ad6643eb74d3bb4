/*
 * Assets that describe a reward and name it by id. Task configs refer to the base type, and the
 * start-up of tasks copies only the id, with an amount, into reward entities.
 */
using System.Text.Json.Serialization;
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.RewardFeature;

/// <summary>What a task pays.</summary>
public abstract class RewardConfig : ConfigurationAsset
{
    public Sprite? icon;
    public string description = "";

    // Checked against the table of its kind.
    [JsonIgnore] public abstract string id { get; set; }
}

public sealed class RewardBoosterConfig : RewardConfig
{
    [Required, MetaId(Table.ConsumablesBooster)] public override string id { get; set; } = "";
}

public sealed class RewardCurrencyConfig : RewardConfig
{
    [Required, MetaId(Table.Currency)] public override string id { get; set; } = "";
}
