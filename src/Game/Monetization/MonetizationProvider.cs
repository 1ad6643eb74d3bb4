using Engine;
using Game.Runtime.Core;

namespace GameMonetization.Runtime;

/// <summary>
/// The game's one door to outside services: starts them once, and passes on reports, advertisements and purchases. Whatever fails
/// out there, the game goes on without it. Callbacks come at any time of the frame and should only leave a note for the systems.
/// </summary>
public static class MonetizationProvider
{
    public const string ConfigName = "MonetizationConfig";

    static IOutsideServices? outside;
    static PlatformStoreService? store;
    static bool isStarted;

    /// <summary>The services have been started; each reports on its own when it is ready.</summary>
    public static Action? onSuccess;

    /// <summary>The start has failed, and there are no services.</summary>
    public static Action<string>? onFailed;
    public static Action? onAdsSuccess;
    public static Action? onAnalyticSuccess;
    public static Action? onStoreSuccess;

    /// <summary>Told the ids of a paid product and of its transaction.</summary>
    public static Action<string, string>? onPurchase;

    /// <summary>Told the id of a product that is owned for good, when purchases are restored.</summary>
    public static Action<string>? onRestore;

    public static AdMediationService? AdvertisementService { get; private set; }

    /// <summary>Chooses the services of this run and forgets all of an earlier one.</summary>
    public static void Install(IOutsideServices? services)
    {
        outside = services;
        (store, AdvertisementService, isStarted) = (null, null, false);
        onSuccess = onAdsSuccess = onAnalyticSuccess = onStoreSuccess = null;
        (onFailed, onPurchase, onRestore) = (null, null, null);
    }

    /// <summary>Waits for the player's consent when nobody has been asked yet. Once started, the services stay as they are.</summary>
    public static void Initialize(bool firstLaunch)
    {
        if (isStarted) return;
        if (outside is not { } services)
        {
            onFailed?.Invoke("There are no outside services");
            return;
        }
        services.App.CheckDependencies(status =>
        {
            if (status != DependencyStatus.Available) Engine.Log.Warning($"Not all dependencies of the app services could be resolved: {status}");
        });
        Assets.Current.LoadAsync<MonetizationConfig>(ConfigName).Completed += load => Attempt(() =>
        {
            if (load.Result is not { } config) throw new InvalidOperationException($"Error load config with name {ConfigName}: {load.Error!.Message}");
            StartStore(services, config);
            if (ContextConsent.ConsentAuthorizedNotDetermined) AskForConsent(services, config, () => Attempt(() => StartServices(services, config, firstLaunch)));
            else StartServices(services, config, firstLaunch);
        });
    }

    /// <summary>Reports to both analytics services.</summary>
    public static void ReportEvent(AnalyticsEvent what)
    {
        ReportToProduct(what);
        ReportToAttribution(what);
    }

    public static void ReportToProduct(AnalyticsEvent what)
    {
        if (isStarted) outside!.ProductAnalytics.ReportEvent(what.Name, what.Json);
    }

    public static void ReportToAttribution(AnalyticsEvent what)
    {
        if (isStarted) outside!.Attribution.ReportEvent(what.Name, what.Texts);
    }

    /// <summary>None before the store is ready, or if it does not know the id.</summary>
    public static Product? GetProduct(string productId) => store?.GetProduct(productId);

    /// <param name="failed">Told the product's id; success is told to <see cref="onPurchase"/>.</param>
    public static void Purchase(string productId, Action<string> failed)
    {
        if (store == null) failed(productId);
        else store.Purchase(productId, failed);
    }

    /// <summary>The player has what was paid for.</summary>
    public static void CompletePurchase(string transactionId) => store?.Complete(transactionId);

    public static void RestoreTransactions(Action restored) => store?.RestoreTransactions(restored);

    public static void OpenWebPage(string address) => outside?.WebPages.Open(address);

    public static void Log(string message) => Engine.Log.Info($"[{nameof(MonetizationProvider)}] {message}");

    static void StartStore(IOutsideServices services, MonetizationConfig config) => Start("store", () =>
    {
        store = new(services.Store, () => onStoreSuccess?.Invoke(), Log, (product, transaction) => onPurchase?.Invoke(product, transaction));
        store.Initialize(services.App, config.environment, config.storeProducts);
    });

    static void AskForConsent(IOutsideServices services, MonetizationConfig config, Action accepted) => config.consentOverlayWindow.Instantiate().Ctor(
        () => services.WebPages.Open(config.termsLink), () => services.WebPages.Open(config.privacyLink), () =>
        {
            ContextConsent.Accept();
            accepted();
        });

    static void StartServices(IOutsideServices services, MonetizationConfig config, bool firstLaunch)
    {
        var consent = ContextConsent.ConsentAuthorized;
        Start("attribution", () =>
        {
            services.Attribution.SetDebugMode(config.attributionDebugMode);
            services.Attribution.Initialize(config.attributionDevKey, config.attributionAppId);
            services.Attribution.CollectConsentData(consent);
            services.Attribution.SetConsent(new(Personalisation: consent));
            services.Attribution.Start();
        });
        Start("product analytics", () => services.ProductAnalytics.Activate(
            new(config.analyticsApiKey, ApplicationInfo.Version, !firstLaunch, config.locationTracking, config.logs, config.sessionTimeout),
            () => onAnalyticSuccess?.Invoke()));
        isStarted = true;
        Start("advertisements", () => AdvertisementService = new(services.Advertisements, config, () => onAdsSuccess?.Invoke(), Log));
        onSuccess?.Invoke();
    }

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
