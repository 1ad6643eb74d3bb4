/*
 * Raises the attempt counter of the unit whose load or display has failed, and asks for another
 * load. The counter goes back to 0 in ResponseAdLoadedSystem.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Tries again, later with every failure, when an advertisement did not come or did not open.</summary>
public sealed class ResponseAdFailedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Caps the counter: failures in a row count 1, 2, 3 and so on to 6, and the seventh leaves it
    /// at 6.
    /// </summary>
    const int LongestWait = 6;

    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(
        MonetizationMatcher.AnyOf(MonetizationMatcher.ResponseMonetizationAdsLoadedFailed, MonetizationMatcher.ResponseMonetizationAdsDisplayFailed));
    readonly IGroup<MonetizationEntity> units = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsUnit);

    public void Execute()
    {
        foreach (var response in responses.GetEntities())
        {
            if (units.FirstOfType(response.GetAdsType()) is { } unit)
            {
                // A display failure says nothing about a load, so only a failed load ends the
                // loading state.
                if (response.isResponseMonetizationAdsLoadedFailed) unit.isMonetizationAdsLoadingState = false;
                unit.ReplaceMonetizationAdsLoadingAttempt(Math.Min(unit.monetizationAdsLoadingAttempt.value + 1, LongestWait));
                unit.isRequestSelfMonetizationAdsLoad = true;
            }
            response.Destroy();
        }
    }
}
