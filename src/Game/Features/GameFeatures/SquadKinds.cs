using static MetaMatcher;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>What the catalogue says about the kind of a squad's unit. Passive abilities ask it whenever they act.</summary>
public sealed class SquadKinds(MetaContext meta)
{
    readonly IGroup<MetaEntity> kinds = meta.AllOf(Unit, UnitPlayer, MetaId);
    readonly IGroup<MetaEntity> tiers = meta.AllOf(UnitUpgrade, UnitMetaId, UnitTier);
    readonly IGroup<MetaEntity> boughtUpgrades = meta.AllOf(UnitMetaUpgrade, UnitMetaId, UnitMetaUpgradeCurrentState);

    public MetaEntity Of(GameEntity unit) =>
        kinds.Find(unit.metaId.value) ?? throw new InvalidOperationException($"The catalogue has no squad \"{unit.metaId.value}\"");

    /// <summary>The record with the values of the unit's tier; at the first tier that of the kind.</summary>
    public MetaEntity TierOf(GameEntity unit)
    {
        foreach (var tier in tiers)
            if (tier.unitTier.value == unit.unitTier.value && tier.unitMetaId.value == unit.metaId.value) return tier;
        return Of(unit);
    }

    /// <summary>Some abilities need a bought upgrade beside their stars.</summary>
    public bool IsUpgraded(GameEntity unit)
    {
        foreach (var upgrade in boughtUpgrades)
            if (upgrade.unitMetaId.value == unit.metaId.value) return true;
        return false;
    }
}
