/*
 * Checks what a hit does to health, to the death of units and to what the player sees of it. Most
 * tests strike a Dummy, which has 1000 health unless told otherwise, through Arena.Hit, which also
 * runs the frame that serves the hit, so results can be read directly afterwards. Squads differ
 * from enemies: the hero holds one pool of health for all, and hits on regulars are taken from it.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.HealthFeature;

namespace Game.Tests.Features.Combat;

public sealed class HealthTests : IDisposable
{
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void A_hit_that_fails_is_dealt_once_and_the_battle_goes_on()
    {
        var enemy = battle.Start().Dummy(battle.Tile(5, 5).East(0));
        // Without the collider, serving the hit throws. The health is taken off all the same, and
        // a request left behind would take another 100 in the frames that follow, so 900 proves a
        // single hit.
        enemy.RemoveHitBoxCollider();

        Assert.Throws<Ecs.EcsException>(() => battle.Hit(enemy, 100));
        battle.Frames(5);

        Assert.Equal(900, enemy.unitHealth.value);
    }

    [Fact]
    public void A_squad_loses_its_pool_band_by_band_and_one_regular_for_each()
    {
        // The pool is 300: 100 for the hero and 100 for each of two regulars. A hit takes no more
        // than the rest of the current band of 100, so 300 - 80 = 220, and the next 80 stops at
        // 200 and kills the regular. Striking the dead one again changes nothing.
        var swords = Arena.Units.UnitPlayerSwordsConfig;
        (swords.oneUnitHealth, swords.heroHealthMultiplier, swords.squadSize) = (100, 1, 2);
        var hero = battle.Start().Post("swords");
        var (first, last) = (battle.RegularsOf(hero)[0], battle.RegularsOf(hero)[1]);

        Assert.Equal((220, 2), Hit(first, 80));
        Assert.Equal((200, 1), Hit(first, 80));
        Assert.True(first is { isUnitDead: true, isUnitPlayerSwordsmanDeathEvent: true });
        Assert.DoesNotContain(first.id.value, hero.unitSquadIds.value);
        Assert.Equal((200, 1), Hit(first, 80));

        // Hits on the hero kill nobody, even when they empty the pool.
        Assert.Equal((100, 1), Hit(hero, 1000));
        Assert.Equal((0, 1), Hit(hero, 1000));
        Assert.True(hero.isUnitAlive);
        // With the pool at 0, even a hit without damage kills the last regular, and the hero dies
        // with him.
        Assert.Equal((0, 0), Hit(last, 0));
        Assert.True(hero is { isUnitAlive: false, isUnitDeadEvent: true });

        (float, int) Hit(GameEntity unit, float damage)
        {
            battle.Hit(unit, damage);
            return (hero.unitHealth.value, hero.unitSquadAliveUnitsCount.value);
        }
    }

    [Fact]
    public void Resistance_takes_its_share_of_its_own_kind_of_damage_and_never_adds_any()
    {
        var enemy = battle.Start().Dummy(battle.Tile(5, 5).East(0));
        // Physical .3 leaves 70 of 100, the magical .5 leaves 50, and pure damage ignores both.
        // Shares outside 0 to 1 are cut off: 1.2 does not heal, and -.5 takes 100, not 150.
        foreach (var (type, physical, lost) in new[]
        {
            (DamageType.Physical, .3f, 70f), (DamageType.Magical, .3f, 50), (DamageType.Pure, .3f, 100),
            (DamageType.Physical, 1.2f, 0), (DamageType.Physical, -.5f, 100),
        })
        {
            enemy.ReplaceUnitHealth(1000);
            enemy.ReplaceUnitDamageResistPhysical(physical);
            enemy.ReplaceUnitDamageResistMagical(.5f);
            battle.Hit(enemy, 100, type);
            Assert.Equal(lost, 1000 - enemy.unitHealth.value, .01f);
            // The hit event comes even when nothing is lost, but the damage event needs a real
            // loss.
            Assert.Equal((true, lost > 0), (enemy.hasUnitGetHitEvent, enemy.isUnitEnemySwordsmanGetDamageEvent));
        }
    }

    [Fact]
    public void The_dead_stay_down_and_lie_for_their_time_which_stands_in_a_pause()
    {
        var enemy = battle.Start().Dummy(battle.Tile(5, 5).East(0));
        var body = enemy.sceneObject.value;
        enemy.isRequestSelfUnitKill = true;
        battle.Frames();
        Assert.True(enemy.isUnitDeadEvent);

        // Giving health back must not revive a unit that is already dead.
        enemy.ReplaceUnitHealth(10);
        // Time stops .1 short of the removal. The paused second would carry it far beyond if it
        // counted, and the last .2 then passes the limit.
        battle.Run(RootConfig.Instance.gameSettings.UnitDelayBeforeBodyRemoved - .1f);
        Time.SetPause(true, TimeType.Game);
        battle.Run(1);
        Assert.True(enemy is { isUnitAlive: false, isUnitDead: true });

        Time.SetPause(false, TimeType.Game);
        battle.Run(.2f);
        Assert.False(body.Exists());
    }

    [Fact]
    public void A_highlight_is_not_lengthened_by_more_hits_and_never_stays_on_the_figure()
    {
        Arena.Units.DamageHighlightTime = .09f;
        var enemy = battle.Start().Dummy(battle.Tile(5, 5).East(0));
        var figure = enemy.skeletonAnimation.value;

        // The critical hit comes in the middle of the plain highlight, or in the very frame in which that ends.
        foreach (var plainFrames in (int[])[3, 6])
        {
            for (var i = 0; i < plainFrames; i++) battle.Hit(enemy, 1);
            Assert.Equal((1, 0), Shown());
            battle.Hit(enemy, 1, isCritical: true);
            Assert.Equal((0, 1), Shown());
            // The critical highlight must run out although three of these five hits are critical
            // too; a restart by any of them would leave it showing.
            for (var i = 0; i < 5; i++) battle.Hit(enemy, 1, isCritical: i % 2 == 0);
            battle.Frames();
            Assert.Equal((0, 0), Shown());
        }

        (float, float) Shown() => (figure.ReadFloat("_Highlight_As_Damaged"), figure.ReadFloat("_Highlight_As_Crit_Damaged"));
    }

    [Fact]
    public void The_health_bar_shows_only_between_full_and_dead()
    {
        var enemy = battle.Start().Dummy(battle.Tile(5, 5).East(0), health: 100);
        var bar = enemy.sceneObject.value.GetComponentInChildren<HealthHUD>()!;
        var canvas = bar.GetComponent<Canvas>()!;
        battle.Frames();
        Assert.False(canvas.Enabled);

        battle.Hit(enemy, 75);
        Assert.Equal((true, .25f), (canvas.Enabled, bar._progress1.FillAmount));
        Assert.True(Maths.Angle(bar.Transform.Forward, canvas.WorldCamera!.Transform.Forward) < 1);

        // Only 25 health is left, so this hit kills and the bar goes.
        battle.Hit(enemy, 75);
        Assert.False(canvas.Enabled);
    }
}
