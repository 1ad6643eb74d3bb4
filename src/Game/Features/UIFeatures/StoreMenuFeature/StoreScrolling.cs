using System.Numerics;
using Engine;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

// Tabs and list follow each other. While the list is led to a tab or an element, its reports choose no tab.

/// <summary>
/// Jumps to a group of the third category, where the currencies are sold, or to the category's headline if all of the group is in
/// view from there.
/// </summary>
public abstract class ShowCurrencyPacksSystem(Contexts contexts, Matcher<UiEntity> request, int groupIndex) : RequestSystem<UiEntity>(contexts.ui, request)
{
    const int CurrencyCategory = 2;

    readonly IGroup<UiEntity> categories = contexts.ui.AllOf(StoreMenuCategory, EnabledState);
    readonly IGroup<UiEntity> groups = contexts.ui.AllOf(StoreMenuGroup);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(StoreMenu);

    protected override void Serve(UiEntity asking)
    {
        if (groups.FindByStoreId(StoreMenuFeatureExtensions.GetStoreMenuGroupMetaId(CurrencyCategory, groupIndex)) is not { } found) return;
        if (categories.AtIndex(CurrencyCategory) is not { } category || menus.First is not { } menu) return;
        var (group, headline) = (found.rectTransform.value, category.rectTransform.value);
        var end = group.Height - headline.InverseTransformPoint(group.Position).Y;
        var isInView = end <= menu.scrollRect.value.Viewport!.Height;
        var at = isInView ? headline.TransformPoint(new(category.storeMenuOffset.value, 0)) : group.Position;
        menu.ReplaceRequestSelfStoreMenuScrollToElementAtPosition(new Vector2(at.X, at.Y), true);
    }
}

public sealed class RequestTabCoinsShowSystem(Contexts contexts) : ShowCurrencyPacksSystem(contexts, RequestStoreMenuTabCoinsShow, groupIndex: 1);

public sealed class RequestTabPearlsShowSystem(Contexts contexts) : ShowCurrencyPacksSystem(contexts, RequestStoreMenuTabPearlsShow, groupIndex: 0);

/// <summary>A tapped tab is marked at once, and the list glides to its category.</summary>
public sealed class OnTabSelectSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuScrollByTabSelect, StoreMenuTabsItem, Selectable, EnabledState)
{
    readonly IGroup<UiEntity> categories = contexts.ui.AllOf(StoreMenuCategory, EnabledState);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(StoreMenu);

    protected override void Serve(UiEntity tab)
    {
        if (categories.AtIndex(tab.index.value) is not { } category || menus.First is not { } menu) return;
        menu.isRequestSelfStoreMenuScrollByTabComplete = tab.isSelected;
        if (tab.isSelected) return;

        menu.ReplaceStoreMenuScrollTargetPosition(MathF.Abs(category.rectTransform.value.AnchoredPosition.Y) - category.storeMenuOffset.value.Y);
        menu.isStoreMenuScrollByTabSelectStateEvent = menu.isStoreMenuScrollByTabSelectState = true;
        tab.isRequestSelfSelect = true;
    }
}

public sealed class OnTabSelectScrollCompleteSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuScrollByTabComplete)
{
    protected override void Serve(UiEntity menu)
    {
        menu.isStoreMenuScrollByTabSelectState = false;
        menu.isStoreMenuScrollByTabCompleteEvent = true;
    }
}

/// <summary>Brings a point of the list to the top of its window, as far as the list is long enough.</summary>
public sealed class SelfScrollToElementAtPositionSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuScrollToElementAtPosition, StoreMenu)
{
    protected override void Serve(UiEntity menu)
    {
        var request = menu.requestSelfStoreMenuScrollToElementAtPosition;
        var (scroll, content) = (menu.scrollRect.value, menu.contentRectTransform.value);
        var depth = -content.InverseTransformPoint(new(request.position, 0)).Y;
        var range = content.Height - (scroll.Viewport ?? menu.rectTransform.value).Height;
        var target = range > 0 ? 1 - Maths.Clamp01(depth / range) : 1;
        if (request.skipAnimation)
        {
            // The jump ends a tab's glide, and its report has to mark the tab.
            menu.isStoreMenuScrollByTabSelectState = false;
            scroll.VerticalNormalizedPosition = target;
            return;
        }

        menu.isStoreMenuScrollLocked = true;
        menu.ReplaceStoreMenuScrollTargetNormalizedPosition(target);
    }
}

public sealed class SelfScrollUnlockSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuUnlockScroll)
{
    protected override void Serve(UiEntity menu)
    {
        if (!menu.isStoreMenuScrollLocked) return;
        menu.isStoreMenuScrollLocked = false;
        menu.ReplaceStoreMenuScrollPosition(menu.scrollRect.value.NormalizedPosition);
    }
}

/// <summary>Stops a coasting list when a tab takes over, so that the two do not fight.</summary>
public sealed class ScrollUpdateBreakSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, StoreMenuScrollPosition, StoreMenuScrollByTabSelectStateEvent)
{
    protected override void Serve(UiEntity menu) => menu.scrollRect.value.StopMovement();
}

/// <summary>Marks the tab of the category in view.</summary>
public sealed class OnScrollUpdateSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, StoreMenuScrollPosition, StoreMenuScrollOffsetPosition)
{
    readonly IGroup<UiEntity> categories = contexts.ui.AllOf(StoreMenuCategory, EnabledState);
    readonly IGroup<UiEntity> tabs = contexts.ui.AllOf(StoreMenuTabsItem);

    protected override void Serve(UiEntity menu)
    {
        if (menu.isStoreMenuScrollByTabSelectState || menu.isStoreMenuScrollLocked) return;
        var depth = menu.contentRectTransform.value.AnchoredPosition.Y + menu.storeMenuScrollOffsetPosition.value.Y;
        var inView = 0;
        foreach (var category in categories)
            if (MathF.Abs(category.rectTransform.value.AnchoredPosition.Y) < depth) inView = Math.Max(inView, category.index.value);

        foreach (var tab in tabs) tab.SetSelected(tab.isEnabledState && tab.index.value == inView);
    }
}
