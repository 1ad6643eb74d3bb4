/*
 * Checks how enemies move between the idle, siege and combat states, how they choose and besiege
 * buildings, and what interrupts them. Most tests bring an enemy into a situation by spawning,
 * fighting or stunning it, wait for a flag or an event component, and compare the state a few
 * frames later. Events are polled frame by frame, through Until or through Times, which returns
 * the moments at which a condition held. Toughened enemies and squads have enough health to keep a
 * long fight from ending early.
 */
using System.Numerics;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using static GameMatcher;

namespace Game.Tests.Features.Enemies;

public sealed class EnemyBehaviourTests
{
    // As the crow flies the shrine is nearer to Tile-2-0; the path to it leads around the bay.
    const string Bay = """
        0M 0  0  0  0
        0  0  .  .  0
        0  0  .  0S 0
        0  0  .  .  .
        0  0  0  .  .
        """;

    [Theory]
    [InlineData("idle siege", "siege")]
    [InlineData("idle combat", "combat")]
    [InlineData("siege combat", "combat")]
    [InlineData("idle", "idle")]
    public void Combat_wins_over_siege_and_siege_over_idle(string asked, string expected)
    {
        using var battle = new Scenario().Start();
        var enemy = battle.Spawn("sword", battle.Tile(5, 1))[0];
        battle.Frames(5);

        // The requests are all set before the same frame, so they compete. For "idle siege" the
        // wanted tuple is (false, true, false), and the events must match it too: a request that
        // loses may not announce its state.
        enemy.isRequestSelfEnemyIdleState = asked.Contains("idle");
        enemy.isRequestSelfEnemySiegeState = asked.Contains("siege");
        enemy.isRequestSelfEnemyCombatState = asked.Contains("combat");
        battle.Frames();

        var wanted = (expected == "idle", expected == "siege", expected == "combat");
        Assert.Equal(wanted, (enemy.isEnemyIdleState, enemy.isEnemySiegeState, enemy.isEnemyCombatState));
        Assert.Equal(wanted, (enemy.isEnemyIdleStateEvent, enemy.isEnemySiegeStateEvent, enemy.isEnemyCombatStateEvent));
    }

    [Fact]
    public void Enemies_go_for_the_building_with_the_shortest_path_and_move_on_when_it_has_fallen()
    {
        // The bottom row is z = 0. Going from side to side, tile (2, 0) is 6 steps from the
        // monastery at (0, 4) but 11 from the shrine at (3, 2). The golem at (4, 4) is 3 steps
        // from the shrine and 4 from the monastery.
        using var battle = new Scenario().Start(Bay);
        var acrossTheBay = battle.Spawn("sword", battle.Tile(2, 0))[0];
        var golem = battle.Spawn("golem", battle.Tile(4, 4))[0];
        battle.Frames(2);
        Assert.Equal(battle.Monastery().id.value, acrossTheBay.unitBuildingTargetId.value);
        Assert.Equal(battle.Shrine().id.value, golem.unitBuildingTargetId.value);

        // With one point of health left, the next blow brings the shrine down. The golem must then
        // drop its siege completely before it starts on the monastery.
        battle.Shrine().buildingHealthCurrent.value = 1;
        battle.Until(() => battle.Shrine().isBuildingDesecratedState).Frames(2);

        Assert.True(golem is { isEnemyIdleState: true, isUnitInfluenceAtBuilding: false, isEnemyAttackBuildingState: false });
        battle.Until(() => golem.isEnemyAttackBuildingStartEvent);
        Assert.InRange(golem.DistanceTo(battle.Monastery()), 3, 12);
    }

    [Fact]
    public void A_raider_whose_fight_has_led_it_past_its_building_turns_back_to_besiege_it()
    {
        using var battle = new Scenario();
        RootConfig.Instance.unitsBundleConfig.MaxUnitsInCombatLinkedBySquad = 0;
        // The monastery stands at x = 3, between the raider at x = 0 and the spears at x = 7, so a
        // chase along the row leads past it.
        battle.Start("""
            0  0  0  0M 0  0  0  0
            0  0  0  0  0  0  0  0
            """);
        var spears = battle.Squad("spears", battle.Tile(7, 0));
        battle.Squad("spears", battle.Tile(0, 1));
        var raider = battle.Spawn("sword", battle.Tile(0, 0))[0].Toughened();
        // The fight is forced on a regular of the far squad, since the raider has other spears
        // right beside it. The far squad is wiped out only after the raider has come close, or
        // there would be no way back to test.
        battle.Contexts.game.StartFight(raider, battle.RegularsOf(spears)[0]);
        battle.Until(() => raider.DistanceTo(spears) < 6).WipeOut(spears);
        battle.Until(() => raider.isEnemySiegeState, 10);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_raider_whom_a_squad_leaves_beside_its_building_does_not_besiege_and_fight_at_once(bool isHeldByAnother)
    {
        using var battle = new Scenario();
        RootConfig.Instance.unitsBundleConfig.MaxUnitsInCombatLinkedBySquad = 3;
        battle.Start();
        var leaving = battle.Squad("spears", battle.Tile(0, 5)).Toughened();
        if (isHeldByAnother) battle.Squad("spears", battle.Tile(1, 4)).Toughened();
        var golem = battle.Spawn("golem", battle.Tile(1, 5))[0].Toughened();

        // Two seconds let the squads engage before one walks off. Combat may go on only if the
        // second squad still holds the golem.
        battle.Run(2).Order(leaving, battle.Tile(6, 5)).Frames(2);
        Assert.Equal(isHeldByAnother, golem.isEnemyCombatState);
        // An empty list means that in no frame of the five seconds did siege and melee overlap.
        Assert.Empty(battle.Times(5, () => golem.isEnemySiegeState && golem.isUnitInMeleeFight));
    }

    [Fact]
    public void A_besieger_who_thaws_beside_a_squad_fights_it_and_leaves_the_building_alone()
    {
        using var battle = new Scenario().Start();
        var golem = battle.Spawn("golem", battle.Tile(1, 5))[0].Toughened();
        battle.Until(() => golem.isUnitInfluenceAtBuilding);
        // The stun begins when the golem already stands at the building, and the spears arrive
        // while it is frozen. On waking it must choose the fight over the siege it had begun.
        battle.Contexts.game.CreateEntity().AddRequestSetUnitStun(golem.id.value, 6);
        battle.Squad("spears", battle.Tile(1, 4)).Toughened();

        battle.Until(() => golem.isUnitInMeleeFight).Frames(2);
        Assert.True(golem.isEnemyCombatState);
    }

    [Fact]
    public void Besiegers_stand_on_points_of_their_own_and_a_crowd_spills_onto_the_next_tile()
    {
        using var battle = new Scenario().Start();
        var enemies = battle.Spawn("sword*8", battle.Tile(1, 3));

        // The first wait ends when all have reached the building's surroundings; the extra seconds
        // let them walk to their own points before the distances are measured.
        battle.Until(() => enemies.All(enemy => enemy.isUnitInfluenceAtBuilding)).Run(6);

        Assert.Equal(8, enemies.Select(enemy => enemy.enemySiegePosition.value).Distinct().Count());
        Assert.All(enemies, enemy => Assert.InRange(Vector3.Distance(enemy.Position, enemy.enemySiegePosition.value), 0, 1));
        Assert.True(enemies.Select(enemy => enemy.currentTileId.value).Distinct().Count() > 1);
    }

    [Fact]
    public void A_slime_that_will_leap_takes_nobodys_place_in_the_siege()
    {
        using var battle = new Scenario().Start();
        var enemies = battle.Spawn("slime*3+sword*3", battle.Tile(2, 4));
        // The check runs at the end of each frame, so a slime that held a place for just a moment
        // would fail the test. It also means that the three places counted below belong to the
        // swords.
        battle.Game.FrameEnded += () => Assert.DoesNotContain(enemies, enemy => enemy.isUnitSlime && enemy.hasEnemySiegePosition);
        battle.Until(() => enemies.Count(enemy => enemy.hasEnemySiegePosition) == 3);
    }

    [Fact]
    public void A_besieger_fires_one_shell_an_attack_and_waits_out_its_cooldown()
    {
        using var battle = new Scenario();
        var siege = RootConfig.Instance.unitsBundleConfig.UnitEnemySwordsConfig.siege;
        (siege.buildingAttackCooldown, siege.buildingAttackDuration, siege.buildingAttackShotDelay) = (3, 1, .5f);
        var enemy = battle.Start().Spawn("sword", battle.Tile(1, 5))[0];
        battle.Until(() => enemy.isEnemyAttackBuildingStartEvent);
        // Pooled shells are left out, so a spent one is not taken for a shot.
        var shells = battle.Contexts.game.GetGroup(AllOf(EnemySiegeProjectileData).NoneOf(Pooled));

        // A shell counts as fired once it has moved and the enemy's delay counter is gone. The
        // condition holds for several frames of one flight, so only the first time of each shot is
        // compared.
        var fired = battle.Times(7, () => shells.Any(shell => shell.interpolant.value > 0) && !enemy.hasUnitBuildingAttackShotDelayCounter);

        Assert.Equal(.5, fired[0], .1);
        // The second shot comes after 1 second of attack, 3 of cooldown and .5 of delay, at 4.5. A
        // third would come at 8.5, outside the 7 seconds, so the damage is that of exactly two
        // shells.
        Assert.Equal(4.5, fired.First(time => time > 3), .2);
        Assert.Equal(2 * siege.buildingDamage, battle.Monastery().Damage());
    }

    [Fact]
    public void A_hero_arriving_at_the_building_breaks_off_the_attack_before_its_shell()
    {
        using var battle = new Scenario().Start();
        var ghost = battle.Spawn("incorporeal", battle.Tile(1, 5))[0];
        battle.Until(() => ghost.isEnemyAttackBuildingStartEvent);

        battle.Contexts.game.CreateEntity().AddRequestSpawnUnitPlayerHero("id_unit_player_swords", 0);
        battle.Until(() => battle.Monastery().isBuildingOnPlayerEnterEvent, 2);

        // These flags are read in the frame of the hero's arrival; the idle state follows one
        // frame later.
        Assert.True(ghost is { isEnemyAttackBuildingStopEvent: true, isEnemyAttackBuildingState: false, isUnitInfluenceAtBuilding: false });
        battle.Frames();
        Assert.True(ghost.isEnemyIdleState);
        // It comes back: nothing keeps it off.
        battle.Until(() => ghost.isEnemyAttackBuildingStartEvent);
    }

    [Fact]
    public void A_stunned_besieger_attacks_only_when_the_stun_is_over()
    {
        using var battle = new Scenario().Start();
        var enemy = battle.Spawn("sword", battle.Tile(1, 5))[0];
        // Stunning right after an attack puts the stun over the pause between attacks. The next
        // one must start once, when the 5 seconds are over, although the watch lasts 6.
        battle.Until(() => enemy.isEnemyAttackBuildingStopEvent);

        battle.Contexts.game.CreateEntity().AddRequestSetUnitStun(enemy.id.value, 5);

        Assert.Equal(5, Assert.Single(battle.Times(6, () => enemy.isEnemyAttackBuildingStartEvent)), .1);
    }

    [Theory]
    [InlineData(.5f, true)]
    [InlineData(1.5f, false)]
    public void An_enemy_on_the_heels_of_another_falls_back(float gap, bool fallsBack)
    {
        using var battle = new Scenario().Start();
        var pair = battle.Spawn("sword*2", battle.Tile(6, 6));
        battle.Run(2);
        var (leader, follower) = (pair[0], pair[1]);

        follower.transform.value.Position = leader.Position + new Vector3(gap, 0, 0);
        // The follower is given the leader's path and tile, so that only the gap differs between
        // the cases. The ids are copied into its own list, so the two enemies do not share one.
        follower.tilesIdsPath.value.Clear();
        follower.tilesIdsPath.value.AddRange(leader.tilesIdsPath.value);
        follower.ReplaceCurrentTileId(leader.currentTileId.value);
        battle.Frames(2);

        Assert.False(leader.hasCrowdMovementPriority);
        // At a gap of .5 the follower slows to .7 of the leader's speed; at 1.5 it keeps the full
        // speed.
        Assert.Equal((fallsBack ? .7 : 1) * leader.unitMaxSpeed.value, follower.unitMaxSpeed.value, .01);
    }

    [Fact]
    public void Enemies_taunt_while_their_chunk_drifts_and_never_after()
    {
        using var battle = new Scenario().Start("yard", "sword*6");
        battle.Until(() => battle.Enemies.Length > 0);
        var enemies = battle.Enemies;

        // No taunt may start in the first 1.9 seconds, and at least one must come in the 2.2 after
        // that. Once all six besiege, none may follow.
        Assert.Empty(battle.Times(1.9f, () => enemies.Any(enemy => enemy.hasPlayIdleTauntAnimation)));
        battle.Until(() => enemies.Any(enemy => enemy.hasPlayIdleTauntAnimation), 2.2f);

        battle.Until(() => enemies.All(enemy => enemy.isEnemySiegeState));
        Assert.Empty(battle.Times(6, () => enemies.Any(enemy => enemy.hasPlayIdleTauntAnimation)));
    }
}
