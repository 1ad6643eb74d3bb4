/*
 * Adds the mana cost modifier to the hire cost of the swordsmen's tier records. Execute picks the
 * occasion, HasNewStar ties a purchase to the unit's kind, and LowerPrices changes the costs.
 * Because the unit's current stars decide, SetUnitStarsSystem has to handle a purchase before this
 * system sees it.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Makes the swordsmen's promotions cheaper: at the start if they have the stars already, else with the star that brings it.</summary>
public sealed class SwordsPassiveAbilityUpgradeManaCostSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> swordsmen = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.Unit, MetaMatcher.UnitPlayer, MetaMatcher.UnitSwordsman, MetaMatcher.MetaId));
    readonly IGroup<MetaEntity> tiers = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.UnitUpgrade, MetaMatcher.UnitMetaId, MetaMatcher.UnitHireCost));
    readonly IGroup<MetaEntity> starsBought = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UnitMetaUpgrade, MetaMatcher.Id, MetaMatcher.UnitMetaId,
        MetaMatcher.UnitMetaUpgradeThresholdLevel, MetaMatcher.UnitMetaUpgradeCurrentStateEvent));
    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        if (starsBought.count == 0 && bootstrapEnds.count == 0) return;
        foreach (var unit in swordsmen.GetEntities())
        {
            var missing = unit.passiveAbilityManaCostStars.value - unit.unitStars.value;
            // With 3 stars required, a unit at 4 has -1 missing and qualifies only at the end of
            // bootstrap. HasNewStar keeps a star bought for another kind from lowering these
            // prices again.
            if (bootstrapEnds.count > 0 ? missing <= 0 : missing == 0 && HasNewStar(unit)) LowerPrices(unit);
        }
    }

    bool HasNewStar(MetaEntity unit)
    {
        foreach (var level in starsBought.GetEntities())
            if (level.unitMetaId.value == unit.metaId.value) return true;
        return false;
    }

    void LowerPrices(MetaEntity unit)
    {
        // The modifier is added, so it must be negative to save mana, and a second call would add
        // it again.
        foreach (var tier in tiers.GetEntities())
            if (tier.unitMetaId.value == unit.metaId.value) tier.unitHireCost.value += unit.manaCostPassiveAbilityModifier.value;
    }
}
