using Game.Runtime.Core;
using GameMonetization.Runtime;
using static MonetizationMatcher;

namespace Game.Runtime.Features.MonetizationFeature.Advertisement;

/// <summary>Asks the service, a frame after it was decided.</summary>
public sealed class TryLoadAndShowSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> loading = contexts.monetization.AllOf(MonetizationAdsUnit, RequestSelfMonetizationAdsTryLoad);
    readonly IGroup<MonetizationEntity> showing = contexts.monetization.AllOf(MonetizationAdsPlacement, RequestSelfMonetizationAdsTryShow);

    public void Execute()
    {
        foreach (var unit in loading)
        {
            unit.isRequestSelfMonetizationAdsTryLoad = false;
            MonetizationProvider.AdvertisementService?.GetUnit(unit.GetAdsType())?.Load();
        }
        foreach (var placement in showing)
        {
            placement.isRequestSelfMonetizationAdsTryShow = false;
            MonetizationProvider.AdvertisementService?.GetUnit(placement.GetAdsType())?.Show(placement.monetizationAdsPlacement.value);
        }
    }
}

/// <summary>Begins to load once the service is ready, and notes from then on what it tells.</summary>
public sealed class InitializeLoadAdsSystem(Contexts contexts)
    : SelfRequestSystem<MonetizationEntity>(contexts.monetization, RequestSelfMonetizationAdsLoadUnit, Monetization)
{
    readonly MonetizationContext monetization = contexts.monetization;
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);

    protected override void Serve(MonetizationEntity services)
    {
        services.isMonetizationAdsReadyStateEvent = services.isMonetizationAdsReadyState = true;
        foreach (var unit in units)
        {
            Listen(unit.GetAdsType());
            unit.isRequestSelfMonetizationAdsLoad = true;
        }
    }

    void Listen(AdsUnitType type)
    {
        if (MonetizationProvider.AdvertisementService?.GetUnit(type) is not { } outside) return;
        outside.OnLoaded = () => Answer().isResponseMonetizationAdsLoaded = true;
        outside.OnLoadFailed = error =>
        {
            MonetizationProvider.Log(error);
            Answer().isResponseMonetizationAdsLoadedFailed = true;
        };
        outside.OnDisplayFailed = error =>
        {
            MonetizationProvider.Log(error);
            Answer().isResponseMonetizationAdsDisplayFailed = true;
        };
        outside.OnRewarded = () => Answer().isResponseMonetizationAdsRewarded = true;
        outside.OnClosed = () => Answer().isResponseMonetizationAdsClosed = true;

        MonetizationEntity Answer() => monetization.CreateEntity().SetAdsType(type);
    }
}

/// <summary>Loads the next advertisement; after n failures in a row it waits n * n seconds before that.</summary>
public sealed class AdLoadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> requests = contexts.monetization.AllOf(MonetizationAdsUnit, RequestSelfMonetizationAdsLoad);
    readonly IGroup<MonetizationEntity> waiting = contexts.monetization.AllOf(MonetizationAdsLoadingState, MonetizationAdsLoadingAttemptDelay);
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.AllOf(MonetizationAdsPlacement, MonetizationAdsReadyState);

    public void Execute()
    {
        foreach (var unit in requests)
        {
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
        unit.isMonetizationAdsReadyState = false;
        unit.isMonetizationAdsLoadingStateEvent = unit.isMonetizationAdsLoadingState = true;
        var failures = unit.monetizationAdsLoadingAttempt.value;
        // This frame is taken off at once, and does not belong to the wait.
        unit.ReplaceMonetizationAdsLoadingAttemptDelay(failures == 0 ? 0 : failures * failures + Time.unscaledDeltaTime);
        foreach (var placement in ready)
            if (placement.GetAdsType() == unit.GetAdsType()) placement.isMonetizationAdsReadyState = false;
    }
}

public sealed class ResponseAdLoadedSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MonetizationEntity> responses = contexts.monetization.AllOf(ResponseMonetizationAdsLoaded);
    readonly IGroup<MonetizationEntity> units = contexts.monetization.AllOf(MonetizationAdsUnit);
    readonly IGroup<MonetizationEntity> unready = contexts.monetization.GetGroup(AllOf(MonetizationAdsPlacement).NoneOf(MonetizationAdsReadyState));

    public void Execute()
    {
        foreach (var response in responses)
        {
            var type = response.GetAdsType();
            response.Destroy();
            if (units.FirstOfType(type) is { } unit)
            {
                unit.isMonetizationAdsLoadingState = false;
                unit.isMonetizationAdsReadyStateEvent = unit.isMonetizationAdsReadyState = true;
                unit.ReplaceMonetizationAdsLoadingAttempt(0);
                if (unit.hasMonetizationAdsLoadingAttemptDelay) unit.RemoveMonetizationAdsLoadingAttemptDelay();
            }
            foreach (var placement in unready)
                if (placement.GetAdsType() == type)
                    placement.isMonetizationAdsReadyStateEvent = placement.isMonetizationAdsReadyState = true;
        }
    }
}
