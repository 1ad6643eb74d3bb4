/*
 * Handles requests to buy a unit upgrade level. A request is matched by unit kind and level id
 * against the levels on offer, and a sale raises a spend request, moves the level from following
 * to current and saves it. UnitMetaUpgradeSetFollowingStateSystem then reacts to the event flag
 * set here.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Sells a kind's next upgrade level, and no other, to whoever has the coins.</summary>
public sealed class UnitMetaUpgradeSetCurrentStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestSetCurrentUnitMetaUpgrade);
    readonly IGroup<MetaEntity> wallets = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Wallet, MetaMatcher.MetaId, MetaMatcher.WalletAmount));
    readonly IGroup<MetaEntity> offered = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.UnitMetaUpgrade, MetaMatcher.Id, MetaMatcher.UnitMetaId, MetaMatcher.UnitMetaUpgradePrice, MetaMatcher.UnitMetaUpgradeFollowingState));

    public void Execute()
    {
        if (requests.count == 0) return;
        // The wallet pays in the next frame; until then the coins are counted here.
        var coins = wallets.Find(LocalDataBase.GetSoftCurrencyId())?.walletAmount.value ?? 0;
        foreach (var asked in requests.GetEntities())
        {
            var request = asked.requestSetCurrentUnitMetaUpgrade;
            // The group is read again for each request: a level just sold has lost its following
            // flag, so a second request for it finds nothing.
            foreach (var level in offered.GetEntities())
            {
                if (level.unitMetaId.value != request.unitMetaId || level.id.value != request.upgradeId) continue;
                var price = level.unitMetaUpgradePrice.value;
                // With 100 coins and prices of 60 and 50, the first sale leaves 40 and the second
                // request is refused.
                if (coins < price) continue;
                coins -= price;
                Sell(level, price);
            }
            // The request goes whether or not it led to a sale, so a refused one is not retried.
            asked.Destroy();
        }
    }

    void Sell(MetaEntity level, int price)
    {
        contexts.meta.CreateEntity().AddRequestSpend(LocalDataBase.GetSoftCurrencyId(), price);
        level.isUnitMetaUpgradeFollowingState = false;
        level.isUnitMetaUpgradeCurrentState = true;
        level.isUnitMetaUpgradeCurrentStateEvent = true;
        StorageData.UnitMetaUpgradeData.Save(level.index.value, level.id.value);
    }
}
