using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using Simulator.Players;

namespace Simulator;

/// <summary>
/// One person's way through the campaign, by taps alone: from a fresh profile through every screen between the battles, with restarts.
/// It pays no money and asks for no advertisement; those that come unasked are closed.
/// Throws where it finds no way on, and if a screen was never opened.
/// </summary>
public sealed class Playthrough(Campaign campaign, int seed, Action<string> tell) : IDisposable
{
    const int MostAttempts = 20;
    const int StagesBetweenRestarts = 4;

    /// <summary>Nothing in the game opens the first two, which the gallery shows. A toast needs a purchase or an advertisement that fails.</summary>
    static readonly string[] ScreensOffTheWay = ["Modifiers", "EnergyPopup", "Toast"];

    readonly HashSet<string> opened = [.. ScreensOffTheWay];
    readonly HeadlessGame game = new(seed: seed) { FrameTime = 1f / Battle.FrameRate };

    int Coins => game.Contexts.meta.Wallets.Find(LocalDataBase.GetSoftCurrencyId())?.walletAmount.value ?? 0;

    bool IsStoreOpen => game.Contexts.meta.AllOf(MetaMatcher.MetaId, MetaMatcher.UserContentUnlockedState)
        .Find(RootConfig.Instance.userContentConfig.navigationMenuOption1.id) != null;

    public void Play()
    {
        game.FrameEnded += Watch;
        Do("until Consent/Accept; tap Consent/Accept");
        foreach (var stage in campaign.Stages)
        {
            // A new player is taken straight into the first battle.
            if (stage.Number > 1) Prepare(stage);
            var coins = Coins;
            Win(stage);
            Do("until Victory/Continue; wait 2; tap Victory/Continue");
            Expect(Coins >= coins + stage.Coins, $"{stage.Label} paid {Coins - coins} coins instead of {stage.Coins}");
            ReturnToMap();
            if (stage.Number % StagesBetweenRestarts == 0 || stage == campaign.Stages[^1]) Restart();
        }
        string[] missed = [.. Scene.Current.Find<UiCanvasRoot>()!.UiElements.Select(static screen => screen.Name).Except(opened)];
        Expect(missed.Length == 0, $"These screens were never opened: {string.Join(", ", missed)}");
    }

    public void Dispose() => game.Dispose();

    void Watch()
    {
        Expect(game.Services.PurchasePanel == null, "Money was asked for");
        Expect(game.Services.AdvertisementPanel is not { IsRewarded: true }, "An advertisement was asked for");
        foreach (var screen in game.Contexts.ui.GetGroup(UiMatcher.Canvas))
            if (screen.canvas.value.IsLive) opened.Add(screen.canvas.value.Name);
    }

    void Prepare(Stage stage)
    {
        BuyUpgrades(stage);
        if (stage.Label.EndsWith("-1", StringComparison.Ordinal) && IsStoreOpen) LookAround();
        Do("until BattleButton/Battle; tap BattleButton/Battle");
        if (stage.Label == "2-1-1") GiveUp();
        // Now and then the program is killed in the middle of a battle.
        if (stage.Number % (3 * StagesBetweenRestarts) != 2) return;
        game.Until(AppStateMatcher.AppStateGame).Run(10);
        Restart();
        Do("tap BattleButton/Battle");
    }

    /// <summary>Looks at the boosters, leaves by the pause menu and starts the stage again.</summary>
    void GiveUp()
    {
        Do("until Perk1 30; wait 1.5; tap Perk1; gone Perks; wait 1");
        Do("tap Booster1; wait 1; tap BoosterSelection/Close; gone BoosterSelection; wait 0.5");
        Do("tap Pause; wait 0.5; tap Paused/Exit");
        ReturnToMap();
        Do("tap BattleButton/Battle");
    }

    void Win(Stage stage)
    {
        for (var attempt = 1; attempt <= MostAttempts; attempt++)
        {
            game.Until(AppStateMatcher.AppStateGame);
            var played = game.Contexts.meta.CurrentStage.First!.islandStageMetaId.value;
            Expect(played == stage.Id, $"The game started stage {played} instead of {stage.Id}");

            // The stage half way is first left to itself, which leads through the screen of defeat.
            var skill = stage.Number == campaign.Stages.Count / 2 && attempt == 1 ? Skill.Idle : Skill.Keen;
            var result = Battle.Fight(game, skill, seed + attempt);
            tell($"{stage.Label} {stage.Config.header}: {(result.IsWon ? $"{result.Stars} stars" : "lost")} after {result.Seconds:0} s");
            if (result.IsWon) return;

            Do("until Defeat/Restart; wait 2; tap Defeat/Restart");
            CloseAdvertisement();
        }
        throw new PlaytestException($"{stage.Label} was lost {MostAttempts} times");
    }

    void ReturnToMap()
    {
        CloseAdvertisement();
        game.UntilMainScreen();
        Do("wait 1; dismiss Unlocked; wait 2.5");
        if (game.IsShown("BattleButton/Unlock")) Do("tap BattleButton/Unlock; wait 3.5");
    }

    void CloseAdvertisement() => Do("wait 4; dismiss Advertisement/Close");

    /// <summary>Buys what the simulated battles take for granted at this stage, and so shows that first victories pay for it.</summary>
    void BuyUpgrades(Stage stage)
    {
        var wanted = campaign.UpgradesAt(stage);
        if (Upgrades().SequenceEqual(wanted)) return;
        Do("tap Navigation/Barracks; wait 1");
        foreach (var (index, kind) in Campaign.Kinds.Index())
            for (var level = Upgrades()[index]; level < wanted[index]; level++)
                Do($"tap BarracksScreen/{kind}; wait 1; tap BarracksScreen/Upgrade; wait 3");
        var found = Upgrades();
        Expect(found.SequenceEqual(wanted),
            $"Before {stage.Label} the barracks gave {string.Join(' ', found)} instead of {string.Join(' ', wanted)}");
        Do("tap Navigation/Isles; wait 1");
    }

    void LookAround() => Do("""
        tap Navigation/Store; wait 1; tap Tabs/[1]*; wait 1
        tap [1-0]*/Info; wait 0.5; tap StoreInfo/Close; gone StoreInfo; wait 0.5
        tap [1-0-1]*; wait 1; tap PurchasePopup/Close; gone PurchasePopup; wait 0.5
        tap Navigation/Isles; wait 1
        tap Provinces; wait 0.5; tap ProvincesMenu/Close; gone ProvincesMenu; wait 0.5
        tap TopBar/Settings; wait 0.5; tap SettingsMenu/Close; gone SettingsMenu; wait 0.5
        """);

    void Restart()
    {
        var before = DescribeProgress();
        game.Restart().UntilMainScreen();
        Do("wait 1; dismiss Unlocked");
        Expect(DescribeProgress() == before, $"A restart turned \"{before}\" into \"{DescribeProgress()}\"");
    }

    /// <summary>Steps of the pilot, with semicolons between them.</summary>
    void Do(string steps) => game.Play(steps.Replace(';', '\n'), steps);

    string DescribeProgress()
    {
        var meta = game.Contexts.meta;
        var wallets = meta.Wallets.GetEntities().Select(static wallet => $"{wallet.metaId.value} {wallet.walletAmount.value}").Order();
        return $"head {meta.HeadStage.First?.islandStageMetaId.value}, {string.Join(", ", wallets)}, upgrades {string.Join(' ', Upgrades())}";
    }

    static int[] Upgrades() => [.. Enumerable.Range(0, Campaign.Kinds.Length).Select(static kind => StorageData.UnitMetaUpgradeData.Load(kind) + 1)];

    static void Expect(bool holds, string complaint)
    {
        if (!holds) throw new PlaytestException(complaint);
    }
}
