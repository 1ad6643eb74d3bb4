/*
 * Covers the screens after a battle: rewards and stars, the advertisement that pays once more, and
 * the ways back to the map or into the next try. A test picks the number of stages already won,
 * which settles whether a victory is a first or a repeated one, then starts a stage and decides it
 * without fighting. End waits until the result screen takes taps, while Decide returns at once,
 * for tests that care about the moments before. Payments are checked on the screen and in the
 * wallet.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using static Game.Tests.Features.Hud.HudBattle;

namespace Game.Tests.Features.Hud;

public class ResultTests
{
    const string FirstStage = "100000", SecondStage = "100001";
    /// <summary>
    /// Stays a little over five seconds before closing, which earns the reward; the test that
    /// closes after one second gets nothing.
    /// </summary>
    const string WatchToTheEnd = "until Advertisement/Content; wait 5.2; tap Advertisement/Content/Close; wait 1";

    /// <summary>
    /// Coins for a normal victory on the first island: index 0 belongs to FirstStage and 1 to
    /// SecondStage. Single fails unless the stage has exactly one coin reward.
    /// </summary>
    static int CoinsOfStage(int index) => RootConfig.Instance.islandsBundleConfig.provinces[0].islandData[0].islandStages[index]
        .RewardsAt(Runtime.Core.GlobalConstants.IslandStageDifficulty.Normal).Single(reward => reward.gameItem.MetaId == Coins).amount;

    [Fact]
    public void The_first_battle_has_no_pause_speed_or_advertisement_until_it_is_won()
    {
        using var battle = new HudBattle(stagesWon: 0);
        SmallCampaign.PutInto(RootConfig.Instance, 1);
        battle.Game.UntilBattleStarts();
        // The first battle is lost on purpose: a defeat must not bring the pause button, only the
        // victory after it does.
        battle.Play("gone LoadingGame; absent Pause; absent Speed; absent Mana").End(isWon: false);
        battle.Play("expect Defeat/Stage 1-1; tap Defeat/Restart").Game.UntilBattleStarts();
        battle.Play("gone LoadingGame; absent Defeat; absent Pause").End(isWon: true);
        battle.Play($"expect Reward-1 {CoinsOfStage(0)}; absent Rewards/Watch; tap Victory/Continue").Game.UntilMainScreen();
        battle.StartStage(FirstStage).Play("expect Pause; expect Speed; expect Mana");
    }

    [Fact]
    public void A_watched_advertisement_pays_once_more_however_the_buttons_are_clicked()
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(SecondStage).End(isWon: true);
        battle.Play($"expect Victory/Stage 1-2; expect Star-2; absent Star-3; expect Reward-1 {CoinsOfStage(1)}");
        // Read when the victory is already paid, so only the payment for the advertisement can
        // still be added.
        var before = battle.Wallet(Coins);
        // Three clicks without a pause: Continue must not leave the screen under the
        // advertisement, and the second click on Watch must not pay again.
        battle.Hammer("Rewards/Watch", "Victory/Continue", "Rewards/Watch").Play(WatchToTheEnd);
        // The screen shows the sum of both payments, twice the coins of the stage, while the
        // wallet grows by one more share only.
        battle.Play($"expect Reward-1 {2 * CoinsOfStage(1)}; wait 3; absent Rewards/Watch");
        Assert.Equal(before + CoinsOfStage(1), battle.Wallet(Coins));
    }

    [Theory]
    [InlineData(0, "expect StarsHint")]
    [InlineData(3, "absent StarsHint; absent EmptyStars; expect OnlyStar")]
    public void Stars_are_promised_only_where_they_can_be_won(int difficulty, string stars)
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(FirstStage, difficulty).End(isWon: true);
        battle.Play(stars);
    }

    [Fact]
    public void A_repeated_victory_lists_only_what_the_advertisement_has_paid()
    {
        // One stage is won already, so this victory on the first stage is a repeated one and pays
        // nothing itself.
        using var battle = new HudBattle(stagesWon: 1).StartStage(FirstStage).End(isWon: true);
        var before = battle.Wallet(Coins);
        battle.Play($"absent Reward-1; expect NothingPaid; tap Rewards/Watch; {WatchToTheEnd}; absent NothingPaid");
        Assert.Equal($"{CoinsOfStage(0)}", battle.Game.Find("Reward-1")!.GetComponentsInChildren<Label>().Single().Text);
        Assert.Equal(before + CoinsOfStage(0), battle.Wallet(Coins));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_health_bar_hangs_over_a_result(bool isWon)
    {
        using var battle = new HudBattle().Start("swords");
        var golem = battle.Scenario.Spawn("golem", battle.Scenario.Tile(0, 0))[0];
        // Half its health gone makes the golem show its bar. This proves that a bar can appear at
        // all before the test asks for none.
        golem.ReplaceUnitHealth(golem.unitHealth.value / 2);
        battle.Game.Frames();
        Assert.Single(Scene.Current.Live<HealthHUD>(), static bar => bar.GetComponent<Canvas>()!.Enabled);
        battle.Decide(isWon).Game.Run(2);
        // Hurt once more after the decision, as a new loss of health must not bring the bar back
        // either.
        golem.ReplaceUnitHealth(golem.unitHealth.value / 2);
        battle.Game.Frames();
        Assert.DoesNotContain(Scene.Current.Live<HealthHUD>(), static bar => bar.GetComponent<Canvas>()!.Enabled);
    }

    [Theory]
    [InlineData(ServiceFaults.None, "until Advertisement/Content; wait 1; tap Advertisement/Content/Close")]
    [InlineData(ServiceFaults.AdvertisementShow, "wait 1")]
    public void An_advertisement_that_is_closed_early_or_fails_pays_nothing_and_the_player_can_go_on(ServiceFaults fault, string then)
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(SecondStage).End(isWon: true);
        var before = battle.Wallet(Coins);
        // Set only now, when the result screen is open, so that the fault meets just the
        // advertisement of this screen.
        battle.Game.ServiceSettings.Faults = fault;
        battle.Play($"tap Rewards/Watch; {then}; wait 3; absent Rewards/Watch; tap Victory/Continue").Game.UntilMainScreen();
        Assert.Equal(before, battle.Wallet(Coins));
    }

    [Fact]
    public void Continue_takes_no_tap_while_it_fades_in_and_starts_no_advertisement_after_it()
    {
        // Decide and not End, because End would wait until the button takes taps and the fade
        // would be missed.
        using var battle = new HudBattle(stagesWon: 1).StartStage(SecondStage).Decide(isWon: true);
        battle.Play("until Victory/Continue").Hammer("Victory/Continue").Play("wait 0.5; expect Victory");
        battle.Hammer("Victory/Continue", "Rewards/Watch", "Victory/Continue").Game.UntilMainScreen();
        battle.Play("absent Advertisement/Content; absent Rewards");
    }

    [Theory]
    [InlineData("Defeat/Restart", "Defeat/Restart")]
    [InlineData("Defeat/Restart", "Defeat/Exit")]
    [InlineData("Defeat/Exit", "Defeat/Restart")]
    public void Hasty_clicks_after_a_defeat_end_in_one_battle_or_on_the_map(string first, string second)
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(FirstStage).End(isWon: false);
        var squads = battle.Scenario.Heroes.Length;
        // Hammer looks up both places before its first click, so the second click lands where its
        // button stood even if the screen is already on its way out.
        battle.Play("absent Defeat/Star-1").Hammer(first, second).Play("wait 4; absent Defeat; absent LoadingGame");
        var isInBattle = battle.Game.IsIn(AppStateMatcher.AppStateGame);
        // Exactly one of the two states must hold: either click may win, but the game may not end
        // up in both or in neither.
        Assert.NotEqual(isInBattle, battle.Game.IsIn(AppStateMatcher.AppStateMain));
        // In a battle there are as many heroes as before the defeat, not twice as many from two
        // starts; on the map there are none.
        Assert.Equal(isInBattle ? squads : 0, battle.Scenario.Heroes.Length);
        Assert.Equal((isInBattle, isInBattle), (battle.Game.IsShown("Slot-1/Squad"), battle.Game.IsShown("Monastery/Touch")));
    }

    [Theory]
    [InlineData(true, "Victory/Continue")]
    [InlineData(false, "Defeat/Exit")]
    public void The_way_back_to_the_map_shows_no_empty_sea(bool isWon, string button)
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(FirstStage).End(isWon);
        // Checked after every frame: the island or the map is on view, or the curtain is fully
        // opaque. A missing curtain gives null, which does not equal 1 and so does not count as
        // cover.
        battle.Game.FrameEnded += () => Assert.True(battle.Game.IsShown("Monastery/Touch") || battle.Game.IsShown("IslandsMenu")
            || battle.Game.Find("Curtain/Cloth")?.GetComponent<Engine.CanvasGroup>()!.Alpha == 1);
        battle.Play($"tap {button}; wait 4; dismiss Advertisement/Close; wait 1; absent Curtain/Cloth; expect IslandsMenu");
    }

    [Fact]
    public void The_lost_island_does_not_flash_up_bright_before_the_next_try()
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(FirstStage).End(isWon: false);
        // From the tap on, each frame needs either the gloom of the defeat or a loading screen at
        // full opacity. A loading screen still fading in is not enough.
        battle.Game.FrameEnded += () => Assert.True(battle.Game.IsShown("Defeat/Gloom")
            || battle.Game.Find("LoadingGame")?.GetComponent<Engine.CanvasGroup>()!.Alpha == 1);
        battle.Play("tap Defeat/Restart; gone Defeat");
    }

    [Fact]
    public void A_double_click_on_giving_up_does_not_start_the_next_battle()
    {
        using var battle = new HudBattle(stagesWon: 1).StartStage(FirstStage).Play("tap Pause; wait 0.5");
        // The place is kept for both taps, because after the first one the button may no longer be
        // there to be found.
        var place = SceneFinder.PlaceOf(battle.Game.Find("Paused/Exit")!)!.Value - new System.Numerics.Vector2(0, 12);
        // The second tap comes 0.15 seconds after the first, like a double click, and two seconds
        // are enough for a wrongly started battle to show.
        battle.Game.Tap(place).Run(.15f).Tap(place).Run(2);
        Assert.True(battle.Game.IsIn(AppStateMatcher.AppStateMain));
    }

    [Fact]
    public void Leaving_a_result_screen_shows_the_interstitial_and_the_game_goes_on_after_it()
    {
        using var battle = new HudBattle().StartStage(FirstStage).End(isWon: false);
        battle.Play("tap Defeat/Restart; until Advertisement/Content/Close; tap Advertisement/Content/Close; until Slot-1/Squad; gone LoadingGame");
        // The second result screen is left without an advertisement, so the interstitial does not
        // come each time.
        battle.End(isWon: true).Play("tap Victory/Continue; wait 2; absent Advertisement/Content").Game.UntilMainScreen();
    }
}
