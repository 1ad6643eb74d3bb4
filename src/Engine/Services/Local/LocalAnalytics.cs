/*
 * Takes events reported to product analytics and attribution and adds them to one optional log
 * under each service's name; without a log they are dropped.
 */
namespace Engine;

sealed class LocalProductAnalytics(LocalServiceSettings settings, DelayedCalls delayed, AnalyticsLog? log) : IProductAnalytics
{
    const string Service = "product-analytics";

    public void Activate(ProductAnalyticsSettings given, Action activated) => delayed.After(settings.StartSeconds, activated);

    public void ReportEvent(string name) => log?.Add(Service, name, null);

    public void ReportEvent(string name, string json) => log?.Add(Service, name, json);
}

sealed class LocalAttribution(AnalyticsLog? log) : IAttribution
{
    const string Service = "attribution";

    public void SetDebugMode(bool on) { }

    public void Initialize(string developerKey, string applicationId) { }

    public void CollectConsentData(bool on) { }

    public void SetConsent(AttributionConsent consent) { }

    public void Start() { }

    public void ReportEvent(string name, IEnumerable<KeyValuePair<string, string>> values)
    {
        if (log == null) return;
        // A repeated key keeps its first place and takes its last value: a=1, b=2, a=3 is written
        // as a=3, b=2.
        var ordered = new OrderedDictionary<string, string>();
        foreach (var (key, value) in values) ordered[key] = value;
        log.Add(Service, name, Json.Write(ordered));
    }
}
