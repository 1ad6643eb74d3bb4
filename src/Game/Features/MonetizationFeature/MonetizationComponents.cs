namespace Game.Runtime.Features.MonetizationFeature;

// One entity stands for the outside services as a whole. Callbacks from outside only make entities with a Response; its system
// turns that into states and events, which the other features see in the next frame.

[Monetization] public sealed class MonetizationComponent : IComponent;

/// <summary>The monetization entity was just created; the ad and product entities follow.</summary>
[Monetization] public sealed class MonetizationInitializeStartEventComponent : IComponent;

/// <summary>The services have been started, or could not be. Either ends the start-up, and both events tell of it.</summary>
[Monetization] public sealed class MonetizationReadyStateComponent : IComponent;
[Monetization] public sealed class MonetizationReadyStateEventComponent : IComponent;
[Monetization] public sealed class MonetizationFailedStateComponent : IComponent;
[Monetization] public sealed class MonetizationFailedStateEventComponent : IComponent;

[Monetization] public sealed class MonetizationAnalyticsReadyStateComponent : IComponent;
[Monetization] public sealed class MonetizationAnalyticsReadyStateEventComponent : IComponent;

[Monetization] public sealed class ResponseMonetizationReadyStateComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationFailedStateComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationAdsReadyStateComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationAnalyticsReadyStateComponent : IComponent;
[Monetization] public sealed class ResponseMonetizationStoreReadyStateComponent : IComponent;

/// <summary>A line for the log. Its entity carries it as the event for one frame.</summary>
[Monetization] public sealed class ResponseMonetizationLogMessageComponent : IComponent { public string value; }
[Monetization] public sealed class MonetizationLogMessageEventComponent : IComponent { public string value; }

// Reserved for reporting an event of play by a request, without and with values. All reports go straight to MonetizationProvider.
[Monetization] public sealed class RequestMonetizationAnalyticsReportShortComponent : IComponent { public string eventName; }
[Monetization]
public sealed class RequestMonetizationAnalyticsReportComplexComponent : IComponent
{
    public string eventName;
    public Dictionary<string, string> eventValues;
}

[Monetization] public sealed class LoggerMonetizationComponent : IComponent; // Reserved for a log of this context.
