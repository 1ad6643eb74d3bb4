/*
 * Counts down a short wait on closed rewarded placements that have no reward outstanding, and then
 * clears their closed state.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Ends the closed state of rewarded placements a moment after the reward is out of the way.</summary>
public sealed class RewardWaitingTimeSystem(Contexts contexts) : IExecuteSystem
{
    const float WaitingTime = 0.25f;

    readonly IGroup<MonetizationEntity> waiting = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsRewardWaitingTime);
    readonly IGroup<MonetizationEntity> closed = contexts.monetization.GetGroup(MonetizationMatcher.AllOf(
        MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsTypeRewarded, MonetizationMatcher.MonetizationAdsClosedState)
        .NoneOf(MonetizationMatcher.MonetizationAdsRewardedState, MonetizationMatcher.MonetizationAdsRewardWaitingTime));

    public void Execute()
    {
        // Running waits come first, so a wait added below keeps its full time until the next
        // frame.
        foreach (var placement in waiting.GetEntities())
        {
            // Unscaled time keeps the wait going when the time scale is 0. Frames of 0.1 seconds
            // take 0.25 to 0.15, 0.05 and -0.05, so the third one ends it.
            placement.monetizationAdsRewardWaitingTime.value -= Time.unscaledDeltaTime;
            if (placement.monetizationAdsRewardWaitingTime.value > 0) continue;
            placement.RemoveMonetizationAdsRewardWaitingTime();
            // Without this the placement would match the closed group again and be given a new
            // wait below.
            placement.isMonetizationAdsClosedState = false;
        }
        foreach (var placement in closed.GetEntities()) placement.AddMonetizationAdsRewardWaitingTime(WaitingTime);
    }
}
