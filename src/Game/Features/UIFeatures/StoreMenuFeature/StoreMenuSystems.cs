/*
 * Fixes the order in which the store's systems run, opens the store, clears its events and builds
 * its entities from the catalogue. When the bootstrap ends, InitializeSystem turns the enabled
 * categories, groups and items into views with entities, then asks for the first update of timers
 * and menu. The systems hand work to one another as request, state and event components, so the
 * order in StoreMenuSystems decides whether a request is served in the same frame or in the next.
 * The ids given out here come from positions in the catalogue, and the saved state of offers is
 * kept under them.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Game.Runtime.Features.UIFeatures.StoreMenuFeature.StoreMenuFeatureExtensions;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

/// <summary>
/// The store: a tree of categories, groups and items, built from the catalogue. A change of an item climbs to its group, its
/// category and the list within one frame. A purchase is asked for, answered and granted at the end.
/// </summary>
public sealed class StoreMenuSystems : Feature
{
    public StoreMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, StoreMenu));
        Add(new DisplaySystem(contexts));
        // Has to precede the systems that raise events. What they raise then stays readable until
        // this point of the next frame, even the success event that PurchaseSystem sets near the
        // end.
        Add(new EventCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));

        // StoreItemStates.cs, StoreOfferTimes.cs
        Add(new AwaitProductsStateSystem(contexts));
        Add(new UpdateSystem(contexts));
        Add(new OnPaidUpdateStateSystem(contexts));
        Add(new OnAdsUpdateStateSystem(contexts));
        Add(new UpdateTimersSystem(contexts));
        // Runs after the system that serves its request, so a timer found to have run out here is
        // dealt with in the next frame.
        Add(new OfferTimeRemainingSystem(contexts));
        Add(new ItemCostTypePaidUpdateSystem(contexts));
        Add(new ItemCostTypeAdsUpdateSystem(contexts));
        Add(new ItemCostTypeCurrencyUpdateSystem(contexts));
        Add(new ItemCostTypeFreeUpdateSystem(contexts));
        Add(new ItemOfferRefreshableUpdateSystem(contexts));
        Add(new ItemOfferLimitedUpdateSystem(contexts));
        Add(new RequestUpdateCleanupSystem(contexts));

        // StoreLayout.cs
        Add(new OnItemUpdateStateSystem(contexts));
        Add(new GroupUpdateSystem(contexts));
        Add(new OnGroupUpdateStateSystem(contexts));
        Add(new CategoryUpdateSystem(contexts));
        Add(new OnCategoryUpdateStateSystem(contexts));
        Add(new MenuUpdateSystem(contexts));

        // StoreScrolling.cs, StoreSelection.cs
        Add(new RequestTabCoinsShowSystem(contexts));
        Add(new RequestTabPearlsShowSystem(contexts));
        Add(new OnTabSelectSystem(contexts));
        Add(new OnTabSelectScrollCompleteSystem(contexts));
        // Selecting comes before deselecting, for tabs, groups and items alike. The select system
        // asks the earlier element to make way, and the deselect system serves that at once. The
        // other way round, SelectionCleanupSystem would drop the request and two elements would
        // stay selected.
        Add(new TabSelfSelectSystem(contexts));
        Add(new TabSelfDeselectSystem(contexts));
        Add(new GroupDeselectSystem(contexts));
        Add(new GroupSelfSelectSystem(contexts));
        Add(new GroupSelfDeselectSystem(contexts));
        Add(new ItemSelectByProductIdSystem(contexts));
        Add(new ItemsDeselectSystem(contexts));
        Add(new ItemSelfSelectSystem(contexts));
        Add(new ItemSelfDeselectSystem(contexts));
        // Has to follow the systems that accept taps. A deselection that PurchaseSystem asks for
        // further down is not touched by it in this frame, and is served in the next.
        Add(new SelectionCleanupSystem(contexts));
        Add(new SelfScrollToElementAtPositionSystem(contexts));
        Add(new SelfScrollUnlockSystem(contexts));
        Add(new ScrollUpdateBreakSystem(contexts));
        Add(new OnScrollUpdateSystem(contexts));
        Add(new ItemCostTypeAdsNotificationSystem(contexts));
        Add(new TabsNotificationSystem(contexts));

        // StorePurchases.cs
        Add(new PaidProductPurchaseSystem(contexts));
        Add(new AdsProductPurchaseSystem(contexts));
        Add(new CurrencyProductPurchaseSystem(contexts));
        Add(new FreeProductPurchaseSystem(contexts));
        Add(new RequestPurchaseCleanupSystem(contexts));
        Add(new PaidProductPurchaseResponseSystem(contexts));
        Add(new PaidProductRestoreResponseSystem(contexts));
        Add(new AdsProductPurchaseResponseSystem(contexts));
        Add(new CurrencyProductPurchaseResponseSystem(contexts));
        // Comes after the free purchase and all the answers, so what they settle is granted in the
        // same frame.
        Add(new PurchaseSystem(contexts));

        Add(new InfoPopupWindowSubSystem(contexts));
    }
}

/// <summary>The store opens at the top of its list, with its offers checked against the clock.</summary>
public sealed class DisplaySystem(Contexts contexts) : DisplayOnRequestSystem(contexts, StoreMenu, RequestStoreMenuShow, RequestStoreMenuHide)
{
    protected override void OnSwitched(UiEntity menu)
    {
        if (!menu.isOpenedState) return;

        // The remaining time is only followed while the store is open, so an offer may have run
        // out since it was closed. UpdateTimersSystem serves this later in the frame.
        menu.isRequestSelfStoreMenuUpdateTimers = true;
        menu.scrollRect.value.VerticalNormalizedPosition = 1;
        // OnScrollUpdateSystem works from this component. Setting it along with the scroll view
        // lets the tabs follow the list back to the top.
        menu.ReplaceStoreMenuScrollPosition(Vector2.One);
    }
}

/// <summary>
/// Clears elements and menu separately, since a clearing is bound to one kind of owner.
/// StoreMenuUpdatedEvent is in both lists because either kind can carry it. A new event needs an
/// entry here, or it stays on its entity.
/// </summary>
public sealed class EventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly Clearing ofElements = new(contexts, StoreMenuElement,
    [
        DisabledStateEvent, EnabledStateEvent, UnavailableStateEvent, AvailableStateEvent, NotificationStateAddedEvent, NotificationStateRemovedEvent,
        StoreMenuAdsDisabledStateEvent, StoreMenuPurchasedStateEvent, StoreMenuPurchaseSuccessEvent, StoreMenuPurchaseFailedEvent,
        StoreMenuFreeStateEvent, SelectedEvent, DeselectedEvent, StoreMenuUpdatedEvent,
    ]);
    readonly Clearing ofMenu = new(contexts, StoreMenu, [StoreMenuUpdatedEvent, StoreMenuScrollByTabSelectStateEvent, StoreMenuScrollByTabCompleteEvent]);

    public void Execute()
    {
        ofElements.Execute();
        ofMenu.Execute();
    }

    sealed class Clearing(Contexts contexts, Matcher<UiEntity> owner, Matcher<UiEntity>[] events) : ClearComponentsSystem<UiEntity>(contexts.ui, events, owner);
}

/// <summary>Builds an entity with a view for every enabled entry of the catalogue, once.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Categories from index 3 on get no tab. While such a category is in view,
    /// OnScrollUpdateSystem finds no tab with its index and leaves none selected.
    /// </summary>
    const int MostTabs = 3;

    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(StoreMenu, ContentRectTransform);
    readonly IGroup<UiEntity> tabBars = contexts.ui.AllOf(StoreMenuTabs, ContentRectTransform);

    static StoreMenuConfig Config => RootConfig.Instance.storeMenuConfig;

    public void Execute()
    {
        if (bootstrapEnds.IsEmpty || menus.First is not { } menu) return;
        var index = 0;
        // Only enabled categories are counted, so disabling one moves those after it down, along
        // with their ids. ShowCurrencyPacksSystem looks for the currencies at index 2, with pearls
        // in group 0 and coins in group 1.
        foreach (var category in Config.categories)
            if (category.enabled) AddCategory(menu, category, index++);

        // OnScrollUpdateSystem requires this component, so no tab follows the list before it is
        // set.
        menu.ReplaceStoreMenuScrollOffsetPosition(Config.scrollYOffset);
        // Asked for only now, since UpdateTimersSystem goes through the groups built above. A
        // refreshable group without a saved time counts as due and is restocked.
        menu.isRequestSelfStoreMenuUpdateTimers = true;
        menu.isStoreMenuAwaitProductsState = true;
        menu.isRequestStoreMenuUpdate = true;
    }

    void AddCategory(UiEntity menu, StoreMenuCategoryConfig config, int index)
    {
        var category = AddElement(Config.categoryTemplate, menu, index, config.title, $"[{index}] Category");
        category.AddStoreMenuOffset(Config.categoryYOffset);
        // A tab carries the index of its category. That shared number is the only link between
        // them, for a tap as well as for scrolling.
        if (index < MostTabs && tabBars.First is { } bar)
            AddElement(Config.tabsItemTemplate, bar, index, config.title, $"[{index}] Tab").isSelectable = true;

        var groupIndex = 0;
        // A disabled group takes no index, but one that AddGroup leaves out for lack of templates
        // does. If the first of three is disabled, the others become 0 and 1; if it merely lacks
        // templates, they stay 1 and 2.
        foreach (var group in config.groups)
            if (group.enabled) AddGroup(category, group, groupIndex++);
    }

    void AddGroup(UiEntity category, StoreMenuGroupConfig config, int index)
    {
        var offer = config.offerData;
        if (Config.GetItemTemplate(offer.orientation) is not { } itemTemplate || Config.GetGridLayout(offer.orientation) is not { } grid)
        {
            Log.Error($"The store leaves out \"{config.title}\": it has no templates for {offer.orientation}");
            return;
        }

        var categoryIndex = category.index.value;
        var group = AddElement(Config.groupTemplate, category, index, config.title, $"[{categoryIndex}-{index}] Group");
        group.AddStoreMenuCategoryIndex(categoryIndex);
        // UpdateTimersSystem saves the group's refresh or end time under this id.
        group.AddStoreMenuMetaId(GetStoreMenuGroupMetaId(categoryIndex, index));
        group.AddStoreMenuInfo(offer.info);
        group.AddStoreMenuOffset(Config.groupYOffset);
        group.isSelectable = true;
        offer.TypeToComponent(group);
        offer.OrientationToComponent(group);
        CopyGridLayoutGroupValues(group.gridLayoutGroup.value, grid);

        var itemIndex = 0;
        foreach (var item in config.items)
        {
            // Items that are disabled or unknown to the item database are passed over without
            // using up an index, so the indexes of a group's items have no gaps.
            if (!item.enabled || !RootConfig.Instance.gameItemDataBaseConfig.TryGetGameItemConfig(item.productData.gameItem.MetaId, out var goods)) continue;
            var title = item.title.Length > 0 ? item.title : goods.title;
            var entity = AddElement(itemTemplate, group, itemIndex, title, $"[{categoryIndex}-{index}-{itemIndex}] Item");
            entity.AddStoreMenuCategoryIndex(categoryIndex);
            entity.AddStoreMenuGroupIndex(index);
            // The index advances here, in the last place that reads it, so the name above and the
            // id agree.
            entity.AddStoreMenuMetaId(GetStoreMenuItemMetaId(categoryIndex, index, itemIndex++));
            entity.isSelectable = true;
            offer.TypeToComponent(entity);
            offer.OrientationToComponent(entity);
            // Cost goes before goods, because the quantity label is chosen by the id of the cost.
            // The orientation has to be set by then too, as it decides on the banner.
            DescribeCost(entity, item.costData);
            DescribeGoods(entity, item, goods);
        }
    }

    static void DescribeCost(UiEntity item, StoreMenuCostData cost)
    {
        cost.TypeToComponent(item);
        // Free comes on top of the cost type and does not replace it. An item for currency can be
        // free at first, and StoreMenuFreeState then decides which purchase system takes it.
        item.isStoreMenuCostTypeFree = cost.firstIsFree;
        // Reads the cost type from the entity, so TypeToComponent has to run first. Only a
        // currency item keeps its configured price: at 50 it stores 50, while an item paid for
        // with an advertisement stores 1.
        item.AddStoreMenuCost(cost.GetMetaId(), item.isStoreMenuCostTypeCurrency ? cost.price.value : 1);
        item.AddStoreMenuItemPurchaseButtonSprite(item.isStoreMenuCostTypeAds ? Config.btnAdsImage : Config.btnPaidImage);
    }

    static void DescribeGoods(UiEntity item, StoreMenuItemConfig config, GameItemConfig goods)
    {
        var quantity = config.productData.quantity;
        item.AddStoreMenuDescription(config.description.Length > 0 ? config.description : goods.description);
        item.AddStoreMenuProductType(goods.gameItem.type);
        item.AddStoreMenuProduct(goods.gameItem.MetaId, quantity);
        item.AddStoreMenuIcon(goods.storeIcon, config.pack);
        if (item.isStoreMenuOrientationLandscape && goods is GameItemSpecialConfig { banner: { } banner }) item.AddStoreMenuBanner(banner);

        var isSpecial = goods.gameItem.type == GameItemData.Type.Special;
        // The starter pack is recognised by its product id before the type is looked at, and shows
        // "1". Other special goods show no amount, and the rest show their formatted quantity.
        item.AddStoreMenuQuantityLabel(item.storeMenuCost.id == StarterPackProductId ? "1" : isSpecial ? "" : FormatAmount(quantity));
    }

    /// <summary>
    /// Places the view under the parent's content, so the parent must already have a
    /// contentRectTransform. The prefix makes an element easy to find in the hierarchy: "[0-1-2]
    /// Item" is the third item of the second group in the first category.
    /// </summary>
    UiEntity AddElement<TView>(Template<TView> template, UiEntity parent, int index, string title, string namePrefix) where TView : UiStoreMenuElementView
    {
        var view = template.Instantiate(parent.contentRectTransform.value);
        view.Name = $"{namePrefix} {title}";
        var element = view.Ctor(contexts.ui);
        element.AddIndex(index);
        element.AddStoreMenuTitle(title);
        return element;
    }
}
