/*
 * Handles the closing of an advertisement: the unit of its type is closed and asked to load the
 * next one, and the placement that was on screen is closed too. If that placement has earned its
 * reward, an entity with the reward event is made, which RewardClaimedSystem removes.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class ResponseAdClosedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(MonetizationMatcher.ResponseMonetizationAdsClosed);
    readonly IGroup<MonetizationEntity> units = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsUnit);
    readonly IGroup<MonetizationEntity> shown = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsShowState));

    public void Execute()
    {
        foreach (var response in responses.GetEntities())
        {
            var type = response.GetAdsType();
            response.Destroy();
            if (units.FirstOfType(type) is { } unit)
            {
                Close(unit);
                unit.isRequestSelfMonetizationAdsLoad = true;
            }
            if (shown.FirstOfType(type) is not { } placement) continue;
            Close(placement);
            placement.isMonetizationAdsShowState = false;
            // ResponseAdRewardedSystem marks only placements that are shown, so the rewarded state
            // has to be there before the show state is cleared. An advertisement without it closes
            // and gives no reward event.
            if (placement.isMonetizationAdsRewardedState) contexts.monetization.CreateEntity().isMonetizationAdsRewardAvailableEvent = true;
        }
    }

    static void Close(MonetizationEntity advertisement)
    {
        // A placement that is no longer ready can be marked again by the next loaded response.
        advertisement.isMonetizationAdsReadyState = false;
        advertisement.isMonetizationAdsClosedStateEvent = advertisement.isMonetizationAdsClosedState = true;
    }
}
