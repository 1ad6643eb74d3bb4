/*
 * Answers show requests by finding the placement, checking it together with its unit, and raising
 * a flag that leads to the service call. A request is used up whether or not anything can be
 * shown.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Shows what is loaded, or tells the player that there is nothing.</summary>
public sealed class AdShowSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(MonetizationMatcher.RequestMonetizationAdsShow);
    readonly IGroup<MonetizationEntity> placements = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsPlacement);
    readonly IGroup<MonetizationEntity> units = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsUnit);

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Read before the request is destroyed, since its components go with it.
            var id = request.requestMonetizationAdsShow.placementId;
            request.Destroy();
            // An unknown id finds nothing and is passed over without a message.
            if (Array.Find(placements.GetEntities(), placement => placement.monetizationAdsPlacement.value == id) is { } wanted) Show(wanted);
        }
    }

    void Show(MonetizationEntity placement)
    {
        var type = placement.GetAdsType();
        // Counts the wish to see an advertisement, even if none is ready.
        MonetizationProvider.ReportEvent(AnalyticsEvent.AdvertisementRequest(placement.monetizationAdsPlacement.value, type));
        // Other placements stay ready while one of them uses up what their unit has loaded.
        if (!placement.isMonetizationAdsReadyState || units.FirstOfType(type) is not { isMonetizationAdsReadyState: true } unit)
        {
            // Interstitials return without a word, as the player did not ask for a reward.
            if (type == AdsUnitType.Rewarded) contexts.ui.CreateEntity().AddRequestNotificationWidgetShow("Advertising is not ready", 0);
            return;
        }
        // The loaded advertisement is spent here, so a second request in the same loop is refused.
        unit.isMonetizationAdsClosedState = unit.isMonetizationAdsReadyState = false;
        placement.isMonetizationAdsClosedState = placement.isMonetizationAdsReadyState = false;
        placement.isMonetizationAdsShowStateEvent = placement.isMonetizationAdsShowState = true;
        placement.isRequestSelfMonetizationAdsTryShow = true;
    }
}
