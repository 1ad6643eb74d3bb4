using Engine;

namespace GameMonetization.Runtime;

/// <summary>Brings rewarded and interstitial advertisements, one of each at a time.</summary>
public sealed class AdMediationService
{
    AdMediationUnit? rewarded, interstitial;

    public AdMediationService(IAdvertisementPlatform platform, MonetizationConfig config, Action onSuccess, Action<string> onError)
    {
        if (config.mediationDebugMode) platform.SetMetadata("is_test_suite", "enable");
        if (config.mediationValidateIntegration) platform.ValidateIntegration();
        platform.SetConsent(ContextConsent.ConsentAuthorized);
        platform.Initialize(config.mediationAppId, () =>
        {
            if (config.mediationDebugMode) platform.LaunchTestSuite();
            rewarded = new(AdsUnitType.Rewarded, platform.CreateRewarded(config.mediationRewardedAdId), platform.Name);
            interstitial = new(AdsUnitType.Interstitial, platform.CreateInterstitial(config.mediationInterstitialAdId), platform.Name);
            onSuccess();
        }, onError);
    }

    /// <summary>None before the service has reported that it is ready.</summary>
    public AdMediationUnit? GetUnit(AdsUnitType type) => type == AdsUnitType.Rewarded ? rewarded : interstitial;
}

/// <summary>All advertisements of one type. Its callbacks come from outside, so they should only leave a note for later.</summary>
public sealed class AdMediationUnit
{
    readonly IAdvertisement advertisement;

    internal AdMediationUnit(AdsUnitType type, IAdvertisement advertisement, string mediation)
    {
        this.advertisement = advertisement;
        advertisement.Loaded += _ => OnLoaded?.Invoke();
        advertisement.LoadFailed += error => OnLoadFailed?.Invoke(Describe(error));
        advertisement.DisplayFailed += error => OnDisplayFailed?.Invoke(Describe(error));
        advertisement.Rewarded += (shown, reward) =>
        {
            MonetizationProvider.ReportToAttribution(AnalyticsEvent.AdvertisementWatched(shown, reward));
            OnRewarded?.Invoke();
        };
        advertisement.Closed += shown =>
        {
            OnClosed?.Invoke();
            var revenue = AnalyticsEvent.AdvertisementRevenue(shown, type, mediation);
            MonetizationProvider.ReportToAttribution(revenue);
            MonetizationProvider.ReportToProduct(revenue);
        };
        advertisement.Displayed += static info => MonetizationProvider.Log($"Displayed: {info}");
        advertisement.Clicked += static info => MonetizationProvider.Log($"Clicked: {info}");
        advertisement.InfoChanged += static info => MonetizationProvider.Log($"Changed: {info}");
    }

    public Action? OnLoaded { get; set; }
    public Action<string>? OnLoadFailed { get; set; }
    public Action<string>? OnDisplayFailed { get; set; }
    public Action? OnRewarded { get; set; }

    /// <summary>The end of every show, also when nothing could be shown. A reward is told before.</summary>
    public Action? OnClosed { get; set; }

    public void Load() => advertisement.Load();

    public void Show(string placement) => advertisement.Show(placement);

    static string Describe(AdvertisementError error) => $"EC:{error.Code}, EM:{error.Message}";
}
