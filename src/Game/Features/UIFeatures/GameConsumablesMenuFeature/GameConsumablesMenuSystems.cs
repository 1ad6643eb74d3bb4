using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.GameConsumablesMenuFeature;

/// <summary>
/// The booster slots of the battle. Each begins empty and is filled from the selection menu. A tap arms its booster, the next tap
/// uses or disarms it, and after a cooldown it can be used again.
/// </summary>
public sealed class GameConsumablesMenuSystems : Feature
{
    public GameConsumablesMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, GameConsumablesMenu));
        Add(new DisplayEventsCleanupSystem(contexts, GameConsumablesMenuItem));
        Add(new ItemsEventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ItemDisplayDelaySystem(contexts));
        Add(new DisplaySystem(contexts));
        Add(new DisplayItemsSystem(contexts));
        Add(new OnInputTouchSystem(contexts));
        Add(new SelfSelectSystem(contexts));
        Add(new SelfDeselectSystem(contexts));
        Add(new AddConsumableToSlotSystem(contexts));
        // After the filling, so that a booster that still cools down from the last battle never looks ready.
        Add(new ActiveStateUpdateSystem(contexts));
        Add(new CooldownUpdateSystem(contexts));
        Add(new StopAwaitConsumableSelectionSystem(contexts));
    }
}

public sealed class ItemsEventsCleanupSystem(Contexts contexts)
    : StateEventsCleanupSystem(contexts, GameConsumablesMenuItem, GameConsumablesMenuEmptyStateEvent, SelectedEvent, DeselectedEvent);

/// <summary>Empties the slots for a new battle. They stay disabled until boosters are unlocked.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<UiEntity> slots = contexts.ui.AllOf(GameConsumablesMenuItem);
    readonly IGroup<MetaEntity> unlocks = contexts.meta.AllOf(
        MetaMatcher.UserContentItem, MetaMatcher.UserContentItemConsumables, MetaMatcher.UserContentUnlockedState);

    public void Execute()
    {
        if (loading.IsEmpty) return;
        foreach (var slot in slots)
        {
            slot.SetEnabled(!unlocks.IsEmpty);
            if (slot.hasConsumableMetaId) slot.RemoveConsumableMetaId();
            slot.isGameConsumablesMenuEmptyStateEvent = slot.isGameConsumablesMenuEmptyState = slot.isEnabledState;
        }
    }
}

public sealed class ItemDisplayDelaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> timers = contexts.ui.AllOf(GameConsumablesMenuItemDisplayDelay);

    public void Execute()
    {
        foreach (var timer in timers)
        {
            timer.gameConsumablesMenuItemDisplayDelay.value -= Time.deltaTimeUI;
            if (timer.gameConsumablesMenuItemDisplayDelay.value > 0) continue;
            timer.Destroy();
            contexts.ui.CreateEntity().AddRequestGameConsumablesMenuItemDisplay(true);
        }
    }
}

/// <summary>Opens the menu with the battle; the slots slide in a moment later.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    const float SlotDelay = 1;

    readonly DisplayInStateSystem menu = new(contexts, GameConsumablesMenu, AppStateMatcher.AppStateGame);
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        menu.Execute();
        if (!starting.IsEmpty) contexts.ui.CreateEntity().AddGameConsumablesMenuItemDisplayDelay(SlotDelay);
    }
}

public sealed class DisplayItemsSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestGameConsumablesMenuItemDisplay)
{
    readonly IGroup<UiEntity> slots = contexts.ui.AllOf(GameConsumablesMenuItem, EnabledState);

    protected override void Serve(UiEntity request)
    {
        var isShown = request.requestGameConsumablesMenuItemDisplay.value;
        foreach (var slot in slots)
            if (slot.isOpenedState != isShown) slot.SetOpened(isShown);
    }
}

/// <summary>Any tap ends the aiming, and so does the end of the battle. A tap on a target has used the booster earlier in the frame.</summary>
public sealed class OnInputTouchSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> armed = contexts.ui.AllOf(GameConsumablesMenuItem, Selected);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<InputEntity> taps = contexts.input.GetGroup(
        InputMatcher.AllOf(InputMatcher.TouchData, InputMatcher.InputTouchEndedEvent).NoneOf(InputMatcher.InputSwipeEndedEvent));

    public void Execute()
    {
        if (taps.IsEmpty && ending.IsEmpty) return;
        foreach (var slot in armed) slot.isRequestSelfDeselect = true;
    }
}

/// <summary>An empty slot opens the selection menu; a ready one arms its booster.</summary>
public sealed class SelfSelectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, GameConsumablesMenuItem)
{
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(GameConsumablesMenu, OpenedState);

    protected override void Serve(UiEntity slot)
    {
        // The tap may have come in the frame in which the battle ended.
        if (openMenus.IsEmpty) return;
        if (slot.isGameConsumablesMenuEmptyState)
        {
            slot.isGameConsumablesMenuItemAwaitSelection = true;
            contexts.ui.CreateEntity().isRequestConsumablesSelectionMenuShow = true;
        }
        else if (slot.hasConsumableMetaId && slot.isActiveState)
        {
            slot.isSelectedEvent = slot.isSelected = true;
            contexts.meta.CreateEntity().AddRequestConsumableBoosterActivateSelect(slot.consumableMetaId.value);
            contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
        }
        else slot.isSelectActionRejectedEvent = true;
    }
}

/// <summary>The booster is disarmed with its slot, so none stays armed unseen.</summary>
public sealed class SelfDeselectSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfDeselect, GameConsumablesMenuItem)
{
    protected override void Serve(UiEntity slot)
    {
        slot.isSelected = false;
        slot.isDeselectedEvent = true;
        if (slot.hasConsumableMetaId) contexts.meta.CreateEntity().AddRequestConsumableBoosterDeactivateSelect(slot.consumableMetaId.value);
    }
}

/// <summary>Puts the chosen booster into the slot that waits. It is paid for by now, so without such a slot it goes to the stock.</summary>
public sealed class AddConsumableToSlotSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestAddConsumableToSlot)
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(GameConsumablesMenuItem, GameConsumablesMenuItemAwaitSelection);
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(GameConsumablesMenu, OpenedState);
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;

    protected override void Serve(UiEntity request)
    {
        if (boosters.Find(request.requestAddConsumableToSlot.consumableMetaId) is not { } booster) return;
        if (!openMenus.IsEmpty && waiting.First is { } slot) Fill(slot, booster);
        else contexts.meta.CreateEntity().AddRequestIncome(booster.metaId.value, 1);
        contexts.ui.CreateEntity().isRequestConsumablesSelectionMenuHide = true;
    }

    static void Fill(UiEntity slot, MetaEntity booster)
    {
        slot.ReplaceConsumableMetaId(booster.metaId.value);
        slot.ReplaceGameConsumablesMenuItemSprite(booster.consumableIcon.value!);
        slot.ReplaceGameConsumablesMenuItemSelectedSprite(booster.consumableSelectedIcon.value!);
        slot.ReplaceGameConsumablesMenuItemCooldownSprite(booster.consumableCooldownIcon.value!);
        slot.ReplaceGameConsumablesMenuItemDescription(booster.consumableMetaDescription.value);
        slot.isGameConsumablesMenuItemAwaitSelection = false;
        slot.isGameConsumablesMenuEmptyState = false;
        // What the slot was in the last battle does not count: its next state comes with its event.
        slot.isActiveState = slot.isInactiveState = false;
    }
}

/// <summary>A filled slot is active unless its booster cools down.</summary>
public sealed class ActiveStateUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> filled = contexts.ui.AllOf(GameConsumablesMenuItem, ConsumableMetaId);
    readonly IGroup<MetaEntity> cooling = contexts.meta.AllOf(MetaMatcher.MetaId, MetaMatcher.ConsumableCooldownCounter);

    public void Execute()
    {
        foreach (var slot in filled) slot.SetActive(cooling.Find(slot.consumableMetaId.value) == null);
    }
}

public sealed class CooldownUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> filled = contexts.ui.AllOf(GameConsumablesMenuItem, ConsumableMetaId);
    readonly IGroup<MetaEntity> cooling = contexts.meta.AllOf(MetaMatcher.MetaId, MetaMatcher.ConsumableCooldownCounter);

    public void Execute()
    {
        foreach (var slot in filled)
        {
            if (cooling.Find(slot.consumableMetaId.value) is not { consumableCooldown.value: > 0 and var cooldown } booster) continue;
            slot.ReplaceGameConsumablesMenuItemCooldownPercent(Math.Clamp(1 - booster.consumableCooldownCounter.value / cooldown, 0, 1));
        }
    }
}

public sealed class StopAwaitConsumableSelectionSystem(Contexts contexts)
    : RequestSystem<UiEntity>(contexts.ui, RequestGameConsumablesMenuItemStopAwaitSelection)
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(GameConsumablesMenuItem, GameConsumablesMenuItemAwaitSelection);

    protected override void Serve(UiEntity request)
    {
        foreach (var slot in waiting) slot.isGameConsumablesMenuItemAwaitSelection = false;
    }
}
