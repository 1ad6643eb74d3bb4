/*
 * Runs the monetization systems against local services and checks advertisements, purchases,
 * consent and reports without playing the real game. Start builds a new program over the same
 * preferences, so calling it twice in a test imitates a restart, and it must come before Run or
 * Frame. A frame advances the clock, the assets and the services, lets Listen act as the screens,
 * and then executes the systems. Listen writes what it sees into ends, which most tests compare
 * with the expected story. Reports are checked in a log file that the services write.
 */
using System.Text.Json;
using Content;
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.GameStateFeature;
using Game.Runtime.Features.MonetizationFeature;
using GameMonetization.Runtime;

namespace Game.Tests.Features;

/// <summary>The start of the program and what follows, with the local services, which can be told to fail.</summary>
public sealed class MonetizationTests : IDisposable
{
    /// <summary>
    /// A sixteenth of a second is exact in binary, so adding it up brings no rounding and the tests
    /// can compare times for equality.
    /// </summary>
    const float FrameTime = 0.0625f;
    const string Pearls = "morvik.brenn.crystals.tier.1";

    /// <summary>
    /// Short, fixed delays, so the tests can count on them: an advertisement is loaded after four
    /// frames and earns its reward after one second.
    /// </summary>
    readonly LocalServiceSettings settings = new() { StartSeconds = 0, LoadSeconds = 0.25f, RewardedSeconds = 1, PaymentSeconds = 0 };
    /// <summary>
    /// Outlives each Start in a test, so it plays the part of the memory that a killed program
    /// leaves behind.
    /// </summary>
    readonly PreferenceStore preferences = new(null);
    readonly string log = Path.GetTempFileName();
    readonly Pages pages = new();
    Contexts contexts = null!;
    MonetizationSystems systems = null!;
    LocalServices? services;

    static MonetizationTests() => AuthoredTemplates.Install();

    /// <summary>
    /// Consent is given in advance so that the start-up does not stop at the window. The test of
    /// the first start deletes this key again.
    /// </summary>
    public MonetizationTests()
    {
        StorageData.Preferences = preferences;
        preferences.SetInt("app.consent.att", 1);
    }

    /// <summary>
    /// The services go first because they write to the log, which is deleted last. Installing null
    /// removes them from the static provider, where later tests would still find them.
    /// </summary>
    public void Dispose()
    {
        services?.Dispose();
        MonetizationProvider.Install(null);
        File.Delete(log);
    }

    /// <summary>
    /// Null stands for a program with no services installed at all. Only then is the state failed,
    /// while faults inside the services still end in ready. Either way the game must ask for its
    /// next state exactly once.
    /// </summary>
    [Theory]
    [InlineData(ServiceFaults.None, true)]
    [InlineData(ServiceFaults.AppDependencies | ServiceFaults.AppStart | ServiceFaults.AdvertisementStart, true)]
    [InlineData(ServiceFaults.StoreStart, true)]
    [InlineData(null, false)]
    public void Whatever_fails_outside_the_game_goes_on(ServiceFaults? faults, bool isReady)
    {
        if (faults is { } some) settings.Faults = some;
        Start(hasServices: faults != null);
        Run(0.5f);
        var monetization = contexts.monetization.GetGroup(MonetizationMatcher.Monetization).GetSingleEntity()!;
        Assert.Equal((isReady, !isReady), (monetization.isMonetizationReadyState, monetization.isMonetizationFailedState));
        Assert.Equal(1, BootstrapRequests);
        // Must not throw, even when there are no services to report to.
        MonetizationProvider.ReportEvent("anything");
    }

    [Fact]
    public void The_first_start_waits_until_the_player_accepts()
    {
        preferences.Delete("app.consent.att");
        Start();
        // Twenty seconds without an answer must neither move the game on nor store anything about
        // the installation.
        Run(20);
        Assert.Equal(0, BootstrapRequests);
        Assert.False(preferences.Has("App.InstallVersion"));

        var window = Scene.Current.Find<ConsentOverlayWindow>()!;
        // Reading the terms opens pages but is no consent, so the window has to stay.
        foreach (var button in (Button[])[window.TermsButton, window.PrivacyButton]) button.OnPointerClick(new());
        Assert.Equal(["https://skerryhold.example/terms-of-use", "https://skerryhold.example/privacy-policy"], pages.Opened);
        Assert.False(window.IsDestroyed);
        window.AcceptButton.OnPointerClick(new());
        Frame();
        Assert.Equal((true, 1, 1), (window.IsDestroyed, preferences.GetInt("app.consent.att"), BootstrapRequests));

        // The stored answer must keep the window away in the next program. Initialize is then
        // called once more by hand, and the request to go on must still exist only once.
        Start();
        Frame();
        MonetizationProvider.Initialize(firstLaunch: false);
        Run(0.5f);
        Assert.Equal((null, 1), (Scene.Current.Find<ConsentOverlayWindow>(), BootstrapRequests));
    }

    /// <summary>
    /// The reward needs one second, so 2 earns it and 0.5 does not. An advertisement that fails to
    /// show ends as closed, while one that was never loaded is answered with a notification. Zero
    /// marks the cases in which no panel appears.
    /// </summary>
    [Theory]
    [InlineData(2, ServiceFaults.None, "rewarded")]
    [InlineData(0.5f, ServiceFaults.None, "closed")]
    [InlineData(0, ServiceFaults.AdvertisementShow, "closed")]
    [InlineData(0, ServiceFaults.AdvertisementLoad, "Advertising is not ready")]
    [InlineData(0, ServiceFaults.AdvertisementStart, "Advertising is not ready")]
    public void A_screen_learns_how_its_advertisement_ended(float watched, ServiceFaults faults, string end)
    {
        settings.Faults = faults;
        Start();
        Run(1);
        contexts.monetization.CreateEntity().AddRequestMonetizationAdsShow("win_ad");
        Run(0.25f);
        Assert.Equal(watched > 0, services!.CoversGame);
        Run(watched);
        // The panel is null in the cases where nothing was shown.
        services.AdvertisementPanel?.Close();
        Run(0.25f);

        var toasts = contexts.ui.GetGroup(UiMatcher.RequestNotificationWidgetShow).GetEntities();
        // Events and notifications are joined into one list, so a screen that heard two answers,
        // or none, makes this fail.
        Assert.Equal([end], [.. ends, .. toasts.Select(toast => toast.requestNotificationWidgetShow.message)]);
        Run(2);
        // A notification means that nothing could be loaded, and that stays so. In the other cases
        // the next advertisement has to be ready after two seconds, without the earlier reward
        // still marked on it.
        Assert.Equal(toasts.Length == 0, Placement("win_ad").isMonetizationAdsReadyState);
        Assert.False(Placement("win_ad").isMonetizationAdsRewardedState);
    }

    [Fact]
    public void One_advertisement_is_shown_once()
    {
        Start();
        Run(1);
        // Both requests are made in the same frame. The first one wins, and the second gets a
        // notification instead of waiting its turn.
        contexts.monetization.CreateEntity().AddRequestMonetizationAdsShow("win_ad");
        contexts.monetization.CreateEntity().AddRequestMonetizationAdsShow("perk_swap_ad");
        Frame();
        Assert.Equal((true, false), (Placement("win_ad").isMonetizationAdsShowState, Placement("perk_swap_ad").isMonetizationAdsShowState));
        Assert.Equal(1, contexts.ui.GetGroup(UiMatcher.RequestNotificationWidgetShow).count);
    }

    /// <summary>
    /// The wait grows with the square of the failed attempts: 0, 1, 4, 9 and so on up to 36
    /// seconds, where it stays.
    /// </summary>
    [Fact]
    public void Loading_is_tried_again_later_and_later()
    {
        (settings.Faults, settings.LoadSeconds) = (ServiceFaults.AdvertisementLoad, 0);
        Start();
        var rewarded = MonetizationMatcher.AllOf(MonetizationMatcher.MonetizationAdsUnit, MonetizationMatcher.MonetizationAdsTypeRewarded);
        var unit = contexts.monetization.GetGroup(rewarded).GetSingleEntity()!;
        var waits = new List<float>();
        // Counts frames from the start of a load to the request for the next one. The start is
        // noted first, so both happening in the same frame counts as a wait of zero.
        for (var (frame, began) = (0, 0); waits.Count < 8; frame++)
        {
            Frame();
            if (unit.isMonetizationAdsLoadingStateEvent) began = frame;
            if (unit.isRequestSelfMonetizationAdsTryLoad) waits.Add((frame - began) * FrameTime);
        }
        Assert.Equal([0, 1, 4, 9, 16, 25, 36, 36], waits);
    }

    [Fact]
    public void A_purchase_is_answered_once_and_can_be_repeated()
    {
        Start();
        Run(0.5f);
        EndStartUp();
        // The second round repeats the same product, so neither a payment nor a cancellation may
        // leave it blocked.
        for (var i = 0; i < 2; i++)
        {
            Buy(Pearls);
            services!.PurchasePanel!.Confirm();
            Run(0.5f);
            Buy(Pearls);
            services.PurchasePanel!.Cancel();
            Run(0.5f);
        }
        // An unknown product must add no line and throw nothing.
        Buy("nothing");
        Assert.Equal([$"{Pearls} paid", $"{Pearls} failed", $"{Pearls} paid", $"{Pearls} failed"], ends);
    }

    /// <summary>
    /// With the store down there is no panel to answer, so the failure has to arrive within the
    /// short wait inside Buy.
    /// </summary>
    [Fact]
    public void What_cannot_be_bought_fails_at_once()
    {
        settings.Faults = ServiceFaults.StoreStart;
        Start();
        Run(0.5f);
        EndStartUp();
        Buy(Pearls);
        Assert.Equal([$"{Pearls} failed"], ends);
    }

    [Fact]
    public void What_was_paid_when_the_program_was_killed_is_handed_over_once()
    {
        Start();
        Run(0.5f);
        EndStartUp();
        Buy(Pearls);
        services!.PurchasePanel!.Confirm();
        // Only the services are updated, so the payment is recorded while no system has seen it
        // yet.
        services.Update(FrameTime);

        // Killed before any system could run. The next start has nobody yet to hand the goods to.
        Start();
        Run(1);
        // The program is still in its start-up state, so the goods are held back. They are handed
        // over once that state ends.
        Assert.Empty(ends);
        EndStartUp();
        Run(1);
        Assert.Equal([$"{Pearls} paid"], ends);

        // Another start must not bring the same payment again, since the goods were granted and
        // saved.
        Start();
        EndStartUp();
        Run(1);
        Assert.Equal([$"{Pearls} paid"], ends);
        services.Dispose();
        // Once to each of the two analytics services.
        Assert.Equal(2, File.ReadLines(log).Count(line => line.Contains("af_purchase")));
    }

    [Fact]
    public void A_payment_whose_goods_could_not_be_saved_is_brought_again()
    {
        Start();
        Run(0.5f);
        EndStartUp();
        // A file stands where the profile's folder should be, so every save fails. The platform's own memory works.
        var blocked = Path.GetTempFileName();
        // Only the game's own storage is replaced. The services keep the preferences they were
        // given in Start, so the payment is remembered there although the goods are not saved.
        using (StorageData.Preferences = new(blocked))
        {
            Buy(Pearls);
            services!.PurchasePanel!.Confirm();
            Run(1);
        }
        File.Delete(blocked);
        Assert.Equal([$"{Pearls} paid"], ends);

        // Start puts the working storage back. The payment was never confirmed as saved, so it
        // comes a second time.
        Start();
        EndStartUp();
        Run(1);
        Assert.Equal([$"{Pearls} paid", $"{Pearls} paid"], ends);
    }

    /// <summary>
    /// Compares the raw JSON, so the order of keys and the type of each value count as well.
    /// Attribution gets its numbers as strings, while product analytics gets most of them as
    /// numbers.
    /// </summary>
    [Fact]
    public void Reports_have_their_names_keys_and_order()
    {
        Start();
        Run(1);
        contexts.monetization.CreateEntity().AddRequestMonetizationAdsShow("win_ad");
        Run(2);
        services!.AdvertisementPanel!.Close();
        Run(0.5f);
        PlayWave();
        // Two of three waves are reported as a progress of 66, so the fraction of 66.67 is cut off
        // and not rounded.
        var (stage, result) = (new PlayedStage(0, 0, 0, 0, "head"), new BattleResult("abort", 61.25f, 2, 3));
        MonetizationProvider.ReportEvent(new ProductAnalyticsEventGameLevelEnd(stage, result));
        MonetizationProvider.ReportEvent(new AttributionEventGameLevelEnd(stage, result));
        services.Dispose();
        Assert.Equal(
        [
            """product-analytics af_ad_request {"af_placement":"win_ad","af_ad_unit":"rewarded_video"}""",
            """attribution af_ad_request {"af_placement":"win_ad","af_ad_unit":"rewarded_video"}""",
            """attribution rewarded_ad_watched {"placement":"win_ad","reward_type":"reward","source":"Harbour Board"}""",
            """attribution af_ad_revenue {"af_revenue":"0.0142","af_currency":"USD","af_ad_network":"Harbour Board","af_mediation_network":"Local Mediation","af_ad_unit":"rewarded_video","af_placement":"win_ad"}""",
            """product-analytics af_ad_revenue {"af_revenue":"0.0142","af_currency":"USD","af_ad_network":"Harbour Board","af_mediation_network":"Local Mediation","af_ad_unit":"rewarded_video","af_placement":"win_ad"}""",
            """attribution level_wave_end {"index":"4","province":"0","island":"1","level":"2","difficult":"normal","wave":"2","total_waves":"3"}""",
            """product-analytics level_wave_end {"index":4,"province":0,"island":1,"level":2,"difficult":"normal","wave":2,"total_waves":3}""",
            """product-analytics level_finish {"index":0,"province":0,"island":0,"level":0,"difficult":"head","result":"abort","time":"61.25","progress":66,"wave":2}""",
            """attribution level_finish {"index":"0","province":"0","island":"0","level":"0","difficult":"head","result":"abort","time":"61.25","progress":"66","wave":"2"}""",
        ],
        File.ReadLines(log).Select(line =>
        {
            var read = JsonDocument.Parse(line).RootElement;
            return $"{read.GetProperty("service")} {read.GetProperty("name")} {read.GetProperty("values").GetRawText()}";
        }));
    }

    /// <summary>
    /// The victory flag is set in every case but defeat, so a restart or an abort has to take
    /// precedence over it in the report.
    /// </summary>
    [Theory]
    [InlineData("victory")]
    [InlineData("defeat")]
    [InlineData("restart")]
    [InlineData("abort")]
    public void A_battle_is_reported_however_it_ends(string result)
    {
        Start();
        Run(0.5f);
        var battle = contexts.game.CreateEntity();
        battle.isGameState = true;
        battle.isGameStateVictory = result != "defeat";
        battle.AddGameStateData(4, 0, 1, 2, "normal");
        battle.AddGameStateTotalWavesNumber(3);
        battle.AddGameStateCurrentWaveNumber(2);
        // Nine frames have passed by now, one in Start and eight in Run, which makes 0.5625
        // seconds. Less the 0.0625 stored here, that gives the 0.5 in the report.
        battle.AddGameStateGameTime(FrameTime);
        var state = contexts.appState.CreateEntity();
        state.isAppState = state.isAppStateGame = state.isAppStateEndEvent = true;
        state.isAppStateGameRestartEvent = result == "restart";
        state.isAppStateGameAbortEvent = result == "abort";
        // These systems are not among those that Frame executes, so they are run here directly and
        // once.
        new GameStateSystems(contexts).Execute();
        services!.Dispose();
        Assert.Contains($"\"difficult\":\"normal\",\"result\":\"{result}\",\"time\":\"0.5\",\"progress\":66,\"wave\":2", File.ReadLines(log).First());
    }

    void PlayWave()
    {
        var battle = contexts.game.CreateEntity();
        battle.isGameState = true;
        battle.AddGameStateData(4, 0, 1, 2, "normal");
        battle.AddGameStateTotalWavesNumber(3);
        var wave = contexts.game.CreateEntity();
        wave.isGameStateWave = wave.isGameStateWaveCompletedStateEvent = true;
        wave.AddGameStateWaveNumber(2);
        Frame();
        // The event flag was raised by hand and has to be lowered by hand after one frame. The
        // second frame then shows that the wave is not reported again.
        wave.isGameStateWaveCompletedStateEvent = false;
        Frame();
    }

    // What screens see of advertisements and purchases, one line for each event.
    readonly List<string> ends = [];

    /// <summary>
    /// Counts in the current contexts, so the number begins at zero again with each Start.
    /// </summary>
    int BootstrapRequests => contexts.appState.GetGroup(AppStateMatcher.AllOf(AppStateMatcher.RequestSetAppState, AppStateMatcher.AppStateBootstrap)).count;

    /// <summary>Runs the first frame of a new program with the same profile.</summary>
    void Start(bool hasServices = true)
    {
        // The order matters: the old services are closed first, the static state is cleared next,
        // and the preferences are set again after that, before anything new reads them.
        services?.Dispose();
        StaticState.Reset();
        StorageData.Preferences = preferences;
        StorageData.Install();
        services = new(settings, preferences, Assets.Current.Load<LocalStoreOffers>("platform-store"), log, pages);
        // Without services the provider gets null, but the field is still filled, because Frame
        // updates it and asks whether the game is covered.
        MonetizationProvider.Install(hasServices ? services : null);
        contexts = new();
        systems = new(contexts);
        var state = contexts.appState.CreateEntity();
        // The start event lasts for one frame only and is lowered below, while the state itself
        // stays until EndStartUp.
        state.isAppState = state.isAppStateInitialize = state.isAppStateStartEvent = true;
        Frame();
        state.isAppStateStartEvent = false;
    }

    void EndStartUp() => contexts.appState.GetGroup(AppStateMatcher.AppState).GetSingleEntity()!.isAppStateInitialize = false;

    /// <summary>
    /// Only asks for the product and waits four frames. The panel that opens has to be confirmed or
    /// cancelled by the test.
    /// </summary>
    void Buy(string product)
    {
        contexts.monetization.CreateEntity().AddRequestMonetizationStorePurchase(product);
        Run(0.25f);
    }

    void Run(float seconds)
    {
        // Rounds up to whole frames: 0.25 gives four, and 0 gives none.
        for (var left = seconds; left > 0; left -= FrameTime) Frame();
    }

    void Frame()
    {
        // Game time stands still while an advertisement or a payment covers the game, but the
        // services below still get the full frame, or it could never end.
        Clock.Advance(services!.CoversGame ? 0 : FrameTime);
        Assets.Current.Update();
        services.Update(FrameTime);
        // Listens before the systems run, so it sees the events of the previous execution and can
        // answer them before the next one.
        Listen();
        systems.Execute();
    }

    void Listen()
    {
        foreach (var placement in contexts.monetization.GetGroup(MonetizationMatcher.AllOf(
            MonetizationMatcher.MonetizationAdsPlacement, MonetizationMatcher.MonetizationAdsClosedStateEvent)).GetEntities())
            ends.Add(placement.isMonetizationAdsRewardedState ? "rewarded" : "closed");
        foreach (var product in contexts.monetization.GetGroup(MonetizationMatcher.MonetizationStoreProduct).GetEntities())
        {
            if (product.isMonetizationStoreProductPurchasedStateEvent) ends.Add($"{product.monetizationStoreProduct.value} paid");
            // Answers a purchase in the same frame as its event, as a shop that hands over the
            // goods would. Assigning the event's value also lowers the flag again once the event
            // is over.
            product.isMonetizationStoreProductGranted = product.isMonetizationStoreProductPurchasedStateEvent;
            if (product.isMonetizationStoreProductPurchaseFailedEvent) ends.Add($"{product.monetizationStoreProduct.value} failed");
        }
    }

    /// <summary>
    /// Throws if the placement is missing or exists twice, so a mistyped id cannot pass unnoticed.
    /// </summary>
    MonetizationEntity Placement(string id) => contexts.monetization.GetGroup(MonetizationMatcher.MonetizationAdsPlacement).GetEntities()
        .Single(placement => placement.monetizationAdsPlacement.value == id);

    /// <summary>
    /// Records the addresses instead of opening a browser.
    /// </summary>
    sealed class Pages : IWebPages
    {
        public readonly List<string> Opened = [];

        public void Open(string address) => Opened.Add(address);
    }
}
