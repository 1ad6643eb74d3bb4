/*
 * Checks what sets each kind of enemy apart: wolves, slimes, shield bearers, ghosts, shamans,
 * necromancers and others. A test places one kind on an island, brings it to its ability, and
 * measures the effect through health, positions or event components. Islands are named or drawn as
 * text, with the bottom row as z = 0 and the digit as the height of the land. Where a timing
 * matters, the config is changed before Start or read back, so that the expected seconds follow
 * from it. Several tests set state components by hand to reach a moment that would rarely occur by
 * itself.
 */
using System.Numerics;
using Ecs;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using static GameMatcher;

namespace Game.Tests.Features.Enemies;

public sealed class EnemyKindTests
{
    [Fact]
    public void Wolves_pass_nearer_swordsmen_by_for_the_archers_and_follow_them()
    {
        using var battle = new Scenario().Start();
        battle.Squad("swords", battle.Tile(0, 3));
        var bows = battle.Squad("bows", battle.Tile(5, 3));
        // The swords at (0, 3) are about 3.6 tiles from the wolf and the bows at (5, 3) about 4.2,
        // so choosing the nearest squad would give the wrong path.
        var wolf = battle.Spawn("wolf", battle.Tile(2, 0))[0].Toughened();
        battle.Frames(3);
        Assert.Equal(bows.currentTileId.value, wolf.tilesIdsPath.value[^1]);

        battle.Order(bows, battle.Tile(6, 6)).Until(() => wolf.isUnitAttackStartEvent);

        Assert.Contains(wolf.attackTargetId.value, battle.RegularsOf(bows).Select(archer => archer.id.value));
        // Hunting a squad excludes a building target; the wolf must not hold both.
        Assert.False(wolf.hasUnitBuildingTargetId);
    }

    [Fact]
    public void A_wolf_does_not_wait_where_a_squad_has_been_sent_but_runs_to_meet_it()
    {
        using var battle = new Scenario().Start();
        var swords = battle.Squad("swords", battle.Tile(0, 0));
        var wolf = battle.Spawn("wolf", battle.Tile(6, 6))[0];

        battle.Order(swords, battle.Tile(6, 6)).Run(2);

        // The wolf started on the very tile it is measured from, so this distance comes from its
        // own run towards the swords.
        Assert.True(wolf.DistanceTo(battle.Tile(6, 6)) > 6, $"it stands at {wolf.Position}");
    }

    /// <summary>
    /// Each row names the component that shows an action has begun and the one that shows its
    /// result. The stun falls between the two.
    /// </summary>
    [Theory]
    [InlineData("shaman", nameof(UnitShamanHealDelayState), nameof(UnitShamanEnemyHealedEvent))]
    [InlineData("necromancer", nameof(UnitNecromancerSummonAbilityDelayState), nameof(UnitNecromancerEnemySpawnedEvent))]
    [InlineData("necromancer", nameof(EnemyNecromancerRangeAttackState), nameof(RequestCreateProjectile))]
    [InlineData("rootshot", nameof(UnitCatapultChargeState), nameof(UnitCatapultProjectile))]
    [InlineData("catapult", nameof(EnemyAttackBuildingState), nameof(EnemySiegeProjectile))]
    [InlineData("bow", nameof(EnemyArcherRangeAttackState), nameof(UnitEnemyArcherAttackEndEvent))]
    [InlineData("golem", nameof(UnitEnemyGolemStartAttackEvent), nameof(UnitPlayerPikemanGetDamageEvent))]
    public void What_an_enemy_has_begun_waits_until_the_ice_has_gone(string kind, string beginning, string result)
    {
        using var battle = new Scenario();
        battle.Game.FrameTime = .05f;
        RootConfig.Instance.unitsBundleConfig.UnitEnemyNecromancerConfig.spawnCooldown = 2;
        battle.Start().Squad("spears", battle.Tile(4, 0));
        var enemy = battle.Spawn(kind, battle.Tile(6, 0))[0].Toughened();
        // Half health gives the shaman somebody to heal: itself.
        enemy.unitHealth.value /= 2;
        battle.Until(() => IsThere(beginning));

        battle.Contexts.game.CreateEntity().AddRequestSetUnitStun(enemy.id.value, 6);

        // The stun lasts 6 seconds, and the watch stops just short of that. The result must then
        // follow within 2.5 seconds, so the action is delayed and not cancelled.
        Assert.Empty(battle.Times(5.9f, () => IsThere(result)));
        battle.Until(() => IsThere(result), 2.5f);

        // Attributes take only constants, so the rows carry names, and reflection turns a name
        // into its matcher. The search covers all entities, because the result may appear on
        // another one than the enemy, such as the spears hurt by the golem.
        bool IsThere(string component) => battle.All((Matcher<GameEntity>)typeof(GameMatcher).GetProperty(component)!.GetValue(null)!).Length > 0;
    }

    [Fact]
    public void A_frozen_blow_does_not_reach_a_squad_that_has_left()
    {
        using var battle = new Scenario().Start();
        var spears = battle.Squad("spears", battle.Tile(3, 3));
        var golem = battle.Spawn("golem", battle.Tile(4, 3))[0].Toughened();
        battle.Until(() => golem.hasStrikeInProgress);
        battle.Contexts.game.CreateEntity().AddRequestSetUnitStun(golem.id.value, 5);

        // The health is read when the stun has run out and the spears are away, so damage taken
        // before does not count. The blow still has to finish, but without reaching them.
        var health = battle.Order(spears, battle.Tile(0, 0)).Run(5).Heroes[0].unitHealth.value;
        battle.Until(() => !golem.hasStrikeInProgress, 3);
        Assert.Equal(health, spears.unitHealth.value);
    }

    [Theory]
    [InlineData("wolf")]
    [InlineData("slime")]
    [InlineData("shield")]
    [InlineData("golem")]
    public void A_melee_kind_closes_with_a_squad_that_stands_still_and_strikes(string kind)
    {
        using var battle = new Scenario().Start();
        var spears = battle.Squad("spears", battle.Tile(3, 3));
        // The tile is diagonal to the spears' own, so the enemy has to cover the last stretch
        // itself before it can strike.
        battle.Spawn(kind, battle.Tile(4, 2))[0].Toughened();

        battle.Until(() => spears.unitHealth.value < spears.unitHealthMaximum.value, 6);
    }

    [Theory]
    [InlineData("field", 2, 4)]
    // The land ends before the slime is near enough: at the corner of a large monastery, and below a cliff.
    [InlineData("0M 0M .\n0M 0M 0\n0  0  0", 2, 0)]
    [InlineData("1M 1  1\n0  .  1\n0  0> 1", 0, 1)]
    public void A_slime_leaps_at_its_building_and_bursts(string island, int x, int z)
    {
        using var battle = new Scenario().Start(island);
        var slime = battle.Spawn("slime", battle.Tile(x, z))[0];
        battle.Until(() => slime.isSlimeJumpAttackBuildingState);
        // The start height is taken from the leap and not from a fixed level, as the islands
        // differ: in the last one the slime stands on level 0, directly below a monastery on level
        // 1.
        var ground = slime.slimeJumpAttackBuildingStartPoint.value.Y;
        Assert.Equal("infect", slime.skeletonAnimation.value.Playing.Animation!.Name);

        Assert.NotEmpty(battle.Times(.4f, () => slime.Position.Y > ground + slime.slimeJumpAttackBuildingMaxHeight.value));
        battle.Until(() => slime.isUnitDead, 2);

        Assert.Equal(slime.unitBuildingDamage.value, battle.Monastery().Damage());
    }

    [Fact]
    public void A_slime_whose_shrine_falls_during_the_leap_bursts_without_harm_and_no_shaman_brings_it_back()
    {
        using var battle = new Scenario().Start("0M 0 0 0 0 0 0 0S\n");
        var slime = battle.Spawn("slime", battle.Tile(6, 0))[0];
        var shaman = battle.Spawn("shaman", battle.Tile(6, 0))[0];
        battle.Until(() => slime.isSlimeJumpAttackBuildingState);

        // The shrine falls while the slime is in the air, so the leap ends at a building that can
        // no longer be harmed.
        battle.Shrine().ReplaceRequestSelfSetBuildingState(false);
        battle.Until(() => slime.slimeJumpAttackBuildingInterpolant.value >= 1);
        // The heal is set to fall due just as the slime lands, the one moment at which a shaman
        // might revive it. The monastery must stay whole too: the lost blow does not pass to
        // another building.
        shaman.isUnitShamanHealState = shaman.isUnitShamanHealDelayState = true;
        shaman.ReplaceUnitShamanHealDelayCounter(0);
        battle.Frames(3);

        Assert.True(slime.isUnitDead);
        Assert.Equal(0, battle.Monastery().Damage());
    }

    [Fact]
    public void A_shield_raised_against_arrows_stops_them_but_not_magic_or_boosters()
    {
        using var battle = new Scenario().Start();
        var bows = battle.Squad("bows", battle.Tile(3, 5));
        var bearer = battle.Spawn("shield", battle.Tile(3, 2))[0];
        var full = bearer.unitHealth.value;
        battle.Until(() => bearer.isUnitShieldBlockRange);
        battle.Until(() => battle.All(UnitPlayerArcherArrowHitEvent).Length > 0).Frames(2);
        Assert.Equal(full, bearer.unitHealth.value);
        Assert.Equal(0, bearer.unitMaxSpeed.value);

        // These hits are made where the squads make theirs: after the health feature and before the shield's.
        var protection = new Game.Runtime.Features.GameFeatures.UnitShieldFeature.ShieldProtectionSystem(battle.Contexts);
        var game = battle.Contexts.game;
        GameEntity[] hits =
        [
            game.CreateHit(bows.id.value, bearer.id.value, 5, DamageType.Physical),
            game.CreateHit(bows.id.value, bearer.id.value, 5, DamageType.Magical),
            game.CreateHit(0, bearer.id.value, 5, DamageType.Physical),
        ];
        // The system rewrites the damage of the existing requests. Only the physical hit from the
        // bows drops to 0; the magical one and the one with attacker id 0 keep their 5.
        protection.Execute();
        Assert.Equal([0, 5, 5], hits.Select(hit => hit.requestHit.finalDamage));

        battle.Until(() => !bearer.isUnitShieldBlockState, 3);
        Assert.False(bearer.hasPlayAbilityAnimation);
    }

    [Fact]
    public void In_a_melee_the_shield_goes_up_for_its_time_also_when_arrows_had_raised_it()
    {
        using var battle = new Scenario().Start();
        battle.Squad("swords", battle.Tile(3, 3));
        var bearer = battle.Spawn("shield", battle.Tile(3, 2))[0].Toughened();
        var blockTime = bearer.unitShieldBlockTime.value;
        battle.Until(() => bearer.isUnitShieldBlockState).Frames();
        var health = bearer.unitHealth.value;

        // The last time at which the shield was up and the health unchanged must be the block
        // time. A wound would end the list early, and a shield held too long would lengthen it,
        // which the extra half second makes visible.
        Assert.Equal(blockTime, battle.Times(blockTime + .5f, () => bearer.isUnitShieldBlockState && bearer.unitHealth.value == health)[^1], .1);

        battle.Until(() => bearer.isUnitInMeleeFight);
        // This recreates a shield raised by arrows while its bearer is already in a melee. It must
        // still come down after the normal block time and not stay up for as long as the fight
        // lasts.
        bearer.isUnitShieldBlockState = bearer.isUnitShieldBlockRange = true;
        bearer.ReplaceShieldLastBlockedRangeAttackTime(0);
        battle.Until(() => !bearer.isUnitShieldBlockState, blockTime + .1f);
    }

    [Fact]
    public void A_ghost_walks_through_a_squad_to_the_monastery_and_falls_to_mages()
    {
        using var battle = new Scenario().Start();
        var swords = battle.Squad("swords", battle.Tile(0, 3));
        var ghost = battle.Spawn("incorporeal", battle.Tile(0, 1))[0];

        battle.Until(() => battle.Monastery().Damage() > 0);
        // Full health on both sides shows that the ghost reached the monastery without a fight,
        // although its way led past the swords.
        Assert.Equal(ghost.unitHealthMaximum.value, ghost.unitHealth.value);
        Assert.Equal(swords.unitHealthMaximum.value, swords.unitHealth.value);

        battle.Squad("mages", battle.Tile(2, 5));
        battle.Until(() => battle.Enemies.Length == 0);
    }

    [Fact]
    public void A_shaman_heals_the_wounded_around_it_and_does_not_dance_for_the_healthy()
    {
        using var battle = new Scenario().Start();
        var config = RootConfig.Instance.unitsBundleConfig.UnitEnemyShamanConfig;
        var far = battle.Spawn("catapult", battle.Tile(6, 0))[0];
        var near = battle.Spawn("shaman+golem", battle.Tile(1, 5));
        var (shaman, golem) = (near[0], near[1]);
        // The catapult is wounded but far away. The shaman must let a whole cooldown pass without
        // healing, which shows that distance counts and not just wounds.
        far.ReplaceUnitHealth(10);
        Assert.Empty(battle.Times(config.healCooldown + 1, () => shaman.isUnitShamanHealState));

        golem.ReplaceUnitHealth(10);
        // The shaman lacks a single point, so its final health shows that healing stops at the
        // maximum.
        shaman.ReplaceUnitHealth(config.hp - 1);
        battle.Until(() => shaman.isUnitShamanHealState, config.healCooldown);
        var healed = battle.Times(config.healDelay + config.healDuration + .1f, () => golem.hasUnitShamanEnemyHealedEvent);

        // The healed event must appear in exactly one frame, when the delay is over. Heals
        // repeated during the rest of the dance would add more entries.
        Assert.Equal(config.healDelay, Assert.Single(healed), .05);
        Assert.Equal([10, 10 + config.healHealth, config.hp], [far.unitHealth.value, golem.unitHealth.value, shaman.unitHealth.value]);
        Assert.False(shaman.isUnitShamanHealState || shaman.hasPlayAbilityAnimation);
    }

    [Fact]
    public void A_necromancer_raises_its_enemies_one_by_one_around_it_and_they_keep_the_wave_open()
    {
        using var battle = new Scenario();
        // Four summons spread over 2 seconds come every .5 seconds. The cooldown of 3 keeps a
        // second round out of the 2.5 seconds watched.
        var config = RootConfig.Instance.unitsBundleConfig.UnitEnemyNecromancerConfig;
        (config.enemySpawnCount, config.spawnDuration, config.spawnCooldown) = (4, 2, 3);
        battle.Start("yard", "necromancer").Until(() => battle.Enemies.Any(enemy => enemy.hasUnitNecromancerSummonAbilityDurationCounter));
        var necromancer = battle.Enemies[0];
        var places = new List<Vector3>();
        // Used as the condition for Times, this also collects the places as it goes. Dividing by
        // the radius turns each offset into a unit vector, so four summons give four quarter turns
        // around the necromancer.
        bool NoteSummons()
        {
            var summons = battle.All(UnitNecromancerEnemySpawnedEvent);
            places.AddRange(summons.Select(summon => (summon.unitNecromancerEnemySpawnedEvent.value - necromancer.Position) / config.spawnRadius));
            return summons.Length > 0;
        }

        // The first summon appears in the frame in which the wait above ended. Times looks only
        // after its next frame, so this one is noted separately: four places, but three times.
        NoteSummons();
        var times = battle.Times(2.5f, NoteSummons);

        Assert.Equal([.5, 1, 1.5], times.Select(time => Math.Round(time, 1)));
        Assert.Equal([Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitZ], places, (a, b) => Vector3.Distance(a, b) < .01f);
        necromancer.isRequestSelfUnitKill = true;
        // Three seconds after the necromancer's death the game must still be running, because the
        // summoned enemies live. Victory comes only when they are dead as well.
        Assert.True(battle.Run(3).Game.IsIn(AppStateMatcher.AppStateGame));
        foreach (var summoned in battle.Enemies) summoned.isRequestSelfUnitKill = true;
        battle.Game.Until(AppStateMatcher.AppStateVictory, 3);
    }

    [Fact]
    public void A_necromancer_on_a_ladder_raises_nobody_in_mid_air()
    {
        using var battle = new Scenario().Start("1M\n1\n0^\n0");
        var (above, below) = (battle.Tile(0, 2).Position.Y, battle.Tile(0, 0).Position.Y);
        var necromancer = battle.Spawn("necromancer", battle.Tile(0, 0))[0];
        // More than 3 above the lower tile, the necromancer is on the ladder, and the ready state
        // set next makes it summon there.
        battle.Until(() => necromancer.Position.Y > below + 3);
        necromancer.isUnitNecromancerSummonAbilityReadyState = true;
        battle.Until(() => battle.Enemies.Length == 3);
        // The first enemy is the necromancer itself and is skipped. The heights are compared
        // exactly, so a summoned enemy must stand on one of the two levels and not between them.
        Assert.All(battle.Enemies.Skip(1), summoned => Assert.True(summoned.Position.Y == above || summoned.Position.Y == below, $"{summoned.Position}"));
    }

    [Fact]
    public void A_necromancer_does_not_stop_on_its_ladder_for_a_squad_that_stands_too_high_for_its_shots()
    {
        // The spears stand on level 2 and the necromancer starts on level 0. Reaching the height
        // of tile (0, 1) within 15 seconds proves that it went on climbing; the toughened squad
        // stays alive as a reason to stop.
        using var battle = new Scenario().Start("2M\n2\n1^\n0^");
        battle.Squad("spears", battle.Tile(0, 2)).Toughened();
        var necromancer = battle.Spawn("necromancer", battle.Tile(0, 0))[0];
        battle.Until(() => necromancer.Position.Y >= battle.Tile(0, 1).Position.Y, 15);
    }

    [Fact]
    public void A_necromancer_stands_and_shoots_while_a_squad_is_in_range_and_then_walks_on()
    {
        // The delayed wave leaves time to place the spears before the necromancer arrives.
        using var battle = new Scenario { WaveDelay = 4 }.Start("yard", "necromancer");
        var spears = battle.Squad("spears", battle.Tile(0, 3)).Toughened();
        battle.Until(() => battle.Enemies.Any(enemy => enemy.isEnemyNecromancerRangeAttackState));
        var necromancer = battle.Enemies[0];
        var place = battle.Run(1).Enemies[0].Position;

        battle.Run(4);
        // The position must be exactly equal after 4 seconds, so even a small step between shots
        // fails. Once the squad is gone, the necromancer has to move more than 2 away from the
        // same place.
        Assert.Equal(place, necromancer.Position);
        Assert.True(spears.unitHealth.value < spears.unitHealthMaximum.value);

        battle.WipeOut(spears);
        battle.Until(() => Vector3.Distance(place, necromancer.Position) > 2, 5);
    }
}
