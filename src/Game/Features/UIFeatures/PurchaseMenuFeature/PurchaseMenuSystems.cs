/*
 * Runs the purchase popup from opening to closing. A show request copies the selected store item
 * to the content of its orientation, a confirmation becomes a purchase request to the store, and
 * the success or failure event on the store item leads to a claimed mark, the gift panel or a hide
 * request. The ready and selectable flags on the content carry the state between these steps and
 * let one purchase through. Closing ends in OnClosedSystem, which resets the contents for the next
 * item.
 */
using Game.Runtime.Configs;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.PurchaseMenuFeature;

/// <summary>The popup that shows the store's selected item, asks the store to buy it, and shows how that went. The store grants the goods.</summary>
public sealed class PurchaseMenuSystems : Feature
{
    public PurchaseMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, PurchaseMenu));
        Add(new DisplayEventsCleanupSystem(contexts, PurchaseMenuMode));
        Add(new DisplayEventsCleanupSystem(contexts, PurchaseMenuSpecialPurchase));
        // Comes before the systems that raise show and hide requests, so a request of theirs waits
        // for the next frame.
        Add(new DisplayOnSelfRequestSystem(contexts, RequestSelfPurchaseMenuShow, RequestSelfPurchaseMenuHide));
        // Clears the last frame's events before the systems below raise new ones; placed after
        // them, it would wipe events that nobody has seen.
        Add(new EventCleanupSystem(contexts));
        Add(new OnClosedSystem(contexts));
        Add(new OpenOnStoreItemSystem(contexts));
        Add(new PurchaseSystem(contexts));
        Add(new DismissFailureSystem(contexts));
        Add(new OnStoreMenuPurchaseResultSystem(contexts));
        Add(new CancelSystem(contexts));
    }
}

/// <summary>
/// Takes away the events alone. The states of the same names stay, since PurchaseSystem and the
/// content views read them later.
/// </summary>
public sealed class EventCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [PurchaseMenuPurchaseReadyStateEvent, PurchaseMenuNotEnoughFundsStateEvent, PurchaseMenuClaimStateEvent]);

/// <summary>Empties the closed popup and lets go of the store's item.</summary>
public sealed class OnClosedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> closed = contexts.ui.AllOf(PurchaseMenu, ClosedStateEvent);
    /// <summary>
    /// The gift panel is included because it takes the content's place after a starter pack, and so
    /// may be the part that is open.
    /// </summary>
    readonly IGroup<UiEntity> openParts = contexts.ui.GetGroup(AllOf(OpenedState).AnyOf(PurchaseMenuMode, PurchaseMenuSpecialPurchase));
    readonly ForgetItem forgetItem = new(contexts);

    public void Execute()
    {
        if (closed.First is not { } popup) return;
        forgetItem.Execute();
        foreach (var part in openParts) part.Close();
        // From here until the next opening CancelSystem ignores the close button.
        popup.isSelectable = false;
        contexts.ui.CreateEntity().isRequestStoreMenuItemsDeselect = true;
    }

    /// <summary>
    /// The last argument limits the clearing to the popup's contents, for the store's items carry
    /// many of the same components and must keep them. Once StoreMenuMetaId is gone, a content no
    /// longer matches an answer from the store, so a success that arrives after closing is not
    /// shown in it.
    /// </summary>
    sealed class ForgetItem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
    [
        StoreMenuMetaId, StoreMenuCost, StoreMenuProductType, StoreMenuTitle, StoreMenuItemPurchaseButtonSprite, StoreMenuPriceLabel, StoreMenuIcon,
        StoreMenuQuantityLabel, StoreMenuBanner, StoreMenuCostTypeCurrency, StoreMenuCostTypePaid, StoreMenuCostTypeAds, StoreMenuFreeState,
        PurchaseMenuTitle, PurchaseMenuPurchaseReadyState, PurchaseMenuNotEnoughFundsState, PurchaseMenuClaimState, Selectable,
    ], PurchaseMenuMode);
}

/// <summary>Copies the selected item to the content of its orientation. The popup around it opens in the next frame.</summary>
public sealed class OpenOnStoreItemSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestPurchaseMenuShow)
{
    readonly IGroup<UiEntity> selectedItems = contexts.ui.AllOf(StoreMenuItem, Selected);
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;
    readonly IGroup<UiEntity> contents = contexts.ui.AllOf(PurchaseMenuMode);
    readonly IGroup<UiEntity> popups = contexts.ui.AllOf(PurchaseMenu);

    protected override void Serve(UiEntity request)
    {
        // With nothing selected, or no popup, the request is dropped without a trace.
        if (selectedItems.First is not { } item || popups.First is not { } popup) return;
        foreach (var content in contents)
        {
            // Two equal flags are a match, and that includes two false ones: a landscape item
            // (false) fits the landscape content (false). The content that does not fit is closed
            // if the last item left it open, so the two never overlap.
            if (content.isPurchaseMenuModePortrait != item.isStoreMenuOrientationPortrait)
            {
                if (content.isOpenedState) content.Close();
                continue;
            }

            Copy(item, content);
            var isAffordable = IsAffordable(item);
            // The event is set along with the state so that the view redraws. An affordable item
            // gives ready = true and not enough funds = false, a too expensive one the reverse;
            // exactly one of the two states holds after opening.
            content.isPurchaseMenuPurchaseReadyStateEvent = content.isPurchaseMenuPurchaseReadyState = isAffordable;
            content.isPurchaseMenuNotEnoughFundsStateEvent = content.isPurchaseMenuNotEnoughFundsState = !isAffordable;
            content.isPurchaseMenuClaimState = false;
            // PurchaseSystem clears this flag on a purchase, so it has to be set anew for the
            // content to accept a confirmation.
            content.isSelectable = true;
            content.Open();
            // Stands inside the loop, so the popup is asked to show only when a content of the
            // right orientation has been filled.
            popup.isRequestSelfPurchaseMenuShow = popup.isSelectable = true;
        }
    }

    bool IsAffordable(UiEntity item)
    {
        // The check concerns in-game currency alone. Gifts, advertisements and paid items count as
        // affordable here.
        if (!item.isStoreMenuCostTypeCurrency || item.isStoreMenuFreeState) return true;
        // Holding the exact price is enough: with a price of 100, a wallet of 100 passes and one
        // of 99 does not. An id without a wallet passes as well, so a shortage is reported only
        // for a wallet that was found.
        return wallets.Find(item.storeMenuCost.id) is not { } wallet || wallet.walletAmount.value >= item.storeMenuCost.price;
    }

    /// <summary>
    /// The item must have all the components that are read here without a check; the banner alone
    /// may be absent. The cost flags are copied too, because the price listener reads the free flag
    /// from the content and not from the store's item.
    /// </summary>
    static void Copy(UiEntity item, UiEntity content)
    {
        content.isStoreMenuCostTypeCurrency = item.isStoreMenuCostTypeCurrency;
        content.isStoreMenuCostTypePaid = item.isStoreMenuCostTypePaid;
        content.isStoreMenuCostTypeAds = item.isStoreMenuCostTypeAds;
        content.isStoreMenuFreeState = item.isStoreMenuFreeState;
        content.ReplaceStoreMenuMetaId(item.storeMenuMetaId.value);
        content.ReplaceStoreMenuCost(item.storeMenuCost.id, item.storeMenuCost.price);
        content.ReplaceStoreMenuProductType(item.storeMenuProductType.value);
        content.ReplaceStoreMenuTitle(item.storeMenuTitle.value);
        content.ReplaceStoreMenuDescription(item.storeMenuDescription.value);
        content.ReplaceStoreMenuItemPurchaseButtonSprite(item.storeMenuItemPurchaseButtonSprite.value);
        content.ReplaceStoreMenuPriceLabel(item.storeMenuPriceLabel.value);
        content.ReplaceStoreMenuIcon(item.storeMenuIcon.value, item.storeMenuIcon.pack);
        content.ReplaceStoreMenuQuantityLabel(item.storeMenuQuantityLabel.value);
        if (item.hasStoreMenuBanner) content.ReplaceStoreMenuBanner(item.storeMenuBanner.value);
        // Free is tested first, so an item that is both free and paid for by an advertisement is
        // announced as a gift.
        content.ReplacePurchaseMenuTitle(item.isStoreMenuFreeState ? "TAKE YOUR GIFT!" : item.isStoreMenuCostTypeAds ? "WATCH AD TO GET" : "CONFIRM PURCHASE");
    }
}

/// <summary>One opening buys once: a tap while the item is too expensive, awaited or claimed is dropped.</summary>
public sealed class PurchaseSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfPurchaseMenuConfirm)
{
    protected override void Serve(UiEntity content)
    {
        // Assigned on each confirmation, so a tap that is not short of funds also resets the event
        // to false.
        content.isSelectActionRejectedEvent = content.isPurchaseMenuNotEnoughFundsState;
        // The ready state is missing when funds are short, and both flags are missing once a
        // purchase has been sent.
        if (!content.isPurchaseMenuPurchaseReadyState || !content.isSelectable) return;
        contexts.ui.CreateEntity().AddRequestStoreMenuItemPurchase(content.storeMenuMetaId.value);
        // Cleared at once and not when the store answers; otherwise a second tap during the wait
        // would send a second purchase.
        content.isPurchaseMenuPurchaseReadyState = content.isSelectable = false;
    }
}

/// <summary>The toast of a failed purchase goes when the next item is picked, or it would seem to speak of that one.</summary>
public sealed class DismissFailureSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> picked = contexts.ui.AllOf(StoreMenuItem, SelectedEvent);
    readonly IGroup<UiEntity> toasts = contexts.ui.AllOf(NotificationWidget, OpenedState);

    public void Execute()
    {
        // Works from the event of the pick, so a toast that appears later, while the same item
        // stays selected, is left alone.
        if (!picked.IsEmpty && toasts.First is { } toast) toast.isRequestSelfNotificationWidgetHideImmediate = true;
    }
}

/// <summary>A failure closes the popup, which also deselects an item that was bought without it. A success is shown where the item is.</summary>
public sealed class OnStoreMenuPurchaseResultSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> answered = contexts.ui.GetGroup(AllOf(StoreMenuItem).AnyOf(StoreMenuPurchaseSuccessEvent, StoreMenuPurchaseFailedEvent));
    readonly IGroup<UiEntity> popups = contexts.ui.AllOf(PurchaseMenu);
    readonly IGroup<UiEntity> filledContents = contexts.ui.AllOf(PurchaseMenuMode, StoreMenuMetaId);
    readonly IGroup<UiEntity> giftPanels = contexts.ui.AllOf(PurchaseMenuSpecialPurchase);
    readonly IGroup<UiEntity> gifts = contexts.ui.AllOf(PurchaseMenuSpecialItem, StoreMenuProduct);
    /// <summary>
    /// Used for the amount in stock that a gift shows next to the amount it adds.
    /// </summary>
    readonly IGroup<MetaEntity> boosters = contexts.meta.AllOf(MetaMatcher.ConsumableBooster, MetaMatcher.MetaId, MetaMatcher.ConsumableQuantity);
    readonly IGroup<MonetizationEntity> cancelled = contexts.monetization.AllOf(
        MonetizationMatcher.MonetizationStoreProduct, MonetizationMatcher.MonetizationStorePurchaseCancelled);

    public void Execute()
    {
        if (popups.First is not { } popup) return;
        foreach (var item in answered)
        {
            if (item.isStoreMenuPurchaseFailedEvent)
            {
                popup.isRequestSelfPurchaseMenuHide = true;
                // No message for a payment that the player cancelled, nor for an advertisement, which shows its own.
                if (!item.isStoreMenuCostTypeAds && !IsCancelled(item)) contexts.ui.CreateEntity().AddRequestNotificationWidgetShow("Purchase failed", 0);
                continue;
            }

            // An item bought without the popup has no content that holds its id, so its success
            // changes nothing here.
            if (filledContents.FindByStoreId(item.storeMenuMetaId.value) is not { } content) continue;
            // The order of the cases matters: an item marked to skip the claim closes the popup
            // even if it is the starter pack. An ordinary item sets the state together with its
            // event, which makes the content draw the claimed mark.
            if (item.isStoreMenuSkipClaimState) popup.isRequestSelfPurchaseMenuHide = true;
            else if (item.SellsStarterPack()) ShowGifts(content);
            else content.isPurchaseMenuClaimStateEvent = content.isPurchaseMenuClaimState = true;
        }
    }

    /// <summary>
    /// The cost id has two uses: for a currency item it names the wallet, as in IsAffordable, and
    /// for a paid one the product in the platform's store, which is what is compared here.
    /// </summary>
    bool IsCancelled(UiEntity item)
    {
        foreach (var product in cancelled)
            if (product.monetizationStoreProduct.value == item.storeMenuCost.id) return true;
        return false;
    }

    /// <summary>
    /// Swaps the content for the gift panel while the popup around them stays open. The gift
    /// entities already hold product and quantity from PurchaseMenuSpecialPurchaseView; icon and
    /// texts are filled in now. A gift that is not a booster in stock gets no stored quantity.
    /// </summary>
    void ShowGifts(UiEntity content)
    {
        content.Close();
        giftPanels.First?.Open();
        foreach (var gift in gifts)
        {
            var id = gift.storeMenuProduct.id;
            // A product that the item database does not know is passed over, and the remaining
            // gifts are still filled.
            if (!RootConfig.Instance.gameItemDataBaseConfig.TryGetGameItemConfig(id, out var goods)) continue;
            gift.ReplaceStoreMenuIcon(goods.storeIcon, null);
            gift.ReplaceStoreMenuTitle(goods.title);
            gift.ReplaceStoreMenuQuantityLabel(StoreMenuFeatureExtensions.FormatAmount(gift.storeMenuProduct.quantity));

            // The grant reaches the stock in the next frame, so this is the stock before it.
            if (boosters.Find(id) is { } booster)
                gift.ReplaceStoreMenuStoredQuantityLabel(StoreMenuFeatureExtensions.FormatAmount(booster.consumableQuantity.value));
        }
    }
}

public sealed class CancelSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfPurchaseMenuCancel)
{
    protected override void Serve(UiEntity popup)
    {
        // The popup's own flag is tested, which stays set while a purchase is awaited;
        // PurchaseSystem clears only the content's. So the player can close the popup before the
        // store has answered.
        if (popup.isSelectable) popup.isRequestSelfPurchaseMenuHide = true;
    }
}
