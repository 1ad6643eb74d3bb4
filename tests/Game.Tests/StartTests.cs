using System.Globalization;
using Content;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Tests.Features;
using GameMonetization.Runtime;

namespace Game.Tests;

/// <summary>The whole program from its first frame on, without a window.</summary>
public sealed class StartTests : IDisposable
{
    const float FrameTime = 0.0625f;

    readonly PreferenceStore profile = StorageData.Preferences = new(null);
    readonly string log = Path.GetTempFileName();
    readonly List<string> seen = [];
    LocalServices? services;
    Loop loop = null!;

    public void Dispose()
    {
        loop.End();
        services?.Dispose();
        MonetizationProvider.Install(null);
        Contexts.sharedInstance = new();
        Scene.Current = new();
        File.Delete(log);
    }

    [Fact]
    public void A_new_player_is_asked_for_consent_and_led_into_the_first_battle()
    {
        Start();
        Run(5);
        Assert.Equal(["Initialize+Start", "Initialize"], seen);

        Scene.Current.Find<ConsentOverlayWindow>()!.AcceptButton.OnPointerClick(new());
        Run(2);
        Assert.Equal(
            ["Initialize+End Bootstrap+Start", "Bootstrap", "Bootstrap+End Loading+PreStart", "Loading", "Loading+Start"],
            seen.Skip(2).Take(5));
        Assert.Equal("1.0.0", profile.GetString("App.InstallVersion"));
        var stage = Contexts.sharedInstance.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState)).GetSingleEntity()!;
        Assert.Equal(100000, stage.islandStageMetaId.value);
    }

    [Fact]
    public void A_profile_written_by_hand_opens_the_main_screen()
    {
        foreach (var (key, value) in new Dictionary<string, int>
        {
            ["Wallet.id_currency-coins"] = 1234, ["Wallet.id_currency-pearls"] = 56, ["Energy.Quantity"] = 1,
            ["Consumables.Quantity-id_consumables-booster_item1"] = 4, ["UnitMetaUpgrade-0"] = 1, ["app.consent.att"] = 1,
            // Coming back would be paid.
            ["Task.Completed.daily-open"] = 1,
        }) profile.SetInt(key, value);
        profile.SetString("App.InstallVersion", "1.0.0");
        profile.SetString("Energy.RechargeStartTime", DateTime.Now.AddMinutes(-47).ToString("M/d/yyyy h:mm:ss tt", CultureInfo.InvariantCulture));
        profile.SetString("IslandStage.0.0.0", """{"provinceId":0,"islandId":0,"stageId":0,"state":1,"wave":[3,0,0,0],"stars":[2,0,0,0]}""");
        profile.SetString("IslandStage.0.0.1", """{"provinceId":0,"islandId":0,"stageId":1,"state":0,"wave":[0,0,0,0],"stars":[0,0,0,0]}""");
        Start();
        Run(2);
        Assert.Equal(
            ["Initialize+Start", "Initialize", "Initialize+End Bootstrap+Start", "Bootstrap", "Bootstrap+End Main+Start", "Main"],
            seen);

        var meta = Contexts.sharedInstance.meta;
        Assert.Equal([1234, 56], meta.GetGroup(MetaMatcher.Wallet).GetEntities().Select(wallet => wallet.walletAmount.value));
        Assert.Equal(5, meta.GetGroup(MetaMatcher.BattleEnergy).GetSingleEntity()!.battleEnergyCurrent.value);
        Assert.Contains(4, meta.GetGroup(MetaMatcher.ConsumableBooster).GetEntities().Select(booster => booster.consumableQuantity.value));
        Assert.Equal(100001, meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandHeadState)).GetSingleEntity()!.islandStageMetaId.value);
        Assert.Equal(0, meta.GetGroup(MetaMatcher.MetaDataInitializeCompleted).count);
    }

    [Fact]
    public void A_view_that_fails_is_named_in_the_log_and_the_next_frame_is_normal()
    {
        Start();
        loop.ThrowErrors = false;
        var errors = new List<string>();
        Log.Written += Hear;
        try
        {
            var unit = Contexts.sharedInstance.game.CreateEntity();
            var bar = new BrokenBar();
            unit.AddUnitHealthListener(bar);
            unit.AddUnitHealth(-1);
            loop.RunFrame(FrameTime);
            unit.ReplaceUnitHealth(5);
            loop.RunFrame(FrameTime);
            Assert.StartsWith("UnitHealthEventSystem failed", Assert.Single(errors));
            Assert.Equal(5, bar.Shown);
        }
        finally
        {
            Log.Written -= Hear;
        }

        void Hear(LogLevel level, string text)
        {
            if (level == LogLevel.Error) errors.Add(text);
        }
    }

    sealed class BrokenBar : IUnitHealthListener
    {
        public float Shown { get; private set; }

        public void OnUnitHealth(GameEntity entity, float value) =>
            Shown = value < 0 ? throw new InvalidOperationException("no room for a bar") : value;
    }

    void Start()
    {
        AuthoredTemplates.Install();
        RootConfig.Instance = null!;
        Scene.Current = new();
        Contexts.sharedInstance = new();
        services = new(new() { StartSeconds = 0 }, profile, Assets.Current.Load<LocalStoreOffers>("platform-store"), log, new NoPages());
        MonetizationProvider.Install(services);
        loop = new(Scene.Current) { ThrowErrors = true };
        loop.Outside += seconds =>
        {
            Assets.Current.Update();
            services.Update(seconds);
        };
        loop.Begin(StartScene.Build(Scene.Current, TitleScreen.Show()));
    }

    /// <summary>Notes what changes from frame to frame; an event that stood for two frames would be there twice.</summary>
    void Run(float seconds)
    {
        for (var left = seconds; left > 0; left -= FrameTime)
        {
            loop.RunFrame(FrameTime);
            var states = string.Join(" ", Contexts.sharedInstance.appState.Describe());
            if (seen.Count == 0 || states.Contains('+') || seen[^1] != states) seen.Add(states);
        }
    }

    sealed class NoPages : IWebPages
    {
        public void Open(string address) { }
    }
}
