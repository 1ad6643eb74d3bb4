/*
 * Ties the promotion buttons to store products and keeps their visibility in step with the store.
 * When bootstrap ends, InitializeSystem gives the buttons the MetaId and icon found at their index
 * in the config, then requests an update. PromotionItemUpdateSystem serves such requests by
 * copying the matching store item's state, and PromotionItemCatchStoreMenuUpdateSystem raises a
 * new one when such an item changes. A tap asks the store to select the product, and DisplaySystem
 * shows the menu with the map.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.PromotionMenuFeature;

/// <summary>Buttons on the map that lead to an offer of the store, each for as long as its offer can be had.</summary>
public sealed class PromotionMenuSystems : Feature
{
    public PromotionMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, PromotionMenu));
        Add(new StateEventsCleanupSystem(contexts, PromotionMenuItem));
        Add(new DisplayInStateSystem(contexts, PromotionMenu, AppStateMatcher.AppStateMain));
        Add(new DisplaySystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new PromotionItemUpdateSystem(contexts));
        Add(new PromotionItemCatchStoreMenuUpdateSystem(contexts));
        Add(new PromotionItemSelectSystem(contexts));
    }
}

public sealed class PromotionMenuConfig : ConfigurationAsset
{
    /// <summary>One for each button, in the buttons' order.</summary>
    public GameItemSpecialConfig[] items = [];
}

/// <summary>The buttons are visible while the map is the chosen place.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changedMapOptions = contexts.ui.GetGroup(AllOf(NavigationMenuOptionMap).AnyOf(SelectedEvent, DeselectedEvent));
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(PromotionMenu);

    public void Execute()
    {
        if (changedMapOptions.First is not { } map || menus.First is not { } menu) return;
        // The event only wakes the system. The choice comes from isSelected, so one path serves
        // both selecting and deselecting the map.
        if (map.isSelected) menu.Show();
        else menu.Hide();
    }
}

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(PromotionMenuItem);

    public void Execute()
    {
        if (bootstrapEnds.IsEmpty) return;
        var promoted = RootConfig.Instance.promotionConfig.items;
        foreach (var button in buttons)
        {
            // A button past the end of the config gets no MetaId: with two entries, the button at
            // index 2 is skipped, and the update groups and the tap's check then leave it out.
            if (button.index.value >= promoted.Length) continue;
            var entry = promoted[button.index.value];
            button.ReplaceMetaId(entry.gameItem.MetaId);
            if (entry.icon is { } icon) button.ReplacePromotionMenuItemUpdateIconSprite(icon);
        }
        // Requested after the loop, because the update matches only buttons that already have a
        // MetaId.
        contexts.ui.CreateEntity().isRequestPromotionMenuItemUpdate = true;
    }
}

public sealed class PromotionItemUpdateSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestPromotionMenuItemUpdate)
{
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(PromotionMenuItem, MetaId);
    readonly IGroup<UiEntity> items = contexts.ui.AllOf(StoreMenuItem, StoreMenuProduct);

    // An item that the platform does not offer, or that has run out, counts as available but is not shown.
    protected override void Serve(UiEntity request)
    {
        // Both flags of the store item must be set to enable a button. One whose product matches
        // no item keeps its state.
        foreach (var button in buttons)
            foreach (var item in items)
                if (item.storeMenuProduct.id == button.metaId.value) button.SetEnabled(item.isAvailableState && item.isEnabledState);
    }
}

public sealed class PromotionItemCatchStoreMenuUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(PromotionMenuItem, MetaId);
    readonly IGroup<UiEntity> updated = contexts.ui.AllOf(StoreMenuItem, StoreMenuUpdatedEvent);

    public void Execute()
    {
        // Each matching pair makes its own request, and serving one goes through all the buttons,
        // so repeats only redo the same work.
        foreach (var item in updated)
            foreach (var button in buttons)
                if (item.storeMenuProduct.id == button.metaId.value) contexts.ui.CreateEntity().isRequestPromotionMenuItemUpdate = true;
    }
}

public sealed class PromotionItemSelectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, PromotionMenuItem)
{
    protected override void Serve(UiEntity button)
    {
        // A button left without a config entry has no product to ask for, so its tap does nothing.
        if (button.hasMetaId) contexts.ui.CreateEntity().AddRequestStoreMenuItemsSelectByProductId(button.metaId.value, true, false);
    }
}
