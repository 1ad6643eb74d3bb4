/*
 * Follows the sphere of a mage squad through charge, rise, fall and blast, and checks what becomes
 * of it when the charge is disturbed by death, promotion or a walk into a building. The hero
 * entity holds the sphere's effect and the charge state, while the thread that feeds it sits on
 * the view of each regular. Tests keep their own reference to the sphere, so they can still look
 * at it after the hero has let it go.
 */
using Engine;
using Game.Runtime.Features.GameFeatures;
using Game.Runtime.Features.GameFeatures.UnitMageFeature;
using static GameMatcher;

namespace Game.Tests.Features.Combat;

public sealed class MageTests : IDisposable
{
    readonly Scenario battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void The_sphere_swells_climbs_over_the_healthiest_enemy_follows_it_and_hits_everybody_there()
    {
        var hero = battle.Start().Post("mages");
        // Dummy runs frames, so a ready squad would start on the weak enemy before the strong one
        // exists.
        hero.isUnitMageRangeAttackReady = false;
        var weak = battle.Dummy(hero.East(-9), health: 100);
        var strong = battle.Dummy(hero.East(12), health: 500);
        var radius = hero.unitMageBlowRadius.value;
        // Both are placed around 15, where the strong enemy will be moved, and not around its
        // present 12. One is .1 within the blast radius, the other .1 beyond it.
        var inside = battle.Dummy(hero.East(15 + radius - .1f), health: 100);
        var outside = battle.Dummy(hero.East(15 - radius - .1f), health: 100);
        hero.isUnitMageRangeAttackReady = true;
        battle.Frames();
        var sphere = hero.unitMageProjectileVisualEffect.value;
        var thread = ThreadOf(battle.RegularsOf(hero)[0]);

        battle.Run(.4f);
        Assert.Equal((true, 0), (thread.IsLive, sphere.Transform.LocalScale.X));
        Assert.Equal(.3f, thread.ReadFloat("_Appear"), .03f);
        Assert.Equal(new(sphere.Transform.Position, 0), thread.ReadVector("_TargetPos"));
        // The sphere overshoots: from 0 it swells to 1.1 at about 1.73 and is back at 1 when the
        // charge ends.
        battle.Run(1.33f);
        Assert.Equal(1.1f, sphere.Transform.LocalScale.X, .03f);

        battle.Until(() => hero.isUnitPlayerMageProjectileChargeEndEvent, 1);
        Assert.Equal((false, 1), (thread.IsLive, sphere.Transform.LocalScale.X));
        Assert.Empty(battle.All(UnitMageChargeState));

        var start = sphere.Transform.Position;
        // The target moves after the launch, so the sphere arrives above it only if it follows.
        strong.transform.value.Position = hero.East(15);
        battle.Until(() => battle.All(UnitMageProjectileFallState).Length == 1, 3);
        Assert.Equal(strong.Position.X, sphere.Transform.Position.X, .1f);
        Assert.Equal(start.Y + hero.unitMageProjectileRiseHeight.value, sphere.Transform.Position.Y, .1f);

        battle.Until(() => !sphere.ActiveSelf, 2).Frames();
        Assert.Equal(strong.Position.Y, sphere.Transform.Position.Y, .1f);
        Assert.Equal([false, true, true, false], new[] { weak, strong, inside, outside }.Select(enemy => enemy.hasLastGetDamageTime));
        battle.Game.Until(() => !battle.Game.IsShown("mage-blast"), 2);
    }

    [Fact]
    public void A_charge_winds_down_when_the_squad_dies()
    {
        var hero = battle.Start().Post("mages");
        battle.Dummy(hero.East(12));
        battle.Until(() => hero is { hasUnitMageChargePercent: true, unitMageChargePercent.value: >= .6f }, 2);
        var sphere = hero.unitMageProjectileVisualEffect.value;
        var regulars = battle.RegularsOf(hero);
        // With the pool empty, one hit on each regular is enough to kill it, and the last death
        // takes the hero along.
        hero.ReplaceUnitHealth(0);
        foreach (var regular in regulars) battle.Hit(regular, 1);

        // The threads go out first; the sphere is still there after .25 and gone by .35.
        battle.Run(.25f);
        Assert.True(sphere.ActiveSelf);
        Assert.DoesNotContain(regulars, regular => ThreadOf(regular).IsLive);
        battle.Run(.1f);
        Assert.False(sphere.ActiveSelf);
        Assert.Empty(battle.All(UnitMageProjectile));
    }

    [Fact]
    public void Neither_a_promotion_nor_the_next_charge_shrinks_a_sphere()
    {
        // Without a delay the next charge begins while the first sphere is still in flight, which
        // is the moment when its size could be reset by mistake.
        Arena.Units.UnitPlayerMagesConfig.sphere.castDelay = 0;
        var hero = battle.Start().Post("mages");
        battle.Dummy(hero.East(15));
        battle.Run(.5f).Promote(hero);
        var sphere = hero.unitMageProjectileVisualEffect.value;

        battle.Until(() => hero.isUnitPlayerMageProjectileChargeEndEvent, 2).Frames(5);
        Assert.True(hero.isUnitMageChargeState);
        Assert.Equal(1, sphere.Transform.LocalScale.X);
    }

    [Fact]
    public void A_squad_that_goes_inside_in_mid_charge_leaves_no_sphere_behind_and_casts_again_afterwards()
    {
        var hero = battle.Start().Post("mages", battle.Tile(0, 5));
        battle.Hit(hero, 5);
        // Holding the attack back lets the squad set off for the monastery before any charge
        // begins.
        hero.isUnitMageRangeAttackReady = false;
        battle.Dummy(battle.Tile(2, 5).Position);
        battle.Contexts.game.CreateEntity().AddRequestSendUnitToBuilding(hero.id.value, battle.All(BuildingMonastery).Single().id.value);
        battle.Until(() => hero.hasUnitHeroTargetBuildingEnterance, 5);
        // A charge of 60 cannot end by itself within the 30 allowed below, so only going inside
        // can end it. The request is made by hand to start it on the way.
        hero.ReplaceUnitMageChargeTime(60);
        hero.ReplaceSelfRequestUnitMageChargeProjectile(battle.Enemies[0].id.value, battle.Enemies[0].Position);
        hero.isUnitMageRangeAttackReady = true;
        var sphere = battle.Frames().All(UnitMageProjectileVisualEffect).Single().unitMageProjectileVisualEffect.value;

        battle.Until(() => !hero.isUnit, 30).Frames();
        Assert.False(sphere.ActiveSelf);
        Assert.Empty(battle.All(UnitMageChargeState));
        // No order is given here: the squad has to come out and start a charge by itself.
        battle.Until(() => hero.isUnitPlayerMageProjectileChargeStartEvent, 20);
    }

    static ParticleSystem ThreadOf(GameEntity mage) => mage.sceneObject.value.GetComponent<UnitMageChargeProjectileView>()!._chargeThreadEffect;
}
