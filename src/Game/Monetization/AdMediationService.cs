/*
 * Bridges an advertisement mediation platform to simple callbacks for one rewarded and one
 * interstitial advertisement. The constructor passes settings and consent to the platform and
 * starts it; its success answer creates both advertisements and wires their events. From then on
 * Load and Show calls go straight to the platform, and its events come back through whichever
 * callback is set at that moment. When an advertisement closes, its revenue is also reported
 * through MonetizationProvider.
 */
using Engine;

namespace GameMonetization.Runtime;

/// <param name="rewardType">Set for a reward only.</param>
public sealed record AdInfo(string placementName, string? rewardType, string adNetwork)
{
    /// <summary>
    /// Serves the loaded events, which carry no reward, so rewardType stays null.
    /// </summary>
    public AdInfo(string placementName, string adNetwork) : this(placementName, null, adNetwork) { }
}

/// <summary>
/// Rewarded and interstitial advertisements, one of each at a time. Every show ends with its closed callback, also when nothing
/// could be shown; a reward is told before. Callbacks come at any time of the frame, so they should only create a response entity.
/// </summary>
public interface IAdvertisementService
{
    Action<AdInfo>? OnRewardedAdLoaded { get; set; }
    Action<string>? OnRewardedAdLoadFailed { get; set; }
    /// <summary>
    /// Add handlers with +=, since a plain assignment would drop the one MonetizationProvider adds
    /// here to report watched rewards.
    /// </summary>
    Action<AdInfo>? OnRewardedAdRewarded { get; set; }
    Action? OnRewardedAdClosed { get; set; }

    void LoadRewardedAd();
    bool IsRewardedAdReady();
    bool IsRewardedPlacementCapped(string placementName);
    void ShowRewardedAd(string placementName);

    Action<AdInfo>? OnInterstitialAdLoaded { get; set; }
    Action<string>? OnInterstitialAdLoadFailed { get; set; }
    Action<string>? OnInterstitialAdDisplayFailed { get; set; }
    Action? OnInterstitialAdClosed { get; set; }

    void LoadInterstitialAd();
    bool IsInterstitialAdReady();
    bool IsInterstitialPlacementCapped(string placementName);
    void ShowInterstitialAd(string placementName);
}

/// <summary>Adapts the outside ad mediation platform, and reports the revenue of every closed advertisement.</summary>
public sealed class AdMediationService : IAdvertisementService
{
    readonly IAdvertisementPlatform platform;

    // Both are absent until the platform has started.
    IAdvertisement? rewarded;
    IAdvertisement? interstitial;

    public AdMediationService(IAdvertisementPlatform platform, MonetizationConfig config, Action onSuccess, Action<string> onError)
    {
        this.platform = platform;
        if (config.mediationDebugMode) platform.SetMetadata("is_test_suite", "enable");
        if (config.mediationValidateIntegration) platform.ValidateIntegration();
        // Consent is read once, here, so the player's answer must be stored before this object is
        // constructed; a later change does not reach the platform from this class.
        platform.SetConsent(ContextConsent.ConsentAuthorized);
        // The success step may run after the constructor has returned. If initialization fails,
        // onError gets the reason and both advertisements stay null.
        platform.Initialize(config.MediationAppId, () =>
        {
            if (config.mediationDebugMode) platform.LaunchTestSuite();
            // Both advertisements exist before onSuccess runs, so its handler can start loading at
            // once.
            CreateRewarded(config.MediationRewardedAdId);
            CreateInterstitial(config.MediationInterstitialAdId);
            onSuccess();
        }, onError);
    }

    public Action<AdInfo>? OnRewardedAdLoaded { get; set; }
    public Action<string>? OnRewardedAdLoadFailed { get; set; }
    public Action<AdInfo>? OnRewardedAdRewarded { get; set; }
    public Action? OnRewardedAdClosed { get; set; }

    public Action<AdInfo>? OnInterstitialAdLoaded { get; set; }
    public Action<string>? OnInterstitialAdLoadFailed { get; set; }
    public Action<string>? OnInterstitialAdDisplayFailed { get; set; }
    public Action? OnInterstitialAdClosed { get; set; }

    public void LoadRewardedAd() => rewarded?.Load();

    /// <summary>
    /// False before the platform has started as well, so callers need no separate check for that.
    /// </summary>
    public bool IsRewardedAdReady() => rewarded?.IsReady ?? false;

    /// <summary>
    /// Before the start no placement counts as capped; false here does not mean that an
    /// advertisement can be shown.
    /// </summary>
    public bool IsRewardedPlacementCapped(string placementName) => rewarded?.IsPlacementCapped(placementName) ?? false;

    public void ShowRewardedAd(string placementName) => rewarded?.Show(placementName);

    public void LoadInterstitialAd() => interstitial?.Load();

    public bool IsInterstitialAdReady() => interstitial?.IsReady ?? false;

    public bool IsInterstitialPlacementCapped(string placementName) => interstitial?.IsPlacementCapped(placementName) ?? false;

    public void ShowInterstitialAd(string placementName) => interstitial?.Show(placementName);

    /// <summary>
    /// Each handler looks up its callback property when the event fires, so callbacks set or
    /// replaced after this wiring are still told.
    /// </summary>
    void CreateRewarded(string unitId)
    {
        rewarded = platform.CreateRewarded(unitId);
        rewarded.Loaded += info => OnRewardedAdLoaded?.Invoke(new(info.Placement, info.Network));
        rewarded.LoadFailed += error => OnRewardedAdLoadFailed?.Invoke(Describe(error));
        rewarded.Rewarded += (info, reward) => OnRewardedAdRewarded?.Invoke(new(info.Placement, reward, info.Network));
        rewarded.Closed += _ => OnRewardedAdClosed?.Invoke();
        Report(rewarded, AdsUnitType.Rewarded);
    }

    void CreateInterstitial(string unitId)
    {
        interstitial = platform.CreateInterstitial(unitId);
        interstitial.Loaded += info => OnInterstitialAdLoaded?.Invoke(new(info.Placement, info.Network));
        interstitial.LoadFailed += error => OnInterstitialAdLoadFailed?.Invoke(Describe(error));
        interstitial.DisplayFailed += error => OnInterstitialAdDisplayFailed?.Invoke(Describe(error));
        interstitial.Closed += _ => OnInterstitialAdClosed?.Invoke();
        Report(interstitial, AdsUnitType.Interstitial);
    }

    void Report(IAdvertisement advertisement, AdsUnitType type)
    {
        advertisement.Displayed += static info => MonetizationProvider.Log($"Displayed: {info}");
        advertisement.Clicked += static info => MonetizationProvider.Log($"Clicked: {info}");
        advertisement.InfoChanged += static info => MonetizationProvider.Log($"Changed: {info}");
        // Revenue is converted to a decimal and written with four places: 0.01236 becomes
        // "0.0124", while a missing or negative amount becomes "0". The values are texts because
        // the same set goes to the attribution service and, as JSON, to the product analytics.
        advertisement.Closed += info => MonetizationProvider.ReportRevenue("af_ad_revenue", new()
        {
            ["af_revenue"] = AnalyticsValues.Revenue((decimal?)info.Revenue),
            ["af_currency"] = "USD",
            ["af_ad_network"] = info.Network,
            ["af_mediation_network"] = platform.Name,
            ["af_ad_unit"] = AnalyticsValues.UnitName(type),
            ["af_placement"] = info.Placement,
        });
    }

    /// <summary>
    /// Joins both parts into one text for the string callbacks: code 7 with message "No fill" gives
    /// "EC:7, EM:No fill".
    /// </summary>
    static string Describe(AdvertisementError error) => $"EC:{error.Code}, EM:{error.Message}";
}
