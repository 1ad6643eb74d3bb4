using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

// Groups and categories hang from their parent's upper edge. Their content lies below their header, by its anchored y.
// They are stacked in the order in which they were built, which is that of their Index.

public sealed class OnItemUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> updated = contexts.ui.AllOf(StoreMenuItem, StoreMenuUpdatedEvent);
    readonly IGroup<UiEntity> groups = contexts.ui.AllOf(StoreMenuGroup);

    public void Execute()
    {
        foreach (var item in updated)
            foreach (var group in groups)
                if (item.IsInGroup(group)) group.isRequestSelfStoreMenuUpdate = true;
    }
}

/// <summary>A group is shown while one of its items is, and is as high as their rows.</summary>
public sealed class GroupUpdateSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuUpdate, StoreMenuGroup)
{
    readonly IGroup<UiEntity> shownItems = contexts.ui.AllOf(StoreMenuItem, EnabledState);

    protected override void Serve(UiEntity group)
    {
        var count = 0;
        foreach (var item in shownItems)
            if (item.IsInGroup(group)) count++;

        group.SetEnabled(count > 0);
        group.SetContentHeight(count > 0 ? GridHeight(group.gridLayoutGroup.value, count) + group.storeMenuOffset.value.Y : 0);
        group.isStoreMenuUpdatedEvent = true;
    }

    static float GridHeight(Engine.GridLayoutGroup grid, int items)
    {
        var furtherRows = grid.ConstraintCount > 0 ? (items - 1) / grid.ConstraintCount : 0;
        return grid.CellSize.Y * (furtherRows + 1) + grid.Spacing.Y * Math.Max(1, furtherRows);
    }
}

public sealed class OnGroupUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> updated = contexts.ui.AllOf(StoreMenuGroup, StoreMenuUpdatedEvent);
    readonly IGroup<UiEntity> categories = contexts.ui.AllOf(StoreMenuCategory);

    public void Execute()
    {
        foreach (var group in updated)
            if (categories.AtIndex(group.storeMenuCategoryIndex.value) is { } category) category.isRequestSelfStoreMenuUpdate = true;
    }
}

/// <summary>A category and its tab are shown while one of its groups is.</summary>
public sealed class CategoryUpdateSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuUpdate, StoreMenuCategory)
{
    readonly IGroup<UiEntity> groups = contexts.ui.AllOf(StoreMenuGroup);
    readonly IGroup<UiEntity> tabs = contexts.ui.AllOf(StoreMenuTabsItem);

    protected override void Serve(UiEntity category)
    {
        var height = 0f;
        var isShown = false;
        foreach (var group in groups)
        {
            if (!group.isEnabledState || !group.IsInCategory(category)) continue;
            group.rectTransform.value.AnchoredPosition = new(0, -height);
            height += group.rectTransform.value.Height;
            isShown = true;
        }

        category.SetEnabled(isShown);
        category.SetContentHeight(height);
        tabs.AtIndex(category.index.value)?.SetEnabled(isShown);
        category.isStoreMenuUpdatedEvent = true;
    }
}

public sealed class OnCategoryUpdateStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> updated = contexts.ui.AllOf(StoreMenuCategory, StoreMenuUpdatedEvent);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(StoreMenu);

    public void Execute()
    {
        if (!updated.IsEmpty && menus.First is { } menu) menu.isRequestSelfStoreMenuUpdate = true;
    }
}

public sealed class MenuUpdateSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfStoreMenuUpdate, StoreMenu)
{
    const float RoomBelow = 8;

    readonly IGroup<UiEntity> categories = contexts.ui.AllOf(StoreMenuCategory);

    protected override void Serve(UiEntity menu)
    {
        var height = 0f;
        foreach (var category in categories)
        {
            if (!category.isEnabledState) continue;
            category.rectTransform.value.AnchoredPosition = new(0, -height - category.storeMenuOffset.value.Y);
            height += category.rectTransform.value.Height;
        }

        menu.contentRectTransform.value.SizeDelta = new(0, height + RoomBelow);
        menu.isStoreMenuUpdatedEvent = true;

        // An offer that ends under the player's eyes moves another category into view.
        if (menu.isOpenedState) menu.ReplaceStoreMenuScrollPosition(menu.scrollRect.value.NormalizedPosition);
    }
}

static class StoreBlocks
{
    /// <summary>Sizes the content of a group or category, and the block itself to its header and content together.</summary>
    public static void SetContentHeight(this UiEntity block, float height)
    {
        var (own, content) = (block.rectTransform.value, block.contentRectTransform.value);
        content.SizeDelta = new(own.Width, height);
        own.Height = MathF.Abs(content.AnchoredPosition.Y) + height;
    }
}
