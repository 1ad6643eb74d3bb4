/*
 * Carries a purchase of a permanent upgrade through the meta entities. A request is checked
 * against the level on offer and the free coins, then the level becomes current, is saved and gets
 * an event flag. The systems after it react to that flag in turn: the offer moves on to the next
 * level, the stars are counted, and the swordsmen's promotions may become cheaper. They depend on
 * the order in UnitsDataSystems, because the price step reads the stars that the step before it
 * wrote.
 */
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>
/// Runs ahead of the purchase, so flags raised in one pass stay readable for the systems behind it
/// until the next pass.
/// </summary>
public sealed class UnitMetaUpgradeCleanupEventsSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
    [UnitMetaUpgradeCurrentStateEvent, UnitMetaUpgradeFollowingStateEvent]);

/// <summary>Buys a kind's next upgrade level if the coins suffice.</summary>
public sealed class UnitMetaUpgradeSetCurrentStateSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestSetCurrentUnitMetaUpgrade)
{
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;
    readonly IGroup<MetaEntity> unpaid = contexts.meta.AnyOf(RequestSpend, RequestWalletSpend);
    readonly IGroup<MetaEntity> offered = contexts.meta.AllOf(UnitMetaUpgrade, Id, UnitMetaId, UnitMetaUpgradePrice, UnitMetaUpgradeFollowingState);

    protected override void Serve(MetaEntity asked)
    {
        var request = asked.requestSetCurrentUnitMetaUpgrade;
        foreach (var level in offered)
        {
            // Only a level on offer can match, so a request for one that is already bought or lies
            // further ahead is dropped without a charge.
            if (level.unitMetaId.value != request.unitMetaId || level.id.value != request.upgradeId) continue;
            if (FreeCoins() >= level.unitMetaUpgradePrice.value) Sell(level, level.unitMetaUpgradePrice.value);
        }
    }

    /// <summary>The wallet pays a frame or more later, so coins that earlier purchases still owe do not count.</summary>
    long FreeCoins()
    {
        var coinsId = LocalDataBase.GetSoftCurrencyId();
        long coins = wallets.Find(coinsId)?.walletAmount.value ?? 0;
        foreach (var spend in unpaid)
        {
            // A debt comes in two shapes, each with its own id and amount. Only those in coins
            // count: with 100 in the wallet and 60 owed, 40 are free and a price of 50 is refused.
            var (id, amount) = spend.hasRequestSpend ? (spend.requestSpend.id, spend.requestSpend.amount) : (spend.walletId.value, spend.walletAmount.value);
            if (id == coinsId) coins -= amount;
        }
        return coins;
    }

    void Sell(MetaEntity level, int price)
    {
        StorageData.BeginTransaction();
        contexts.meta.CreateEntity().AddRequestSpend(LocalDataBase.GetSoftCurrencyId(), price);
        // Takes the level out of the offered group, so a second request for it finds nothing to
        // buy.
        level.isUnitMetaUpgradeFollowingState = false;
        level.isUnitMetaUpgradeCurrentState = true;
        level.isUnitMetaUpgradeCurrentStateEvent = true;
        // Saved under the slot, the same key that ApplyMetaUpgrade loads from at the next start.
        StorageData.UnitMetaUpgradeData.Save(level.index.value, level.id.value);
    }
}

/// <summary>After a purchase the new level takes the place of the old one, and the next is on offer.</summary>
public sealed class UnitMetaUpgradeSetFollowingStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> levels = contexts.meta.AllOf(UnitMetaUpgrade, Id, UnitMetaId);
    readonly IGroup<MetaEntity> bought = contexts.meta.AllOf(UnitMetaUpgrade, Id, UnitMetaId, UnitMetaUpgradeCurrentStateEvent);

    public void Execute()
    {
        foreach (var now in bought)
            foreach (var level in levels)
            {
                // Levels of other kinds and the bought level itself are left alone. Every other
                // level of the kind loses the current mark, so just one keeps it.
                if (level == now || level.unitMetaId.value != now.unitMetaId.value) continue;
                level.isUnitMetaUpgradeCurrentState = false;
                // After buying level 2, level 3 goes on offer. After the last level no id matches
                // and the kind has no further offer.
                if (level.id.value != now.id.value + 1) continue;
                level.isUnitMetaUpgradeFollowingState = true;
                level.isUnitMetaUpgradeFollowingStateEvent = true;
            }
    }
}

/// <summary>Counts a kind's stars anew after a purchase.</summary>
public sealed class SetUnitStarsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> units = contexts.meta.AllOf(Unit, UnitPlayer, MetaId);
    readonly IGroup<MetaEntity> starLevels = contexts.meta.AllOf(UnitMetaUpgrade, Id, UnitMetaId, UnitMetaUpgradeThresholdLevel);
    readonly IGroup<MetaEntity> bought = contexts.meta.AllOf(UnitMetaUpgrade, Id, UnitMetaId, UnitMetaUpgradeCurrentStateEvent);

    public void Execute()
    {
        foreach (var now in bought)
        {
            // Counted from the levels instead of adding one, by the same rule as in
            // ApplyMetaUpgrade. With thresholds at 2 and 5, buying level 4 gives two stars and
            // buying level 5 gives three.
            var stars = 1;
            foreach (var level in starLevels)
                if (level.unitMetaId.value == now.unitMetaId.value && level.id.value <= now.id.value) stars++;
            foreach (var unit in units)
                if (unit.metaId.value == now.unitMetaId.value) unit.ReplaceUnitStars(stars);
        }
    }
}

/// <summary>Makes the swordsmen's promotions cheaper: at the start if they have the stars already, else with the star that brings it.</summary>
public sealed class SwordsPassiveAbilityUpgradeManaCostSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> swordsmen = contexts.meta.AllOf(Unit, UnitPlayer, UnitSwordsman, MetaId);
    readonly IGroup<MetaEntity> tiers = contexts.meta.AllOf(UnitUpgrade, UnitMetaId, UnitHireCost);
    readonly IGroup<MetaEntity> starsBought = contexts.meta.AllOf(
        UnitMetaUpgrade, Id, UnitMetaId,
        UnitMetaUpgradeThresholdLevel, UnitMetaUpgradeCurrentStateEvent);
    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        if (starsBought.IsEmpty && bootstrapEnds.IsEmpty) return;
        foreach (var unit in swordsmen)
        {
            var missing = unit.passiveAbilityManaCostStars.value - unit.unitStars.value;
            // The price must drop once only. When the bootstrap ends, having enough stars will do.
            // Later the count must be exactly reached: if 3 are needed, going from 2 to 3 lowers
            // the prices, while going from 3 to 4 gives -1 and does nothing.
            if (!bootstrapEnds.IsEmpty ? missing <= 0 : missing == 0 && HasNewStar(unit)) LowerPrices(unit);
        }
    }

    /// <summary>
    /// Once the count is exactly reached, missing stays 0, so a star bought for another kind would
    /// lower these prices again without this check.
    /// </summary>
    bool HasNewStar(MetaEntity unit)
    {
        foreach (var level in starsBought)
            if (level.unitMetaId.value == unit.metaId.value) return true;
        return false;
    }

    void LowerPrices(MetaEntity unit)
    {
        // The modifier is added to the cost that stands, so it has to be negative to make a tier
        // cheaper, and each further call would shift the price again.
        foreach (var tier in tiers)
            if (tier.unitMetaId.value == unit.metaId.value) tier.unitHireCost.value += unit.manaCostPassiveAbilityModifier.value;
    }
}
