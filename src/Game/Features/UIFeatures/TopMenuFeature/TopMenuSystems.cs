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
        Add(new InSightSystem(contexts));
        Add(new DisplayCurrencyAheadOnPopUpSystem(contexts));
    }
}

/// <summary>The popups that tell what a victory has unlocked cover the bar.</summary>
public sealed class InSightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> bars = contexts.ui.AllOf(TopMenu);
    readonly IGroup<MetaEntity> news = contexts.meta.ContentToReceive;

    public void Execute()
    {
        foreach (var bar in bars)
        {
            var isInSight = bar.isOpenedState && news.IsEmpty;
            if (!bar.hasTopMenuInSight || bar.topMenuInSight.value != isInSight) bar.ReplaceTopMenuInSight(isInSight);
        }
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
