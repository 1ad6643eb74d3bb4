using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures;
using Simulator.Players;

namespace Simulator;

/// <summary>
/// One person's way through the campaign, by taps alone: from a fresh profile through every screen between the battles, with restarts.
/// It pays no money and asks for no advertisement; those that come unasked are closed. Throws where it finds no way on.
/// </summary>
public sealed class Playthrough(Campaign campaign, int seed, Action<string> tell) : IDisposable
{
    const int MostAttempts = 20;
    const int StagesBetweenRestarts = 4;

    readonly HeadlessGame game = new(seed: seed) { FrameTime = 1f / Battle.FrameRate };

    public void Play(int stages)
    {
        Do("until Consent/Accept; tap Consent/Accept");
        foreach (var stage in campaign.Stages.Take(stages))
        {
            // A new player is taken straight into the first battle.
            if (stage.Number > 1) Prepare(stage);
            Win(stage);
            Do("until Victory/Continue; wait 2; tap Victory/Continue");
            ReturnToMap();
            if (stage.Number % StagesBetweenRestarts == 0 || stage.Number == stages) Restart();
        }
    }

    public void Dispose() => game.Dispose();

    void Prepare(Stage stage)
    {
        BuyUpgrades(stage);
        if (stage.Label.EndsWith("-1", StringComparison.Ordinal)) LookAround();
        Do("until BattleButton/Battle; tap BattleButton/Battle");
        // Now and then the program is killed in the middle of a battle.
        if (stage.Number % (3 * StagesBetweenRestarts) != 2) return;
        game.Until(AppStateMatcher.AppStateGame).Run(10);
        Restart();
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
        Expect(Upgrades().SequenceEqual(wanted), $"Before {stage.Label} the barracks gave {string.Join(' ', Upgrades())} instead of {string.Join(' ', wanted)}");
        Do("tap Navigation/Isles; wait 1");
    }

    void LookAround() => Do("""
        tap Navigation/Store; wait 1; expect Tabs; tap Navigation/Isles; wait 1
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
