namespace Game.Runtime.Features.MonetizationFeature;

/// <summary>The store's id of a product that real money buys.</summary>
[Monetization] public sealed class MonetizationStoreProductComponent : IComponent { public string value; }

/// <summary>As the store writes it. Only products on offer have one.</summary>
[Monetization] public sealed class MonetizationStoreProductPriceComponent : IComponent { public string value; }
[Monetization] public sealed class MonetizationStoreProductConsumableComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductNonConsumableComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductSubscriptionComponent : IComponent;

[Monetization] public sealed class MonetizationStoreProductAvailableStateComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductAvailableStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductUnavailableStateComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductUnavailableStateEventComponent : IComponent;

/// <summary>Owned for good. Consumable products only have the event.</summary>
[Monetization] public sealed class MonetizationStoreProductPurchasedStateComponent : IComponent;

/// <summary>
/// Paid: hand the product over now, whether or not a screen is waiting for it. It comes again at the next start if the program
/// ends before that.
/// </summary>
[Monetization] public sealed class MonetizationStoreProductPurchasedStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductPurchaseFailedEventComponent : IComponent;

/// <summary>With a failure that the player has chosen: on its response, then on the product for the frame of the failed event.</summary>
[Monetization] public sealed class MonetizationStorePurchaseCancelledComponent : IComponent;
[Monetization] public sealed class MonetizationStoreProductRestoredEventComponent : IComponent;

[Monetization] public sealed class MonetizationStoreReadyStateComponent : IComponent;
[Monetization] public sealed class MonetizationStoreReadyStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationStoreRestorePurchasesSuccessfulEventComponent : IComponent;

/// <summary>Asks for a purchase; the product's purchased or failed event answers.</summary>
[Monetization] public sealed class RequestMonetizationStorePurchaseComponent : IComponent { public string productId; }
[Monetization] public sealed class RequestMonetizationStoreRestorePurchasesComponent : IComponent;
[Monetization] public sealed class RequestSelfMonetizationStoreInitializeProductsComponent : IComponent;

[Monetization] public sealed class ResponseMonetizationStorePurchaseResultComponent : IComponent { public string productId; public bool success; }
[Monetization] public sealed class ResponseMonetizationStoreRestorePurchasesResultComponent : IComponent;

[Monetization] public sealed class ResponseMonetizationStoreProductRestoredComponent : IComponent { public string productId; }

/// <summary>The payment behind a purchase: on its response, then on the product for the frame of the purchased event.</summary>
[Monetization] public sealed class MonetizationStoreTransactionComponent : IComponent { public string id; }

/// <summary>Set by whoever hands the goods over, in the frame of the purchased event. Without it the payment is not completed.</summary>
[Monetization] public sealed class MonetizationStoreProductGrantedComponent : IComponent;

/// <summary>A payment whose goods the player has, and that the platform's store has still to be told of.</summary>
[Monetization] public sealed class MonetizationStoreDeliveredTransactionComponent : IComponent { public string id; }
