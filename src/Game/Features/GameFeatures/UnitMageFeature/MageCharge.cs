/*
 * Runs a mage hero's ranged attack from the choice of a target to the end of the reload. The
 * detecting system puts a charge request on the hero; serving it gives the hero a sphere and a
 * counter, and marks the squad's mages as charging. When the counter runs out, a shoot request
 * turns the sphere into a projectile and starts the reload, which ends by making the hero ready
 * again. Death or shelter breaks the charge off before the shot. Squad members are found by
 * unitHeroId, which must hold the hero's own id on the hero too.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

// The hero goes round: ready, charging, reloading. Its regulars only follow.

/// <summary>A ready hero that stands picks the healthiest enemy in its radius, at whatever height; of equals the nearest.</summary>
public sealed class UnitMageDetectEnemySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitHero, UnitAlive, UnitMage, Idle, UnitMageRangeAttackReady);
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;

    public void Execute()
    {
        foreach (var hero in heroes)
            if (!hero.isUnitMageChargeState && ChooseTarget(hero) is { } enemy) hero.ReplaceSelfRequestUnitMageChargeProjectile(enemy.id.value, enemy.Position);
    }

    GameEntity? ChooseTarget(GameEntity hero)
    {
        var radius = hero.unitRangeAttackRadius.value;
        GameEntity? chosen = null;
        var best = (Health: float.MinValue, Nearness: 0f);
        foreach (var enemy in enemies)
        {
            var distance = GameTools.GetSqrDistanceXZ(hero.Position, enemy.Position);
            // Tuples compare health first and the negated squared distance next. Of two enemies
            // with 50 health at squared distances 4 and 9, -4 beats -9; one with 60 at 16 beats
            // both.
            var rank = (enemy.unitHealth.value, -distance);
            if (distance < radius * radius && rank.CompareTo(best) > 0) (chosen, best) = (enemy, rank);
        }
        return chosen;
    }
}

public sealed class UnitMageStartChargingProjectileSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, SelfRequestUnitMageChargeProjectile, Unit, UnitHero, UnitMage, UnitAlive)
{
    readonly BattleObjectPool spheres = new(contexts.game);
    readonly IGroup<GameEntity> mages = contexts.game.AllOf(Unit, UnitPlayer, UnitMage, UnitAlive);

    protected override void Serve(GameEntity hero)
    {
        var chargeTime = hero.unitMageChargeTime.value;
        // The content check insists on a shot point.
        var start = hero.hasShotPoints ? hero.shotPoints.values[0].Position : hero.Position;
        // Its entity becomes the projectile at the shot.
        var sphere = spheres.TakeLinked(hero.unitMageProjectilePrefab.value, start).sceneObject.value;

        hero.ReplaceUnitMageTargetId(hero.selfRequestUnitMageChargeProjectile.targetId);
        hero.ReplaceUnitMageTargetPosition(hero.selfRequestUnitMageChargeProjectile.targetPosition);
        // HeadStart is taken off the count, but the percentage is reckoned over the whole charge
        // time: of 2 seconds with a head start of 0.1, 1.9 are left.
        hero.ReplaceUnitMageChargeTimeCounter(chargeTime - hero.HeadStart);
        hero.ReplaceUnitMageProjectileStartPosition(start);
        hero.AddUnitMageProjectileVisualEffect(sphere);
        hero.isIdle = false;
        hero.isUnitPlayerMageProjectileChargeStartEvent = true;

        // The hero has to be among these mages: its UnitMageChargeState is set by this loop, and
        // without that state UnitMageChargingProjectileSystem would not count down.
        foreach (var mage in mages)
        {
            if (mage.unitHeroId.value != hero.id.value) continue;
            // Passes on the sphere's full scale, so it must come before the scale is set to zero
            // below.
            mage.ReplaceUnitMageStartChargingProjectileView(chargeTime, start, sphere.Transform.LocalScale.X, sphere);
            mage.isUnitMageChargeState = true;
            mage.isUnitAttackStartEvent = true;
        }
        // The hero's view lets it grow.
        sphere.Transform.LocalScale = Vector3.Zero;
    }
}

public sealed class UnitMageChargingProjectileSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitHero, UnitAlive, UnitMageChargeState, UnitMageChargeTimeCounter);
    readonly IGroup<GameEntity> mages = contexts.game.AllOf(Unit, UnitPlayer, UnitMage, UnitAlive);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            hero.isSelfRequestUnitMageShootProjectile = Countdown.RunsOut(ref hero.unitMageChargeTimeCounter.value);
            // With 0.5 of 2 seconds left this is 0.75. The clamp holds it at 1 if the counter ends
            // below zero.
            var percent = Maths.Clamp01(1 - hero.unitMageChargeTimeCounter.value / hero.unitMageChargeTime.value);
            foreach (var mage in mages)
                if (mage.unitHeroId.value == hero.id.value) mage.ReplaceUnitMageChargePercent(percent);
        }
    }
}

/// <summary>The charge of a hero that has died runs back to nothing. That of a hero that has gone into a building is dropped at once.</summary>
public sealed class UnitMageCancelChargingProjectileSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>In which a full charge runs back.</summary>
    const float WindDownSeconds = 0.5f;

    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitHero, UnitDead, UnitMageChargeState, UnitMageChargeTimeCounter);
    /// <summary>
    /// A hero inside has lost Unit, so the countdown and the shot, which both ask for Unit, no
    /// longer reach it.
    /// </summary>
    readonly IGroup<GameEntity> sheltered = contexts.game.GetGroup(AllOf(UnitHero, UnitInBuilding, UnitMageChargeState).NoneOf(Unit));
    readonly IGroup<GameEntity> deadMages = contexts.game.AllOf(Unit, UnitMage, UnitDead);
    /// <summary>
    /// Does not ask for Unit, so that EndChargeOf finds the hero inside a building as well.
    /// </summary>
    readonly IGroup<GameEntity> charging = contexts.game.AllOf(UnitMageChargeState, UnitAlive);

    public void Execute()
    {
        foreach (var hero in dead) WindDown(hero);
        foreach (var hero in sheltered)
        {
            hero.TakeSphere().Destroy();
            // Clearing the charge state also takes the hero out of `sheltered`, so the next run
            // does not ask for a sphere that is gone.
            charging.EndChargeOf(hero);
        }
    }

    void WindDown(GameEntity hero)
    {
        ref var counter = ref hero.unitMageChargeTimeCounter.value;
        // On the death event the time left to charge becomes time to run back, in proportion to
        // the charge reached. With 0.5 of 2 seconds left, 0.75 is reached, which gives 0.375
        // seconds; divided by WindDownSeconds that is 0.75 again, so the percentage does not jump.
        // The event must last for one run only, or the counter would be converted twice.
        if (hero.isUnitDeadEvent) counter = (1 - counter / hero.unitMageChargeTime.value) * WindDownSeconds;
        var isOver = Countdown.RunsOut(ref counter);
        foreach (var mage in deadMages)
            if (mage.unitHeroId.value == hero.id.value) mage.ReplaceUnitMageChargePercent(Maths.Clamp01(counter / WindDownSeconds));
        if (!isOver) return;
        hero.isUnitMageChargeState = false;
        hero.TakeSphere().Destroy();
    }
}

/// <summary>Fires the sphere at the healthiest enemy in reach by now, else at the place where the first target was last seen.</summary>
public sealed class UnitMageCreateProjectileSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, SelfRequestUnitMageShootProjectile, Unit, UnitHero, UnitMage, UnitAlive)
{
    /// <summary>The apex lies at least this far above the target, before the squad's own height is added.</summary>
    const float Headroom = 3;

    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;
    readonly IGroup<GameEntity> charging = contexts.game.AllOf(UnitMageChargeState, UnitAlive);

    /// <summary>
    /// The order matters: Launch reads the target that Retarget leaves, and takes the sphere before
    /// the hero can begin another charge.
    /// </summary>
    protected override void Serve(GameEntity hero)
    {
        Retarget(hero);
        Launch(hero);
        charging.EndChargeOf(hero);
        hero.isIdle = true;
        hero.isUnitMageRangeAttackReady = false;
        hero.ReplaceUnitMageChargeProjectileReloadCounter(Countdown.Follow(hero.unitMageChargeTimeCounter.value, hero.unitMageChargeProjectileReload.value));
        hero.isUnitPlayerMageProjectileChargeEndEvent = true;
    }

    void Retarget(GameEntity hero)
    {
        // Starts at zero, so an enemy without health is not chosen. Each healthier enemy in reach
        // overwrites the last, and of equals the first found stays. With none in reach, the target
        // of the charge remains.
        float most = 0;
        foreach (var enemy in enemies)
        {
            if (enemy.unitHealth.value <= most || !GameFeaturesTool.InRadius(hero, enemy, hero.unitRangeAttackRadius.value)) continue;
            most = enemy.unitHealth.value;
            hero.ReplaceUnitMageTargetId(enemy.id.value);
            hero.ReplaceUnitMageTargetPosition(enemy.Position);
        }
    }

    static void Launch(GameEntity hero)
    {
        var (start, target) = (hero.unitMageProjectileStartPosition.value, hero.unitMageTargetPosition.value);
        var sphere = hero.TakeSphere();
        // From here UnitMageProjectileMoveSystem moves it, and reads the flight values from the
        // sphere, so the flight does not need a living hero.
        sphere.isUnitMageProjectile = true;
        sphere.isUnitMageProjectileRiseState = true;
        sphere.AddUnitMageProjectileVisualEffect(sphere.sceneObject.value);
        sphere.AddUnitMageProjectileSourceId(hero.id.value);
        sphere.AddUnitMageProjectileStartPosition(start);
        sphere.AddUnitMageProjectileTargetId(hero.unitMageTargetId.value);
        sphere.AddUnitMageProjectileTargetPosition(target);
        // With the start at 2, the target at 1 and a rise height of 5, the larger of 2 and 4 gives
        // an apex at 9. From a start at 10 the start decides, and the apex is at 15.
        sphere.AddUnitMageProjectileRiseHeight(MathF.Max(start.Y, target.Y + Headroom) + hero.unitMageProjectileRiseHeight.value);
        sphere.AddUnitMageProjectileRiseSpeed(hero.unitMageProjectileRiseSpeed.value);
        sphere.AddUnitMageProjectileDelayBeforeFall(hero.unitMageProjectileDelayBeforeFall.value);
        sphere.AddUnitMageProjectileFallSpeed(hero.unitMageProjectileFallSpeed.value);
        sphere.AddUnitMageProjectileDamage(hero.unitRangeDamage.damageValue, hero.unitRangeDamage.damageType);
        sphere.AddUnitMageBlowRadius(hero.unitMageBlowRadius.value);
        sphere.AddUnitMageProjectileBlowVisualEfectPrefab(hero.unitMageProjectileBlowVisualEfectPrefab.value);
    }
}

public sealed class UnitMageProjectileReloadSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Does not ask for Unit, so the reload also runs while the hero is inside a building.
    /// </summary>
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(UnitHero, UnitAlive, UnitMageChargeProjectileReloadCounter);

    public void Execute()
    {
        foreach (var hero in heroes)
        {
            if (!hero.FinishesReload(ref hero.unitMageChargeProjectileReloadCounter.value)) continue;
            hero.RemoveUnitMageChargeProjectileReloadCounter();
            hero.isUnitMageRangeAttackReady = true;
        }
    }
}

static class MageCharge
{
    /// <summary>Takes the sphere from the hero that was charging it, and returns the sphere's own entity.</summary>
    public static GameEntity TakeSphere(this GameEntity hero)
    {
        // Needs a hero that holds a sphere whose object has a BattleObjectView. The entity is read
        // before the component that leads to it is removed.
        var sphere = hero.unitMageProjectileVisualEffect.value.GetComponent<BattleObjectView>()!.Entity;
        hero.RemoveUnitMageProjectileVisualEffect();
        return sphere;
    }

    public static void EndChargeOf(this IGroup<GameEntity> charging, GameEntity hero)
    {
        foreach (var mage in charging)
        {
            if (mage.unitHeroId.value != hero.id.value) continue;
            mage.isUnitMageChargeState = false;
            mage.isUnitMageEndChargingProjectileView = true;
        }
    }
}
