/*
 * Runs the battle energy purchase menu from settings to payment. The settings are copied to the
 * menu entity when bootstrap ends; an open request then makes the menu selectable and asks for
 * fresh ad and wallet readiness. A confirm request passes only if the menu is selectable and that
 * way of paying is ready; it locks the menu and starts the payment, whose answer
 * PurchaseResultSystem polls. A refusal unlocks the menu, while an accepted payment requests the
 * energy and hides the menu. The systems talk through flags on the shared menu entity, so their
 * order in the feature matters.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MonetizationFeature;
using Game.Runtime.Features.UIFeatures.StoreMenuFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.BattleEnergyPurchaseMenuFeature;

/// <summary>Sells one refill of battle energy, for an advertisement or for a price. It is kept up to date, but no screen opens it yet.</summary>
public sealed class BattleEnergyPurchaseMenuSystems : Feature
{
    public BattleEnergyPurchaseMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, BattleEnergyPurchaseMenu));
        Add(new DisplayOnSelfRequestSystem(contexts, RequestSelfBattleEnergyPurchaseMenuShow, RequestSelfBattleEnergyPurchaseMenuHide));
        // Has to come before the update systems, or it would clear the state events they have just
        // raised.
        Add(new EventCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new OnClosedSystem(contexts));
        // Comes before the update systems so that the refreshes it asks for are served in the same
        // pass.
        Add(new OpenSystem(contexts));
        Add(new UpdateAdsSystem(contexts));
        Add(new UpdateCurrencySystem(contexts));
        Add(new UpdateEnergySystem(contexts));
        Add(new PurchaseForAdsSystem(contexts));
        Add(new PurchaseForCurrencySystem(contexts));
        // Follows both purchase systems, so an answer that is already there is taken in the same
        // pass.
        Add(new PurchaseResultSystem(contexts));
        Add(new CancelSystem(contexts));
    }
}

/// <summary>
/// Ends each state event one pass after it was raised. The lasting State flags stay, since the
/// update systems compare against them.
/// </summary>
public sealed class EventCleanupSystem(Contexts contexts) : ClearComponentsSystem<UiEntity>(contexts.ui,
[
    BattleEnergyPurchaseMenuAdsReadyStateEvent, BattleEnergyPurchaseMenuAdsNotReadyStateEvent,
    BattleEnergyPurchaseMenuCurrencyReadyStateEvent, BattleEnergyPurchaseMenuNotEnoughFundsStateEvent, BattleEnergyPurchaseMenuClaimStateEvent,
]);

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> bootstrapEnds = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(BattleEnergyPurchaseMenu);

    public void Execute()
    {
        // The menu entity must already exist when bootstrap ends, as the settings are copied only
        // then.
        if (bootstrapEnds.IsEmpty || menus.First is not { } menu) return;
        var config = RootConfig.Instance.battleEnergyConfig;
        // The placement id and the price do more than hold data: the groups of UpdateAdsSystem and
        // UpdateCurrencySystem match on them, so those systems do nothing until they are set here.
        menu.ReplaceBattleEnergyPurchaseMenuPlacementId(config.placementId);
        menu.ReplaceBattleEnergyPurchaseMenuPrice(config.price.walletId, config.price.value);
        menu.ReplaceBattleEnergyPurchaseMenuPriceLabel($"<size=22><sprite=6></size>  {StoreMenuFeatureExtensions.FormatAmount(config.price.value)}");
        menu.ReplaceBattleEnergyPurchaseMenuProduct(config.id, config.quantity);
        menu.ReplaceStoreMenuProductType(GameItemData.Type.Currency);
        menu.ReplaceStoreMenuIcon(RootConfig.Instance.gameItemDataBaseConfig.GetIcon(config.id), null);
        menu.ReplaceStoreMenuQuantityLabel($"{config.quantity}");
        // The reset event makes the view draw its buttons from the starting flags.
        menu.isStoreMenuCostTypeCurrency = menu.isBattleEnergyPurchaseMenuClaimResetEvent = true;
    }
}

public sealed class OnClosedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> closed = contexts.ui.AllOf(BattleEnergyPurchaseMenu, ClosedStateEvent);

    public void Execute()
    {
        foreach (var menu in closed)
        {
            // With both currency flags cleared, the next update finds a change whatever the
            // balance is and raises its event again. The ads flags are kept, so an unchanged ads
            // state raises no event at the next opening.
            menu.isBattleEnergyPurchaseMenuCurrencyReadyState = menu.isBattleEnergyPurchaseMenuNotEnoughFundsState = menu.isSelectable = false;
            menu.isBattleEnergyPurchaseMenuClaimState = false;
            menu.isBattleEnergyPurchaseMenuClaimResetEvent = true;
        }
    }
}

public sealed class OpenSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestBattleEnergyPurchaseMenuShow)
{
    /// <summary>
    /// A menu that waits for a payment is not matched, so an open request cannot make it selectable
    /// in the middle of a purchase.
    /// </summary>
    readonly IGroup<UiEntity> idleMenus = contexts.ui.GetGroup(AllOf(BattleEnergyPurchaseMenu).NoneOf(BattleEnergyPurchaseMenuWaitOperationState));

    protected override void Serve(UiEntity request)
    {
        if (idleMenus.First is not { } menu) return;
        menu.isBattleEnergyPurchaseMenuClaimState = false;
        menu.isSelectable = menu.isRequestSelfBattleEnergyPurchaseMenuShow = true;
        // Forces both readiness checks even if no placement or wallet has changed since the last
        // ones.
        menu.isRequestSelfBattleEnergyUpdateAds = menu.isRequestSelfBattleEnergyUpdateCurrency = true;
    }
}

public sealed class UpdateAdsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(BattleEnergyPurchaseMenuPlacementId);
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.ChangedPlacements;

    public void Execute()
    {
        // The && binds tighter than the ||: the pass ends if there is no menu, or if no placement
        // changed and no update was asked for.
        if (menus.First is not { } menu || changed.IsEmpty && !menu.isRequestSelfBattleEnergyUpdateAds) return;
        menu.isRequestSelfBattleEnergyUpdateAds = false;
        if (menu.isBattleEnergyPurchaseMenuClaimState) return;

        // A placement that is not found gives null, which fails the pattern and counts as not
        // ready.
        var isReady = contexts.monetization.FindPlacement(menu.battleEnergyPurchaseMenuPlacementId.value) is { isMonetizationAdsReadyState: true };
        // The events are worked out before the flags are overwritten, because they compare the new
        // result with the old. If the ready flag is unset and isReady is true, only the ready
        // event is raised; the same result on the next update raises neither.
        menu.isBattleEnergyPurchaseMenuAdsReadyStateEvent = isReady && !menu.isBattleEnergyPurchaseMenuAdsReadyState;
        menu.isBattleEnergyPurchaseMenuAdsNotReadyStateEvent = !isReady && !menu.isBattleEnergyPurchaseMenuAdsNotReadyState;
        menu.isBattleEnergyPurchaseMenuAdsReadyState = isReady;
        menu.isBattleEnergyPurchaseMenuAdsNotReadyState = !isReady;
    }
}

public sealed class UpdateCurrencySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(BattleEnergyPurchaseMenuPrice);
    readonly IGroup<MetaEntity> wallets = contexts.meta.Wallets;

    public void Execute()
    {
        if (menus.First is not { } menu) return;
        var wallet = wallets.Find(menu.battleEnergyPurchaseMenuPrice.id);
        // A missing wallet counts as unchanged here, so it is looked at only on request, and then
        // as not covering the price.
        if (!menu.isRequestSelfBattleEnergyUpdateCurrency && wallet is not { isWalletAmountChangedEvent: true }) return;
        menu.isRequestSelfBattleEnergyUpdateCurrency = false;
        if (menu.isBattleEnergyPurchaseMenuClaimState) return;

        // A balance equal to the price is enough: at a price of 50, a wallet of 50 covers it and
        // one of 49 does not.
        var isCovered = wallet != null && wallet.walletAmount.value >= menu.battleEnergyPurchaseMenuPrice.value;
        menu.isBattleEnergyPurchaseMenuCurrencyReadyStateEvent = isCovered && !menu.isBattleEnergyPurchaseMenuCurrencyReadyState;
        menu.isBattleEnergyPurchaseMenuNotEnoughFundsStateEvent = !isCovered && !menu.isBattleEnergyPurchaseMenuNotEnoughFundsState;
        menu.isBattleEnergyPurchaseMenuCurrencyReadyState = isCovered;
        menu.isBattleEnergyPurchaseMenuNotEnoughFundsState = !isCovered;
    }
}

/// <summary>Keeps the open menu's energy and the time to the next point.</summary>
public sealed class UpdateEnergySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> openMenus = contexts.ui.AllOf(BattleEnergyPurchaseMenu, OpenedState);
    readonly IGroup<MetaEntity> energies = contexts.meta.AllOf(MetaMatcher.BattleEnergy);

    public void Execute()
    {
        if (openMenus.First is not { } menu || energies.First is not { } energy) return;
        var count = energy.battleEnergyCurrent.value;
        // The opened event forces both values to be written once, since changes made while the
        // menu was closed were not copied to it.
        if (menu.isOpenedStateEvent || energy.isBattleEnergyCountChangedEvent) menu.ReplaceBattleEnergyMenuCount(count);
        if (!menu.isOpenedStateEvent && !energy.isBattleEnergyTimerCounterChangedEvent) return;

        var isFull = count >= energy.battleEnergyLimit.value;
        // With a spend time of 300 and a counter of 120, 180 remain. At or above the limit nothing
        // recharges, so 0 is written whatever the counter holds.
        menu.ReplaceBattleEnergyMenuRechargeRemainingTime(isFull ? 0 : energy.battleEnergySpendTime.value - energy.battleEnergyRechargeCounter.value);
    }
}

// While a purchase is under way the menu is not selectable: it can be neither confirmed again nor closed.

public sealed class PurchaseForAdsSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfBattleEnergyPurchaseMenuConfirmForAds)
{
    protected override void Serve(UiEntity menu)
    {
        if (!menu.isSelectable || !menu.isBattleEnergyPurchaseMenuAdsReadyState) return;
        (menu.isSelectable, menu.isBattleEnergyPurchaseMenuWaitOperationState) = (false, true);
        // Started only after the menu is locked, so that PurchaseResultSystem already finds it
        // waiting when the answer comes.
        menu.WatchAdvertisement(contexts, menu.battleEnergyPurchaseMenuPlacementId.value);
    }
}

public sealed class PurchaseForCurrencySystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfBattleEnergyPurchaseMenuConfirmForCurrency)
{
    protected override void Serve(UiEntity menu)
    {
        // The ready flag serves as the price check: UpdateCurrencySystem sets it while the wallet
        // covers the price.
        if (!menu.isSelectable || !menu.isBattleEnergyPurchaseMenuCurrencyReadyState) return;
        (menu.isSelectable, menu.isBattleEnergyPurchaseMenuWaitOperationState) = (false, true);
        menu.Spend(contexts, menu.battleEnergyPurchaseMenuPrice.id, menu.battleEnergyPurchaseMenuPrice.value);
    }
}

public sealed class PurchaseResultSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> waiting = contexts.ui.AllOf(BattleEnergyPurchaseMenuWaitOperationState);

    public void Execute()
    {
        foreach (var menu in waiting)
        {
            // The lock allows one payment at a time, so an awaited spend means the currency path
            // and its absence the advertisement path.
            var answer = menu.hasAwaitedSpend ? menu.TakeSpendAnswer() : menu.TakeAdvertisementAnswer();
            if (answer == PaymentAnswer.None) continue;
            menu.isBattleEnergyPurchaseMenuWaitOperationState = false;
            // Only a refusal gives the menu back to the player. After an accepted payment it stays
            // locked until OpenSystem selects it again, so no second purchase can begin while it
            // hides.
            menu.isSelectable = answer == PaymentAnswer.Refused;
            if (answer == PaymentAnswer.Refused) continue;

            // Energy is not added here but requested on a new meta entity, in the quantity copied
            // from the config at the end of bootstrap.
            contexts.meta.CreateEntity().AddRequestAddBattleEnergy(menu.battleEnergyPurchaseMenuProduct.value);
            menu.isRequestSelfBattleEnergyPurchaseMenuHide = true;
        }
    }
}

public sealed class CancelSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfBattleEnergyPurchaseMenuCancel)
{
    protected override void Serve(UiEntity menu)
    {
        if (!menu.isSelectable) return;
        // Locks the menu at once, so a confirm request that comes after this one is dropped while
        // the menu hides.
        menu.isSelectable = false;
        menu.isRequestSelfBattleEnergyPurchaseMenuHide = true;
    }
}
