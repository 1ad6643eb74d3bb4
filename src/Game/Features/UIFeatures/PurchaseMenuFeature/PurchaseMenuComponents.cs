/*
 * Declares the data that the purchase popup's systems and views share on UI entities: marks for
 * the popup, its contents and its gift panel, the state of a purchase, and requests. A purchase
 * state comes as a pair: the plain flag lasts and is read by the logic and the drawing, while its
 * event twin makes the content view redraw and is cleared by EventCleanupSystem. Whoever changes
 * what is shown has to set both.
 */
using Engine;

namespace Game.Runtime.Features.UIFeatures.PurchaseMenuFeature;

[Ui] public sealed class PurchaseMenuComponent : IComponent;
[Ui] public sealed class PurchaseMenuModeComponent : IComponent;
[Ui] public sealed class PurchaseMenuModePortraitComponent : IComponent;
[Ui] public sealed class PurchaseMenuModeLandscapeComponent : IComponent;
[Ui, Event] public sealed class PurchaseMenuTitleComponent : IComponent { public string value; }
[Ui, Event] public sealed class PurchaseMenuButtonSpriteComponent : IComponent { public Sprite value; } // Reserved for a look other than the store's.
[Ui] public sealed class PurchaseMenuPurchaseReadyStateComponent : IComponent;
[Ui, Event] public sealed class PurchaseMenuPurchaseReadyStateEventComponent : IComponent;
[Ui] public sealed class PurchaseMenuNotEnoughFundsStateComponent : IComponent;
[Ui, Event] public sealed class PurchaseMenuNotEnoughFundsStateEventComponent : IComponent;
[Ui] public sealed class PurchaseMenuClaimStateComponent : IComponent;
[Ui, Event] public sealed class PurchaseMenuClaimStateEventComponent : IComponent;
[Ui] public sealed class PurchaseMenuSpecialPurchaseComponent : IComponent;
[Ui] public sealed class PurchaseMenuSpecialItemComponent : IComponent;
[Ui] public sealed class RequestPurchaseMenuShowComponent : IComponent;
// Reserved for offering what the player runs short of: a product, and how much of it at least.
[Ui] public sealed class RequestPurchaseMenuSupplementShowComponent : IComponent { public string id; public int quantity; }
/// <summary>
/// The self requests sit on the entity they concern: show, hide and cancel on the popup, confirm on
/// a content.
/// </summary>
[Ui] public sealed class RequestSelfPurchaseMenuShowComponent : IComponent;
[Ui] public sealed class RequestSelfPurchaseMenuHideComponent : IComponent;
[Ui] public sealed class RequestSelfPurchaseMenuConfirmComponent : IComponent;
[Ui] public sealed class RequestSelfPurchaseMenuCancelComponent : IComponent;
