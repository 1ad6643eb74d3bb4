/*
 * Passes load requests of units and show requests of placements on to the advertisement service.
 * Each request is a flag that is cleared as it is served; the outcome comes back through the
 * callbacks that InitializeLoadAdsSystem has set.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Asks the service, a frame after it was decided.</summary>
public sealed class TryLoadAndShowSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> loading = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsUnit, MonetizationMatcher.RequestSelfMonetizationAdsTryLoad));
    readonly IGroup<MonetizationEntity> showing = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.RequestSelfMonetizationAdsTryShow));

    public void Execute()
    {
        foreach (var unit in loading.GetEntities())
        {
            // Clearing comes before the call, and with no service or no unit the request ends here
            // without a load.
            unit.isRequestSelfMonetizationAdsTryLoad = false;
            MonetizationProvider.AdvertisementService?.GetUnit(unit.GetAdsType())?.Load();
        }
        foreach (var placement in showing.GetEntities())
        {
            placement.isRequestSelfMonetizationAdsTryShow = false;
            MonetizationProvider.AdvertisementService?.GetUnit(placement.GetAdsType())?.Show(placement.monetizationAdsPlacement.value);
        }
    }
}
