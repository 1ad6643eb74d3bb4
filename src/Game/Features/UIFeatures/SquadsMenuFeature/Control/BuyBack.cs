/*
 * Takes a lost squad through its purchase and back into its slot. A hero's death turns its slot
 * inactive and enables the respawn button, whose availability then follows the wallet. A tap marks
 * slot and button as waiting and sends the payment; the answer is polled in later passes and leads
 * to a spawn request or to a renewed offer. The hero that then appears is bound to the waiting
 * slot. Slot and button are separate entities, paired by index alone.
 */
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.SquadsMenuFeature.Control;

/// <summary>A lost squad is offered for buy-back.</summary>
public sealed class InactiveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> fallen = contexts.game.AllOf(GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitDeadEvent);
    readonly IGroup<UiEntity> slots = contexts.ui.AllOf(SquadsMenuItemControl, UnitHeroId, ActiveState);
    /// <summary>
    /// Price and currency are written when a hero is bound to the slot, so a button that never had
    /// a squad is not offered.
    /// </summary>
    readonly IGroup<UiEntity> buttons = contexts.ui.AllOf(SquadsMenuItemRespawnButton, SquadsMenuRespawnPrice, SquadsMenuRespawnCurrency);

    public void Execute()
    {
        foreach (var hero in fallen)
        {
            // The group wants ActiveState, so a hero without a slot, or one whose slot is already
            // inactive, is passed over.
            if (slots.OfHero(hero.id.value) is not { } slot) continue;
            slot.SetActive(false);
            // SelfDeselectSystem has already run in this pass, and SelfSelectCleanupSystem would
            // drop a plain request before the next one.
            slot.DeselectNextFrame();
            buttons.AtIndex(slot.index.value)?.SetEnabled(true);
        }
    }
}

/// <summary>Shows whether the wallet holds the price now: pearls can be bought and spent during the battle.</summary>
public sealed class BuyBackPriceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> offered = contexts.ui.AllOf(SquadsMenuItemRespawnButton, SquadsMenuRespawnPrice, SquadsMenuRespawnCurrency, EnabledState);
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    public void Execute()
    {
        // A missing wallet gives null, and null >= price is false, so the button becomes
        // unavailable. The exact price is enough: 50 covers 50, 49 does not.
        foreach (var button in offered)
            button.SetAvailable(wallets.Find(button.squadsMenuRespawnCurrency.value)?.walletAmount.value >= button.squadsMenuRespawnPrice.value);
    }
}

/// <summary>A tap asks the wallet for the price and hides the button meanwhile.</summary>
public sealed class SelfRespawnSquadSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSquadsMenuItemRespawnSquad)
{
    readonly IGroup<UiEntity> slots = contexts.ui.SquadSlots;

    protected override void Serve(UiEntity button)
    {
        // The first accepted tap disables the button, so a second one ends here and cannot pay
        // twice.
        if (!button.isEnabledState || slots.AtIndex(button.index.value) is not { } slot) return;
        if (!button.isAvailableState)
        {
            button.isSelectActionRejectedEvent = true;
            return;
        }

        slot.isSquadsMenuItemAwaitRespawn = true;
        button.SetEnabled(false);
        button.isSquadsMenuRespawnConfirmedEvent = button.isSquadsMenuRespawnButtonAwaitWallet = true;
        button.Spend(contexts, button.squadsMenuRespawnCurrency.value, button.squadsMenuRespawnPrice.value);
    }
}

/// <summary>Paid, the hero is spawned again at the squad's tier. Refused, the button comes back.</summary>
public sealed class AwaitRespawnConfirmSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(SquadsMenuItemRespawnButton, SquadsMenuRespawnButtonAwaitWallet);
    readonly IGroup<UiEntity> slots = contexts.ui.SquadSlots;
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        // Answers are left alone while the battle ends. ResetSystem runs later in the same pass
        // and clears the waiting marks.
        if (!ending.IsEmpty) return;
        foreach (var button in waiting)
        {
            var answer = button.TakeSpendAnswer();
            // None means that the wallet has not answered yet; the mark stays and the button is
            // asked again in the next pass.
            if (answer == PaymentAnswer.None || slots.AtIndex(button.index.value) is not { } slot) continue;
            button.isSquadsMenuRespawnButtonAwaitWallet = false;
            if (answer == PaymentAnswer.Paid) Respawn(slot);
            else Refuse(slot, button);
        }
    }

    void Respawn(UiEntity slot)
    {
        // Kind and tier are still on the slot, because losing the squad does not remove them. The
        // slot goes on waiting until the hero appears.
        var request = contexts.game.CreateEntity();
        request.AddRequestSpawnUnitPlayerHero(slot.unitMetaId.value, slot.squadsMenuSquadTier.current);
        request.isRequestRespawnUnitPlayerHero = true;
    }

    static void Refuse(UiEntity slot, UiEntity button)
    {
        // Without this the slot could claim a hero of the same kind and tier that another slot has
        // paid for.
        slot.isSquadsMenuItemAwaitRespawn = false;
        button.SetEnabled(true);
        button.isSelectActionRejectedEvent = true;
    }
}

/// <summary>A hero that was bought back returns to the slot that has paid for its kind and tier.</summary>
public sealed class UpdateWhenRespawnSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> returned = contexts.game.AllOf(GameMatcher.Unit, GameMatcher.UnitHero, GameMatcher.UnitRespawnedEvent);
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(SquadsMenuItemControl, SquadsMenuItemAwaitRespawn);

    public void Execute()
    {
        foreach (var hero in returned)
        {
            if (FindSlot(hero) is not { } slot) continue;
            // Takes the slot out of the waiting group, so a second hero of the same kind and tier
            // gets the next slot.
            slot.isSquadsMenuItemAwaitRespawn = false;
            slot.Bind(hero, contexts.game);
        }
    }

    // Slots stand in the group in the order of their taps, and the wallet answers in that order.
    UiEntity? FindSlot(GameEntity hero)
    {
        foreach (var slot in waiting)
            if (slot.unitMetaId.value == hero.metaId.value && slot.squadsMenuSquadTier.current == hero.unitTier.value) return slot;
        return null;
    }
}
