using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.StoreMenuFeature;

// At most one tab, one group and one item are selected at the end of a frame.

/// <summary>Selects an element of a kind, and asks the one selected before to make way. A tap on the selected element does nothing.</summary>
public abstract class ElementSelectSystem(Contexts contexts, Matcher<UiEntity> kind)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, kind, EnabledState, Selectable)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(kind, Selected);

    protected override void Serve(UiEntity element)
    {
        if (element.isSelected) return;
        foreach (var other in selected) other.isRequestSelfDeselect = true;
        element.SetSelected(true);
    }
}

public abstract class ElementDeselectSystem(Contexts contexts, Matcher<UiEntity> kind)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfDeselect, kind, Selected)
{
    protected override void Serve(UiEntity element) => element.SetSelected(false);
}

/// <summary>Serves a request to deselect whichever element of a kind is selected.</summary>
public abstract class DeselectAllSystem(Contexts contexts, Matcher<UiEntity> request, Matcher<UiEntity> kind) : RequestSystem<UiEntity>(contexts.ui, request)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(kind, Selected);

    protected override void Serve(UiEntity asking)
    {
        foreach (var element in selected) element.isRequestSelfDeselect = true;
    }
}

public sealed class TabSelfSelectSystem(Contexts contexts) : ElementSelectSystem(contexts, StoreMenuTabsItem);

public sealed class TabSelfDeselectSystem(Contexts contexts) : ElementDeselectSystem(contexts, StoreMenuTabsItem);

public sealed class GroupDeselectSystem(Contexts contexts) : DeselectAllSystem(contexts, RequestStoreMenuGroupDeselect, StoreMenuGroup);

public sealed class GroupSelfSelectSystem(Contexts contexts) : ElementSelectSystem(contexts, StoreMenuGroup);

public sealed class GroupSelfDeselectSystem(Contexts contexts) : ElementDeselectSystem(contexts, StoreMenuGroup);

/// <summary>Taps the first shown item that sells a game item, for other screens. A currency is offered only for real money.</summary>
public sealed class ItemSelectByProductIdSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestStoreMenuItemsSelectByProductId)
{
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem);

    protected override void Serve(UiEntity asking)
    {
        var request = asking.requestStoreMenuItemsSelectByProductId;
        foreach (var item in items)
        {
            if (!item.isEnabledState || item.storeMenuProduct.id != request.value) continue;
            if (item.storeMenuProductType.value == GameItemData.Type.Currency && !item.isStoreMenuCostTypePaid) continue;
            if (item.isSelected) return;

            item.isRequestSelfSelect = true;
            item.isStoreMenuOpenPopupWindow = request.isOpenPopupWindow;
            item.isStoreMenuSkipClaimState = request.isSkipClaimState;
            return;
        }
    }
}

public sealed class ItemsDeselectSystem(Contexts contexts) : DeselectAllSystem(contexts, RequestStoreMenuItemsDeselect, StoreMenuItem);

/// <summary>A real-money item goes straight to the platform's store, which asks by itself. Every other opens the purchase popup.</summary>
public sealed class ItemSelfSelectSystem(Contexts contexts) : ElementSelectSystem(contexts, StoreMenuItem)
{
    readonly UiContext ui = contexts.ui;

    protected override void Serve(UiEntity item)
    {
        if (item.isSelected || !item.isAvailableState) return;
        base.Serve(item);
        if (item.isStoreMenuCostTypePaid && !item.isStoreMenuOpenPopupWindow)
        {
            ui.CreateEntity().AddRequestStoreMenuItemPurchase(item.storeMenuMetaId.value);
            return;
        }

        item.isStoreMenuOpenPopupWindow = true;
        ui.CreateEntity().isRequestPurchaseMenuShow = true;
    }
}

public sealed class ItemSelfDeselectSystem(Contexts contexts) : ElementDeselectSystem(contexts, StoreMenuItem)
{
    protected override void Serve(UiEntity item)
    {
        base.Serve(item);
        item.isStoreMenuOpenPopupWindow = item.isStoreMenuSkipClaimState = false;
    }
}

/// <summary>Drops the taps that no system has accepted.</summary>
public sealed class SelectionCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [RequestSelfSelect, RequestSelfDeselect, RequestSelfStoreMenuScrollByTabSelect], StoreMenuElement);

/// <summary>Shows the info text of the selected group.</summary>
public sealed class InfoPopupWindowSubSystem : Systems
{
    public InfoPopupWindowSubSystem(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, StoreMenuInfoPopupWindow));
        Add(new InfoPopupDisplaySystem(contexts));
        Add(new UpdateInfoSystem(contexts));
    }
}

public sealed class InfoPopupDisplaySystem(Contexts contexts)
    : DisplayOnSelfRequestSystem(contexts, RequestSelfStoreMenuInfoPopupWindowShow, RequestSelfStoreMenuInfoPopupWindowHide)
{
    readonly UiContext ui = contexts.ui;

    // A group that stayed selected would ignore its info button.
    protected override void OnSwitched(UiEntity popup)
    {
        if (!popup.isOpenedState) ui.CreateEntity().isRequestStoreMenuGroupDeselect = true;
    }
}

public sealed class UpdateInfoSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> tapped = contexts.ui.AllOf(StoreMenuGroup, StoreMenuInfo, SelectedEvent);
    readonly IGroup<UiEntity> popups = contexts.ui.AllOf(StoreMenuInfoPopupWindow);

    public void Execute()
    {
        if (tapped.First is not { } group || popups.First is not { } popup) return;
        popup.ReplaceStoreMenuInfo(group.storeMenuInfo.value);
        popup.isRequestSelfStoreMenuInfoPopupWindowShow = true;
    }
}
