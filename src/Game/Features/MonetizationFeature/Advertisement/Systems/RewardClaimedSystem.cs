/*
 * Consumes the reward event that ResponseAdClosedSystem made, and clears the rewarded state of the
 * rewarded placements. That lets RewardWaitingTimeSystem, which passes over placements in that
 * state, begin its wait.
 */
namespace Game.Runtime.Features.MonetizationFeature.Advertisement.Systems;

/// <summary>Takes the reward back after the frame in which screens could see it.</summary>
public sealed class RewardClaimedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> claimed = contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsRewardAvailableEvent);
    readonly IGroup<MonetizationEntity> placements = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsTypeRewarded));

    public void Execute()
    {
        foreach (var reward in claimed.GetEntities())
        {
            reward.Destroy();
            foreach (var placement in placements.GetEntities())
            {
                placement.isMonetizationAdsRewardedState = false;
                // A wait that is already running is dropped, so that a closed placement waits the
                // full time again.
                if (placement.hasMonetizationAdsRewardWaitingTime) placement.RemoveMonetizationAdsRewardWaitingTime();
            }
        }
    }
}
