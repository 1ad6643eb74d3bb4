/*
 * Plays battles to their end or to a turning point, to show that enemies always find something to
 * do and that a hopeless battle is closed as a defeat. One test plays whole random battles by seed
 * and counts the victories. The others arrange a single awkward situation in a Scenario, with a
 * map written as text or with an offset or path forced on an enemy. Several of them end in Until
 * without an assertion: there the wait itself is the check.
 */
using Game.Runtime.Configs;

namespace Game.Tests.Features.Enemies;

/// <summary>No battle may get stuck.</summary>
public sealed class BattleEndTests
{
    /// <summary>
    /// The first seeds below are this far apart, so that the cases cover 0 to 299 without overlap;
    /// both have to change together.
    /// </summary>
    const int BattlesInRow = 50;

    [Theory]
    [Trait("Category", "Slow")]
    [InlineData(0), InlineData(50), InlineData(100), InlineData(150), InlineData(200), InlineData(250)]
    public void Random_battles_end_without_an_error_and_leave_nothing_behind(int firstSeed)
    {
        var victories = Enumerable.Range(firstSeed, BattlesInRow).Count(seed => new RandomBattle(seed).Play());

        // Battles that all go one way would prove little.
        Assert.InRange(victories, 5, BattlesInRow - 5);
    }

    [Fact]
    public void An_island_left_to_wolves_is_lost_unless_a_squad_comes_in_time()
    {
        using var battle = new Scenario();
        // The delay is set before Start and is short, so that the waits below can fall on either
        // side of it.
        RootConfig.Instance.gameSettings.AbandonedIslandDefeatDelay = 5;
        battle.Start().Spawn("wolf", battle.Tile(6, 0))[0].Toughened();
        battle.Run(4);

        var hero = battle.Squad("spears");
        // The squad came after 4 seconds, within the delay of 5. Being still in the game after 8
        // shows that its arrival stopped the countdown.
        Assert.True(battle.Run(4).Game.IsIn(AppStateMatcher.AppStateGame));

        // With the squad gone the island is abandoned again, and the defeat must follow within 7
        // seconds.
        battle.WipeOut(hero);
        battle.Game.Until(AppStateMatcher.AppStateDefeat, 7);

        // The wolf is still there when the next battle begins to load.
        Assert.False(battle.Start().All(GameMatcher.GameState)[0].isGameStateDefeat);
    }

    [Theory]
    [InlineData("incorporeal", false)]
    [InlineData("shaman", true)]
    public void Ghosts_alone_do_not_turn_back_for_a_shrine_that_is_cleansed_behind_them(string kind, bool turnsBack)
    {
        using var battle = new Scenario().Start("""
            0M 0  0  0  0  0  0  0  0  0  0S 0
            0  0  0  0  0  0  0  0  0  0  0  0
            """);
        var enemy = battle.Spawn(kind, battle.Tile(11, 0))[0];
        var shrine = battle.Shrine();
        // With a health of 1 the shrine falls at the first damage, while the enemy is still near
        // it.
        shrine.buildingHealthCurrent.value = 1;
        battle.Until(() => shrine.isBuildingDesecratedState).Run(1);

        shrine.ReplaceRequestSelfSetBuildingState(true);
        // Sent back to idle, the enemy has to choose its target anew, now that the shrine has been
        // restored.
        enemy.isRequestSelfEnemyIdleState = true;
        battle.Frames(3);

        Assert.Equal((turnsBack ? shrine : battle.Monastery()).id.value, enemy.unitBuildingTargetId.value);
    }

    [Fact]
    public void A_battle_is_lost_when_for_long_no_enemies_fall_but_summoned_ones()
    {
        using var battle = new Scenario();
        RootConfig.Instance.gameSettings.StalemateDefeatDelay = 5;
        var state = battle.Start().All(GameMatcher.GameState)[0];
        var ghosts = battle.Spawn("incorporeal*2", battle.Tile(6, 0));
        battle.Run(4);

        ghosts[0].isRequestSelfUnitKill = true;
        // 8 seconds have now passed, more than the delay of 5, and the ghost's death after 4 must
        // have kept the defeat away.
        battle.Run(4);
        Assert.False(state.isGameStateDefeat);

        battle.Spawn("sword", battle.Tile(6, 0))[0].isRequestSelfUnitKill = true;
        // The sword's death must not put the defeat off: a delay started afresh would last 5
        // seconds, far longer than the 1.5 allowed.
        battle.Until(() => state.isGameStateDefeat, 1.5f);
    }

    [Fact]
    public void An_archer_that_sees_only_the_cliff_walks_on()
    {
        using var battle = new Scenario().Start("""
            0M 0  0  0
            0  2  1< 0<
            0  0  0  0
            """);
        // The squad and the archer stand on either side of the tile of height 2, close together
        // but without a clear line between them. The archer must leave its tile instead of waiting
        // for a shot.
        battle.Squad("spears", battle.Tile(1, 2));
        var archer = battle.Spawn("bow", battle.Tile(1, 0))[0];
        var start = archer.currentTileId.value;

        battle.Until(() => archer.currentTileId.value != start, 10);
    }

    [Fact]
    public void An_archer_that_has_backed_away_out_of_its_range_comes_back_to_shoot()
    {
        using var battle = new Scenario().Start();
        var swords = battle.Squad("swords", battle.Tile(1, 5));
        var health = swords.unitHealth.value;

        // Combat is requested while the archer is still far from the squad, as if it had retreated
        // too far; only walking back lets it do damage.
        battle.Spawn("bow", battle.Tile(6, 0))[0].isRequestSelfEnemyCombatState = true;

        battle.Until(() => swords.unitHealth.value < health);
    }

    [Fact]
    public void An_enemy_whose_place_is_the_near_edge_of_every_tile_still_gets_onto_the_next()
    {
        using var battle = new Scenario().Start("0M 0 0 0 0\n0 0 0 0 0");
        var sword = battle.Spawn("sword", battle.Tile(4, 0))[0];
        // The enemy walks from column 4 towards column 0, so an offset of 2.95 in x puts its place
        // at the side where it enters each tile.
        sword.ReplaceTilePositionOffset(new(2.95f, 0, 0));

        battle.Until(() => battle.Monastery().Damage() > 0, 20);
    }

    [Fact]
    public void A_wolf_whose_place_lies_in_a_wall_goes_straight_for_its_prey()
    {
        using var battle = new Scenario().Start();
        var spears = battle.Squad("spears", battle.Tile(1, 6));
        var wolf = battle.Spawn("wolf", battle.Tile(1, 5))[0].Toughened();
        battle.Until(() => wolf.isUnitInMeleeFight);

        // The wolf's place beside its prey is shifted by 12 once the fight is on, to where it
        // cannot stand. It must attack all the same.
        wolf.ReplaceEnemyAttackPositionOffset(new(0, 0, 12));
        var health = spears.unitHealth.value;

        battle.Run(1.5f).Until(() => wolf.isUnitAttackStartEvent, 5).Until(() => spears.unitHealth.value < health, 2);
    }

    [Fact]
    public void A_wolf_whose_trail_ends_on_an_empty_tile_takes_up_a_new_one()
    {
        using var battle = new Scenario().Start();
        battle.Squad("spears", battle.Tile(1, 5));
        var wolf = battle.Spawn("wolf", battle.Tile(6, 0))[0];

        battle.Run(.5f);
        // The forced path ends on the neighbouring tile, far from the squad at (1, 5). Only a new
        // path chosen by the wolf itself can bring it into combat.
        wolf.ReplaceRequestSetPath([battle.Tile(6, 1).id.value]);

        battle.Until(() => wolf.isEnemyCombatState, 15);
    }
}
