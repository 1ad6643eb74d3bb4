/*
 * Drives LocalServices, which plays advertisements, a shop, app start and analytics on the machine
 * itself, by calling Update in fixed frames. Callbacks write a line each into one shared list, and
 * Expect compares that list with the whole expected sequence, so both order and absence are
 * tested. Nothing is answered within the call that asks for it: a test acts, lets time pass with
 * Pass and then looks. Panels stand in for the player's clicks.
 */
using System.Text.Json;

namespace Engine.Tests;

public sealed class LocalServicesTests : IDisposable
{
    const float Frame = 0.1f;

    readonly TemporaryFolder folder = new();
    /// <summary>
    /// Outlives the services: each start gets this same store, so a later one finds what an earlier
    /// one left in it.
    /// </summary>
    readonly PreferenceStore preferences = new(null);
    /// <summary>
    /// Tests change this object after the services were made, so the services have to read it when
    /// they act and not copy it at the start.
    /// </summary>
    readonly LocalServiceSettings settings = new();
    readonly List<string> heard = [];
    LocalServices services;

    /// <summary>
    /// Start sets the field itself, so a bare call to it is enough to replace the services. The
    /// assignment here lets the compiler see that the field is not null.
    /// </summary>
    public LocalServicesTests() => services = Start();

    public void Dispose()
    {
        services.Dispose();
        folder.Dispose();
    }

    LocalServices Start() => services = new(settings, preferences, new()
    {
        products = new()
        {
            ["pearls"] = new() { title = "Pearls", price = 0.99m },
            ["pass"] = new() { title = "Pass", price = 5 },
            ["gone"] = new() { title = "Gone", price = 1, available = false },
        },
    }, Path.Combine(folder.Path, "analytics.jsonl"));

    void Pass(float seconds)
    {
        // Rounded because the quotient of two floats may fall just short of a whole number.
        // Pass(2) makes 20 updates, Pass(Frame) one, and less than half a frame none.
        for (var i = 0; i < MathF.Round(seconds / Frame); i++) services.Update(Frame);
    }

    void Expect(params string[] lines)
    {
        Assert.Equal(lines, heard);
        // Emptied so that the next call sees only what came after this one.
        heard.Clear();
    }

    /// <summary>
    /// Handlers are attached before loading, so no answer can be missed. The wait at the end covers
    /// failure as well as success, which is why readiness is not asserted here.
    /// </summary>
    IAdvertisement Load(bool rewarded)
    {
        var made = rewarded ? services.Advertisements.CreateRewarded("unit") : services.Advertisements.CreateInterstitial("unit");
        made.Loaded += _ => heard.Add("loaded");
        made.LoadFailed += error => heard.Add($"load failed {error.Code}");
        made.Displayed += info => heard.Add($"displayed {info.Placement}");
        made.DisplayFailed += error => heard.Add($"display failed: {error.Message}");
        made.Rewarded += (info, _) => heard.Add($"rewarded {info.Placement}");
        made.Closed += info => heard.Add($"closed {info.Placement} {(info.Revenue > 0 ? "paid" : "unpaid")}");
        made.Load();
        Assert.False(made.IsReady);
        Pass(2);
        return made;
    }

    [Fact]
    public void An_advertisement_watched_to_its_end_pays_before_it_closes()
    {
        var rewarded = Load(rewarded: true);
        rewarded.Show("win_ad");
        // Showing takes effect with the next update, not in the call.
        Assert.False(services.CoversGame);
        Pass(Frame);
        Assert.True(services.CoversGame);
        // The reward comes when the time is over, while the panel is still open; closing is
        // reported only after the click and one more update.
        Pass(settings.RewardedSeconds + Frame);
        Expect("loaded", "displayed win_ad", "rewarded win_ad");
        services.AdvertisementPanel!.Close();
        Pass(Frame);
        Expect("closed win_ad paid");
        // One showing uses the advertisement up, so it has to be loaded again.
        Assert.False(services.CoversGame || rewarded.IsReady);
    }

    [Fact]
    public void Leaving_early_costs_the_reward_and_an_interstitial_cannot_be_left_early()
    {
        Load(rewarded: true).Show("win_ad");
        Pass(1);
        services.AdvertisementPanel!.Close();
        Pass(1);
        Expect("loaded", "displayed win_ad", "closed win_ad unpaid");

        Load(rewarded: false).Show("end");
        Pass(1);
        // Too early for an interstitial: the click has no effect, and the game is still covered a
        // second later.
        services.AdvertisementPanel!.Close();
        Pass(1);
        Assert.True(services.CoversGame);
        Pass(settings.InterstitialSeconds + Frame);
        services.AdvertisementPanel!.Close();
        Pass(Frame);
        Expect("loaded", "displayed end", "closed end paid");
    }

    /// <summary>
    /// Every case ends with a closing line, so a game that waits for it goes on. A rewarded one
    /// that fails to open reports nothing else, while an interstitial also gives the reason.
    /// </summary>
    [Theory]
    [InlineData(true, ServiceFaults.AdvertisementLoad, "load failed 204", "closed x unpaid")]
    [InlineData(true, ServiceFaults.AdvertisementShow, "loaded", "closed x unpaid")]
    [InlineData(false, ServiceFaults.AdvertisementShow, "loaded", "display failed: The advertisement does not open", "closed x unpaid")]
    [InlineData(false, ServiceFaults.None, "loaded", "display failed: The placement has had its share", "closed x unpaid")]
    public void An_advertisement_that_cannot_be_shown_still_closes(bool rewarded, ServiceFaults faults, params string[] lines)
    {
        settings.Faults = faults;
        // A share of zero refuses the very first showing, without any fault being set.
        if (faults == ServiceFaults.None) settings.ShowsPerPlacement = 0;
        Load(rewarded).Show("x");
        Pass(1);
        Expect(lines);
        Assert.False(services.CoversGame);
    }

    sealed class Listener(List<string> heard, bool takes = true) : IPlatformStoreListener
    {
        public void OnInitialized() => heard.Add("ready");
        public void OnInitializeFailed(StoreFailure reason, string? message) => heard.Add($"no store: {reason}");
        public void OnPurchaseFailed(Product product, PurchaseFailure reason, string? message) => heard.Add($"{product.Id} failed: {reason}");
        public void OnRestored(Product product) => heard.Add($"{product.Id} restored");

        public void OnDeferred(Product product) => heard.Add($"{product.Id} deferred");

        /// <summary>
        /// The answer decides about the purchase: with false it stays open and is offered again at
        /// a later start.
        /// </summary>
        public bool ProcessPurchase(Product product)
        {
            heard.Add($"{product.Id} paid {product.PriceText}");
            return takes;
        }
    }

    void Open(bool takes = true)
    {
        ProductDefinition[] products =
            [new("pearls", ProductKind.Consumable), new("pass", ProductKind.NonConsumable), new("gone", ProductKind.Consumable)];
        services.Store.Initialize(products, new Listener(heard, takes));
        Pass(1);
    }

    [Fact]
    public void Purchases_are_asked_one_after_the_other_and_answered_each()
    {
        Open();
        // All six are asked before any update, so the store has to queue them. Only one panel is
        // open at a time, and products that cannot be bought are answered without one.
        foreach (var id in (string[])["pearls", "gone", "pearls", "pass", "pass", "nothing"]) services.Store.Purchase(id);
        Pass(Frame);
        Assert.Equal(("Pearls", "$0.99"), (services.PurchasePanel!.Product.Title, services.PurchasePanel.Price));
        services.PurchasePanel.Confirm();
        // Comes after the confirmation and changes nothing: the first pearls are still reported as
        // paid.
        services.PurchasePanel.Cancel();
        Pass(1);
        services.PurchasePanel!.Cancel();
        // Or an hourglass would flash up as the panel goes.
        Assert.False(services.PurchasePanel.IsPaying);
        Pass(1);
        services.PurchasePanel!.Confirm();
        Pass(2);
        // The second pass is refused because the first has just been bought. An unavailable
        // product and an unknown one fail for the same reason.
        Expect("ready", "pearls paid $0.99", "gone failed: ProductUnavailable", "pearls failed: Cancelled",
            "pass paid $5", "pass failed: AlreadyOwned", "nothing failed: ProductUnavailable");
        Assert.False(services.CoversGame);

        settings.Faults = ServiceFaults.Purchase;
        services.Store.Purchase("pearls");
        Pass(Frame);
        services.PurchasePanel!.Confirm();
        Pass(1);
        // Brings back the pass only, since pearls are used up and not owned. Each product is
        // reported before the closing answer.
        services.Store.Restore((good, _) => heard.Add($"restored {good}"));
        Pass(1);
        Expect("pearls failed: Declined", "pass restored", "restored True");
    }

    [Fact]
    public void What_was_paid_but_not_taken_over_is_delivered_at_the_next_start()
    {
        Open(takes: false);
        services.Store.Purchase("pearls");
        Pass(Frame);
        services.PurchasePanel!.Confirm();
        Pass(1);
        Expect("ready", "pearls paid $0.99");
        // The first start delivers the open purchase to a listener that takes it; the second has
        // nothing left to deliver and only reports that it is ready.
        for (var start = 0; start < 2; start++)
        {
            services.Dispose();
            Start();
            Open();
        }
        Expect("ready", "pearls paid $0.99", "ready");
    }

    [Fact]
    public void Faults_can_be_ordered_by_preference()
    {
        preferences.SetString(LocalServiceSettings.FaultsKey, "StoreStart, AppDependencies");
        // Only the faults are carried over, because the services already hold the settings object
        // made with this test.
        settings.Faults = LocalServiceSettings.From(preferences).Faults;
        Open();
        services.App.CheckDependencies(status => heard.Add($"{status}"));
        services.App.Initialize("production", () => heard.Add("app"), heard.Add);
        Pass(1);
        Expect("no store: Unreachable", "Missing", "app");
    }

    [Fact]
    public void Reports_become_lines_with_names_and_order_untouched()
    {
        services.ProductAnalytics.ReportEvent("level_start", """{"index":0,"difficult":"head"}""");
        services.Attribution.ReportEvent("af_purchase", [new("b", "1"), new("a", "\"é\"")]);
        services.ProductAnalytics.ReportEvent("open");
        // Text that is not valid JSON is kept as a string, so that the line around it can still be
        // parsed.
        services.ProductAnalytics.ReportEvent("odd", "{broken");
        // Closes the log before it is read. The test's own Dispose does it again, so a second call
        // has to be harmless.
        services.Dispose();

        var lines = File.ReadAllLines(Path.Combine(folder.Path, "analytics.jsonl"));
        Assert.All(lines, line => Assert.True(JsonDocument.Parse(line).RootElement.GetProperty("time").TryGetDateTime(out _)));
        Assert.Equal(
        [
            """service":"product-analytics","name":"level_start","values":{"index":0,"difficult":"head"}}""",
            """service":"attribution","name":"af_purchase","values":{"b":"1","a":"\"é\""}}""",
            """service":"product-analytics","name":"open"}""",
            """service":"product-analytics","name":"odd","values":"{broken"}""",
        ], lines.Select(line => line[line.IndexOf("service", StringComparison.Ordinal)..]));
    }

    [Theory]
    [InlineData("/bin/sh")]
    [InlineData("file:///bin/sh")]
    [InlineData("")]
    public void Only_web_addresses_reach_the_system(string address)
    {
        using var log = new LogWatch();
        new SystemBrowser().Open(address);
        Assert.Equal($"\"{address}\" is no web address", Assert.Single(log.Lines));
    }
}
