namespace Game.Runtime.Features.MonetizationFeature;

// A unit brings all advertisements of one type; a placement is a place in the game that shows them. Screens read placements.

[Monetization] public sealed class MonetizationAdsUnitComponent : IComponent;

/// <summary>The placement's id.</summary>
[Monetization] public sealed class MonetizationAdsPlacementComponent : IComponent { public string value; }
[Monetization] public sealed class MonetizationAdsTypeRewardedComponent : IComponent;
[Monetization] public sealed class MonetizationAdsTypeInterstitialComponent : IComponent;

/// <summary>Asks for an advertisement. Its end is the placement's closed event; it was watched if the rewarded state stands then.</summary>
[Monetization] public sealed class RequestMonetizationAdsShowComponent : IComponent { public string placementId; }

/// <summary>Disables advertisements for the rest of the run. Reserved for a way to switch them off, which no screen offers.</summary>
[Monetization] public sealed class RequestMonetizationDisableComponent : IComponent;

[Monetization] public sealed class MonetizationAdsReadyStateComponent : IComponent;
[Monetization] public sealed class MonetizationAdsReadyStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationAdsShowStateComponent : IComponent;
[Monetization] public sealed class MonetizationAdsShowStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationAdsRewardedStateComponent : IComponent;
[Monetization] public sealed class MonetizationAdsRewardedStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationAdsClosedStateComponent : IComponent;
[Monetization] public sealed class MonetizationAdsClosedStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationAdsDisabledStateComponent : IComponent;
[Monetization] public sealed class MonetizationAdsDisabledStateEventComponent : IComponent;

/// <summary>Seconds of real time for which the closed state outlasts its event.</summary>
[Monetization] public sealed class MonetizationAdsRewardWaitingTimeComponent : IComponent { public float value; }
[Monetization] public sealed class MonetizationAdsRewardAvailableEventComponent : IComponent;

[Monetization] public sealed class MonetizationAdsLoadingStateComponent : IComponent;
[Monetization] public sealed class MonetizationAdsLoadingStateEventComponent : IComponent;

/// <summary>Failures since the last advertisement that came.</summary>
[Monetization] public sealed class MonetizationAdsLoadingAttemptComponent : IComponent { public int value; }

/// <summary>Seconds of real time until the next try.</summary>
[Monetization] public sealed class MonetizationAdsLoadingAttemptDelayComponent : IComponent { public float value; }

[Monetization] public sealed class RequestSelfMonetizationAdsLoadUnitComponent : IComponent;
[Monetization] public sealed class RequestSelfMonetizationAdsLoadComponent : IComponent;
[Monetization] public sealed class RequestSelfMonetizationAdsTryLoadComponent : IComponent;
[Monetization] public sealed class RequestSelfMonetizationAdsTryShowComponent : IComponent;

// Each carries the type of the advertisement.
[Monetization] public sealed class ResponseMonetizationAdsLoadedComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationAdsLoadedFailedComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationAdsDisplayFailedComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationAdsRewardedComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationAdsClosedComponent : IComponent;

/// <summary>On a rewarded response: what the service told of the reward.</summary>
[Monetization]
public sealed class MonetizationAdsRewardedInfoComponent : IComponent
{
    public string placementName;
    public string rewardType;
    public string adNetwork;
}

/// <summary>Reserved for the name of the network that an advertisement comes from.</summary>
[Monetization] public sealed class MonetizationAdsNetworkComponent : IComponent { public string value; }
