/*
 * Runs a purchase from the press of the button to its end. ButtonUpgradeActionSystem checks the
 * squad, its next level and the wallet, then puts a countdown and the purchase data on the menu;
 * UpgradeProcessSystem counts down and finally sends a request to the meta context. Level events
 * there make the shown values refresh. Two more systems react to a change of the wallet, one with
 * the menu's affordability flag and one with the squads' badges.
 */
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.UnitUpgradeMenuFeature;

// The button only starts the celebration. Level and coins change hands when it ends, in the units' data.

public sealed class UpgradeEnoughCurrencySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> menus = contexts.ui.AllOf(UnitUpgradeMenu, UnitUpgradeMenuPrice);
    readonly UpgradeCatalogue catalogue = new(contexts.meta);

    public void Execute()
    {
        // A new price needs no run here, as UpdateTargetDataSystem sets the same flag along with
        // the price.
        if (catalogue.CoinWallet is not { isWalletAmountChangedEvent: true } coins) return;
        foreach (var menu in menus) menu.ReplaceUnitUpgradeEnoughCurrency(coins.walletAmount.value >= menu.unitUpgradeMenuPrice.value);
    }
}

/// <summary>
/// Cleared ahead of the button and process systems, so both events last until the next pass.
/// </summary>
public sealed class UpgradeProcessEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [UnitUpgradeMenuUpgradeProcessBegunEvent, UnitUpgradeMenuUpgradeProcessEndEvent]);

/// <summary>A press during a running upgrade is dropped.</summary>
public sealed class ButtonUpgradeActionSystem(Contexts contexts) : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfUnitUpgradeMenuButtonUpgrade)
{
    readonly IGroup<UiEntity> selected = contexts.ui.AllOf(UnitUpgradeMenuSquadItem, Selected);
    readonly UpgradeCatalogue catalogue = new(contexts.meta);

    protected override void Serve(UiEntity menu)
    {
        if (menu.hasUnitUpgradeMenuUpgradeProcess || selected.First is not { } squad || catalogue.UnitAt(squad.index.value) is not { } unit) return;
        // Without a following level there is nothing to buy, and the press ends without a message.
        if (catalogue.FollowingLevel(unit) is not { } level || catalogue.CoinWallet is not { } coins) return;
        // Checked against the wallet itself, not the menu's flag; coins equal to the price are
        // enough.
        if (coins.walletAmount.value < level.unitMetaUpgradePrice.value)
        {
            menu.isSelectActionRejectedEvent = true;
            contexts.ui.CreateEntity().AddRequestNotificationWidgetShow("not enough funds", 0);
            return;
        }

        // This frame's time is taken off right away, and is no part of the process.
        menu.AddUnitUpgradeMenuUpgradeProcess(menu.unitUpgradeMenuUpgradeProcessDuration.value + Time.deltaTimeUI);
        menu.AddUnitUpgradeMenuUpgradeProcessData(unit.metaId.value, level.id.value);
        menu.isUnitUpgradeMenuUpgradeProcessBegunEvent = menu.isSelectActionConfirmedEvent = true;
    }
}

public sealed class UpgradeProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> upgrading = contexts.ui.AllOf(UnitUpgradeMenuUpgradeProcess, UnitUpgradeMenuUpgradeProcessData);

    public void Execute()
    {
        foreach (var menu in upgrading)
        {
            menu.unitUpgradeMenuUpgradeProcess.timeLeft -= Time.deltaTimeUI;
            // With 0.5 left and frames of 0.2, the values are 0.3, 0.1 and -0.1, and the third
            // frame sends the request.
            if (menu.unitUpgradeMenuUpgradeProcess.timeLeft > 0) continue;

            var purchase = menu.unitUpgradeMenuUpgradeProcessData;
            contexts.meta.CreateEntity().AddRequestSetCurrentUnitMetaUpgrade(purchase.unitMetaId, purchase.followingUpgradeId);
            // With the process gone, the button accepts a press again.
            menu.RemoveUnitUpgradeMenuUpgradeProcess();
            menu.RemoveUnitUpgradeMenuUpgradeProcessData();
            menu.isUnitUpgradeMenuUpgradeProcessEndEvent = true;
        }
    }
}

/// <summary>Whenever the coins change, the squads whose next level they pay for get a badge.</summary>
public sealed class NotificationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<UiEntity> squads = contexts.ui.AllOf(UnitUpgradeMenuSquadItem, EnabledState);
    readonly UpgradeCatalogue catalogue = new(contexts.meta);

    public void Execute()
    {
        if (catalogue.CoinWallet is not { isWalletAmountChangedEvent: true } coins) return;
        foreach (var squad in squads)
        {
            var level = catalogue.UnitAt(squad.index.value) is { } unit ? catalogue.FollowingLevel(unit) : null;
            // A price of 50 and 50 coins give a badge; without a following level the badge is
            // taken away.
            squad.SetNotification(level != null && level.unitMetaUpgradePrice.value <= coins.walletAmount.value);
        }
    }
}
