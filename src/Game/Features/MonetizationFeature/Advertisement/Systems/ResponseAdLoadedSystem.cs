/*
 * Passes a finished load on to the unit of its type and to the placements of that type that were
 * not ready. Both get the ready state and its event, and the unit also drops what was left of
 * earlier failures.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class ResponseAdLoadedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(MonetizationMatcher.ResponseMonetizationAdsLoaded);
    readonly IGroup<MonetizationEntity> units = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsUnit);
    /// <summary>
    /// A placement that is ready already is left out, so it gets no second event.
    /// </summary>
    readonly IGroup<MonetizationEntity> unready = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsPlacement).NoneOf(MonetizationMatcher.MonetizationAdsReadyState));

    public void Execute()
    {
        foreach (var response in responses.GetEntities())
        {
            var type = response.GetAdsType();
            response.Destroy();
            if (units.FirstOfType(type) is { } unit)
            {
                unit.isMonetizationAdsLoadingState = false;
                unit.isMonetizationAdsReadyStateEvent = unit.isMonetizationAdsReadyState = true;
                // The next failure counts from 0 again, and a delay still pending from the last
                // one goes too.
                unit.ReplaceMonetizationAdsLoadingAttempt(0);
                if (unit.hasMonetizationAdsLoadingAttemptDelay) unit.RemoveMonetizationAdsLoadingAttemptDelay();
            }
            foreach (var placement in unready.GetEntities())
                if (placement.GetAdsType() == type)
                    placement.isMonetizationAdsReadyStateEvent = placement.isMonetizationAdsReadyState = true;
        }
    }
}
