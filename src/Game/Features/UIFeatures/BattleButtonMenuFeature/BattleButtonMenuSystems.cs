/*
 * Runs the battle button: when it shows, which mode it is in, what it says and what a tap does. An
 * island opened by play can switch it to unlock mode; a tap then unlocks the head's island on the
 * map and returns to battle mode, in which a tap starts the head stage. SetUnlockMode is the one
 * switch for both directions and keeps the states and their events in step.
 */
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandsGearFeature;
using Game.Runtime.Features.UIFeatures.NavigationMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.BattleButtonMenuFeature;

/// <summary>The main screen's way into the next battle. After a victory that has opened an island it first offers to unlock that.</summary>
public sealed class BattleButtonMenuSystems : Feature
{
    /// <summary>
    /// The cleanup of the state events stands before the two systems that switch the mode. Behind
    /// them it would take their events away in the same pass.
    /// </summary>
    public BattleButtonMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, BattleButtonMenu));
        Add(new DisplayInStateSystem(contexts, BattleButtonMenu, AppStateMatcher.AppStateMain));
        Add(new DisplaySystem(contexts));
        Add(new StateEventsCleanupSystem(contexts));
        Add(new SetUnlockStateSystem(contexts));
        Add(new InteractableSystem(contexts, BattleButtonMenu));
        Add(new UpdateInfoSystem(contexts));
        Add(new ActionSystem(contexts));
        Add(new BoosterReceiveSystem(contexts));
    }
}

/// <summary>The button is visible only together with the map.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(NavigationMenuOptionMap).AnyOf(SelectedEvent, DeselectedEvent));
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(BattleButtonMenu);

    public void Execute()
    {
        // Without a change of the map option the button stays as it is.
        if (changed.First is not { } map) return;
        foreach (var button in buttons)
        {
            // The state is read and not the event, so the final one counts even if the map was
            // selected and deselected in one frame.
            if (map.isSelected) button.Show();
            else button.Hide();
        }
    }
}

/// <summary>
/// Only the events go; the two states themselves stay.
/// </summary>
public sealed class StateEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [BattleButtonMenuBattleStateEvent, BattleButtonMenuUnlockStateEvent]);

/// <summary>
/// Offers the unlocking when play has opened an island, unless the gear says to skip that
/// animation.
/// </summary>
public sealed class SetUnlockStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> opened = contexts.meta.IslandsOpenedByPlay;
    readonly IGroup<MetaEntity> gears = contexts.meta.AllOf(MetaMatcher.IslandsGear);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(BattleButtonMenu);

    public void Execute()
    {
        // The pattern also fails on null: without a gear entity the mode is left alone, just as
        // with the skip flag set.
        if (opened.First is not { } island || gears.First is not { isIslandsGearSkipUnlockIslandAnimationState: false }) return;

        // A new province's map is built with its first island open, so nothing is left to unlock.
        foreach (var button in buttons) button.SetUnlockMode(!island.isIslandIndexFirst);
    }
}

public sealed class UpdateInfoSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> newHeads = contexts.meta.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandHeadStateEvent);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(BattleButtonMenu);

    public void Execute()
    {
        if (newHeads.First is not { } head) return;
        // Ids count from 0, the texts from 1: island 0 with stage 4 is shown as 1 and 5.
        foreach (var button in buttons) button.ReplaceBattleButtonInfo($"{head.islandId.value + 1}", $"{head.id.value + 1}");
    }
}

/// <summary>A tap on the inert button is dropped, never kept for later.</summary>
public sealed class ActionSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, BattleButtonMenu)
{
    readonly IGroup<MetaEntity> heads = contexts.meta.HeadStage;
    /// <summary>
    /// May be empty. The island id is then null and differs from the head's, so the map is turned
    /// in that case, too.
    /// </summary>
    readonly IGroup<MetaEntity> frontLevels = contexts.meta.SelectedLevel;

    protected override void Serve(UiEntity button)
    {
        if (!button.isButtonInteractable || !button.isSelectable || heads.First is not { } head) return;
        var islandId = head.islandId.value;
        // In this mode a tap only unlocks; the battle needs another one.
        if (button.isBattleButtonMenuUnlockState)
        {
            contexts.meta.UnlockOnMap(islandId);
            button.SetUnlockMode(false);
            // The map answers only in the next frame.
            button.isButtonInteractable = false;
            return;
        }

        // The head's island becomes the selected one, so the map has to follow: the player returns to where he fought.
        if (frontLevels.First?.islandId.value != islandId) contexts.meta.TurnMapTo(islandId);
        // The start request names no stage, so the head has to be asked for as the selected one
        // first.
        contexts.meta.CreateEntity().isRequestSelectIslandStageHead = true;
        contexts.meta.CreateEntity().isRequestStartSelectedIslandStage = true;
    }
}

/// <summary>Lets a change of the booster stock fly into the button.</summary>
public sealed class BoosterReceiveSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A change that comes with a load event is left out, so filling the stock on loading plays no
    /// animation.
    /// </summary>
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.ConsumableBooster, MetaMatcher.ConsumableQuantityChangedEvent).NoneOf(MetaMatcher.ConsumableQuantityLoadEvent));
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(BattleButtonMenu, UiElementShape);

    public void Execute()
    {
        foreach (var booster in changed)
        {
            // Without a button that has a shape there is no target, so the remaining changes are
            // dropped as well.
            if (buttons.First?.uiElementShape.value is not { } target) return;
            var request = contexts.ui.CreateEntity();
            // The animation gets the amount of the change, not the new stock.
            var difference = booster.consumableQuantityChangedEvent.difference;
            request.AddRequestConsumablesReceiveAnimation(ConsumableReceiveAnimationType.Boosters, difference, target);
            // With a null icon the animation is still requested, only without an icon of its own.
            if (booster.consumableIcon.value is { } icon) request.AddConsumableReceiveAnimationIcon(icon);
        }
    }
}

static class BattleButtonModes
{
    /// <summary>
    /// Used by SetUnlockStateSystem and ActionSystem, so that neither sets the flags by hand.
    /// </summary>
    public static void SetUnlockMode(this UiEntity button, bool isUnlock)
    {
        // Staying in the same mode raises no event, so listeners hear only of real changes.
        if (button.isBattleButtonMenuUnlockState == isUnlock) return;
        // True sets the unlock state with its event and clears the battle pair; false does the
        // reverse. A switch back in the same frame thus also withdraws the event of the first
        // switch.
        button.isBattleButtonMenuUnlockState = button.isBattleButtonMenuUnlockStateEvent = isUnlock;
        button.isBattleButtonMenuBattleState = button.isBattleButtonMenuBattleStateEvent = !isUnlock;
    }
}
