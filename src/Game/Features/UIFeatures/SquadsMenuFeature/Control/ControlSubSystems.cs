/*
 * Runs the squad bar through a battle. The order of the systems carries data: old events are
 * cleared first, then requests are served, then slots change state, and later systems react to
 * what earlier ones raised in the same pass. InitializeSystem enables slots while the battle
 * loads, UnavailableSystem and AvailableSystem move and price the hire slot, and ResetSystem
 * empties everything at the end. Slots, upgrade buttons and respawn buttons are separate entities
 * that find each other by index.
 */
using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Game.Runtime.Core.GlobalConstants;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Control;

/// <summary>A slot's way through a battle: hidden, hire slot (available or unavailable), active with a squad, inactive once that is lost.</summary>
public sealed class ControlSubSystems : Feature
{
    public ControlSubSystems(Contexts contexts)
    {
        // These events have to be cleared before the systems below raise new ones; cleared later
        // in the list, they would be gone before other code could react to them.
        Add(new StateEventsCleanupSystem(contexts, SquadsMenuItemControl, SelectedEvent, DeselectedEvent, DirtyDeselectedEvent));
        Add(new StateEventsCleanupSystem(contexts, SquadsMenuItemRespawnButton, SquadsMenuRespawnConfirmedEvent));
        Add(new SelectSystem(contexts));
        Add(new DeselectSystem(contexts));
        // Has to come before SelfDeselectSystem: selecting slot 2 while slot 1 is selected only
        // puts a deselect request on slot 1. In the reverse order SelfSelectCleanupSystem would
        // drop that request, and both would stay selected.
        Add(new SelfSelectSystem(contexts));
        Add(new SelfDeselectSystem(contexts));
        Add(new SelfRespawnSquadSystem(contexts));
        Add(new AwaitRespawnConfirmSystem(contexts));
        Add(new ResetSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new InactiveSystem(contexts));
        Add(new BuyBackPriceSystem(contexts));
        Add(new ActiveSystem(contexts));
        Add(new UpdateWhenRespawnSystem(contexts));
        Add(new UpdateWhenUpgradedSystem(contexts));
        // Follows the systems that bind heroes and precedes AvailableSystem, so that a newly
        // opened hire slot can be checked against the mana in the same pass.
        Add(new UnavailableSystem(contexts));
        Add(new AvailableSystem(contexts));
        Add(new SelectSquadSystem(contexts));
        // Must stay behind the systems that serve these requests, or taps would be dropped
        // unserved.
        Add(new SelfSelectCleanupSystem(contexts));
        Add(new UnitsHealthSystem(contexts));
        Add(new UpgradeReadyNotificationStateSystem(contexts));
    }
}

/// <summary>Empties the bar when the battle ends. A buy-back that is still under way is dropped.</summary>
public sealed class ResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> slots = contexts.ui.SquadSlots;
    readonly IGroup<UiEntity> buttons = contexts.ui.RespawnButtons;

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var slot in slots)
        {
            slot.DeselectNextFrame();
            slot.ResetStates();
            slot.isSquadsMenuItemAwaitRespawn = false;
            // The checks are needed because a slot that never held a squad lacks these components.
            // Removing the hero id is what makes the slot free for the next battle.
            if (slot.hasUnitHeroId) slot.RemoveUnitHeroId();
            if (slot.hasUnitMetaId) slot.RemoveUnitMetaId();
            if (slot.hasSquadsMenuSquadTier) slot.RemoveSquadsMenuSquadTier();
            if (slot.hasSquadsMenuSummonPrice) slot.RemoveSquadsMenuSummonPrice();
            if (slot.hasSquadsMenuUpgradePrice) slot.RemoveSquadsMenuUpgradePrice();
            if (slot.hasSquadsMenuHealPrice) slot.RemoveSquadsMenuHealPrice();
        }

        foreach (var button in buttons)
        {
            button.ResetStates();
            // AwaitRespawnConfirmSystem visits marked buttons only, so the battle that follows
            // does not act on this purchase.
            button.isSquadsMenuRespawnButtonAwaitWallet = false;
            button.StopAwaitingPayments();
        }
    }
}

/// <summary>Enables the slots that the player has unlocked. Hard is played without mana: one slot for each preset squad, none to hire.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;
    readonly IGroup<MetaEntity> unlocks = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.UserContentItemSquadsMenuControl, MetaMatcher.Index).NoneOf(MetaMatcher.UserContentLockedState));
    readonly IGroup<UiEntity> slots = contexts.ui.SquadSlots;

    public void Execute()
    {
        // With no current difficulty the slots stay as they are.
        if (loading.IsEmpty || difficulties.First is not { } difficulty) return;
        var isHard = difficulty.id.value == (int)IslandStageDifficulty.Hard;
        foreach (var slot in slots)
        {
            var index = slot.index.value;
            // With three preset squads on Hard, slots 0, 1 and 2 are enabled and slot 3 is not.
            // Otherwise an unlock counts for the slot with the same index, whatever the order in
            // the group.
            slot.isSelectable = isHard ? index < difficulty.islandStageDifficultySquadsPresetData.values.Length : IsUnlocked(index);
            slot.SetEnabled(slot.isSelectable);
            // Slot 0 has no predecessor whose filling could open it, so it starts as the hire slot
            // here. Unavailable is only the first state; AvailableSystem raises it once the mana
            // suffices.
            if (index == 0 && slot.isEnabledState && !isHard) slot.SetAvailable(false);
        }
    }

    bool IsUnlocked(int index)
    {
        foreach (var unlock in unlocks)
            if (unlock.index.value == index) return true;
        return false;
    }
}

/// <summary>The free slot after one that has just got its squad becomes the hire slot.</summary>
public sealed class UnavailableSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> filled = contexts.ui.AllOf(SquadsMenuItemControl, ActiveStateEvent);
    /// <summary>
    /// Leaves out slots that hold a hero and a hire slot that is already available, so neither is
    /// set back to unavailable.
    /// </summary>
    readonly IGroup<UiEntity> waiting = contexts.ui.GetGroup(
        AllOf(SquadsMenuItemControl, SquadsMenuItemPrice, EnabledState).NoneOf(UnitHeroId, AvailableState));

    public void Execute()
    {
        // Filling slot 1 opens slot 2. If slot 2 is locked, taken or absent, the lookup gives null
        // and nothing opens; slot 3 is not tried instead.
        foreach (var slot in filled) waiting.AtIndex(slot.index.value + 1)?.SetAvailable(false);
    }
}

/// <summary>The hire slot is available while the mana covers its price.</summary>
public sealed class AvailableSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> slots = contexts.ui.HireSlots;
    readonly SpendableMana mana = new(contexts);

    public void Execute()
    {
        // Checked in each pass and in both directions, so spending mana elsewhere makes the slot
        // unavailable again.
        foreach (var slot in slots) slot.SetAvailable(mana.Covers(slot.squadsMenuItemPrice.value));
    }
}

/// <summary>A hero carries the pooled health of its squad, also while it heals in a building.</summary>
public sealed class UnitsHealthSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitAlive, GameMatcher.UnitHealth, GameMatcher.UnitHealthMaximum);
    readonly IGroup<UiEntity> slots = contexts.ui.BoundSquadSlots;

    public void Execute()
    {
        // The value is a share of the maximum, not a number out of 100. Dead heroes are not in the
        // group, so this system writes nothing more for a lost squad.
        foreach (var hero in heroes)
            slots.OfHero(hero.id.value)?.ReplaceSquadsMenuSquadHealthPercent(hero.unitHealth.value / hero.unitHealthMaximum.value);
    }
}

/// <summary>A slot's badge follows its tier upgrade button, one frame later.</summary>
public sealed class UpgradeReadyNotificationStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(SquadsMenuItemUpgrade, EnabledState).AnyOf(ActiveStateEvent, InactiveStateEvent));
    readonly IGroup<UiEntity> slots = contexts.ui.SquadSlots;

    public void Execute()
    {
        // Only buttons whose state has just changed get here, and isActiveState already holds the
        // new state. The value true therefore means that the upgrade has become ready.
        foreach (var button in changed) slots.AtIndex(button.index.value)?.ReplaceSquadsMenuUpgradeReadyNotification(button.isActiveState);
    }
}
