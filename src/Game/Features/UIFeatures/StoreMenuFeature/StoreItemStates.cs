/*
 * Works out what a store item shows: its price and button picture, and whether it is enabled,
 * available, purchased, free or badged. A request for the whole menu, or a changed product or
 * advertisement placement, marks items with RequestSelfStoreMenuUpdate. The classes derived from
 * ItemUpdateSystem then write to the same marked items, each overwriting what an earlier one left,
 * so their order matters: the free system has to run after the cost systems and before the
 * refreshable one. RequestUpdateCleanupSystem takes the marks off after them, and the badge
 * systems read the finished state.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MonetizationFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

// An item with RequestSelfStoreMenuUpdate is worked out anew: first by its cost, then by its offer, which overrides the cost.

public sealed class AwaitProductsStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(StoreMenu, StoreMenuAwaitProductsState);
    readonly IGroup<MonetizationEntity> readyStores = contexts.monetization.AllOf(MonetizationMatcher.MonetizationStoreReadyState);

    public void Execute()
    {
        if (readyStores.IsEmpty || waiting.First is not { } menu) return;
        // Losing this flag takes the menu out of the waiting group, so the full update is
        // requested once and not on every pass while the store stays ready.
        menu.isStoreMenuAwaitProductsState = false;
        menu.isRequestStoreMenuUpdate = true;
    }
}

/// <summary>
/// Turns one request on the menu into a request on each item, disabled ones included, since an item
/// that is hidden now may have to be shown again.
/// </summary>
public sealed class UpdateSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestStoreMenuUpdate, StoreMenu)
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem);

    protected override void Serve(UiEntity menu)
    {
        foreach (var item in items) item.isRequestSelfStoreMenuUpdate = true;
    }
}

public sealed class OnPaidUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem, StoreMenuCostTypePaid);
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.AnyOf(
        MonetizationMatcher.MonetizationStoreProductAvailableStateEvent, MonetizationMatcher.MonetizationStoreProductUnavailableStateEvent);

    public void Execute()
    {
        // FindByCost stops at the first match, which is enough here because
        // StoreMenuConfig.Validate expects a product to be sold by one item.
        foreach (var product in changed)
            if (items.FindByCost(product.monetizationStoreProduct.value) is { } item) item.isRequestSelfStoreMenuUpdate = true;
    }
}

public sealed class OnAdsUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem, StoreMenuCostTypeAds, EnabledState);
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.ChangedPlacements;

    public void Execute()
    {
        // Several items may share a placement, so the inner loop goes on after a match. Items
        // without EnabledState are not in the group and are left to other requests, such as one
        // for the whole menu.
        foreach (var placement in changed)
            foreach (var item in items)
                if (item.storeMenuCost.id == placement.monetizationAdsPlacement.value) item.isRequestSelfStoreMenuUpdate = true;
    }
}

/// <summary>Works out one side of the state of every item of a kind that has asked for it.</summary>
public abstract class ItemUpdateSystem(Contexts contexts, Matcher<UiEntity> kind) : IExecuteSystem
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem, RequestSelfStoreMenuUpdate, kind);

    protected Contexts Contexts => contexts;

    protected static StoreMenuConfig Config => RootConfig.Instance.storeMenuConfig;

    public void Execute()
    {
        // The request is left on the item, because a refreshable advertisement item, for one, is
        // also served by the free and refreshable systems. The updated event is what the badges
        // and the layout of the item's group react to.
        foreach (var item in items)
        {
            Update(item);
            item.isStoreMenuUpdatedEvent = true;
        }
    }

    protected abstract void Update(UiEntity item);

    protected static void SetButton(UiEntity item, string price, Engine.Sprite picture)
    {
        item.ReplaceStoreMenuPriceLabel(price);
        item.ReplaceStoreMenuItemPurchaseButtonSprite(picture);
    }

    /// <summary>
    /// Reads isStoreMenuFreeState, so that has to be settled first. A purchased item is
    /// unavailable, yet its button state is still sent as true if the item is free.
    /// </summary>
    protected static void SetPurchased(UiEntity item, bool isPurchased)
    {
        item.isStoreMenuPurchasedStateEvent = item.isStoreMenuPurchasedState = isPurchased;
        item.SetAvailable(!isPurchased);
        item.ReplaceStoreMenuButtonStateEvent(!isPurchased || item.isStoreMenuFreeState);
    }
}

/// <summary>A real-money item is shown while the platform's store offers its product.</summary>
public sealed class ItemCostTypePaidUpdateSystem(Contexts contexts) : ItemUpdateSystem(contexts, StoreMenuCostTypePaid)
{
    /// <summary>
    /// Requiring the price component as well lets Update read the price of whatever FindOffered
    /// returns. A product without a price counts as not offered.
    /// </summary>
    readonly IGroup<MonetizationEntity> offered = contexts.monetization.AllOf(
        MonetizationMatcher.MonetizationStoreProduct, MonetizationMatcher.MonetizationStoreProductPrice);

    protected override void Update(UiEntity item)
    {
        var id = item.storeMenuCost.id;
        var product = FindOffered(id);
        SetButton(item, product?.monetizationStoreProductPrice.value ?? "-", Config.btnPaidImage);
        item.SetEnabled(product is { isMonetizationStoreProductAvailableState: true });
        // The purchase may be known to the store or to the saved data. An item whose product is
        // not offered is never marked as purchased; the line above has disabled it.
        SetPurchased(item, product != null && (product.isMonetizationStoreProductPurchasedState || StorageData.SpecialProduct.IsPurchased(id)));
    }

    MonetizationEntity? FindOffered(string id)
    {
        foreach (var product in offered)
            if (product.monetizationStoreProduct.value == id) return product;
        return null;
    }
}

public sealed class ItemCostTypeAdsUpdateSystem(Contexts contexts) : ItemUpdateSystem(contexts, StoreMenuCostTypeAds)
{
    protected override void Update(UiEntity item)
    {
        var placement = Contexts.monetization.FindPlacement(item.storeMenuCost.id);
        var isSwitchedOff = placement is { isMonetizationAdsDisabledState: true };
        item.SetEnabled(placement is { isMonetizationAdsTypeRewarded: true });
        // ItemCostTypeFreeUpdateSystem reads this state later in the same pass to decide whether
        // the item is free, so it must be written before that system runs.
        item.isStoreMenuAdsDisabledStateEvent = item.isStoreMenuAdsDisabledState = isSwitchedOff;
        // With advertisements switched off there is nothing to load, so the item is available
        // without a ready placement. A placement that is not found leaves it both disabled and
        // unavailable.
        item.SetAvailable(isSwitchedOff || placement is { isMonetizationAdsReadyState: true });
        SetButton(item, "", Config.btnAdsImage);
    }
}

/// <summary>Whether the player can afford the item is left to the purchase popup.</summary>
public sealed class ItemCostTypeCurrencyUpdateSystem(Contexts contexts) : ItemUpdateSystem(contexts, StoreMenuCostTypeCurrency)
{
    // The inline icons of labels.
    const int CoinIcon = 1, PearlIcon = 6;

    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    protected override void Update(UiEntity item)
    {
        var walletId = item.storeMenuCost.id;
        var hasWallet = wallets.Find(walletId) != null;
        var price = StoreMenuFeatureExtensions.FormatAmount(item.storeMenuCost.price);
        var icon = walletId == LocalDataBase.GetSoftCurrencyId() ? CoinIcon : PearlIcon;
        // Without a wallet the enabled state stays as it was, the item becomes unavailable and the
        // label is the bare amount, such as 1,500 for 1500, with no icon.
        if (hasWallet) item.SetEnabled(true);
        item.SetAvailable(hasWallet);
        SetButton(item, hasWallet ? $"  <size=18><sprite={icon}></size>  <size=12>{price}</size>" : price, Config.btnPaidImage);
    }
}

/// <summary>
/// Matches refreshable items and not StoreMenuCostTypeFree, because an item can also become free
/// when its advertisements are switched off.
/// </summary>
public sealed class ItemCostTypeFreeUpdateSystem(Contexts contexts) : ItemUpdateSystem(contexts, StoreMenuOfferRefreshable)
{
    protected override void Update(UiEntity item)
    {
        var id = item.storeMenuMetaId.value;
        var isFirstTake = item.isStoreMenuCostTypeFree && StorageData.OfferRefreshable.GetItemFreeState(id) > 0;
        // A saved state of 1 makes an item with switched-off advertisements free; at 0 it has been
        // taken, and this route is closed until the state rises again.
        var needsNoAdvertisement = item.isStoreMenuAdsDisabledState && StorageData.OfferRefreshable.GetItemState(id) > 0;
        item.isStoreMenuFreeStateEvent = item.isStoreMenuFreeState = isFirstTake || needsNoAdvertisement;
        // Nothing has to be undone when the item is not free, since its cost system has already
        // written the ordinary price and picture in this pass.
        if (item.isStoreMenuFreeState) SetButton(item, "FREE", Config.btnFreeImage);
    }
}

/// <summary>A refreshable item can be bought once between two refreshes.</summary>
public sealed class ItemOfferRefreshableUpdateSystem(Contexts contexts) : ItemUpdateSystem(contexts, StoreMenuOfferRefreshable)
{
    protected override void Update(UiEntity item) => SetPurchased(item, StorageData.OfferRefreshable.GetItemState(item.storeMenuMetaId.value) < 1);
}

/// <summary>
/// Only ever disables. The cost systems may enable the item anew on each update, so this has to
/// come after them, or an expired offer would show again.
/// </summary>
public sealed class ItemOfferLimitedUpdateSystem(Contexts contexts) : ItemUpdateSystem(contexts, StoreMenuOfferLimited)
{
    readonly IGroup<UiEntity> expired = contexts.ui.AllOf(StoreMenuGroup, StoreMenuOfferLimitedExpiredState);

    protected override void Update(UiEntity item)
    {
        foreach (var group in expired)
            if (item.IsInGroup(group)) item.SetEnabled(false);
    }
}

/// <summary>
/// Has to run after the last ItemUpdateSystem, or the later ones would find no items. It is limited
/// to items because groups, categories and the menu use the same request for their own updates.
/// </summary>
public sealed class RequestUpdateCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui, [RequestSelfStoreMenuUpdate], StoreMenuItem);

/// <summary>An advertisement item carries a badge while it can be taken for nothing.</summary>
public sealed class ItemCostTypeAdsNotificationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> updated = contexts.ui.AllOf(StoreMenuItem, StoreMenuCostTypeAds, StoreMenuUpdatedEvent);

    public void Execute()
    {
        // Passing false matters as much as true: it takes the badge off once the free item has
        // been claimed or is no longer shown.
        foreach (var item in updated) item.SetNotification(item.isEnabledState && item.isAvailableState && item.isStoreMenuFreeState);
    }
}

/// <summary>
/// A tab is recomputed from all badged items, because one lost badge does not tell whether another
/// remains. If two items of a category had badges and one loses it, the tab keeps its own. A tab's
/// index equals that of its category, which is why IsInCategory accepts it.
/// </summary>
public sealed class TabsNotificationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(StoreMenuItem).AnyOf(NotificationStateAddedEvent, NotificationStateRemovedEvent));
    readonly IGroup<UiEntity> badged = contexts.ui.AllOf(StoreMenuItem, NotificationState);
    readonly IGroup<UiEntity> tabs = contexts.ui.AllOf(StoreMenuTabsItem);

    public void Execute()
    {
        if (changed.IsEmpty) return;
        foreach (var tab in tabs)
        {
            var hasBadge = false;
            foreach (var item in badged) hasBadge |= item.IsInCategory(tab);
            tab.SetNotification(hasBadge);
        }
    }
}
