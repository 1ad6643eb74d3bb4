/*
 * Turns load requests on units into a timed wait and then into a try flag, which another system
 * has to pass to the service. Begin marks the unit as loading and sets the delay, and Execute
 * counts it down on later calls.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Loads the next advertisement; after n failures in a row it waits n * n seconds before that.</summary>
public sealed class AdLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsUnit, MonetizationMatcher.RequestSelfMonetizationAdsLoad));
    readonly IGroup<MonetizationEntity> waiting = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsLoadingState, MonetizationMatcher.MonetizationAdsLoadingAttemptDelay));
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsReadyState));

    public void Execute()
    {
        // Loops over an array, because clearing the flag takes the unit out of the group.
        foreach (var unit in requests.GetEntities())
        {
            unit.isRequestSelfMonetizationAdsLoad = false;
            // A unit that is loading or waiting keeps its present delay; the new request is lost.
            if (!unit.isMonetizationAdsLoadingState) Begin(unit);
        }
        foreach (var unit in waiting.GetEntities())
        {
            // Unscaled time lets the wait run on while the game's time is paused.
            unit.monetizationAdsLoadingAttemptDelay.value -= Time.unscaledDeltaTime;
            if (unit.monetizationAdsLoadingAttemptDelay.value > 0) continue;
            unit.RemoveMonetizationAdsLoadingAttemptDelay();
            unit.isRequestSelfMonetizationAdsTryLoad = true;
        }
    }

    void Begin(MonetizationEntity unit)
    {
        unit.isMonetizationAdsReadyState = false;
        unit.isMonetizationAdsLoadingStateEvent = unit.isMonetizationAdsLoadingState = true;
        // With 3 failures the delay is 9 seconds plus this frame, so exactly 9 remain after the
        // first countdown; with none the try follows in the same call.
        var failures = unit.monetizationAdsLoadingAttempt.value;
        // This frame is taken off at once, and does not belong to the wait.
        unit.ReplaceMonetizationAdsLoadingAttemptDelay(failures == 0 ? 0 : failures * failures + Time.unscaledDeltaTime);
        // What the unit had loaded no longer counts, so placements of its type must not offer it.
        foreach (var placement in ready.GetEntities())
            if (placement.GetAdsType() == unit.GetAdsType()) placement.isMonetizationAdsReadyState = false;
    }
}
