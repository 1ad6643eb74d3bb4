using Engine;
using Game.Runtime.Core;

namespace GameMonetization.Runtime;

/// <summary>Reports what players do, each event with one JSON object.</summary>
public sealed class ProductAnalyticsService
{
    readonly IProductAnalytics platform;

    public ProductAnalyticsService(IProductAnalytics platform, MonetizationConfig config, bool isFirstLaunch, Action onSuccess)
    {
        this.platform = platform;
        var settings = new ProductAnalyticsSettings(
            config.analyticsApiKey, ApplicationInfo.Version, !isFirstLaunch, config.locationTracking, config.logs, config.sessionTimeout);
        platform.Activate(settings, onSuccess);
    }

    public void ReportEvent(string eventName) => platform.ReportEvent(eventName);

    public void ReportEvent(string eventName, string eventValues) => platform.ReportEvent(eventName, eventValues);
}

/// <summary>Reports to the service that learns where players come from, each event with texts by key.</summary>
public sealed class AttributionAnalyticsService(IAttribution platform) : Component
{
    public AttributionAnalyticsService Init(MonetizationConfig config)
    {
        platform.SetDebugMode(config.attributionDebugMode);
        platform.Initialize(config.attributionDevKey, config.attributionAppId);
        platform.CollectConsentData(ContextConsent.ConsentAuthorized);
        platform.SetConsent(new(Personalisation: ContextConsent.ConsentAuthorized));
        platform.Start();
        return this;
    }

    public void ReportEvent(string eventName, IEnumerable<KeyValuePair<string, string>> eventValues) => platform.ReportEvent(eventName, eventValues);
}

/// <summary>Checks the dependencies of the backend platform. Nothing waits for the answer.</summary>
public sealed class BackendSdkService
{
    public BackendSdkService(IAppServices platform) => platform.CheckDependencies(status =>
    {
        if (status == DependencyStatus.Available) app = platform.DefaultInstance;
        else Log.Error($"Not all dependencies of the app services could be resolved: {status}");
    });

    public object? app { get; private set; }
}

/// <summary>Marks the scene object that carries the services which are components.</summary>
public sealed class MonetizationProviderView : Component;
