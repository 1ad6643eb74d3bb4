/*
 * Lists the six advertisement events for the take-back system it builds on; the states of similar
 * name stay out, and a new event flag belongs here.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class EventCleanupSystem(Contexts contexts) : TakeBackSystem<MonetizationEntity>(contexts.monetization,
[
    MonetizationMatcher.MonetizationAdsLoadingStateEvent, MonetizationMatcher.MonetizationAdsReadyStateEvent,
    MonetizationMatcher.MonetizationAdsShowStateEvent, MonetizationMatcher.MonetizationAdsRewardedStateEvent,
    MonetizationMatcher.MonetizationAdsClosedStateEvent, MonetizationMatcher.MonetizationAdsDisabledStateEvent,
]);
