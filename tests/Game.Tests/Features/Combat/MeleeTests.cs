/*
 * Checks how squads and enemies find, hold and release each other at close range. A CombatPair
 * entity links a hero to an enemy, a FightPair entity says who fights whom, and the places around
 * a target are flags in an array on the target, with the index kept on the attacker. Tests put up
 * dummies where positions matter and spawn real enemies where movement matters, then run frames
 * and read these records. Changes to the shared configuration come before battle.Start.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures;
using static GameMatcher;

namespace Game.Tests.Features.Combat;

public sealed class MeleeTests : IDisposable
{
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Regulars_stand_ready_while_they_see_an_enemy_but_a_ghost_goes_unnoticed()
    {
        var hero = battle.Start().Post("spears");
        var regular = battle.RegularsOf(hero)[0];
        // The ghost stands nearer than the two swordsmen placed later, so distance is no reason
        // for overlooking it.
        battle.Dummy(regular.East(6), "incorporeal");
        battle.Frames();
        Assert.False(regular.isUnitAttackReadyState);

        // The farther one comes first, so the regular has to change over to the nearer one when
        // that appears.
        var far = battle.Dummy(regular.East(10));
        var near = battle.Dummy(regular.East(8));
        battle.Frames();
        Assert.Equal((true, near.id.value), (regular.isUnitAttackReadyState, regular.detectionTargetId.value));
        Assert.False(hero.hasDetectionTargetId);

        far.isRequestSelfUnitKill = near.isRequestSelfUnitKill = true;
        battle.Frames();
        Assert.False(regular.isUnitAttackReadyState || regular.hasDetectionTargetId);
    }

    [Fact]
    public void A_hero_links_enemies_beside_it_on_its_level_up_to_the_limit_and_lets_go_when_ordered_away()
    {
        Arena.Units.MaxUnitsInCombatLinkedBySquad = 3;
        var hero = battle.Start(Arena.Terraces).Post("spears", battle.Tile(3, 1));
        // Neither may be linked: the first is beside the hero but on the other level, the second
        // is on its level but two tiles away.
        battle.Dummy(battle.Tile(3, 2).Position);
        battle.Dummy(battle.Tile(1, 1).Position);
        battle.Frames(5);
        Assert.Empty(Linked());

        var diagonal = battle.Dummy(battle.Tile(4, 0).Position);
        var late = battle.Frames(5).Dummy(battle.Tile(2, 0).Position);
        battle.Frames(5);
        // One enemy can hold several links. The first to come takes all three, and the late one
        // gets them only when that enemy dies.
        Assert.Equal([diagonal.id.value, diagonal.id.value, diagonal.id.value], Linked());

        battle.Hit(diagonal, 1000);
        battle.Frames(5);
        Assert.Equal([late.id.value, late.id.value, late.id.value], Linked());

        battle.Order(hero, battle.Tile(0, 0));
        Assert.Empty(Linked());

        int[] Linked()
        {
            // The hero's counter and the pair entities are kept separately and have to agree
            // whenever links are read.
            Assert.Equal(hero.enemiesCountInCombat.value, battle.All(CombatPair).Length);
            return [.. battle.All(CombatPair).Select(pair => pair.combatPair.enemyId)];
        }
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void An_enemy_uses_up_the_links_of_a_squad_equally_fast_at_any_frame_rate(int framesPerSecond)
    {
        // The limit is set out of reach, as a full squad would stop the count.
        Arena.Units.MaxUnitsInCombatLinkedBySquad = 1000;
        var hero = battle.Start().Post("spears");
        battle.Dummy(battle.Tile(4, 3).Position);
        battle.Game.FrameTime = 1f / framesPerSecond;
        var before = hero.enemiesCountInCombat.value;
        // This is one second at any of the rates, in which about 60 links are made: 3 a frame at
        // 20 frames per second, and less than one every second frame at 144.
        battle.Frames(framesPerSecond);
        Assert.InRange(hero.enemiesCountInCombat.value - before, 59, 61);
    }

    [Fact]
    public void A_pause_uses_up_no_links()
    {
        var hero = battle.Start().Post("spears");
        battle.Dummy(battle.Tile(4, 3).Position);
        Game.Runtime.Core.Time.SetPause(true, Game.Runtime.Core.TimeType.Game);
        var before = hero.enemiesCountInCombat.value;
        // Unpaused, these 3 seconds would make about 180 links.
        battle.Run(3);
        Assert.InRange(hero.enemiesCountInCombat.value - before, 0, 1);
    }

    [Fact]
    public void Enemies_spread_over_the_regulars_and_around_each_and_leave_the_hero_alone()
    {
        // Harmless pikes and a large pool keep both sides alive, so no death frees a place during
        // the test.
        var spears = Arena.Units.UnitPlayerSpearsConfig;
        (spears.squadSize, spears.oneUnitHealth, spears.melee.damage) = (2, 10_000, 0);
        var hero = battle.Start().Post("spears");
        var enemies = battle.Spawn("sword*6", battle.Tile(4, 3));
        battle.Until(() => enemies.All(enemy => enemy.isUnitInMeleeFight), 5);

        foreach (var regular in battle.RegularsOf(hero))
        {
            // Six enemies on two regulars make three for each, and no two of them may share a
            // place.
            var attackers = enemies.Where(enemy => battle.TargetOf(enemy) == regular).ToArray();
            Assert.Equal(3, attackers.Length);
            Assert.Distinct(attackers.Select(enemy => enemy.enemyAttackOccupiedPositionIndex.value));
        }

        // Each of them gets to its slot and strikes from there.
        battle.Until(() => enemies.All(enemy => enemy.hasLastTargetId), 10);
        Assert.DoesNotContain(enemies, enemy => enemy.lastTargetId.value == hero.id.value);

        // The array and the index are read before the kill, because the test then looks at that
        // very place: it is free again and the other two stay taken.
        var slots = battle.TargetOf(enemies[0])!.enemyAttackOccupiedPositions.value;
        var slot = enemies[0].enemyAttackOccupiedPositionIndex.value;
        battle.Hit(enemies[0], 1000);
        Assert.Equal((false, 2), (slots[slot], slots.Count(isTaken => isTaken)));
    }

    [Fact]
    public void Whoever_finds_all_places_taken_gives_none_of_them_away()
    {
        var spears = Arena.Units.UnitPlayerSpearsConfig;
        (spears.squadSize, spears.oneUnitHealth, spears.melee.damage) = (1, 10_000, 0);
        battle.Start().Post("spears");
        var enemies = battle.Spawn("sword*5", battle.Tile(4, 3));
        foreach (var enemy in enemies) enemy.AddEnemyAttackOccupiedPositionIndex(0); // as an earlier fight leaves it
        battle.Until(() => enemies.All(enemy => enemy.isUnitInMeleeFight), 5);
        // One regular has four places, so the fifth enemy must end without an index. A leftover 0
        // would show up here as a second 0.
        Assert.Equal([0, 1, 2, 3], enemies.Where(enemy => enemy.hasEnemyAttackOccupiedPositionIndex)
            .Select(enemy => enemy.enemyAttackOccupiedPositionIndex.value).Order());
    }

    [Fact]
    public void Raiders_that_caught_a_hero_alone_turn_on_the_regulars_who_join_him()
    {
        // Regulars are killed one by one until the hero stands alone; hits on the hero himself
        // would not kill them.
        var hero = battle.Start().Post("spears");
        while (hero.unitSquadAliveUnitsCount.value > 0) battle.Hit(battle.RegularsOf(hero)[0], 1000);
        var raiders = battle.Spawn("wolf*2+golem", battle.Tile(4, 3));
        foreach (var raider in raiders) raider.ReplaceUnitHealth(10_000);
        battle.Until(() => raiders.All(raider => battle.TargetOf(raider) == hero), 5);

        // The promotion brings new regulars. The raiders must then move over to them and free the
        // places they held around the hero.
        battle.Promote(hero);
        battle.Until(() => battle.RegularsOf(hero).Length > 0, 5).Frames(2);
        Assert.All(raiders, raider => Assert.Contains(battle.TargetOf(raider), battle.RegularsOf(hero)));
        Assert.DoesNotContain(true, hero.enemyAttackOccupiedPositions.value);
        // The hero's health still falls, as blows on regulars come out of his pool.
        battle.Until(() => hero.unitHealth.value < hero.unitHealthMaximum.value, 5);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(1, false)]
    public void Between_two_squads_an_enemy_takes_on_the_melee_one_unless_the_archers_are_much_nearer(float toArchers, bool takesSpears)
    {
        var spears = battle.Start().Post("spears", battle.Tile(2, 3));
        var bows = battle.Post("bows");
        var enemy = battle.Dummy(bows.East(-toArchers));
        battle.Frames(2);
        // The enemy is let loose only after both squads stand, so it chooses between them in a
        // single frame.
        enemy.isUnitFightIgnore = false;
        battle.Frames();
        // The target may be a hero or a regular, so squads are compared by the hero's id.
        Assert.Equal((takesSpears ? spears : bows).id.value, battle.TargetOf(enemy)!.unitHeroId.value);
    }

    [Fact]
    public void An_enemy_lets_a_squad_go_that_runs_away_from_the_building()
    {
        // A golem without damage cannot kill the squad, so the fight ends only because the squad
        // leaves.
        Arena.Units.UnitEnemyGolemsConfig.melee.damage = 0;
        var hero = battle.Start().Post("swords", battle.Tile(2, 4));
        var golem = battle.Spawn("golem", battle.Tile(3, 3)).Single();
        battle.Until(() => golem.hasStrikeInProgress, 10).Order(hero, battle.Tile(6, 0));

        battle.Until(() => !golem.isUnitInMeleeFight, 6);
        // Letting go is not enough: the golem has to return to the siege.
        battle.Until(() => golem.isEnemySiegeState, 20);
    }

    [Fact]
    public void An_attacker_walks_straight_to_its_slot_at_arms_length_also_across_a_tiles_edge()
    {
        battle.Start().Post("spears");
        var golem = battle.Spawn("golem", battle.Tile(5, 2)).Single();
        battle.Until(() => golem.isUnitInMeleeFight, 10).Frames(2);
        var target = battle.TargetOf(golem)!;
        var slot = target.Position + golem.enemyAttackPositionOffset.value;

        // The time allowed is the straight way to the slot at the golem's own speed plus .5, so a
        // detour or a halt fails.
        battle.Until(() => golem.hasStrikeInProgress, Vector3.Distance(golem.Position, slot) / golem.flatMovementSpeed.value + .5f);
        var reach = GameFeaturesTool.GetMeleeAttackRange(golem, target);
        Assert.InRange(Vector3.Distance(golem.Position, target.Position), reach - .8f, reach);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_blow_lands_late_in_the_swing_and_not_at_all_if_the_striker_falls_before(bool falls)
    {
        var hero = battle.Start().Post("bows");
        hero.isUnitFightIgnore = true;
        var enemy = battle.Spawn("sword", battle.Tile(4, 3)).Single();
        battle.Until(() => enemy.hasStrikeInProgress, 10);
        // The blow falls at 70% of the swing. The test looks .05 before it, when health must be
        // untouched, and .05 after it; the striker is killed between the two.
        var blowAt = enemy.unitMeleeAttackDuration.value * .7f;

        battle.Run(blowAt - .05f);
        Assert.Equal(hero.unitHealthMaximum.value, hero.unitHealth.value);
        enemy.isRequestSelfUnitKill = falls;
        battle.Run(.1f);
        Assert.Equal(falls ? 0 : enemy.unitMeleeDamage.damageValue, hero.unitHealthMaximum.value - hero.unitHealth.value);
    }

    [Fact]
    public void An_area_hit_reaches_the_regulars_around_its_target_but_neither_hero_nor_friends()
    {
        var hero = battle.Start().Post("spears");
        var regulars = battle.RegularsOf(hero);
        var target = regulars[0];
        var golem = battle.Dummy(hero.East(12), "golem");
        battle.Dummy(target.East(-.5f));
        // The radius reaches .5 beyond the hero, and the dummy beside the target is within it too.
        // Both are thus spared because of who they are and not because they are too far away.
        golem.ReplaceUnitMeleeAreaAttackRadius(Vector3.Distance(target.Position, hero.Position) + .5f);

        // The hit is requested directly, as the golem stands too far off to strike. NextHitOn
        // stops before the resulting hits are served, while their requests can still be listed.
        battle.Contexts.game.CreateEntity().AddRequestCreateMeleeHit(golem.id.value, target.id.value, 1, DamageType.Pure, 0, 0, HitType.Area);
        battle.NextHitOn(target);

        // The first regular stands at a corner of the formation, the fifth at the side next to it.
        Assert.Equal([target.id.value, regulars[4].id.value], battle.All(RequestHit).Select(hit => hit.requestHit.targetId));
    }

    [Fact]
    public void A_pikeman_cannot_strike_who_stands_under_its_pike()
    {
        (Arena.Units.UnitPlayerSpearsConfig.squadSize, Arena.Units.UnitPlayerSpearsConfig.innerAttackRadius) = (1, .6f);
        var hero = battle.Start().Post("spears");
        // With the hero out of the fight, any damage comes from the one pikeman. The close dummy
        // at .3 is inside the inner radius of .6, the outer one at 1.5 is beyond it.
        hero.isUnitFightIgnore = true;
        var pikeman = battle.RegularsOf(hero).Single();
        var close = battle.Dummy(pikeman.East(-.3f));
        var outer = battle.Dummy(pikeman.East(-1.5f));
        battle.Run(3);
        Assert.Equal((false, true), (close.hasLastGetDamageTime, outer.hasLastGetDamageTime));
    }

    [Fact]
    public void An_archer_among_pikemen_finds_no_place_where_nobody_strikes_him()
    {
        var hero = battle.Start().Post("spears");
        var regulars = battle.RegularsOf(hero);
        // This picks the regular whose nearest comrade is farthest away. The archer goes .4
        // outside him, on the side turned away from the hero, where help from others is least
        // likely.
        var loneliest = regulars.MaxBy(regular => regulars.Where(other => other != regular).Min(other => Vector3.Distance(other.Position, regular.Position)))!;
        battle.NextHitOn(battle.Dummy(loneliest.Position + Vector3.Normalize(loneliest.Position - hero.Position) * .4f, "bow"));
    }

    [Fact]
    public void Swordsmen_share_out_the_enemies_hold_one_duel_each_and_come_home_afterwards()
    {
        Arena.Units.UnitPlayerSwordsConfig.squadSize = 6;
        var hero = battle.Start().Post("swords");
        hero.ReplaceUnitHealth(100_000);
        // The hero fights too, so seven swordsmen meet seven enemies.
        GameEntity[] squad = [hero, .. battle.RegularsOf(hero)];
        var enemies = battle.Spawn("sword*7", battle.Tile(4, 3));
        battle.Until(() => enemies.All(enemy => enemy.isUnitInMeleeFight), 5).Run(1);
        // Members without a target give null, which OfType drops before the different targets are
        // counted.
        Assert.True(squad.Select(battle.TargetOf).OfType<GameEntity>().Distinct().Count() >= 4);

        var hasSpread = false;
        // Spreading out and a second duel may last only a few frames, so both are watched at the
        // end of each frame.
        battle.Game.FrameEnded += () =>
        {
            hasSpread |= battle.All(PositionInCombat).Length > 0;
            Assert.Distinct(battle.All(FightPair).Select(pair => pair.fightPair.sourceUnitId));
        };
        // The extra 2.5 is for the walk back; a regular's home is the centre of the tile plus its
        // own offset in the squad.
        battle.Until(() => battle.Enemies.Length == 0, 40).Run(2.5f);

        Assert.True(hasSpread);
        Assert.Empty(battle.All(FightPair).Concat(battle.All(CombatPair)).Concat(battle.All(UnitAlive, UnitInMeleeFight)));
        Assert.All(battle.RegularsOf(hero), regular => Assert.InRange(
            Vector3.Distance(regular.Position, battle.Tile(3, 3).Position + regular.positionInSquad.value), 0, 1));
    }

    [Fact]
    public void A_swordsman_steps_back_while_it_reloads_and_a_hero_never_leaves_its_tile()
    {
        Arena.Units.UnitPlayerSwordsConfig.squadSize = 1;
        var hero = battle.Start().Post("swords");
        var (regular, home) = (battle.RegularsOf(hero).Single(), hero.Position);
        var enemy = battle.Dummy(hero.East(6));
        var reach = GameFeaturesTool.GetMeleeAttackRange(regular, enemy);

        // The look comes .1 before the reload ends, when the regular must be out of reach but no
        // farther than half as much again. It must then strike within 1.
        battle.Until(() => regular.hasStrikeReloadInProgressTime, 5).Run(regular.unitMeleeAttackReloadTime.value - .1f);
        Assert.InRange(Vector3.Distance(regular.Position, enemy.Position), reach, reach * 1.5f);
        battle.Until(() => regular.hasStrikeInProgress, 1);
        // The hero does step towards the enemy, by at least 1, but stops at 2.7 although the enemy
        // is 6 away.
        Assert.InRange(Vector3.Distance(hero.Position, home), 1, 2.7f);
    }

    [Fact]
    public void Nothing_of_a_fight_outlives_its_battle()
    {
        battle.Start();
        battle.Post("swords");
        battle.Post("bows", battle.Tile(2, 3));
        var mages = battle.Post("mages", battle.Tile(2, 2));
        // More health keeps the enemies alive until a charge, a blow and an arrow are under way at
        // the same time, which the next line waits for.
        foreach (var enemy in battle.Spawn("sword*4", battle.Tile(4, 3))) enemy.ReplaceUnitHealth(1000);
        battle.Until(() => mages.isUnitMageChargeState && battle.All(MeleeHit).Length > 0 && battle.All(ProjectileData).Length > 0);
        // The sphere is fetched now, because the second Start ends the battle it belongs to.
        var sphere = mages.unitMageProjectileVisualEffect.value;

        battle.Start();
        Assert.Empty(battle.Contexts.game.AnyOf(CombatPair, FightPair, MeleeHit, ProjectileData, UnitMageProjectile));
        Assert.False(sphere.Exists());
        // Arrow entities may still be there in the new battle, but their scene objects must be
        // switched off.
        Assert.All(battle.All(GameMatcher.Projectile), arrow => Assert.False(arrow.sceneObject.value.ActiveSelf));
    }
}
