/*
 * Carries a store purchase from the request to the goods. One of four systems, chosen by cost type
 * and free state, takes the request and starts the payment; a free item skips the wait. The
 * response systems turn answers into marks on the item through Settle, and PurchaseSystem grants
 * whatever is marked as paid. Waiting is kept on the item entity for advertisements and currency,
 * whereas real-money answers are matched by product id.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

// Only the selected item can be bought. Its answer reaches it whether or not it is still selected then.

/// <summary>Takes the purchase requests for items that are paid for in one way, and leaves the others.</summary>
public abstract class ProductPurchaseSystem(Contexts contexts, Matcher<UiEntity> costType, bool whileFree = false) : IExecuteSystem
{
    readonly IGroup<UiEntity> requests = contexts.ui.AllOf(RequestStoreMenuItemPurchase);
    /// <summary>
    /// An item that still waits for an advertisement or a spend is left out, as is a purchased one.
    /// A further request for it finds no taker and is dropped by the cleanup.
    /// </summary>
    readonly IGroup<UiEntity> items = contexts.ui.GetGroup(
        AllOf(StoreMenuItem, Selected, costType).NoneOf(AwaitedSpend, AwaitedAdvertisement, StoreMenuPurchasedState));

    protected Contexts Contexts => contexts;

    public void Execute()
    {
        foreach (var request in requests)
        {
            var item = items.FindByStoreId(request.requestStoreMenuItemPurchase.storeMenuItemMetaId);
            // A request that does not fit is left for the next system. An item for currency in its
            // free state is passed over by CurrencyProductPurchaseSystem and taken by
            // FreeProductPurchaseSystem, so the two never both take it.
            if (item == null || item.isStoreMenuFreeState != whileFree) continue;
            request.Destroy();
            // From here on the mark speaks for this purchase alone. UpdateTimersSystem sets it
            // again if the offer is restocked while the answer is awaited.
            item.isStoreMenuOfferRenewed = false;
            Pay(item);
        }
    }

    protected abstract void Pay(UiEntity item);
}

public sealed class PaidProductPurchaseSystem(Contexts contexts) : ProductPurchaseSystem(contexts, StoreMenuCostTypePaid)
{
    /// <summary>
    /// Leaves no waiting mark on the item. The answer comes back on a monetization entity and finds
    /// the item by this product id.
    /// </summary>
    protected override void Pay(UiEntity item) => Contexts.monetization.CreateEntity().AddRequestMonetizationStorePurchase(item.storeMenuCost.id);
}

public sealed class AdsProductPurchaseSystem(Contexts contexts) : ProductPurchaseSystem(contexts, StoreMenuCostTypeAds)
{
    protected override void Pay(UiEntity item) => item.WatchAdvertisement(Contexts, item.storeMenuCost.id);
}

public sealed class CurrencyProductPurchaseSystem(Contexts contexts) : ProductPurchaseSystem(contexts, StoreMenuCostTypeCurrency)
{
    protected override void Pay(UiEntity item) => item.Spend(Contexts, item.storeMenuCost.id, item.storeMenuCost.price);
}

public sealed class FreeProductPurchaseSystem(Contexts contexts) : ProductPurchaseSystem(contexts, StoreMenuCostTypeFree, whileFree: true)
{
    /// <summary>
    /// There is no answer to wait for, so the item goes directly to PurchaseSystem, which runs
    /// later in the frame.
    /// </summary>
    protected override void Pay(UiEntity item) => item.isRequestSelfStoreMenuItemPurchaseSuccessful = true;
}

/// <summary>Drops the requests that no way of paying has taken.</summary>
public sealed class RequestPurchaseCleanupSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestStoreMenuItemPurchase)
{
    /// <summary>
    /// Empty because the base class disposes of the request once it has been served.
    /// </summary>
    protected override void Serve(UiEntity request) { }
}

/// <summary>Goes by the product's id alone: a payment of an earlier run arrives without any request.</summary>
public sealed class PaidProductPurchaseResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem, StoreMenuCostTypePaid);
    readonly IGroup<MonetizationEntity> answered = contexts.monetization.AnyOf(
        MonetizationMatcher.MonetizationStoreProductPurchasedStateEvent, MonetizationMatcher.MonetizationStoreProductPurchaseFailedEvent);

    public void Execute()
    {
        foreach (var product in answered)
        {
            // An answer for a product that no item sells is passed over before the granted mark is
            // touched, so it is not reported as granted.
            if (items.FindByCost(product.monetizationStoreProduct.value) is not { } item) continue;
            var isPaid = product.isMonetizationStoreProductPurchasedStateEvent;
            item.Settle(isPaid ? PaymentAnswer.Paid : PaymentAnswer.Refused);
            product.isMonetizationStoreProductGranted = isPaid;
        }
    }
}

public sealed class PaidProductRestoreResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem, StoreMenuCostTypePaid);
    readonly IGroup<MonetizationEntity> restored = contexts.monetization.AllOf(MonetizationMatcher.MonetizationStoreProductRestoredEvent);

    public void Execute()
    {
        foreach (var product in restored)
        {
            var id = product.monetizationStoreProduct.value;
            // A restored product that is already recorded as purchased is not granted again.
            // GrantStarterPack writes that record.
            if (!StorageData.SpecialProduct.IsPurchased(id)) items.FindByCost(id)?.Settle(PaymentAnswer.Paid);
        }
    }
}

public sealed class AdsProductPurchaseResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(StoreMenuItem, AwaitedAdvertisement);

    public void Execute()
    {
        // Asks in each frame until an answer arrives. Settle acts on Paid and Refused alone, so
        // any other answer leaves the item waiting.
        foreach (var item in waiting) item.Settle(item.TakeAdvertisementAnswer());
    }
}

public sealed class CurrencyProductPurchaseResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(StoreMenuItem, AwaitedSpend);

    public void Execute()
    {
        foreach (var item in waiting) item.Settle(item.TakeSpendAnswer());
    }
}

/// <summary>Hands over what was paid for, and notes that the offer has been taken.</summary>
public sealed class PurchaseSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuItemPurchaseSuccessful, StoreMenuItem)
{
    protected override void Serve(UiEntity item)
    {
        // Begun before the first write, since a purchase may change several saved values: the
        // record of the pack and the state of the offer.
        StorageData.BeginTransaction();
        // The pack is tested first because its contents come from the configuration, not from the
        // item's product and quantity. Special goods other than the pack cause no income here.
        if (item.SellsStarterPack()) GrantStarterPack(item.storeMenuCost.id);
        else if (item.storeMenuProductType.value is GameItemData.Type.Currency or GameItemData.Type.Item)
            Grant(item.storeMenuProduct.id, item.storeMenuProduct.quantity);
        // A renewed offer is not used up. If an advertisement starts at 2:59, the offers change at
        // 3:00 and the answer comes at 3:01, the purchase belongs to the old stock and the new one
        // stays available.
        if (item.isStoreMenuOfferRefreshable && !item.isStoreMenuOfferRenewed) TakeOffer(item);

        item.isStoreMenuPurchaseSuccessEvent = true;
        // Requested after the saved state has changed. The systems that update items stand earlier
        // in the feature, so they see it in the next frame.
        item.isRequestSelfStoreMenuUpdate = true;

        // The popup deselects its item when it closes. An item bought without it would ignore every further tap.
        if (item.isSelected && !item.isStoreMenuOpenPopupWindow) item.isRequestSelfDeselect = true;
    }

    /// <summary>Also a second time: where a platform defers payments, a player may have paid twice before the first was answered.</summary>
    void GrantStarterPack(string productId)
    {
        // This record keeps PaidProductRestoreResponseSystem from granting the pack again when the
        // platform restores it.
        StorageData.SpecialProduct.Purchase(productId);

        var pack = RootConfig.Instance.storeMenuConfig.starterPack;
        Grant(LocalDataBase.GetHardCurrencyId(), pack.pearls);
        Grant(LocalDataBase.GetSoftCurrencyId(), pack.coins);
        foreach (var gift in pack.gifts) Grant(gift.gameItem.MetaId, gift.quantity);
    }

    static void TakeOffer(UiEntity item)
    {
        var id = item.storeMenuMetaId.value;
        // Free and regular stock are used up separately, and Restock sets both to 1. For a daily
        // item that is free first, the free claim sets the free stock to 0 and leaves the other at
        // 1; the next purchase sets that to 0 as well.
        if (item.isStoreMenuFreeState && StorageData.OfferRefreshable.GetItemFreeState(id) > 0) StorageData.OfferRefreshable.SetItemFreeState(id, 0);
        else StorageData.OfferRefreshable.SetItemState(id, 0);
    }

    /// <summary>
    /// Only asks for the income, on an entity of its own for each kind of goods, so the parts of a
    /// pack do not overwrite one another.
    /// </summary>
    void Grant(string id, int amount) => contexts.meta.CreateEntity().AddRequestIncome(id, amount);
}

static class PurchaseOutcomes
{
    /// <summary>
    /// Only marks the item. A paid one is granted by PurchaseSystem later in the frame, and a
    /// refusal stays visible as an event until EventCleanupSystem runs in the next.
    /// </summary>
    public static void Settle(this UiEntity item, PaymentAnswer answer)
    {
        if (answer == PaymentAnswer.Paid) item.isRequestSelfStoreMenuItemPurchaseSuccessful = true;
        if (answer == PaymentAnswer.Refused) item.isStoreMenuPurchaseFailedEvent = true;
    }
}
