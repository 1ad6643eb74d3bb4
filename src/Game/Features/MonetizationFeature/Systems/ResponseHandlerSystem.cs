/*
 * Moves each response from its own short-lived entity onto the monetization entity and destroys
 * it. General and analytics answers become states and events there. Ads and store answers become
 * requests instead, as work remains before those can be used.
 */
namespace Game.Runtime.Features.MonetizationFeature.Systems;

/// <summary>Notes on the monetization entity what the services have answered.</summary>
public sealed class ResponseHandlerSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.GetGroup(MonetizationMatcher.AnyOf(
        MonetizationMatcher.ResponseMonetizationReadyState, MonetizationMatcher.ResponseMonetizationFailedState,
        MonetizationMatcher.ResponseMonetizationAdsReadyState, MonetizationMatcher.ResponseMonetizationAnalyticsReadyState,
        MonetizationMatcher.ResponseMonetizationStoreReadyState));
    readonly IGroup<MonetizationEntity> known = contexts.monetization.GetGroup(MonetizationMatcher.Monetization);

    public void Execute()
    {
        foreach (var response in responses.GetEntities())
        {
            // With no monetization entity the response is still destroyed and leaves no trace.
            foreach (var monetization in known.GetEntities()) Apply(response, monetization);
            response.Destroy();
        }
    }

    static void Apply(MonetizationEntity response, MonetizationEntity monetization)
    {
        if (response.isResponseMonetizationReadyState || response.isResponseMonetizationFailedState)
        {
            monetization.isMonetizationReadyStateEvent = monetization.isMonetizationFailedStateEvent = true;
            // Both states are written from the same response, so a failure alone gives ready false
            // and failed true, and clears an earlier ready state.
            monetization.isMonetizationReadyState = response.isResponseMonetizationReadyState;
            monetization.isMonetizationFailedState = response.isResponseMonetizationFailedState;
        }
        if (response.isResponseMonetizationAdsReadyState) monetization.isRequestSelfMonetizationAdsLoadUnit = true;
        if (response.isResponseMonetizationAnalyticsReadyState)
            monetization.isMonetizationAnalyticsReadyStateEvent = monetization.isMonetizationAnalyticsReadyState = true;
        // The store's ready state is not set here; InitializeProductStateSystem sets it when it
        // takes this request.
        if (response.isResponseMonetizationStoreReadyState) monetization.isRequestSelfMonetizationStoreInitializeProducts = true;
    }
}
