/*
 * Takes advertisement units from a load request to a loaded advertisement or another try.
 * AdLoadSystem turns the request into a wait and then a try flag, and TryLoadAndShowSystem passes
 * that flag to the service. The service's callbacks only create response entities, which the
 * response systems turn into state on units and placements. The loading state, failure count and
 * delay on the unit tie these steps together. InitializeLoadAdsSystem must have installed the
 * callbacks before the first load, or its answer would be lost.
 */
using Game.Runtime.Core;
using GameMonetization.Runtime;
using static MonetizationMatcher;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement;

/// <summary>Calls the service's load and show, a frame after they were requested.</summary>
public sealed class TryLoadAndShowSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> loading = contexts.monetization.AllOf(MonetizationAdsUnit, RequestSelfMonetizationAdsTryLoad);
    readonly IGroup<MonetizationEntity> showing = contexts.monetization.AllOf(MonetizationAdsPlacement, RequestSelfMonetizationAdsTryShow);

    public void Execute()
    {
        var service = MonetizationProvider.AdvertisementService;
        foreach (var unit in loading)
        {
            // Cleared before the call so that one request makes one call. Without a service the
            // request is used up and nothing is called.
            unit.isRequestSelfMonetizationAdsTryLoad = false;
            // Loading names no placement: what is loaded belongs to the type, and only showing
            // needs a placement id.
            if (unit.isMonetizationAdsTypeRewarded) service?.LoadRewardedAd();
            else service?.LoadInterstitialAd();
        }
        foreach (var placement in showing)
        {
            placement.isRequestSelfMonetizationAdsTryShow = false;
            var id = placement.monetizationAdsPlacement.value;
            if (placement.isMonetizationAdsTypeRewarded) service?.ShowRewardedAd(id);
            else service?.ShowInterstitialAd(id);
        }
    }
}

/// <summary>Installs the service's callbacks and starts loading, once the service is ready.</summary>
public sealed class InitializeLoadAdsSystem(Contexts contexts)
    : SelfRequestSystem<MonetizationEntity>(contexts.monetization, RequestSelfMonetizationAdsLoadUnit, Monetization)
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);

    protected override void Serve(MonetizationEntity services)
    {
        services.isMonetizationAdsReadyStateEvent = services.isMonetizationAdsReadyState = true;
        // Callbacks are installed before any unit is asked to load, so that no answer comes too
        // early to be heard.
        if (MonetizationProvider.AdvertisementService is { } service) Listen(service);
        foreach (var unit in units) unit.isRequestSelfMonetizationAdsLoad = true;
    }

    /// <summary>
    /// Plain assignment replaces an earlier handler, but the reward handler is added to those
    /// already there. Running this twice on one service would therefore make two responses for each
    /// reward.
    /// </summary>
    void Listen(IAdvertisementService service)
    {
        service.OnRewardedAdLoaded = _ => Respond(AdsUnitType.Rewarded).isResponseMonetizationAdsLoaded = true;
        service.OnRewardedAdLoadFailed = error => Fail(AdsUnitType.Rewarded, error).isResponseMonetizationAdsLoadedFailed = true;
        service.OnRewardedAdClosed = () => Respond(AdsUnitType.Rewarded).isResponseMonetizationAdsClosed = true;
        service.OnRewardedAdRewarded += reward =>
        {
            // Gets no type flag, unlike the other responses; ResponseAdRewardedSystem finds the
            // placement by its show state instead.
            var response = monetization.CreateEntity();
            response.isResponseMonetizationAdsRewarded = true;
            response.AddMonetizationAdsRewardedInfo(reward.placementName, reward.rewardType ?? "", reward.adNetwork);
        };
        service.OnInterstitialAdLoaded = _ => Respond(AdsUnitType.Interstitial).isResponseMonetizationAdsLoaded = true;
        service.OnInterstitialAdLoadFailed = error => Fail(AdsUnitType.Interstitial, error).isResponseMonetizationAdsLoadedFailed = true;
        service.OnInterstitialAdDisplayFailed = error => Fail(AdsUnitType.Interstitial, error).isResponseMonetizationAdsDisplayFailed = true;
        service.OnInterstitialAdClosed = () => Respond(AdsUnitType.Interstitial).isResponseMonetizationAdsClosed = true;
    }

    MonetizationEntity Respond(AdsUnitType type) => monetization.CreateEntity().SetAdsType(type);

    /// <summary>
    /// The error text goes on an entity of its own, so logging it does not depend on how long the
    /// response lives.
    /// </summary>
    MonetizationEntity Fail(AdsUnitType type, string error)
    {
        monetization.CreateEntity().AddResponseMonetizationLogMessage(error);
        return Respond(type);
    }
}

/// <summary>Loads the next advertisement; after n failures in a row it waits n * n seconds before that.</summary>
public sealed class AdLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.AllOf(MonetizationAdsUnit, RequestSelfMonetizationAdsLoad);
    /// <summary>
    /// The loading state covers both the wait and the load itself; only units that still have a
    /// delay are counted down.
    /// </summary>
    readonly IGroup<MonetizationEntity> waiting = contexts.monetization.AllOf(MonetizationAdsLoadingState, MonetizationAdsLoadingAttemptDelay);
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.AllOf(MonetizationAdsPlacement, MonetizationAdsReadyState);

    /// <summary>
    /// Starting comes before counting down, so a unit without failures gets a delay of 0 and is
    /// passed on in the same call.
    /// </summary>
    public void Execute()
    {
        foreach (var unit in requests)
        {
            // A request that arrives while the unit is already loading is dropped, not kept for
            // later.
            unit.isRequestSelfMonetizationAdsLoad = false;
            if (!unit.isMonetizationAdsLoadingState) Begin(unit);
        }
        foreach (var unit in waiting)
        {
            unit.monetizationAdsLoadingAttemptDelay.value -= Time.unscaledDeltaTime;
            if (unit.monetizationAdsLoadingAttemptDelay.value > 0) continue;
            unit.RemoveMonetizationAdsLoadingAttemptDelay();
            unit.isRequestSelfMonetizationAdsTryLoad = true;
        }
    }

    void Begin(MonetizationEntity unit)
    {
        // Unit and placements both lose their ready state here, so AdShowSystem refuses to show
        // until the next loaded response.
        unit.isMonetizationAdsReadyState = false;
        unit.isMonetizationAdsLoadingStateEvent = unit.isMonetizationAdsLoadingState = true;
        // The wait is the square of this count: 1, 4 and 9 seconds after 1, 2 and 3 failures, and
        // at most 36, because RetryLater stops counting at 6.
        var failures = unit.monetizationAdsLoadingAttempt.value;
        // The countdown below subtracts this frame at once.
        unit.ReplaceMonetizationAdsLoadingAttemptDelay(failures == 0 ? 0 : failures * failures + Time.unscaledDeltaTime);
        foreach (var placement in ready)
            if (placement.GetAdsType() == unit.GetAdsType()) placement.isMonetizationAdsReadyState = false;
    }
}

/// <summary>
/// Makes the unit and the placements of its type ready together, as one loaded advertisement can be
/// shown at any of them.
/// </summary>
public sealed class ResponseAdLoadedSystem(Contexts contexts) : RequestSystem<MonetizationEntity>(contexts.monetization, ResponseMonetizationAdsLoaded)
{
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);
    /// <summary>
    /// Leaves out placements that are ready already, so the ready event marks a real change.
    /// </summary>
    readonly IGroup<MonetizationEntity> unready = contexts.monetization.GetGroup(AllOf(MonetizationAdsPlacement).NoneOf(MonetizationAdsReadyState));

    protected override void Serve(MonetizationEntity response)
    {
        var type = response.GetAdsType();
        if (units.FirstOfType(type) is { } unit)
        {
            unit.isMonetizationAdsLoadingState = false;
            unit.isMonetizationAdsReadyStateEvent = unit.isMonetizationAdsReadyState = true;
            // The next load then starts without a wait.
            unit.ReplaceMonetizationAdsLoadingAttempt(0);
            // Covers an answer that arrives while a wait is still running.
            if (unit.hasMonetizationAdsLoadingAttemptDelay) unit.RemoveMonetizationAdsLoadingAttemptDelay();
        }
        foreach (var placement in unready)
            if (placement.GetAdsType() == type)
                placement.isMonetizationAdsReadyStateEvent = placement.isMonetizationAdsReadyState = true;
    }
}

public sealed class ResponseAdLoadedFailedSystem(Contexts contexts)
    : RequestSystem<MonetizationEntity>(contexts.monetization, ResponseMonetizationAdsLoadedFailed)
{
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);

    protected override void Serve(MonetizationEntity response)
    {
        if (units.FirstOfType(response.GetAdsType()) is not { } unit) return;
        // Has to be cleared, or AdLoadSystem would take the unit for busy and drop the request
        // that RetryLater raises.
        unit.isMonetizationAdsLoadingState = false;
        unit.RetryLater();
    }
}

/// <summary>
/// Treats a failed display like a failed load, so it lengthens the next wait as well. No loading
/// state is cleared here, because the loaded response has already done that.
/// </summary>
public sealed class ResponseAdDisplayFailedSystem(Contexts contexts)
    : RequestSystem<MonetizationEntity>(contexts.monetization, ResponseMonetizationAdsDisplayFailed)
{
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);

    protected override void Serve(MonetizationEntity response) => units.FirstOfType(response.GetAdsType())?.RetryLater();
}
