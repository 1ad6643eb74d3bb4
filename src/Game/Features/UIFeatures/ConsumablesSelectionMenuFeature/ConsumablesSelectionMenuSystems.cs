/*
 * Runs the choice of a booster during a battle. A show request opens the menu, stops game time and
 * asks for a card update, which gives each card at most one state; a tap then goes to the select
 * system for that state. Stock is spent at once, while a purchase or an advertisement leaves an
 * await flag on the card until a response system reads the answer from that same card. All three
 * ways end in a request to add the booster to a slot. The cards get their booster ids during game
 * loading, and the updates, taps and the draw for an advertisement rely on those.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.ConsumablesSelectionMenuFeature;

/// <summary>
/// Fills an empty booster slot while the battle stands still: from the stock, for currency, or once a battle for an advertisement.
/// There is one card for each booster of the catalogue.
/// </summary>
public sealed class ConsumablesSelectionMenuSystems : Feature
{
    /// <summary>
    /// The order carries the work of a pass. DisplaySystem and the resupply system stand before
    /// OptionCardsUpdateSystem, which serves the requests they create. The tap cleanup has to
    /// follow the three select systems, or it would drop taps before they are read.
    /// </summary>
    public ConsumablesSelectionMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, ConsumablesSelectionMenu));
        Add(new DisplaySystem(contexts));
        Add(new OptionCardsInitializeSystem(contexts));
        Add(new UpdateOnCurrencyResupplySystem(contexts));
        Add(new OptionCardsUpdateSystem(contexts));
        Add(new SelfSelectReadyCardSystem(contexts));
        Add(new SelfSelectBuyCardSystem(contexts));
        Add(new SelfSelectAdRewardCardSystem(contexts));
        Add(new SelfSelectCleanupSystem(contexts));
        Add(new ChooseAdRewardCardSystem(contexts));
        Add(new RemoveAdRewardCardSystem(contexts));
        Add(new CurrencyConsumablePurchaseResponseSystem(contexts));
        Add(new ConsumableAdRewardResponseSystem(contexts));
    }
}

/// <summary>Opens and closes the menu, and the battle's time with it. The menu does not outlive its battle.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> requests = contexts.ui.AnyOf(RequestConsumablesSelectionMenuShow, RequestConsumablesSelectionMenuHide);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(ConsumablesSelectionMenu);
    readonly IGroup<UiEntity> resupplyWaits = contexts.ui.AllOf(RequestConsumablesSelectionMenuWaitForCurrencyResupply);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        // With no menu entity, the requests are left as they are.
        if (menus.First is not { } menu) return;
        foreach (var request in requests)
        {
            // Read before Destroy, since a destroyed entity no longer carries the flag.
            var isShow = request.isRequestConsumablesSelectionMenuShow;
            request.Destroy();
            // The tutorial holds back a hide request, but not the close at the end of the battle.
            if (isShow) Show(menu);
            else if (!menu.isConsumablesSelectionMenuBlokedByTutorial) Hide(menu);
        }
        // Comes after the requests, so a show request in the battle's last pass cannot leave the
        // menu open and game time stopped.
        if (!ending.IsEmpty) Hide(menu);
    }

    /// <summary>
    /// Stock, slots and wallets may have changed while the menu was closed, so opening it also asks
    /// for new card states.
    /// </summary>
    void Show(UiEntity menu)
    {
        menu.SetOpened(true);
        contexts.ui.CreateEntity().isRequestConsumableOptionCardsUpdate = true;
        // Hide undoes this. The opened state is what tells Hide that the pause is the menu's own.
        Time.SetPause(true, TimeType.Game);
    }

    void Hide(UiEntity menu)
    {
        // With the menu closed, a pause is somebody else's.
        if (!menu.isOpenedState) return;
        menu.SetOpened(false);
        // Sent on every real close, whether a booster was chosen or not.
        contexts.ui.CreateEntity().isRequestGameConsumablesMenuItemStopAwaitSelection = true;
        // There can be several, as each refused purchase creates one.
        foreach (var wait in resupplyWaits) wait.Destroy();
        Time.SetPause(false, TimeType.Game);
    }
}

/// <summary>
/// Ties each card to a booster when game loading starts, by equal index: the card at position 2
/// gets the booster with index 2. A booster without a card at its index is passed over. Until
/// ConsumableMetaId is set here, the other systems' groups do not match the card.
/// </summary>
public sealed class OptionCardsInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<UiEntity> cards = contexts.ui.AllOf(ConsumableOptionCard, UiMatcher.Index);
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;

    public void Execute()
    {
        if (loading.IsEmpty) return;
        foreach (var booster in boosters)
        {
            if (cards.AtIndex(booster.index.value) is not { } card) continue;
            card.ReplaceConsumableMetaId(booster.metaId.value);
            card.ReplaceConsumableOptionCardSetTitle(booster.consumableTitle.value);
            card.ReplaceConsumableOptionCardSetSprite(booster.consumableIcon.value!);
        }
    }
}

/// <summary>After a refused purchase the player may buy currency over the open menu; the prices then need their colours anew.</summary>
public sealed class UpdateOnCurrencyResupplySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waits = contexts.ui.AllOf(RequestConsumablesSelectionMenuWaitForCurrencyResupply);
    /// <summary>
    /// A confirmed operation on any wallet counts, not only on the one that fell short. An update
    /// that was not needed just works out the same states again.
    /// </summary>
    readonly IGroup<MetaEntity> changedWallets = contexts.meta.AllOf(MetaMatcher.Wallet, MetaMatcher.WalletOperationConfirmedEvent);

    public void Execute()
    {
        // The wait lasts until the menu closes: one pack may not have been enough.
        if (!waits.IsEmpty && !changedWallets.IsEmpty) contexts.ui.CreateEntity().isRequestConsumableOptionCardsUpdate = true;
    }
}

/// <summary>Gives each card the first state that fits: in a slot, in stock, for an advertisement, for sale.</summary>
public sealed class OptionCardsUpdateSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestConsumableOptionCardsUpdate)
{
    readonly IGroup<UiEntity> cards = contexts.ui.AllOf(ConsumableOptionCard, ConsumableMetaId);
    /// <summary>
    /// A slot counts as filled while it carries a ConsumableMetaId.
    /// </summary>
    readonly IGroup<UiEntity> filledSlots = contexts.ui.AllOf(GameConsumablesMenuItem, ConsumableMetaId);
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    protected override void Serve(UiEntity request)
    {
        foreach (var card in cards)
        {
            // All four flags are cleared first, so a card never has two states at once. A card
            // whose booster is not found ends up with none, and its taps are then dropped.
            card.isConsumableOptionCardActivatedState = card.isConsumableOptionCardReadyState = false;
            card.isConsumableOptionCardAdRewardState = card.isConsumableOptionCardBuyState = false;
            if (boosters.Find(card.consumableMetaId.value) is { } booster) Update(card, booster);
        }
    }

    /// <summary>
    /// The order of the tests decides. A booster already in a slot is activated even with 3 left in
    /// stock, and stock goes before the advertisement. With a quantity of 0, no advertisement mark,
    /// a cost of 50 and 50 in the wallet, the card is for sale at 50 and affordable.
    /// </summary>
    void Update(UiEntity card, MetaEntity booster)
    {
        if (filledSlots.Any(slot => slot.consumableMetaId.value == booster.metaId.value))
        {
            card.isConsumableOptionCardActivatedStateEvent = card.isConsumableOptionCardActivatedState = true;
        }
        else if (booster.consumableQuantity.value > 0)
        {
            card.isConsumableOptionCardReadyState = true;
            card.ReplaceConsumableOptionCardReadyStateEvent(booster.consumableQuantity.value);
        }
        else if (card.isConsumableOptionCardAsAdReward)
        {
            card.isConsumableOptionCardAdRewardStateEvent = card.isConsumableOptionCardAdRewardState = true;
        }
        else
        {
            card.isConsumableOptionCardBuyState = true;
            card.ReplaceConsumableOptionCardBuyStateEvent(booster.consumableCost.value);
            // Without a wallet of that id no event is raised, and the price keeps the colour it
            // had.
            if (wallets.Find(booster.walletId.value) is { } wallet)
                card.ReplaceConsumableOptionCardIsEnoughMoneyEvent(wallet.walletAmount.value >= booster.consumableCost.value);
        }
    }
}

/// <summary>Takes a tapped card that is in the given state. One slot waits, so taps are dropped while a choice is under way.</summary>
public abstract class SelfSelectCardSystem(Contexts contexts, Matcher<UiEntity> state)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSelect, ConsumableOptionCard, ConsumableMetaId, state)
{
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(ConsumablesSelectionMenu, OpenedState);
    /// <summary>
    /// A match here means that a choice is not settled yet: a booster is on its way to a slot, or a
    /// card waits for its payment or advertisement.
    /// </summary>
    readonly IGroup<UiEntity> choices = contexts.ui.AnyOf(RequestAddConsumableToSlot, ConsumableOptionCardBuyAwait, ConsumableOptionCardAdRewardAwait);
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;

    protected override void Serve(UiEntity card)
    {
        // Tested anew for each card. When two cards are tapped in one pass, the first Take already
        // puts an entity into the choices group, and the second tap gets nothing.
        if (!openMenus.IsEmpty && choices.IsEmpty && boosters.Find(card.consumableMetaId.value) is { } booster) Take(card, booster, contexts);
    }

    /// <summary>
    /// Has to leave something that the choices group matches, a slot request or an await flag, or
    /// another tap could start a second choice.
    /// </summary>
    protected abstract void Take(UiEntity card, MetaEntity booster, Contexts contexts);
}

/// <summary>
/// Needs no answer to wait for: the ready state is given only with stock above zero, so one piece
/// is spent and the slot requested in the same step.
/// </summary>
public sealed class SelfSelectReadyCardSystem(Contexts contexts) : SelfSelectCardSystem(contexts, ConsumableOptionCardReadyState)
{
    protected override void Take(UiEntity card, MetaEntity booster, Contexts contexts)
    {
        contexts.meta.CreateEntity().AddRequestSpend(booster.metaId.value, 1);
        contexts.ui.CreateEntity().AddRequestAddConsumableToSlot(booster.metaId.value);
    }
}

/// <summary>
/// The price is not compared with the wallet here; too little currency comes back as a refusal. The
/// card itself asks for the payment, so the response system finds the answer on the card that has
/// the await flag.
/// </summary>
public sealed class SelfSelectBuyCardSystem(Contexts contexts) : SelfSelectCardSystem(contexts, ConsumableOptionCardBuyState)
{
    protected override void Take(UiEntity card, MetaEntity booster, Contexts contexts)
    {
        card.isConsumableOptionCardBuyAwait = true;
        card.Spend(contexts, booster.walletId.value, booster.consumableCost.value);
    }
}

/// <summary>
/// Works like a purchase, with the booster's advertisement placement in place of a price. The offer
/// itself stays on the card until the answer is known.
/// </summary>
public sealed class SelfSelectAdRewardCardSystem(Contexts contexts) : SelfSelectCardSystem(contexts, ConsumableOptionCardAdRewardState)
{
    protected override void Take(UiEntity card, MetaEntity booster, Contexts contexts)
    {
        card.isConsumableOptionCardAdRewardAwait = true;
        card.WatchAdvertisement(contexts, booster.consumableAdsPlacementId.value);
    }
}

/// <summary>Drops taps on cards that offer nothing.</summary>
public sealed class SelfSelectCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui, [RequestSelfSelect], ConsumableOptionCard);

/// <summary>At the start of a battle, draws one of the boosters that the player neither owns nor can afford to be had for an advertisement.</summary>
public sealed class ChooseAdRewardCardSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> cards = contexts.ui.AllOf(ConsumableOptionCard, ConsumableMetaId);
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    public void Execute()
    {
        if (starting.IsEmpty) return;
        // Only cards that were given a booster id during loading can be drawn.
        var candidates = cards.Where(IsOutOfReach).ToList();
        // Without candidates no card is marked, and this battle has no offer for an advertisement.
        if (candidates.Count > 0) candidates[RandomSource.Shared.Range(0, candidates.Count)].isConsumableOptionCardAsAdReward = true;
    }

    /// <summary>
    /// Stock has to be used up and the wallet below the cost: at a cost of 50, a wallet of 49
    /// qualifies and one of 50 does not. A missing wallet gives null, and a comparison with null is
    /// false, so such a booster is not drawn.
    /// </summary>
    bool IsOutOfReach(UiEntity card) =>
        boosters.Find(card.consumableMetaId.value) is { consumableQuantity.value: <= 0 } booster
        && wallets.Find(booster.walletId.value)?.walletAmount.value < booster.consumableCost.value;
}

/// <summary>
/// Takes back an offer that was not used. Otherwise it would last into the next battle, where the
/// new draw could put a second card on offer.
/// </summary>
public sealed class RemoveAdRewardCardSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<UiEntity> cards = contexts.ui.AllOf(ConsumableOptionCardAsAdReward);

    public void Execute()
    {
        if (ending.IsEmpty) return;
        foreach (var card in cards) card.isConsumableOptionCardAsAdReward = false;
    }
}

/// <summary>A bought booster goes straight to the slot. A refusal offers a pack of the missing currency over the open menu.</summary>
public sealed class CurrencyConsumablePurchaseResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(ConsumableOptionCardBuyAwait);
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(ConsumablesSelectionMenu, OpenedState);
    readonly IGroup<MetaEntity> boosters = contexts.meta.Boosters;

    public void Execute()
    {
        foreach (var card in waiting)
        {
            var answer = card.TakeSpendAnswer();
            // No answer has come yet, so the card keeps its await flag and is asked again on the
            // next pass.
            if (answer == PaymentAnswer.None) continue;
            // Cleared for a refusal too, or the choices group would go on blocking taps on all
            // cards.
            card.isConsumableOptionCardBuyAwait = false;
            // A paid booster goes to the slot even if the menu has closed in the meantime, while a
            // refusal leads to an offer only over an open menu.
            if (answer == PaymentAnswer.Paid) contexts.ui.CreateEntity().AddRequestAddConsumableToSlot(card.consumableMetaId.value);
            else if (!openMenus.IsEmpty) OfferCurrency(boosters.Find(card.consumableMetaId.value)!.walletId.value);
        }
    }

    /// <summary>
    /// The id of the booster's wallet serves as the product id for the store. The wait entity makes
    /// later wallet changes update the cards, so a price can turn affordable while the menu stays
    /// open.
    /// </summary>
    void OfferCurrency(string currencyId)
    {
        contexts.ui.CreateEntity().isRequestConsumablesSelectionMenuWaitForCurrencyResupply = true;
        contexts.ui.CreateEntity().AddRequestStoreMenuItemsSelectByProductId(currencyId, true, false);
    }
}

/// <summary>An advertisement that fails or is closed early leaves the card on offer.</summary>
public sealed class ConsumableAdRewardResponseSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(ConsumableOptionCardAdRewardAwait);

    public void Execute()
    {
        foreach (var card in waiting)
        {
            var answer = card.TakeAdvertisementAnswer();
            if (answer == PaymentAnswer.None) continue;
            // Each answer lets the player tap again, but only a paid one goes on to fill the slot.
            card.isConsumableOptionCardAdRewardAwait = false;
            if (answer != PaymentAnswer.Paid) continue;
            // The offer is used up. The next update finds the card in a slot, in stock or for
            // sale.
            card.isConsumableOptionCardAsAdReward = false;
            contexts.ui.CreateEntity().AddRequestAddConsumableToSlot(card.consumableMetaId.value);
        }
    }
}
