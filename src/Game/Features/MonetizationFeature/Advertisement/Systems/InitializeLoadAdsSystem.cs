/*
 * Waits for the load request that ResponseHandlerSystem puts on the monetization entity, then
 * marks advertisements ready, hooks up the callbacks of each unit and asks for a load. A callback
 * changes no unit itself: it makes a response entity with the type of its unit, which the response
 * systems pick up in their own turn.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Begins to load once the service is ready, and notes from then on what it tells.</summary>
public sealed class InitializeLoadAdsSystem(Contexts contexts) : IExecuteSystem
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.Monetization, MonetizationMatcher.RequestSelfMonetizationAdsLoadUnit));
    readonly IGroup<MonetizationEntity> units = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsUnit);

    public void Execute()
    {
        foreach (var services in requests.GetEntities())
        {
            services.isRequestSelfMonetizationAdsLoadUnit = false;
            services.isMonetizationAdsReadyStateEvent = services.isMonetizationAdsReadyState = true;
            foreach (var unit in units.GetEntities())
            {
                // The callbacks have to be in place before the load is asked for, or an early
                // answer would be lost.
                Listen(unit.GetAdsType());
                unit.isRequestSelfMonetizationAdsLoad = true;
            }
        }
    }

    void Listen(AdsUnitType type)
    {
        // With no service or no unit of this type, no callback is set.
        if (MonetizationProvider.AdvertisementService?.GetUnit(type) is not { } outside) return;
        // Assigning instead of adding means that a second pass replaces the callbacks, so one
        // answer still makes one entity.
        outside.OnLoaded = () => Answer().isResponseMonetizationAdsLoaded = true;
        outside.OnLoadFailed = error =>
        {
            MonetizationProvider.Log(error);
            Answer().isResponseMonetizationAdsLoadedFailed = true;
        };
        outside.OnDisplayFailed = error =>
        {
            MonetizationProvider.Log(error);
            Answer().isResponseMonetizationAdsDisplayFailed = true;
        };
        outside.OnRewarded = () => Answer().isResponseMonetizationAdsRewarded = true;
        outside.OnClosed = () => Answer().isResponseMonetizationAdsClosed = true;

        MonetizationEntity Answer() => monetization.CreateEntity().SetAdsType(type);
    }
}
