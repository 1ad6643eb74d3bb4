/*
 * Runs the tier upgrade button of each squad slot, from reset to purchase. Slot and button are
 * separate entities joined by their index: the slot's price is copied to the button when a squad
 * enters and again after an upgrade, and the later systems work from that copy. Here available
 * means that upgrades are unlocked, and active that the mana covers the price. A tap comes in as a
 * select request on the button and goes out as an upgrade request to the game, a mana spend and a
 * deselect request.
 */
using Game.Runtime.Features.UIFeatures.ManaMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature.UpgradeInternal;

/// <summary>
/// A slot's tier upgrade button. It is enabled once upgrades are unlocked, visible while its squad is selected, and active while the
/// mana covers the next tier.
/// </summary>
public sealed class UpgradeInternalSubSystems : Feature
{
    public UpgradeInternalSubSystems(Contexts contexts)
    {
        Add(new StateEventsCleanupSystem(contexts, SquadsMenuItemUpgrade));
        Add(new DisplayEventsCleanupSystem(contexts, SquadsMenuItemUpgrade));
        Add(new ResetSystem(contexts));
        Add(new InitializeSystem(contexts));
        // Both systems that copy a price come before ActiveSystem, so a new price is judged in the
        // frame in which it arrives.
        Add(new UpdateWhenUpgradedSystem(contexts));
        Add(new ActiveSystem(contexts));
        Add(new VisibleSystem(contexts));
        Add(new ActionSystem(contexts));
    }
}

/// <summary>
/// Clears the buttons when a battle starts loading and again when one ends, so that no price or
/// state is carried into the next.
/// </summary>
public sealed class ResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemUpgrade);

    public void Execute()
    {
        if (loading.IsEmpty && ending.IsEmpty) return;
        foreach (var button in buttons)
        {
            button.ResetStates();
            if (button.isVisibleState) button.Hide();
            // Without a price the button leaves ActiveSystem's group, so that system lets it be
            // until a price is set again.
            if (button.hasSquadsMenuUpgradePrice) button.RemoveSquadsMenuUpgradePrice();
        }
    }
}

/// <summary>Sets the button up when a squad enters its slot, summoned or bought back.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> filled = contexts.ui.AllOf(SquadsMenuItemControl, SquadsMenuUpgradePrice, ActiveStateEvent);
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemUpgrade);
    readonly IGroup<MetaEntity> unlocked = contexts.meta.AllOf(MetaMatcher.UserContentItemSquadsMenuUpgrade, MetaMatcher.UserContentUnlockedState);

    public void Execute()
    {
        foreach (var slot in filled)
        {
            if (buttons.AtIndex(slot.index.value) is not { } button) continue;
            button.ReplaceSquadsMenuUpgradePrice(slot.squadsMenuUpgradePrice.value);
            button.SetEnabled(!unlocked.IsEmpty);
            // Availability follows the unlock and not the mana. ActiveSystem looks at available
            // buttons only, so it passes over a locked one.
            button.SetAvailable(!unlocked.IsEmpty);
        }
    }
}

/// <summary>
/// Refreshes the price after a promotion. The slot stays bound to its squad then, so
/// InitializeSystem cannot be relied on to do it.
/// </summary>
public sealed class UpdateWhenUpgradedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> upgraded = contexts.game.AllOf(GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitWasUpgradedEvent);
    readonly IGroup<UiEntity> slots = contexts.ui.BoundSquadSlots;
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemUpgrade);

    public void Execute()
    {
        // The hero id leads to the slot and the slot's index to the button; a hero without a slot
        // is skipped. The slot must already carry the price of the new tier.
        foreach (var hero in upgraded)
            if (slots.OfHero(hero.id.value) is { } slot)
                buttons.AtIndex(slot.index.value)?.ReplaceSquadsMenuUpgradePrice(slot.squadsMenuUpgradePrice.value);
    }
}

/// <summary>A price of 0 stands for the top tier.</summary>
public sealed class ActiveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemUpgrade, SquadsMenuUpgradePrice, AvailableState);
    readonly SpendableMana mana = new(contexts);

    public void Execute()
    {
        foreach (var button in buttons)
        {
            var price = button.squadsMenuUpgradePrice.value;
            // A price of 0 gives inactive whatever the mana is; a price of 30 leaves the answer to
            // Covers(30).
            button.SetActive(price > 0 && mana.Covers(price));
        }
    }
}

/// <summary>A locked or unaffordable button is shown as well.</summary>
public sealed class VisibleSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> changed = contexts.ui.GetGroup(AllOf(SquadsMenuItemControl).AnyOf(SelectedEvent, DeselectedEvent));
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemUpgrade);

    public void Execute()
    {
        foreach (var slot in changed)
        {
            // A hire slot or a lost squad can be selected without being active, and then its
            // upgrade button stays hidden.
            var isShown = slot.isActiveState && slot.isSelected;
            if (buttons.AtIndex(slot.index.value) is not { } button || button.isVisibleState == isShown) continue;
            if (isShown) button.Show();
            else button.Hide();
        }
    }
}

/// <summary>A tap on the active button promotes its squad, spends the price and ends the selection.</summary>
public sealed class ActionSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, SquadsMenuItemUpgrade)
{
    /// <summary>
    /// Narrows a tap to the slot that still holds a living, selected squad; the index then ties it
    /// to the tapped button.
    /// </summary>
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(SquadsMenuItemControl, UnitHeroId, ActiveState, Selected);
    readonly SpendableMana mana = new(contexts);

    protected override void Serve(UiEntity button)
    {
        if (!button.isActiveState || selected.AtIndex(button.index.value) is not { } slot)
        {
            button.isSelectActionRejectedEvent = true;
            return;
        }

        button.isSelectActionConfirmedEvent = true;
        // Switched off at once, so that a further tap is rejected until ActiveSystem has judged
        // the button again.
        button.SetActive(false);
        contexts.game.CreateEntity().AddRequestUpgradePlayerSquad(slot.unitHeroId.value);
        // The mana is not asked again here: the active state, which ActiveSystem sets earlier in
        // the frame, stands for that check.
        mana.Spend(button.squadsMenuUpgradePrice.value);
        contexts.ui.DeselectAllSlots();
    }
}
