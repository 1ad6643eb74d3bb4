namespace Engine;

/// <summary>
/// Stands in for all outside services on a machine that has none of them. They take their time, refuse and fail like the
/// real ones; all of it happens inside <see cref="Update"/>.
/// </summary>
public sealed class LocalServices : IOutsideServices, IDisposable
{
    readonly DelayedCalls delayed = new();
    readonly LocalAdvertisements advertisements;
    readonly LocalStore store;
    readonly AnalyticsLog? log;

    /// <param name="analyticsLog">The file that reported events go to; none where nobody reads them.</param>
    public LocalServices(
        LocalServiceSettings settings, PreferenceStore preferences, LocalStoreOffers offers, string? analyticsLog = null, IWebPages? webPages = null)
    {
        log = analyticsLog == null ? null : new(analyticsLog);
        advertisements = new(settings, delayed);
        store = new(settings, delayed, preferences, offers);
        App = new LocalAppServices(settings, delayed);
        ProductAnalytics = new LocalProductAnalytics(settings, delayed, log);
        Attribution = new LocalAttribution(log);
        WebPages = webPages ?? new LoggedPages();
    }

    public IAppServices App { get; }
    public IAdvertisementPlatform Advertisements => advertisements;
    public IPlatformStore Store => store;
    public IProductAnalytics ProductAnalytics { get; }
    public IAttribution Attribution { get; }
    public IWebPages WebPages { get; }

    /// <summary>The advertisement to show now.</summary>
    public AdvertisementPanelModel? AdvertisementPanel => advertisements.Panel;

    /// <summary>What to tell the player about an advertisement that brought no reward. The game goes on beneath it.</summary>
    public string? AdvertisementNotice => advertisements.Notice;

    /// <summary>The purchase to ask about now.</summary>
    public PurchasePanelModel? PurchasePanel => store.Panel;

    /// <summary>A panel is open: meanwhile the game below stands still and gets no taps.</summary>
    public bool CoversGame => AdvertisementPanel != null || PurchasePanel != null;

    /// <param name="unscaledDelta">Real seconds, which go on while the game stands still.</param>
    public void Update(float unscaledDelta)
    {
        advertisements.Update(unscaledDelta);
        delayed.Update(unscaledDelta);
    }

    public void Dispose() => log?.Dispose();
}
