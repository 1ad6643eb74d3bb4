/*
 * Checks when IdleWatch reports units that do nothing, and when it must keep quiet. Most tests
 * call Start, which begins a battle and has the watch look at the game after each frame; they then
 * arrange units, let time run and read Findings, where null means that nobody was idle. The first
 * test instead reads the idle report that Battle.Fight puts into its result. The constructor sets
 * the frame time to the rate of simulated battles.
 */
using Game.Tests.Features.Combat;
using Simulator;
using Simulator.Players;

namespace Game.Tests;

public sealed class IdleWatchTests : IDisposable
{
    readonly Scenario battle = new(Profiles.With());

    public IdleWatchTests() => battle.Game.FrameTime = 1f / Battle.FrameRate;

    public void Dispose() => battle.Dispose();

    [Fact]
    public void A_battle_tells_of_units_that_do_nothing_on_either_side()
    {
        battle.Start("proving", "sword");
        battle.Squad("swords");
        var spears = battle.Post("spears", battle.Tile(3, 1));
        // Regulars told to ignore fights stand beside an enemy without acting, which gives the
        // report an idle unit on the player's side.
        foreach (var unit in battle.RegularsOf(spears)) unit.isUnitFightIgnore = true;
        battle.Dummy(spears.East(4));

        var result = Battle.Fight(battle.Game, Skill.Idle, seed: 1);
        Assert.True(result.IsWon);
        // Each line of the report begins with a unit's id. Sorting makes the comparison
        // independent of the order in which the units were found.
        Assert.Equal(["id_unit_enemy_sword", "id_unit_player_spears"], result.Idle!.Split('\n').Select(static line => line.Split(' ')[0]).Order());
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void A_golem_that_is_slowed_down_may_turn_round_but_not_walk_to_and_fro(int turns, bool isIdle)
    {
        // Or a squad would draw the golem to it.
        Arena.Units.MaxUnitsInCombatLinkedBySquad = 0;
        var watch = Start();
        var hero = battle.Post("spears");
        var golem = battle.Dummy(hero.East(12), "golem");
        // Placed 3.5 from the hero and slowed to .3, the golem reaches neither destination before
        // it is sent the other way.
        golem.aiSimpleNavigator.value.Teleport(hero.East(3.5f));
        golem.ReplaceUnitMaxSpeed(.3f);
        // One leg more than there are turns: 1 turn runs 1.5 + 3 = 4.5, 3 turns run 1.5 + 3 * 3 =
        // 10.5. The first leg is half as long, so later ones swing to both sides of the starting
        // place.
        for (var turn = 0; turn <= turns; turn++)
        {
            golem.ReplaceRequestAiSetDestination(hero.East(turn % 2 == 0 ? 0 : 9));
            battle.Run(turn == 0 ? 1.5f : 3);
        }
        Assert.Equal(isIdle, watch.Findings != null);
    }

    [Fact]
    public void A_hero_who_waits_at_a_door_for_his_men_is_not_idle()
    {
        var watch = Start();
        var hero = battle.Post("swords");
        hero.isUnitEntersBuilding = hero.isUnitFightIgnore = true;
        battle.Dummy(hero.East(1)).isUnitUnderStun = true;
        battle.Run(6);
        Assert.Null(watch.Findings);
    }

    // Three situations in which units once stood idle.

    [Fact]
    public void Wolves_are_not_idle_where_a_squad_has_been_sent()
    {
        var watch = Start();
        var swords = battle.Squad("swords", battle.Tile(0, 0));
        Spawn("wolf*2", battle.Tile(6, 6));
        battle.Order(swords, battle.Tile(6, 6)).Run(15);
        Assert.Null(watch.Findings);
    }

    [Fact]
    public void Raiders_who_caught_a_hero_alone_are_not_idle_when_regulars_join_him()
    {
        var watch = Start();
        var hero = battle.Squad("spears", battle.Tile(3, 3));
        while (hero.unitSquadAliveUnitsCount.value > 0) battle.Hit(battle.RegularsOf(hero)[0], 1000);
        var raiders = Spawn("wolf*2+golem", battle.Tile(4, 3));
        // The raiders must have chosen the lone hero before the regulars return, or the situation
        // under test would not arise.
        battle.Until(() => raiders.All(raider => battle.TargetOf(raider) == hero), 5);
        battle.Promote(hero);
        battle.Run(10);
        Assert.Null(watch.Findings);
    }

    [Fact]
    public void A_hero_who_leaves_a_building_among_raiders_is_not_idle()
    {
        var watch = Start();
        var hero = battle.Squad("swords");
        battle.Shelter(hero);
        battle.Until(() => hero.hasUnitHeroExitBuildingTimer);
        // The tile is looked up once the exit timer exists, so the raiders appear on the tile that
        // carries the hero's id at that moment.
        Spawn("sword*4", battle.All(GameMatcher.Tile, GameMatcher.UnitHeroId)[0]);
        battle.Run(15);
        Assert.Null(watch.Findings);
    }

    /// <summary>
    /// Must come before squads are placed, since it starts the battle. The watch is attached
    /// afterwards and does not see the frames of the start itself.
    /// </summary>
    IdleWatch Start()
    {
        battle.Start();
        var watch = new IdleWatch(battle.Contexts.game);
        battle.Game.FrameEnded += watch.Look;
        return watch;
    }

    /// <summary>Raiders who outlast the test.</summary>
    GameEntity[] Spawn(string groups, GameEntity tile)
    {
        var raiders = battle.Spawn(groups, tile);
        foreach (var raider in raiders) raider.ReplaceUnitHealth(10_000);
        return raiders;
    }
}
