namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class EventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    // The monetization entity has a ready event of its own, which is taken back elsewhere.
    readonly IGroup<MonetizationEntity> changed = contexts.monetization.GetGroup(MonetizationMatcher.AnyOf(
        MonetizationMatcher.MonetizationAdsLoadingStateEvent, MonetizationMatcher.MonetizationAdsReadyStateEvent,
        MonetizationMatcher.MonetizationAdsShowStateEvent, MonetizationMatcher.MonetizationAdsRewardedStateEvent,
        MonetizationMatcher.MonetizationAdsClosedStateEvent, MonetizationMatcher.MonetizationAdsDisabledStateEvent).NoneOf(MonetizationMatcher.Monetization));

    public void Execute()
    {
        foreach (var advertisement in changed.GetEntities())
        {
            advertisement.isMonetizationAdsLoadingStateEvent = false;
            advertisement.isMonetizationAdsReadyStateEvent = false;
            advertisement.isMonetizationAdsShowStateEvent = false;
            advertisement.isMonetizationAdsRewardedStateEvent = false;
            advertisement.isMonetizationAdsClosedStateEvent = false;
            advertisement.isMonetizationAdsDisabledStateEvent = false;
        }
    }
}
