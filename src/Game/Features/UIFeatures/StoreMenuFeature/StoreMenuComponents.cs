/*
 * Holds the state of the store screen as components on UI entities; for those without fields,
 * being present is the whole value. The menu, its categories, groups, items and tabs are separate
 * entities, tied together by index values and not by references. Systems act on request
 * components, write the states and then set StoreMenuUpdatedEvent, which carries a change upwards
 * from item to group, category and menu. The purchased, free and advertisement-disabled states
 * each have a twin with the Event attribute, and the two must be written together.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>
/// Marks the root of the screen. Systems take the first entity that has it, so they count on a
/// single menu.
/// </summary>
[Ui] public sealed class StoreMenuComponent : IComponent;
[Ui] public sealed class StoreMenuCategoryComponent : IComponent;
[Ui] public sealed class StoreMenuGroupComponent : IComponent;
[Ui] public sealed class StoreMenuItemComponent : IComponent;
[Ui] public sealed class StoreMenuElementComponent : IComponent;
/// <summary>
/// Carried by groups and items alike, and compared with the index of a category or of its tab.
/// </summary>
[Ui] public sealed class StoreMenuCategoryIndexComponent : IComponent { public int value; }
/// <summary>
/// Names a group only together with the category index: IsInGroup compares both, so group 0 of
/// category 0 is not mistaken for group 0 of category 1.
/// </summary>
[Ui] public sealed class StoreMenuGroupIndexComponent : IComponent { public int value; }
/// <summary>
/// Computed from positions: item 3 in group 2 of category 1 gets 100000 + (1 * 100 + 2) * 100 + 3 =
/// 110203, and the group itself 1102. Saved offer state is looked up by this id, so reordering the
/// catalogue attaches that state to other items.
/// </summary>
[Ui] public sealed class StoreMenuMetaIdComponent : IComponent { public int value; }

/// <summary>
/// StoreMenuOfferData.TypeToComponent writes this and the next two together, so that one offer type
/// replaces another.
/// </summary>
[Ui, Event] public sealed class StoreMenuOfferPermanentComponent : IComponent;
[Ui, Event] public sealed class StoreMenuOfferLimitedComponent : IComponent;
[Ui, Event] public sealed class StoreMenuOfferRefreshableComponent : IComponent;
/// <summary>
/// Sits on the group, not on its items. ItemOfferLimitedUpdateSystem disables the items of such a
/// group, and a group with no enabled item is then hidden by GroupUpdateSystem.
/// </summary>
[Ui] public sealed class StoreMenuOfferLimitedExpiredStateComponent : IComponent;

/// <summary>When the group's offer refreshes or runs out, in local time.</summary>
[Ui] public sealed class StoreMenuOfferEndComponent : IComponent { public DateTime value; }
[Ui, Event] public sealed class StoreMenuOfferTimeComponent : IComponent { public TimeSpan value; }

/// <summary>Whole seconds left; present only in the last day.</summary>
[Ui, Event] public sealed class StoreMenuOfferTimeRemainingComponent : IComponent { public float value; }

[Ui] public sealed class StoreMenuOrientationLandscapeComponent : IComponent;
[Ui] public sealed class StoreMenuOrientationPortraitComponent : IComponent;
/// <summary>
/// This, the paid and the advertisement type are set together by StoreMenuCostData.TypeToComponent.
/// An undefined cost sets none of them, so no cost system picks the item up.
/// </summary>
[Ui] public sealed class StoreMenuCostTypeCurrencyComponent : IComponent;
[Ui] public sealed class StoreMenuCostTypePaidComponent : IComponent;
[Ui] public sealed class StoreMenuCostTypeAdsComponent : IComponent;
/// <summary>
/// Not a further choice beside the three above, for the cost data has no such type. It lets a
/// refreshable item be free while its saved free state is above 0; otherwise the button shows the
/// ordinary cost.
/// </summary>
[Ui] public sealed class StoreMenuCostTypeFreeComponent : IComponent;

/// <summary>What it costs: the id of a currency, a product or an advertisement; the price only counts for currencies.</summary>
[Ui] public sealed class StoreMenuCostComponent : IComponent { public string id; public int price; }
[Ui] public sealed class StoreMenuProductComponent : IComponent { public string id; public int quantity; }
/// <summary>
/// SellsStarterPack needs both this to be Special and the cost id to be the starter pack's product.
/// </summary>
[Ui, Event] public sealed class StoreMenuProductTypeComponent : IComponent { public GameItemData.Type value; }

[Ui, Event] public sealed class StoreMenuTitleComponent : IComponent { public string value; }
[Ui, Event] public sealed class StoreMenuDescriptionComponent : IComponent { public string value; }
[Ui, Event] public sealed class StoreMenuInfoComponent : IComponent { public string value; }
[Ui, Event] public sealed class StoreMenuBannerComponent : IComponent { public Sprite value; }

/// <summary>The pack is the picture behind a currency's icon.</summary>
[Ui, Event] public sealed class StoreMenuIconComponent : IComponent { public Sprite? value; public Sprite? pack; }
[Ui, Event] public sealed class StoreMenuItemPurchaseButtonSpriteComponent : IComponent { public Sprite value; }
/// <summary>
/// Can hold more than an amount: a dash if no priced product is offered, FREE for a free item,
/// nothing for an advertisement, and icon markup for a currency.
/// </summary>
[Ui, Event] public sealed class StoreMenuPriceLabelComponent : IComponent { public string value; }
[Ui, Event] public sealed class StoreMenuQuantityLabelComponent : IComponent { public string value; }
[Ui, Event] public sealed class StoreMenuStoredQuantityLabelComponent : IComponent { public string value; }

/// <summary>
/// Keeps the menu waiting until a platform store is ready; AwaitProductsStateSystem then swaps it
/// for a full update request.
/// </summary>
[Ui] public sealed class StoreMenuAwaitProductsStateComponent : IComponent;
/// <summary>
/// Has no Event attribute despite its name: it is a plain flag that systems match in their groups.
/// </summary>
[Ui] public sealed class StoreMenuUpdatedEventComponent : IComponent;
[Ui] public sealed class StoreMenuPurchasedStateComponent : IComponent;
[Ui, Event] public sealed class StoreMenuPurchasedStateEventComponent : IComponent;
/// <summary>
/// True unless the item is purchased and not free.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class StoreMenuButtonStateEventComponent : IComponent { public bool value; }
[Ui] public sealed class StoreMenuPurchaseSuccessEventComponent : IComponent;
[Ui] public sealed class StoreMenuPurchaseFailedEventComponent : IComponent;
[Ui] public sealed class StoreMenuFreeStateComponent : IComponent;
[Ui, Event] public sealed class StoreMenuFreeStateEventComponent : IComponent;
[Ui] public sealed class StoreMenuAdsDisabledStateComponent : IComponent;
[Ui, Event] public sealed class StoreMenuAdsDisabledStateEventComponent : IComponent;
[Ui] public sealed class StoreMenuSkipClaimStateComponent : IComponent;

/// <summary>The daily offer was renewed while the item was being paid for, so the payment takes nothing of the new one.</summary>
[Ui] public sealed class StoreMenuOfferRenewedComponent : IComponent;

[Ui] public sealed class RequestStoreMenuShowComponent : IComponent;
[Ui] public sealed class RequestStoreMenuHideComponent : IComponent;
/// <summary>
/// On the menu, has every item worked out again. RequestSelfStoreMenuUpdate on the same entity only
/// restacks the categories and resizes the content.
/// </summary>
[Ui] public sealed class RequestStoreMenuUpdateComponent : IComponent;
/// <summary>
/// Concerns just the entity that carries it, be it an item, a group, a category or the menu.
/// </summary>
[Ui] public sealed class RequestSelfStoreMenuUpdateComponent : IComponent;
[Ui] public sealed class RequestSelfStoreMenuUpdateTimersComponent : IComponent;

[Ui]
public sealed class RequestStoreMenuItemsSelectByProductIdComponent : IComponent
{
    public string value;
    public bool isOpenPopupWindow;
    public bool isSkipClaimState;
}

[Ui] public sealed class RequestStoreMenuItemsDeselectComponent : IComponent;
[Ui] public sealed class RequestStoreMenuGroupDeselectComponent : IComponent;
[Ui] public sealed class RequestStoreMenuItemPurchaseComponent : IComponent { public int storeMenuItemMetaId; }
[Ui] public sealed class RequestSelfStoreMenuItemPurchaseSuccessfulComponent : IComponent;

[Ui] public sealed class StoreMenuTabsComponent : IComponent;
/// <summary>
/// Shares its index with a category, through which CategoryUpdateSystem finds the tab to show or
/// hide.
/// </summary>
[Ui] public sealed class StoreMenuTabsItemComponent : IComponent;
[Ui] public sealed class RequestStoreMenuTabCoinsShowComponent : IComponent;
[Ui] public sealed class RequestStoreMenuTabPearlsShowComponent : IComponent;
/// <summary>
/// A normalized position, as read from the scroll rect, and not a distance. MenuUpdateSystem
/// replaces it after restacking if the menu is open.
/// </summary>
[Ui] public sealed class StoreMenuScrollPositionComponent : IComponent { public Vector2 value; }
[Ui] public sealed class StoreMenuScrollOffsetPositionComponent : IComponent { public Vector2 value; }
/// <summary>
/// The layout reads only y: for a group it is added to the height of a non-empty grid, for a
/// category it pushes the block down. With 100 above it and an offset of 8, a category is placed at
/// -108.
/// </summary>
[Ui] public sealed class StoreMenuOffsetComponent : IComponent { public Vector2 value; }
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class StoreMenuScrollTargetPositionComponent : IComponent { public float value; }

[Ui, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class StoreMenuScrollTargetNormalizedPositionComponent : IComponent
{
    public float value;
}

[Ui] public sealed class StoreMenuScrollLockedComponent : IComponent;
[Ui] public sealed class StoreMenuScrollByTabSelectStateComponent : IComponent;
[Ui] public sealed class StoreMenuScrollByTabSelectStateEventComponent : IComponent;
[Ui] public sealed class StoreMenuScrollByTabCompleteEventComponent : IComponent;
[Ui] public sealed class RequestSelfStoreMenuScrollByTabSelectComponent : IComponent;
[Ui] public sealed class RequestSelfStoreMenuScrollByTabCompleteComponent : IComponent;
[Ui] public sealed class RequestSelfStoreMenuScrollToElementAtPositionComponent : IComponent { public Vector2 position; public bool skipAnimation; }
[Ui] public sealed class RequestSelfStoreMenuUnlockScrollComponent : IComponent;
[Ui] public sealed class StoreMenuInfoPopupWindowComponent : IComponent;
[Ui] public sealed class RequestSelfStoreMenuInfoPopupWindowShowComponent : IComponent;
[Ui] public sealed class RequestSelfStoreMenuInfoPopupWindowHideComponent : IComponent;
[Ui] public sealed class StoreMenuOpenPopupWindowComponent : IComponent;
