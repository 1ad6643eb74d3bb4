/*
 * Hands TakeBackSystem the matchers of the service events, with the Monetization matcher as their
 * owner; product events are listed in the store's own EventCleanupSystem.
 */
namespace Game.Runtime.Features.MonetizationFeature.Systems;

public sealed class EventsCleanupSystem(Contexts contexts) : TakeBackSystem<MonetizationEntity>(contexts.monetization,
[
    MonetizationMatcher.MonetizationInitializeStartEvent, MonetizationMatcher.MonetizationReadyStateEvent,
    MonetizationMatcher.MonetizationFailedStateEvent, MonetizationMatcher.MonetizationAdsReadyStateEvent,
    MonetizationMatcher.MonetizationAnalyticsReadyStateEvent, MonetizationMatcher.MonetizationStoreReadyStateEvent,
], owner: MonetizationMatcher.Monetization);
