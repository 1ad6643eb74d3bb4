/*
 * Starts the program on a prepared or empty profile and follows it through its first screens, then
 * checks how failures inside a running game come to light. Tests that need a profile fill it
 * before calling Start, which builds the game on it, fixes the date and energy settings and
 * records the application states in seen. The others build a HeadlessGame directly. Each test must
 * assign game, since Dispose releases it.
 */
using System.Globalization;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures;
using Game.Tests.Features;

namespace Game.Tests;

/// <summary>The whole program from its first frame on, without a window.</summary>
public sealed class StartTests : IDisposable
{
    /// <summary>
    /// A fixed time keeps the energy sum in the profile test independent of the day on which it
    /// runs.
    /// </summary>
    static readonly DateTime Now = new(2030, 3, 4, 12, 0, 0);

    readonly PreferenceStore profile = new(null);
    readonly List<string> seen = [];
    HeadlessGame game = null!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_is_asked_for_consent_in_silence_and_led_into_the_first_battle()
    {
        Start();
        var heard = new List<string>();
        ((SilentAudio)AudioService.Current).Fired += (name, _, _) => heard.Add(name);
        game.Run(5);
        // After 5 the program still stands in its initial state, because it waits for the answer
        // about consent.
        Assert.Equal(["Initialize+Start", "Initialize"], seen);
        Assert.Empty(heard);

        game.Tap("Consent/Accept");
        game.Run(2);
        Assert.Equal(
            ["Initialize+End Bootstrap+Start", "Bootstrap", "Bootstrap+End Loading+PreStart", "Loading", "Loading+Start"],
            seen.Skip(2).Take(5));
        Assert.Equal("1.0.0", profile.GetString("App.InstallVersion"));
        var stage = game.Contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState)).GetSingleEntity()!;
        Assert.Equal(100000, stage.islandStageMetaId.value);
    }

    [Fact]
    public void A_profile_written_by_hand_opens_the_main_screen()
    {
        foreach (var (key, value) in new Dictionary<string, int>
        {
            ["Wallet.id_currency-coins"] = 1234,
            ["Wallet.id_currency-pearls"] = 56,
            ["Energy.Quantity"] = 1,
            ["Consumables.Quantity-id_consumables-booster_item1"] = 4,
            ["UnitMetaUpgrade-0"] = 1,
            ["app.consent.att"] = 1,
            // Coming back would be paid.
            ["Task.Completed.daily-open"] = 1,
        }) profile.SetInt(key, value);
        profile.SetString("App.InstallVersion", "1.0.0");
        // With 600 s per unit, 47 minutes give back 4 units and leave 7 minutes over. Together
        // with the stored 1 that makes 5, still below the limit of 10.
        profile.SetString("Energy.RechargeStartTime", Now.AddMinutes(-47).ToString("M/d/yyyy h:mm:ss tt", CultureInfo.InvariantCulture));
        // The first stage is stored as won and the second as open, so the head of the campaign
        // must be the second, 100001.
        profile.SetString("IslandStage.0.0.0", """{"provinceId":0,"islandId":0,"stageId":0,"state":1,"wave":[3,0,0,0],"stars":[2,0,0,0]}""");
        profile.SetString("IslandStage.0.0.1", """{"provinceId":0,"islandId":0,"stageId":1,"state":0,"wave":[0,0,0,0],"stars":[0,0,0,0]}""");
        Start();
        game.Run(2);
        Assert.Equal(
            ["Initialize+Start", "Initialize", "Initialize+End Bootstrap+Start", "Bootstrap", "Bootstrap+End Main+Start", "Main"],
            seen);

        var meta = game.Contexts.meta;
        Assert.Equal([1234, 56], meta.GetGroup(MetaMatcher.Wallet).GetEntities().Select(wallet => wallet.walletAmount.value));
        Assert.Equal(5, meta.GetGroup(MetaMatcher.BattleEnergy).GetSingleEntity()!.battleEnergyCurrent.value);
        Assert.Contains(4, meta.GetGroup(MetaMatcher.ConsumableBooster).GetEntities().Select(booster => booster.consumableQuantity.value));
        Assert.Equal(100001, meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandHeadState)).GetSingleEntity()!.islandStageMetaId.value);
        // The completion mark stands for a moment of the start and must be gone by now.
        Assert.Equal(0, meta.GetGroup(MetaMatcher.MetaDataInitializeCompleted).count);
    }

    [Fact]
    public void A_view_that_fails_is_named_in_the_log_and_the_next_frame_is_normal()
    {
        Start();
        // The failure should be logged and the frame go on, not reach the test as an exception. It
        // is announced beforehand because a headless game otherwise fails on a logged error.
        game.Loop.ThrowErrors = false;
        game.ExpectError("UnitHealthEventSystem failed");
        var unit = game.Contexts.game.CreateEntity();
        var bar = new BrokenBar();
        unit.AddUnitHealthListener(bar);
        // A negative value makes the bar throw before Shown is assigned; the later 5 shows that
        // the listener is still called.
        unit.AddUnitHealth(-1);
        game.Frames();
        unit.ReplaceUnitHealth(5);
        game.Frames();
        Assert.Equal(5, bar.Shown);
    }

    [Theory]
    [InlineData("request", "Nobody serves the request RequestSelfIslandSaveData")]
    [InlineData("event", "Nobody clears the event WalletAmountChangedEvent")]
    [InlineData("error", "the sea is on fire")]
    public void The_headless_game_fails_on_what_must_never_happen(string fault, string complaint)
    {
        game = HeadlessGame.AtMainScreen();
        // Each case plants one fault: a request that no system takes, an event that no system
        // clears, or a logged error.
        var stray = game.Contexts.meta.CreateEntity();
        stray.isRequestSelfIslandSaveData = fault == "request";
        stray.isWalletAmountChangedEvent = fault == "event";
        if (fault == "error") Log.Error("the sea is on fire");

        Assert.Contains(complaint, Assert.Throws<PlaytestException>(() => game.Run(1)).Message);
    }

    [Fact]
    public void A_script_can_write_a_profile_and_restart_on_it()
    {
        game = new HeadlessGame().Play("won 2\nset Wallet.id_currency-coins 77\nrestart").UntilMainScreen();

        Assert.Equal(100002, game.Contexts.meta.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandHeadState).First!.islandStageMetaId.value);
        // A start can pay a reward on top, so the coins written by the script are a lower bound.
        Assert.True(game.Contexts.meta.Wallets.First!.walletAmount.value >= 77);
    }

    sealed class BrokenBar : IUnitHealthListener
    {
        public float Shown { get; private set; }

        public void OnUnitHealth(GameEntity entity, float value) =>
            Shown = value < 0 ? throw new InvalidOperationException("no room for a bar") : value;
    }

    /// <summary>Notes what changes from frame to frame; an event that stood for two frames would be there twice.</summary>
    void Start()
    {
        game = new(profile, now: Now) { FrameTime = 0.0625f };
        game.ServiceSettings.StartSeconds = 0;
        (RootConfig.Instance.battleEnergyConfig.limit, RootConfig.Instance.battleEnergyConfig.recoveryTime) = (10, 600);
        game.FrameEnded += () =>
        {
            var states = string.Join(" ", game.Contexts.appState.Describe());
            // A steady state is noted once, when it differs from the last entry. Texts with a plus
            // sign, which mark starts and ends, are noted in each frame they appear.
            if (seen.Count == 0 || states.Contains('+') || seen[^1] != states) seen.Add(states);
        };
    }
}
