namespace Engine;

/// <summary>Learns what players do: event names with their values as one JSON object.</summary>
public interface IProductAnalytics
{
    void Activate(ProductAnalyticsSettings settings, Action activated);

    void ReportEvent(string name);

    void ReportEvent(string name, string json);
}

public sealed record ProductAnalyticsSettings(
    string ApiKey, string Version, bool FirstActivationIsUpdate, bool LocationTracking, bool Logs, int SessionTimeout);

/// <summary>Learns where players come from: event names with texts by key.</summary>
public interface IAttribution
{
    void SetDebugMode(bool on);

    void Initialize(string developerKey, string applicationId);

    /// <summary>Whether consent is also read from the device's common record of it.</summary>
    void CollectConsentData(bool on);

    void SetConsent(AttributionConsent consent);

    void Start();

    void ReportEvent(string name, IEnumerable<KeyValuePair<string, string>> values);
}

/// <summary>Null where the player was not asked.</summary>
public sealed record AttributionConsent(bool? SubjectToPrivacyLaw = null, bool? DataUsage = null, bool? Personalisation = null, bool? Storage = null);
