using Engine;

namespace GameMonetization.Runtime;

/// <summary>
/// Starts the outside services once, and passes on reports, advertisements and purchases. Whatever fails out there, the game
/// goes on without it. Callbacks come at any time of the frame and should only create response entities.
/// </summary>
public static class MonetizationProvider
{
    public const string ConfigName = "MonetizationConfig";

    static IOutsideServices? outside;
    static ProductAnalyticsService? productAnalytics;
    static AttributionAnalyticsService? attribution;
    static PlatformStoreService? store;
    static bool _initialized;

    /// <summary>The services have been started; each reports on its own when it is ready.</summary>
    public static Action? onSuccess;

    /// <summary>The start has failed, and there are no services.</summary>
    public static Action<string>? onFailed;

    /// <summary>One service has failed to start.</summary>
    public static Action<string>? onError;

    public static Action? onAdsSuccess;
    public static Action? onAnalyticSuccess;
    public static Action? onStoreSuccess;
    public static Action<string>? onServiceLog;

    /// <summary>Told the ids of a paid product and of its transaction, also for payments of an earlier run.</summary>
    public static Action<string, string>? onPurchase;

    /// <summary>Told the id of a product that is owned for good, when purchases are restored.</summary>
    public static Action<string>? onRestore;

    public static IAdvertisementService? AdvertisementService { get; private set; }

    public static BackendSdkService? BackendService { get; private set; }

    /// <summary>Chooses the services of this run and forgets all of an earlier one.</summary>
    public static void Install(IOutsideServices? services)
    {
        outside = services;
        productAnalytics = null;
        attribution = null;
        store = null;
        AdvertisementService = null;
        BackendService = null;
        _initialized = false;
        onSuccess = onAdsSuccess = onAnalyticSuccess = onStoreSuccess = null;
        onFailed = onError = onServiceLog = onRestore = null;
        onPurchase = null;
    }

    /// <summary>Waits for the player's consent when nobody has been asked yet. Once started, the services stay as they are.</summary>
    public static void Initialize(bool firstLaunch)
    {
        if (_initialized) return;
        if (outside is not { } services)
        {
            onFailed?.Invoke("There are no outside services");
            return;
        }
        ContextConsent.UpdateStatus();
        var view = Scene.Current.Create(nameof(MonetizationProviderView)).AddComponent<MonetizationProviderView>();
        Start("backend", () => BackendService = new(services.App));
        Assets.Current.LoadAsync<MonetizationConfig>(ConfigName).Completed += load => Attempt(() =>
        {
            if (load.Result is not { } config) throw new InvalidOperationException($"Error load config with name {ConfigName}: {load.Error!.Message}");
            StartStore(services, config);
            AskForConsent(services, config, () => Attempt(() => InitializeServices(services, config, view, firstLaunch)));
        });
    }

    // Reports that come while their service does not exist are dropped.

    public static void ReportEvent(string eventName) => productAnalytics?.ReportEvent(eventName);

    public static void ReportEvent(string eventName, string eventParameters) => productAnalytics?.ReportEvent(eventName, eventParameters);

    public static void ReportEvent(IProductAnalyticsEvent record) => ReportEvent(record.Name, record.Json);

    public static void ReportEvent(string eventName, OrderedDictionary<string, string> eventValues) => attribution?.ReportEvent(eventName, eventValues);

    public static void ReportEvent(IAttributionEvent record) => ReportEvent(record.Name, record.Values);

    public static bool GetProductStatus(string productId) => store?.GetProductStatus(productId) ?? false;

    /// <summary>The number of its <see cref="StoreProductType"/>, or -1.</summary>
    public static int GetProductType(string productId) => store?.GetProductType(productId) ?? -1;

    public static string GetProductPrice(string productId) => store?.GetProductPrice(productId) ?? "";

    /// <param name="error">Told the product's id and the reason; success is told to <see cref="onPurchase"/>.</param>
    public static void Purchase(string productId, Action<string, string> error)
    {
        if (store == null) error(productId, nameof(PurchaseFailure.ProductUnavailable));
        else store.Purchase(productId, error);
    }

    /// <summary>The player has what was paid for.</summary>
    public static void CompletePurchase(string transactionId) => store?.Complete(transactionId);

    public static void RestoreTransactions(Action success, Action<string> error) => store?.RestoreTransactions(success, error);

    public static void OpenWebPage(string address) => outside?.WebPages.Open(address);

    public static void Log(string message) => onServiceLog?.Invoke($"[{nameof(MonetizationProvider)}] {message}");

    /// <summary>Reports earnings to the attribution service, then as JSON to the product analytics.</summary>
    internal static void ReportRevenue(string eventName, OrderedDictionary<string, string> values)
    {
        ReportEvent(eventName, values);
        ReportEvent(eventName, Json.Write(values));
    }

    static void StartStore(IOutsideServices services, MonetizationConfig config) => Start("store", () =>
    {
        store = new(services.Store, (product, transaction) => onPurchase?.Invoke(product, transaction));
        services.App.Initialize(config.environment, () => Start("store",
            () => store.InitializeStore(config.storeProducts, () => onStoreSuccess?.Invoke(), TellError)), TellError);
    });

    static void AskForConsent(IOutsideServices services, MonetizationConfig config, Action answered)
    {
        if (!ContextConsent.ConsentAuthorizedNotDetermined)
        {
            answered();
            return;
        }
        config.consentOverlayWindow.Instantiate().Ctor(services.WebPages, config.termsLink, config.privacyLink, status =>
        {
            ContextConsent.UpdateStatus(status);
            answered();
        });
    }

    static void InitializeServices(IOutsideServices services, MonetizationConfig config, MonetizationProviderView view, bool firstLaunch)
    {
        Start("attribution", () => attribution = view.SceneObject.AddComponent(new AttributionAnalyticsService(services.Attribution)).Init(config));
        Start("product analytics", () => productAnalytics = new(services.ProductAnalytics, config, firstLaunch, () => onAnalyticSuccess?.Invoke()));
        Start("advertisements", () =>
        {
            AdvertisementService = new AdMediationService(services.Advertisements, config, () => onAdsSuccess?.Invoke(), TellError);
            AdvertisementService.OnRewardedAdRewarded += ReportReward;
        });
        _initialized = true;
        onSuccess?.Invoke();
    }

    static void ReportReward(AdInfo shown) => ReportEvent("rewarded_ad_watched", new OrderedDictionary<string, string>
    {
        ["placement"] = shown.placementName,
        ["reward_type"] = shown.rewardType ?? "",
        ["source"] = shown.adNetwork,
    });

    static void TellError(string text) => onError?.Invoke(text);

    /// <summary>One service that cannot be started must not take the others with it.</summary>
    static void Start(string name, Action start)
    {
        try
        {
            start();
        }
        catch (Exception error)
        {
            Engine.Log.Error($"The service \"{name}\" could not be started", error);
            TellError(error.Message);
        }
    }

    static void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            onFailed?.Invoke(error.Message);
        }
    }
}
