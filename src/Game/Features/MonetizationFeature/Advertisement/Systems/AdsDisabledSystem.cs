/*
 * Answers a request to switch advertisements off by giving each unit and placement that is still
 * enabled both the disabled state and the event that tells of it.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

public sealed class AdsDisabledSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(MonetizationMatcher.RequestMonetizationDisable);
    readonly IGroup<MonetizationEntity> enabled = contexts.monetization.GetGroup(
        MonetizationMatcher.AnyOf(MonetizationMatcher.MonetizationAdsUnit, MonetizationMatcher.MonetizationAdsPlacement)
            .NoneOf(MonetizationMatcher.MonetizationAdsDisabledState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            // Setting the state takes the entity out of this group, so a second request in the
            // same frame finds nothing left to mark.
            foreach (var advertisement in enabled.GetEntities())
                advertisement.isMonetizationAdsDisabledStateEvent = advertisement.isMonetizationAdsDisabledState = true;
        }
    }
}
