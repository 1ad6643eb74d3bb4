/*
 * Checks how pause, the speed button and the slow motion of a choice act together on the time
 * scales. Each test drives a HudBattle: Play runs script steps that wait for the interface, while
 * Hammer clicks at once and so puts a second click into a change that is still under way. The
 * scales are read after the interface has settled. The last test clicks at random and compares the
 * scale with what is shown and chosen after each round.
 */
using System.Numerics;
using Game.Runtime.Configs;
using Game.Runtime.Core;

namespace Game.Tests.Features.Hud;

public class PauseTests
{
    const float Fast = 1.75f;

    /// <summary>
    /// The pace of effects is taken as the ratio of their frame time to that of the interface,
    /// which runs on under a pause; with a frame time of zero there the ratio would have no value.
    /// </summary>
    static (float Game, float Effects, float Camera) Speeds => (Time.timeScaleGame, Time.deltaTimeVFX / Time.deltaTimeUI, Time.timeScaleCamera);

    [Theory]
    [InlineData("Speed")]
    [InlineData("Slot-1")]
    public void A_speed_change_under_way_neither_leaks_through_a_pause_nor_is_lost_by_it(string change)
    {
        using var battle = new HudBattle().Start("swords");
        // No waiting between the two clicks: the pause begins while the speed is still changing.
        battle.Hammer(change, "Pause").Play("wait 1; expect Paused");
        Assert.Equal((0, 0, 0), Speeds);

        battle.Hammer("Paused/Resume").Play("wait 1; absent Paused");
        var wanted = change == "Speed" ? Fast : RootConfig.Instance.timeControlConfig.timeScaleOnSelectedSquad;
        Assert.Equal(wanted, Speeds.Game, 3);
        Assert.Equal(wanted, Speeds.Effects, 3);
        // The camera stops with the pause, but neither the fast speed nor the slow motion changes
        // its pace.
        Assert.Equal(1, Speeds.Camera);
    }

    [Fact]
    public void What_changes_behind_the_panel_is_only_noted()
    {
        using var battle = new HudBattle().Start("swords");
        battle.Play("tap Slot-1; wait 0.5").Hammer("Pause", "Speed");
        battle.Contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
        battle.Play("wait 1; expect Speed/Normal");
        Assert.Equal((0, 0, 0), Speeds);

        battle.Play("tap Paused/Close; wait 1");
        // Neither slow nor fast: the deselection made under the pause counts, while the click on
        // Speed behind the panel has left the button at normal.
        Assert.Equal(1, Time.timeScaleGame);
    }

    [Fact]
    public void The_booster_menu_covers_the_pause_button_and_gives_the_chosen_speed_back()
    {
        using var battle = new HudBattle().Start("swords");
        battle.Play("until Booster1; wait 1.5; tap Speed").Hammer("Booster1", "Pause").Play("wait 1; absent Paused; expect BoosterSelection");
        Assert.Equal(0, Time.timeScaleGame);

        battle.Play("tap BoosterSelection/Close; wait 1");
        Assert.Equal(Fast, Time.timeScaleGame);
    }

    [Theory]
    [InlineData("Booster1")]
    [InlineData("Slot-3")]
    [InlineData("Slot-2")]
    public void A_choice_is_slow_also_when_it_follows_a_squad_that_heals(string choice)
    {
        using var battle = new HudBattle(pearls: 100).Start("swords", "bows");
        battle.Mana = HudBattle.HirePrice;
        battle.Play("wait 1.5; tap Booster1; wait 0.4; tap Card1/Buy; gone BoosterSelection");
        // Only the regulars are struck, so the squad keeps its hero and has losses to heal in the
        // monastery.
        foreach (var regular in battle.Scenario.RegularsOf(battle.Scenario.Heroes[0])) battle.Strike(regular);
        battle.Play("tap Slot-1; wait 0.5; tap Monastery/Target; until Slot-1/Healing 20; tap Slot-1; wait 0.2");
        // The choice comes while the squad in the first slot is healing. The first tap must bring
        // slow motion and the second, on the same thing, must take it away.
        battle.Play($"tap {choice}; wait 0.6; expect Slot-1/Healing; expect SlowMotion; tap {choice}; wait 0.6; absent SlowMotion");
    }

    [Fact]
    public void Giving_up_leaves_neither_pause_nor_speed_to_the_next_battle()
    {
        using var battle = new HudBattle().Start("swords");
        // Leaves with three things still in force, the fast speed, a selected squad and the pause,
        // and clicks twice on the exit as well.
        battle.Play("tap Speed; tap Slot-1; tap Pause; wait 0.5").Hammer("Paused/Exit", "Paused/Exit").Game.UntilMainScreen();
        battle.Play("wait 0.5; absent Paused; absent SlowMotion; absent Squads");
        Assert.Equal((1, 1, 1), Speeds);

        battle.Start("bows").Play("absent Paused; expect Speed/Normal; absent Slot-1/Upgrade");
        Assert.Equal((1, 1, 1), Speeds);
    }

    [Fact]
    public void The_end_of_the_battle_lifts_a_pause_that_nobody_takes_back()
    {
        using var battle = new HudBattle().Start();
        // Set directly and without a panel, so there is no button that could lift it; the
        // unloading of the level has to.
        Time.SetPause(true, TimeType.Game);
        battle.Contexts.meta.CreateEntity().isRequestGameLevelUnload = true;
        battle.Game.UntilMainScreen().Run(.5f);
        Assert.Equal(1, Time.timeScaleGame);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void After_any_clicks_time_is_slow_only_while_something_is_chosen(int seed)
    {
        string[] targets =
        [
            "Slot-1", "Slot-2", "Slot-3", "Slot-4", "Upgrade", "Summon-bows", "BuyBack", "LevelUp", "Speed", "Pause", "Paused/Resume",
            "Tile-3-3", "Tile-1-5", "Monastery/Target", "Booster1", "Booster2", "Card1/Buy", "Card2/Buy", "BoosterSelection/Close",
        ];
        // A fixed seed gives the same clicks in each run, so a failure can be repeated.
        var random = new Random(seed);
        using var battle = new HudBattle(pearls: 1000).Start("swords", "bows");
        // A click that is meant for the bar behind the pause panel must not give the battle up.
        foreach (var exit in battle.Contexts.ui.AllOf(UiMatcher.ButtonExit)) exit.sceneObject.value.SetActive(false);
        // A living group: it always holds the squads and consumables that are selected now, and is
        // read again in each round.
        var chosen = battle.Contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.Selected).AnyOf(UiMatcher.SquadsMenuItemControl, UiMatcher.GameConsumablesMenuItem));
        for (var round = 0; round < 30; round++)
        {
            battle.Mana = random.Next(9);
            for (var click = 0; click < 6; click++)
            {
                if (battle.Game.Find(targets[random.Next(targets.Length)]) is { } target && SceneFinder.PlaceOf(target) is Vector2 place)
                    battle.Game.Tap(place);
                // Waits either not at all or 18 frames, so some clicks fall into a running change
                // and others meet a settled screen.
                battle.Game.Frames(random.Next(2) * 18);
            }

            battle.Game.Frames(5);
            if (battle.Game.IsShown("Paused") || battle.Game.IsShown("BoosterSelection")) Assert.Equal(0, Time.timeScaleGame);
            if (battle.Game.IsShown("Paused")) battle.Play("tap Paused/Resume");
            if (battle.Game.IsShown("BoosterSelection")) battle.Play("tap BoosterSelection/Close");
            // In every fifth round, so in 4, 9 and on to 29, a squad is wiped out, which may be
            // the chosen one. The pattern asks for at least two living heroes, so one squad is
            // left for the rounds after it.
            if (round % 5 == 4 && battle.Scenario.All(GameMatcher.Unit, GameMatcher.UnitHero, GameMatcher.UnitAlive) is [var hero, _, ..]) battle.WipeOut(hero);
            battle.Game.Run(.5f);
            var chosenSpeed = battle.Game.IsShown("Speed/Fast") ? Fast : 1;
            var slow = RootConfig.Instance.timeControlConfig.timeScaleOnSelectedSquad;
            // With something chosen the slow scale wins over the speed button. With nothing chosen
            // the scale is 1.75 or 1, as the button shows.
            Assert.Equal(chosen.IsEmpty ? chosenSpeed : slow, Time.timeScaleGame, 3);
            Assert.InRange(chosen.count, 0, 1);
        }
    }
}
