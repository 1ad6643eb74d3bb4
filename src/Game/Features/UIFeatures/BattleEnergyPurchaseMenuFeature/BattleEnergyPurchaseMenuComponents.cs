/*
 * Holds the data and flags of the battle energy purchase menu, which the menu's systems write and
 * its view draws. The plain State components last as long as their condition holds, while the
 * matching StateEvent components mark only the change and are cleared by EventCleanupSystem on the
 * next pass. Buttons do not act themselves: they set RequestSelf flags on the menu entity, and the
 * systems decide whether to grant them.
 */
namespace Game.Runtime.Features.UIFeatures.BattleEnergyPurchaseMenuFeature;

[Ui] public sealed class BattleEnergyPurchaseMenuComponent : IComponent;
[Ui, Event] public sealed class BattleEnergyPurchaseMenuTitleComponent : IComponent { public string value; } // Reserved for a title that changes.
/// <summary>
/// The id names the wallet that pays, and the value is the amount taken from it.
/// </summary>
[Ui] public sealed class BattleEnergyPurchaseMenuPriceComponent : IComponent { public string id; public int value; }
[Ui, Event] public sealed class BattleEnergyPurchaseMenuPriceLabelComponent : IComponent { public string value; }
[Ui] public sealed class BattleEnergyPurchaseMenuPlacementIdComponent : IComponent { public string value; }
/// <summary>
/// The value is the quantity of energy requested once a payment is accepted.
/// </summary>
[Ui] public sealed class BattleEnergyPurchaseMenuProductComponent : IComponent { public string id; public int value; }
[Ui] public sealed class BattleEnergyPurchaseMenuAdsReadyStateComponent : IComponent;
[Ui, Event] public sealed class BattleEnergyPurchaseMenuAdsReadyStateEventComponent : IComponent;
[Ui] public sealed class BattleEnergyPurchaseMenuAdsNotReadyStateComponent : IComponent;
[Ui, Event] public sealed class BattleEnergyPurchaseMenuAdsNotReadyStateEventComponent : IComponent;
[Ui] public sealed class BattleEnergyPurchaseMenuCurrencyReadyStateComponent : IComponent;
[Ui, Event] public sealed class BattleEnergyPurchaseMenuCurrencyReadyStateEventComponent : IComponent;
[Ui] public sealed class BattleEnergyPurchaseMenuNotEnoughFundsStateComponent : IComponent;
[Ui, Event] public sealed class BattleEnergyPurchaseMenuNotEnoughFundsStateEventComponent : IComponent;
/// <summary>
/// While this is set, UpdateAdsSystem and UpdateCurrencySystem drop their update requests and leave
/// the readiness flags as they are.
/// </summary>
[Ui] public sealed class BattleEnergyPurchaseMenuClaimStateComponent : IComponent;
[Ui, Event] public sealed class BattleEnergyPurchaseMenuClaimStateEventComponent : IComponent;
/// <summary>
/// Its Cleanup attribute removes it, so EventCleanupSystem does not list it.
/// </summary>
[Ui, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class BattleEnergyPurchaseMenuClaimResetEventComponent : IComponent;
/// <summary>
/// Set from the confirmed purchase until its answer; OpenSystem passes over the menu meanwhile.
/// </summary>
[Ui] public sealed class BattleEnergyPurchaseMenuWaitOperationStateComponent : IComponent;
/// <summary>
/// Need not sit on the menu entity: OpenSystem finds the menu and sets the self request on it.
/// </summary>
[Ui] public sealed class RequestBattleEnergyPurchaseMenuShowComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyPurchaseMenuShowComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyPurchaseMenuHideComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyPurchaseMenuCancelComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyPurchaseMenuConfirmForAdsComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyPurchaseMenuConfirmForCurrencyComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyUpdateAdsComponent : IComponent;
[Ui] public sealed class RequestSelfBattleEnergyUpdateCurrencyComponent : IComponent;

[Ui, Event] public sealed class BattleEnergyMenuCountComponent : IComponent { public int value; }

/// <summary>Seconds until the next point of energy; 0 while it is full.</summary>
[Ui, Event] public sealed class BattleEnergyMenuRechargeRemainingTimeComponent : IComponent { public float value; }
