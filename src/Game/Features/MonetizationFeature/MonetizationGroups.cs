using static MonetizationMatcher;

namespace Game.Runtime.Features.MonetizationFeature;

/// <summary>Groups that several screens want. Asking builds a matcher, so keep the group in a field.</summary>
public static class MonetizationGroups
{
    extension(MonetizationContext monetization)
    {
        /// <summary>The placements whose readiness may have changed in the last frame.</summary>
        public IGroup<MonetizationEntity> ChangedPlacements => monetization.GetGroup(AllOf(MonetizationAdsPlacement).AnyOf(
            MonetizationAdsReadyStateEvent, MonetizationAdsClosedStateEvent, MonetizationAdsLoadingStateEvent, MonetizationAdsDisabledStateEvent));
    }
}
