/*
 * Follows projectiles from the request that creates them to a hit, a miss or their return to the
 * pool, and checks where archers on both sides stand and whom they shoot at. Some tests let posted
 * units shoot by themselves. Others hold the squad back with isUnitFightIgnore and create a single
 * arrow through Shoot, which settles beforehand whether it is to hit. Each test case has its own
 * Scenario, and it must be started before units are placed in it.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Combat;

public sealed class ShootingTests : IDisposable
{
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void A_volley_leaves_arrow_by_arrow_and_later_volleys_reuse_them()
    {
        // Each arrow has to hit, or the exact sum of damage checked at the end would depend on
        // chance.
        Arena.Units.UnitPlayerBowsConfig.range.shootingAccuracy = 1;
        var hero = battle.Start().Post("bows");
        var enemy = battle.Dummy(hero.East(15));
        // The hero shoots along with his regulars, hence one more than the squad size.
        var archers = hero.unitSquadSize.value + 1;
        List<long> releases = [];
        // Adds the current frame number once for each archer releasing in that frame. The list is
        // therefore in order of time, and the first run of as many entries as there are archers is
        // the first volley.
        battle.Game.FrameEnded += () => releases.AddRange(battle.All(UnitPlayerArcherAttackEndEvent).Select(_ => Clock.Frame));

        // The extra second gives the last arrows time to land before the damage is added up.
        battle.Until(() => releases.Count == archers * 3).Run(1);
        // More than half as many frames as archers must be involved: 9 archers would need at least
        // 5 different frames.
        Assert.True(releases.Take(archers).Distinct().Count() > archers / 2);
        // Compares the last arrow of the first volley with the first of the second. At 60 frames a
        // second, a reload time of 2 seconds would ask for a gap of 120 frames.
        Assert.True(releases[archers] - releases[archers - 1] >= hero.unitRangeAttackReloadTime.value * 60);
        Assert.Equal(1000 - archers * 3 * hero.unitRangeDamage.damageValue, enemy.unitHealth.value);
        // After three volleys there are only as many projectile entities as one volley needs, so
        // the later ones took theirs from the pool.
        Assert.Equal(archers, battle.All(GameMatcher.Projectile).Length);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(.1f)]
    public void An_arrow_that_is_to_hit_follows_its_target_over_a_ledge_at_any_frame_rate(float frameTime)
    {
        var hero = battle.Start(Arena.Terraces).Post("bows", battle.Tile(3, 1));
        // Keeps the squad from shooting on its own, since Shoot expects its arrow to be the only
        // one.
        hero.isUnitFightIgnore = true;
        var enemy = battle.Dummy(battle.Tile(3, 3).Position);
        battle.Game.FrameTime = frameTime;
        var arrow = Shoot(hero, enemy, isToHit: true);
        // Makes sure that the ledge really is in the way and the arc raised over it; otherwise the
        // flight below would prove nothing about ledges.
        Assert.True(arrow.isBlockedByEnvironment && arrow.maxHeight.value >= 11.7f);

        // The target jumps 4 to the east after the release. The hit must lie within its collider
        // at the new place, which an arrow flying to its first end point would not reach.
        enemy.transform.value.Position = enemy.East(4);
        battle.NextHitOn(enemy);
        var spot = battle.All(UnitPlayerArcherArrowHitEvent).Single().unitPlayerArcherArrowHitEvent.position;
        Assert.True(enemy.hitBoxCollider.value.Bounds.Contains(spot));
    }

    [Fact]
    public void An_arrow_that_never_arrives_is_taken_back_after_ten_seconds()
    {
        var hero = battle.Start().Post("bows");
        hero.isUnitFightIgnore = true;
        var arrow = Shoot(hero, battle.Dummy(hero.East(15)), isToHit: true);
        // At this speed the arrow cannot cover the distance of 15 during the test, so only the
        // time limit can end its flight.
        arrow.ReplaceProjectileSpeed(.01f);
        battle.Run(9.9f);
        Assert.False(arrow.isPooled);
        // 9.9 and then 10.1 seconds enclose the limit of ten from both sides.
        battle.Run(.2f);
        Assert.True(arrow.isPooled);
    }

    [Fact]
    public void A_stray_arrow_hits_whoever_is_in_its_way_or_else_the_ground_and_passes_nothing_on_to_the_next()
    {
        var hero = battle.Start().Post("bows");
        hero.isUnitFightIgnore = true;
        var target = battle.Dummy(hero.East(15));
        var missed = Shoot(hero, target, isToHit: false, isCritical: true);
        // The target is moved to the other side once the arrow is on its way, so that nobody
        // stands where it comes down. It must land on the ground within about 1 of the old spot.
        target.transform.value.Position = hero.East(-15);
        battle.Until(() => battle.All(UnitPlayerArcherArrowMissEvent).Length == 1, 2);
        var spot = battle.All(UnitPlayerArcherArrowMissEvent)[0].unitPlayerArcherArrowMissEvent.position;
        Assert.Equal(hero.Position.Y, spot.Y, .01f);
        Assert.InRange(Vector3.Distance(spot, hero.East(15)), 0, 1.01f);

        var bystander = battle.Dummy(hero.East(-13), "golem");
        // The same entity comes back from the pool. It was critical the first time and is not now,
        // so a flag left over would show in the next hit. The golem at -13 stands before the
        // target at -15 and must take the arrow.
        Assert.Same(missed, Shoot(hero, target, isToHit: true));
        Assert.False(battle.NextHitOn(bystander).isHitCritical);
        battle.Run(1);
        Assert.False(target.hasLastGetDamageTime);
    }

    [Theory]
    [InlineData(3, 2, 0, -3.5f, true)]
    [InlineData(3, 2, 0, 0, true)]
    [InlineData(4, 1, 3.5f, 0, false)]
    public void A_missed_arrow_comes_down_to_the_ground_or_the_sea_not_to_a_stop_in_the_air(int x, int z, float overX, float overZ, bool isOverLand)
    {
        var hero = battle.Start(Arena.Terraces).Post("bows", battle.Tile(1, 3));
        hero.isUnitFightIgnore = true;
        var target = battle.Dummy(battle.Tile(x, z).Position);
        var arrow = Shoot(hero, target, isToHit: true);
        // Its target falls, and takes it along to where it would have been hit.
        arrow.isHitConfirm = false;
        // The end point lies 1.5 above the target's position, in mid-air, so the arrow has to go
        // on downwards after reaching it.
        arrow.endPosition.value = target.Position + new Vector3(overX, 1.5f, overZ);
        battle.Hit(target, 1e5f);

        battle.Until(() => arrow.isPooled, 3);
        var ground = isOverLand ? GameFeaturesTool.GetGroundHeight(arrow.Position)!.Value : -40;
        // Over land the arrow must end on the ground to within .01. Over the sea anything from -60
        // to -20 will do, and no miss event is expected.
        Assert.Equal(ground, arrow.Position.Y, isOverLand ? .01f : 20);
        Assert.Equal(isOverLand ? 1 : 0, battle.All(UnitPlayerArcherArrowMissEvent).Length);
    }

    [Theory]
    [InlineData(1 / 144f)]
    [InlineData(.1f)]
    public void An_arrow_hits_the_first_in_its_way_however_far_a_frame_carries_it(float frameTime)
    {
        // Without an arc the shot is flat, which puts the golem at 9 in the way to the one at 15.
        Arena.Units.ProjectileMaxHeight = 0;
        var hero = battle.Start().Post("bows");
        hero.isUnitFightIgnore = true;
        var (target, first) = (battle.Dummy(hero.East(15), "golem"), battle.Dummy(hero.East(9), "golem"));
        battle.Game.FrameTime = frameTime;
        // At a speed of 150 a frame of .1 seconds carries the arrow 15, the whole way to the
        // target at once, while a frame of 1/144 carries it about 1. The nearer golem must be hit
        // in both cases, so checking only the position at the end of a frame would not do.
        Shoot(hero, target, isToHit: true).ReplaceProjectileSpeed(150);
        battle.NextHitOn(first);
        battle.Run(1);
        Assert.False(target.hasLastGetDamageTime);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bolt_flies_straight_at_its_speed_and_vanishes_unheard_if_its_target_is_gone(bool isTargetThere)
    {
        var hero = battle.Start().Post("spears");
        var necromancer = battle.Dummy(hero.East(12), "necromancer");
        var bolt = battle.Until(() => battle.All(ProjectileLinearBullet).Length == 1, 3).All(ProjectileLinearBullet)[0];
        var target = battle.RegularsOf(hero).Single(regular => regular.id.value == bolt.projectileData.targetId);
        var (start, end) = (bolt.Position, bolt.endPosition.value);

        battle.Run(.25f);
        // The bolt should have moved in a straight line by velocity times a quarter of a second,
        // measured from where it was first seen.
        var expected = Maths.MoveTowards(start, end, necromancer.unitNecromancerProjectileVelocity.value * .25f);
        Assert.InRange(Vector3.Distance(expected, bolt.Position), 0, .1f);

        // The hero and the other regulars are sent away, so that only the chosen target can take
        // the bolt.
        foreach (var bystander in battle.RegularsOf(hero).Append(hero).Except([target])) bystander.aiSimpleNavigator.value.Teleport(battle.Tile(0, 0).Position);
        while (!isTargetThere && target.isUnitAlive) battle.Hit(target, 1000);
        // Read after the target may have been killed, so that its death does not count as damage
        // done by the bolt.
        var health = hero.unitHealth.value;
        battle.Until(() => bolt.isPooled, 3);
        Assert.Empty(battle.All(UnitEnemyArcherArrowMissEvent));
        Assert.Equal(isTargetThere ? necromancer.unitRangeDamage.damageValue : 0, health - battle.Frames().Heroes[0].unitHealth.value, .01f);
    }

    [Fact]
    public void Archers_do_not_shoot_through_high_ground()
    {
        // The two tiles of height 1 are to lie between the hero at (0, 0) and the dummy near (3,
        // 0), which takes the last row of the map as z = 0.
        battle.Start("""
            0M 0  0  0  0
            0  0v 0  0  0
            0  1  1  0  0
            """);
        var hero = battle.Post("bows", battle.Tile(0, 0));
        battle.Dummy(battle.Tile(3, 0).East(-1));
        battle.Run(2);
        Assert.Empty(battle.All(GameMatcher.Projectile));

        // The counter-check: a dummy with no high ground before it is hit, so the silence until
        // now was not due to an archer unable to shoot.
        battle.NextHitOn(battle.Dummy(battle.Tile(0, 1).Position));
    }

    [Fact]
    public void Enemy_archers_stop_spread_out_and_aim_at_regulars_not_at_their_hero()
    {
        var hero = battle.Start().Post("spears");
        var archers = battle.Spawn("bow*2", battle.Tile(5, 3));
        // The two start .3 apart, so a final distance of at least 1.2 shows that they made room
        // for each other.
        archers[0].aiSimpleNavigator.value.Teleport(hero.East(12));
        archers[1].aiSimpleNavigator.value.Teleport(hero.East(12.3f));
        battle.Until(() => archers.All(archer => archer.hasLastTargetId), 5).Run(1.5f);

        Assert.All(archers, archer => Assert.Contains(archer.lastTargetId.value, battle.RegularsOf(hero).Select(regular => regular.id.value)));
        Assert.InRange(Vector3.Distance(archers[0].Position, archers[1].Position), 1.2f, 2.5f);
        battle.Until(() => hero.hasLastGetDamageTime, 10);
    }

    /// <summary>
    /// The distances lie on both sides of a limit of about 4. A null step means that no move may be
    /// requested at all.
    /// </summary>
    [Theory]
    [InlineData(3.9f, .55f)]
    [InlineData(4.1f, null)]
    public void An_enemy_archer_in_combat_backs_away_from_a_near_swordsman(float distance, float? step)
    {
        // The archer is placed to the east, so the easternmost swordsman is taken; any other would
        // have a nearer comrade in between and falsify the distance.
        var swordsman = battle.RegularsOf(battle.Start().Post("swords")).MaxBy(static regular => regular.Position.X)!;
        var archer = battle.Dummy(swordsman.East(distance), "bow");
        archer.isEnemyCombatState = true;
        // A destination left from earlier would be mistaken for one requested by the system, which
        // is run here alone and just once.
        if (archer.hasRequestAiSetDestination) archer.RemoveRequestAiSetDestination();

        new Runtime.Features.GameFeatures.UnitArcherFeature.EnemyUnitsRunAwayFromSwordsmanSystem(battle.Contexts).Execute();
        Assert.Equal(step != null, archer.hasRequestAiSetDestination);
        if (step != null) Assert.InRange(Vector3.Distance(archer.East(step.Value), archer.requestAiSetDestination.value), 0, .01f);
    }

    [Fact]
    public void A_siege_shell_lands_on_its_building_though_the_thrower_has_died()
    {
        var thrower = battle.Start().Dummy(battle.Tile(2, 5).Position);
        var monastery = battle.All(BuildingMonastery).Single();
        var health = monastery.buildingHealthCurrent.value;
        battle.Contexts.game.CreateEntity().AddRequestCreateEnemySiegeProjectile(thrower.id.value, monastery.id.value);
        // The frame turns the first request into a shell before the thrower dies. The second
        // request comes after his death and must produce none, so exactly one shell and one loss
        // of health are expected.
        battle.Frames().Hit(thrower, 1000);
        battle.Contexts.game.CreateEntity().AddRequestCreateEnemySiegeProjectile(thrower.id.value, monastery.id.value);

        battle.Until(() => battle.All(EnemySiegeProjectileHitEvent).Length == 1, 3).Frames();
        var shell = Assert.Single(battle.All(EnemySiegeProjectile));
        Assert.InRange(Vector3.Distance(shell.Position, monastery.enemySiegeProjectileTargetPoint.value.Position), 0, 1.01f);
        Assert.Equal(health - thrower.unitBuildingDamage.value, monastery.buildingHealthCurrent.value);
    }

    /// <summary>
    /// Files the request that an archer would otherwise make, with a damage of 10, and plays one
    /// frame to turn it into an arrow. Single throws if another projectile is in flight, so callers
    /// hold the squad back first.
    /// </summary>
    GameEntity Shoot(GameEntity archer, GameEntity target, bool isToHit, bool isCritical = false)
    {
        var request = battle.Contexts.game.CreateEntity();
        request.AddRequestCreateProjectile(archer.metaId.value, archer.id.value, target.id.value, 10, DamageType.Physical, 0, 1, 1);
        request.isUnitPlayer = true;
        request.isHitConfirm = isToHit;
        request.isHitCritical = isCritical;
        return battle.Frames().All(ProjectileData).Single();
    }
}
