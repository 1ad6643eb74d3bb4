/*
 * Takes a placement from a screen's request through showing and reward to its closing.
 * AdShowSystem marks the placement and leaves the service call to a flag; the responses then set
 * the rewarded and closed states. A close with a reward creates a reward event, which
 * RewardClaimedSystem uses up in the next frame, and only then does RewardWaitingTimeSystem begin
 * to time out the closed state. A reward must be handled before the close, since the close reads
 * the rewarded state.
 */
using Game.Runtime.Core;
using GameMonetization.Runtime;
using static MonetizationMatcher;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement;

/// <summary>Clears the rewarded state after the frame in which screens could read it.</summary>
public sealed class RewardClaimedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> claimed = contexts.monetization.AllOf(MonetizationAdsRewardAvailableEvent);
    readonly IGroup<MonetizationEntity> placements = contexts.monetization.AllOf(MonetizationAdsPlacement, MonetizationAdsTypeRewarded);

    public void Execute()
    {
        foreach (var reward in claimed)
        {
            reward.Destroy();
            // The event names no placement, so the rewarded state is cleared on all rewarded ones.
            foreach (var placement in placements)
            {
                placement.isMonetizationAdsRewardedState = false;
                // Dropping an old wait lets RewardWaitingTimeSystem start a full one.
                if (placement.hasMonetizationAdsRewardWaitingTime) placement.RemoveMonetizationAdsRewardWaitingTime();
            }
        }
    }
}

/// <summary>Clears the closed state of rewarded placements a moment after the reward was claimed.</summary>
public sealed class RewardWaitingTimeSystem(Contexts contexts) : IExecuteSystem
{
    const float WaitingTime = 0.25f;

    readonly IGroup<MonetizationEntity> waiting = contexts.monetization.AllOf(MonetizationAdsRewardWaitingTime);
    /// <summary>
    /// A standing rewarded state keeps a placement out, so its wait cannot start before the claim.
    /// One closed without a reward enters directly.
    /// </summary>
    readonly IGroup<MonetizationEntity> closed = contexts.monetization.GetGroup(AllOf(
        MonetizationAdsPlacement, MonetizationAdsTypeRewarded, MonetizationAdsClosedState)
        .NoneOf(MonetizationAdsRewardedState, MonetizationAdsRewardWaitingTime));

    public void Execute()
    {
        // Counting comes before adding, so a new wait is first reduced in the next frame. At 0.1
        // seconds a frame, 0.25 falls to 0.15, 0.05 and -0.05, and the third frame ends it.
        foreach (var placement in waiting)
        {
            placement.monetizationAdsRewardWaitingTime.value -= Time.unscaledDeltaTime;
            if (placement.monetizationAdsRewardWaitingTime.value > 0) continue;
            placement.RemoveMonetizationAdsRewardWaitingTime();
            // Also keeps the loop below from giving this placement a new wait.
            placement.isMonetizationAdsClosedState = false;
        }
        foreach (var placement in closed) placement.AddMonetizationAdsRewardWaitingTime(WaitingTime);
    }
}

/// <summary>Shows what is loaded, or tells the player that there is nothing.</summary>
public sealed class AdShowSystem(Contexts contexts) : RequestSystem<MonetizationEntity>(contexts.monetization, RequestMonetizationAdsShow)
{
    readonly IGroup<MonetizationEntity> placements = contexts.monetization.AllOf(MonetizationAdsPlacement);
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);

    protected override void Serve(MonetizationEntity request)
    {
        // An id that matches no placement ends here, with no report and no notification.
        var id = request.requestMonetizationAdsShow.placementId;
        if (Array.Find(placements.GetEntities(), placement => placement.monetizationAdsPlacement.value == id) is { } wanted) Show(wanted);
    }

    void Show(MonetizationEntity placement)
    {
        var type = placement.GetAdsType();
        var id = placement.monetizationAdsPlacement.value;
        // Reported before the check, so requests that cannot be met are counted too.
        MonetizationProvider.ReportEvent(new ProductAnalyticsEventAdRewardedRequest(id, type));
        MonetizationProvider.ReportEvent(new AttributionEventPurchaseRequest(id, type));
        // Other placements stay ready while one of them uses up what their unit has loaded.
        if (!placement.isMonetizationAdsReadyState || units.FirstOfType(type) is not { isMonetizationAdsReadyState: true } unit)
        {
            // Only a rewarded request tells the player; an interstitial is skipped silently.
            if (type == AdsUnitType.Rewarded) contexts.ui.CreateEntity().AddRequestNotificationWidgetShow("Advertising is not ready", 0);
            return;
        }
        // Clearing the closed state keeps an earlier close from being read as the end of this
        // show. Clearing the ready state refuses a second request until the unit has loaded again.
        unit.isMonetizationAdsClosedState = unit.isMonetizationAdsReadyState = false;
        placement.isMonetizationAdsClosedState = placement.isMonetizationAdsReadyState = false;
        placement.isMonetizationAdsShowStateEvent = placement.isMonetizationAdsShowState = true;
        placement.isRequestSelfMonetizationAdsTryShow = true;
    }
}

public sealed class ResponseAdRewardedSystem(Contexts contexts) : RequestSystem<MonetizationEntity>(contexts.monetization, ResponseMonetizationAdsRewarded)
{
    /// <summary>
    /// The response carries no type, so the reward goes to whichever rewarded placement is being
    /// shown.
    /// </summary>
    readonly IGroup<MonetizationEntity> shown = contexts.monetization.AllOf(
        MonetizationAdsPlacement, MonetizationAdsTypeRewarded, MonetizationAdsShowState);

    protected override void Serve(MonetizationEntity response)
    {
        foreach (var placement in shown)
            placement.isMonetizationAdsRewardedStateEvent = placement.isMonetizationAdsRewardedState = true;
    }
}

public sealed class ResponseAdClosedSystem(Contexts contexts) : RequestSystem<MonetizationEntity>(contexts.monetization, ResponseMonetizationAdsClosed)
{
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);
    readonly IGroup<MonetizationEntity> shown = contexts.monetization.AllOf(MonetizationAdsPlacement, MonetizationAdsShowState);

    protected override void Serve(MonetizationEntity response)
    {
        var type = response.GetAdsType();
        // The unit asks for its next advertisement even if no shown placement is found below.
        if (units.FirstOfType(type) is { } unit)
        {
            Close(unit);
            unit.isRequestSelfMonetizationAdsLoad = true;
        }
        if (shown.FirstOfType(type) is not { } placement) return;
        Close(placement);
        placement.isMonetizationAdsShowState = false;
        // Without a reward no event is created, and the closed state alone tells the screen that
        // the show is over.
        if (placement.isMonetizationAdsRewardedState) contexts.monetization.CreateEntity().isMonetizationAdsRewardAvailableEvent = true;
    }

    /// <summary>
    /// The event lasts until the next cleanup, while the state stays until a later step clears it.
    /// </summary>
    static void Close(MonetizationEntity advertisement)
    {
        advertisement.isMonetizationAdsReadyState = false;
        advertisement.isMonetizationAdsClosedStateEvent = advertisement.isMonetizationAdsClosedState = true;
    }
}
