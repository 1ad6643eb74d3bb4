/*
 * Carries a fired sphere to its explosion. The tracking system keeps target positions up to date,
 * and the move system steers by them: up to a height over the target, a wait, then down. On
 * arrival it creates an explosion request and destroys the sphere. Serving that request creates a
 * hit for each living enemy in the radius and shows the effect. The sphere's own components carry
 * the state from step to step.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using Game.Runtime.Features.GameFeatures.ModifierFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

/// <summary>Heroes and spheres keep the place where their target was last seen alive.</summary>
public sealed class UnitMageTrackTargetPositionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitHero, UnitAlive, UnitMageChargeState, UnitMageTargetId);
    readonly IGroup<GameEntity> spheres = contexts.game.AllOf(UnitMageProjectile, UnitMageProjectileTargetId);
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;

    public void Execute()
    {
        foreach (var hero in heroes)
            if (enemies.Find(hero.unitMageTargetId.value) is { } target) hero.ReplaceUnitMageTargetPosition(target.Position);
        foreach (var sphere in spheres)
            if (enemies.Find(sphere.unitMageProjectileTargetId.value) is { } target) sphere.ReplaceUnitMageProjectileTargetPosition(target.Position);
    }
}

public sealed class UnitMageProjectileMoveSystem(Contexts contexts) : IExecuteSystem
{
    const float Arrival = 0.1f;

    /// <summary>The height grows like e to this power over the way: slowly at first, steeply over the target.</summary>
    const float ClimbExponent = 2;

    readonly IGroup<GameEntity> spheres = contexts.game.AllOf(UnitMageProjectile);

    public void Execute()
    {
        foreach (var sphere in spheres)
        {
            // The rise flag and the presence of the delay counter tell the phase;
            // UnitMageProjectileFallState is not read here. In the run that ends the wait only the
            // counter goes, and the fall begins in the next.
            if (sphere.isUnitMageProjectileRiseState) Rise(sphere);
            else if (!sphere.hasUnitMageProjectileDelayBeforeFallCounter) Fall(sphere);
            else if (Countdown.RunsOut(ref sphere.unitMageProjectileDelayBeforeFallCounter.value)) sphere.RemoveUnitMageProjectileDelayBeforeFallCounter();
        }
    }

    static void Rise(GameEntity sphere)
    {
        var start = sphere.unitMageProjectileStartPosition.value;
        // Height is left out, so the speed and the arrival count over the ground only; the height
        // follows from the progress.
        var target = sphere.unitMageProjectileTargetPosition.value with { Y = 0 };
        var place = Maths.MoveTowards(sphere.Position with { Y = 0 }, target, sphere.unitMageProjectileRiseSpeed.value * Time.deltaTimeGame);

        var length = GameTools.GetSqrDistanceXZ(start, target);
        // Both lengths are squared, so the root is taken of their quotient: 5 of 10 is the root of
        // 25 / 100, 0.5. A target right below or above the start would divide by zero; it counts
        // as reached.
        var progress = length > 0 ? MathF.Sqrt(GameTools.GetSqrDistanceXZ(start, place) / length) : 1;
        // Runs from 0 at the start to 1 over the target. Halfway it is about 0.27, so a climb from
        // 0 to 10 has come to 2.7.
        var climb = (MathF.Exp(ClimbExponent * progress) - 1) / (MathF.Exp(ClimbExponent) - 1);
        sphere.transform.value.Position = place with { Y = Maths.Lerp(start.Y, sphere.unitMageProjectileRiseHeight.value, climb) };

        if (Vector3.Distance(place, target) >= Arrival) return;
        sphere.isUnitMageProjectileRiseState = false;
        sphere.isUnitMageProjectileFallState = true;
        // Added in the run that ends the rise; without it the next run would go straight to the
        // fall.
        sphere.AddUnitMageProjectileDelayBeforeFallCounter(sphere.unitMageProjectileDelayBeforeFall.value);
    }

    void Fall(GameEntity sphere)
    {
        var target = sphere.unitMageProjectileTargetPosition.value;
        sphere.transform.value.Position = Maths.MoveTowards(sphere.Position, target, sphere.unitMageProjectileFallSpeed.value * Time.deltaTimeGame);
        if (Vector3.Distance(sphere.Position, target) >= Arrival) return;

        var damage = sphere.unitMageProjectileDamage;
        // Everything is read off the sphere before it is destroyed below. The explosion is centred
        // on the target position, not on the sphere, which may be just short of it.
        contexts.game.CreateEntity().AddRequestCreateUnitMageProjectileExplosion(sphere.unitMageProjectileSourceId.value, target,
            sphere.unitMageBlowRadius.value, damage.damageValue, damage.damageType, sphere.unitMageProjectileBlowVisualEfectPrefab.value);
        sphere.Destroy();
    }
}

public sealed class CreateUnitMageProjectileExplosionSystem(Contexts contexts)
    : RequestSystem<GameEntity>(contexts.game, RequestCreateUnitMageProjectileExplosion)
{
    public const float EffectScalePerRadius = 3;

    readonly GameContext game = contexts.game;
    readonly BattleObjectPool effects = new(contexts.game);
    readonly IGroup<GameEntity> enemies = contexts.game.LivingEnemies;
    readonly IGroup<GameEntity> deadlyStrikes = contexts.game.AllOf(Modifier, ModifierApply, PassiveAbilityModifierParameters, PassiveAbilityDeadlyStrike);

    protected override void Serve(GameEntity request)
    {
        var explosion = request.requestCreateUnitMageProjectileExplosion;
        var isDeadly = RollDeadly();
        foreach (var enemy in enemies)
        {
            if (!GameTools.IsInRange(enemy.Position, explosion.position, explosion.radius)) continue;
            var hit = game.CreateHit(explosion.sourceId, enemy.id.value, explosion.damage, explosion.damageType);
            hit.isHitDeadlyCritical = isDeadly;
            if (isDeadly) hit.requestHit.finalDamage *= ApplyCriticalStrikeModifierSystem.DeadlyStrikeFactor;
        }

        var effect = effects.Take(explosion.visualEffectPrefab, explosion.position);
        // A radius of 2 gives a scale of 6.
        effect.Transform.LocalScale = new(explosion.radius * EffectScalePerRadius);
        game.CreateEntity().isUnitPlayerMageProjectileExplosionEvent = true;
    }

    /// <summary>One roll for all whom the explosion hits.</summary>
    bool RollDeadly()
    {
        var isDeadly = false;
        // A passive is rolled for even after one has succeeded; a single success is enough.
        foreach (var passive in deadlyStrikes)
            isDeadly |= RandomSource.Shared.Rolls(passive.PassiveShare);
        return isDeadly;
    }
}
