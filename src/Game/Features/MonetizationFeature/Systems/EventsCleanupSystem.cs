namespace Game.Runtime.Features.MonetizationFeature.Systems;

public sealed class EventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(MonetizationMatcher.Monetization).AnyOf(
        MonetizationMatcher.MonetizationInitializeStartEvent, MonetizationMatcher.MonetizationReadyStateEvent,
        MonetizationMatcher.MonetizationFailedStateEvent, MonetizationMatcher.MonetizationAdsReadyStateEvent,
        MonetizationMatcher.MonetizationAnalyticsReadyStateEvent, MonetizationMatcher.MonetizationStoreReadyStateEvent));

    public void Execute()
    {
        foreach (var monetization in changed.GetEntities())
        {
            monetization.isMonetizationInitializeStartEvent = false;
            monetization.isMonetizationReadyStateEvent = false;
            monetization.isMonetizationFailedStateEvent = false;
            monetization.isMonetizationAdsReadyStateEvent = false;
            monetization.isMonetizationAnalyticsReadyStateEvent = false;
            monetization.isMonetizationStoreReadyStateEvent = false;
        }
    }
}
