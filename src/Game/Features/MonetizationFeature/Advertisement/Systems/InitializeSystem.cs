/*
 * Builds the advertisement entities when the monetization entity has been created: for each of the
 * two types one unit, which loads, and one entity for each placement of that type.
 */
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> starting = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.Monetization, MonetizationMatcher.MonetizationInitializeStartEvent));

    public void Execute()
    {
        foreach (var _ in starting.GetEntities())
        {
            Create(AdsUnitType.Rewarded);
            Create(AdsUnitType.Interstitial);
        }
    }

    void Create(AdsUnitType type)
    {
        var unit = contexts.monetization.CreateEntity().SetAdsType(type);
        unit.isMonetizationAdsUnit = true;
        // ResponseAdFailedSystem reads this value and adds one, so the component has to exist
        // before the first failure.
        unit.AddMonetizationAdsLoadingAttempt(0);
        foreach (var placement in LocalDataBase.Placements)
            if (placement.Type == type)
                contexts.monetization.CreateEntity().SetAdsType(type).AddMonetizationAdsPlacement(placement.Id);
    }
}
