/*
 * Marks the rewarded placement on screen as rewarded when the service reports it;
 * ResponseAdClosedSystem turns that state into a reward event once the advertisement closes.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class ResponseAdRewardedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(MonetizationMatcher.ResponseMonetizationAdsRewarded);
    readonly IGroup<MonetizationEntity> shown = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(
        MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsTypeRewarded, MonetizationMatcher.MonetizationAdsShowState));

    public void Execute()
    {
        foreach (var response in responses.GetEntities())
        {
            response.Destroy();
            // The response's type is not needed, because the group holds only rewarded placements
            // that are shown.
            foreach (var placement in shown.GetEntities())
                placement.isMonetizationAdsRewardedStateEvent = placement.isMonetizationAdsRewardedState = true;
        }
    }
}
