/*
 * Hands TakeBackSystem the matchers of the store product events; the lasting flags, such as the
 * purchased state, are not in the list and so are not its concern.
 */
namespace Game.Runtime.Features.MonetizationFeature.Store.Systems;

public sealed class EventCleanupSystem(Contexts contexts) : TakeBackSystem<MonetizationEntity>(contexts.monetization,
[
    MonetizationMatcher.MonetizationStoreProductAvailableStateEvent, MonetizationMatcher.MonetizationStoreProductUnavailableStateEvent,
    MonetizationMatcher.MonetizationStoreProductPurchasedStateEvent, MonetizationMatcher.MonetizationStoreProductPurchaseFailedEvent,
    MonetizationMatcher.MonetizationStoreProductRestoredEvent,
]);
