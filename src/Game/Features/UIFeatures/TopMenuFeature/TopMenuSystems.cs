using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.TopMenuFeature;

/// <summary>The bar at the head of the main screen: coins, pearls and the way to the settings.</summary>
public sealed class TopMenuSystems : Feature
{
    public TopMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, TopMenu));
        Add(new DisplayInStateSystem(contexts, TopMenu, AppStateMatcher.AppStateMain));
        Add(new DisplayCurrencyAheadOnPopUpSystem(contexts));
    }
}

/// <summary>Raises a counter over the purchase popup while that shows something that costs or gives its currency.</summary>
public sealed class DisplayCurrencyAheadOnPopUpSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> switched = contexts.ui.GetGroup(AllOf(PurchaseMenuMode).AnyOf(OpenedStateEvent, ClosedStateEvent));
    readonly IGroup<UiEntity> opened = contexts.ui.AllOf(PurchaseMenuMode, OpenedStateEvent);
    readonly IGroup<UiEntity> selectedItems = contexts.ui.AllOf(StoreMenuItem, Selected);
    readonly IGroup<UiEntity> bars = contexts.ui.AllOf(TopMenu);

    public void Execute()
    {
        if (switched.IsEmpty) return;
        var item = opened.IsEmpty ? null : selectedItems.First;
        foreach (var bar in bars)
        {
            bar.ReplaceDisplayAheadCoins(item != null && Concerns(item, LocalDataBase.GetSoftCurrencyId()));
            bar.ReplaceDisplayAheadPearls(item != null && Concerns(item, LocalDataBase.GetHardCurrencyId()));
        }
    }

    static bool Concerns(UiEntity item, string currency) =>
        item.hasStoreMenuCost && item.storeMenuCost.id == currency || item.hasStoreMenuProduct && item.storeMenuProduct.id == currency;
}
