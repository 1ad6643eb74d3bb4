using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;

static class CatapultSphere
{
    /// <summary>Takes the sphere from the catapult that holds it, and returns the sphere's own entity.</summary>
    public static GameEntity Unload(this GameEntity catapult)
    {
        var sphere = catapult.unitCatapultProjectileVisualEffect.value.GetComponent<BattleObjectView>()!.Entity;
        catapult.RemoveUnitCatapultProjectileVisualEffect();
        return sphere;
    }
}

/// <summary>A sphere flies its arc to the end, also when its catapult has died.</summary>
public sealed class UnitCatapultProjectileMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> spheres = contexts.game.AllOf(UnitCatapultProjectile);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, TileWalkable);

    public void Execute()
    {
        foreach (var sphere in spheres)
        {
            if (sphere.interpolant.value >= 1) Land(sphere);
            else Fly(sphere);
        }
    }

    static void Fly(GameEntity sphere)
    {
        var (start, target) = (sphere.unitCatapultProjectileStartPosition.value, sphere.unitCatapultProjectileTargetPosition.value);
        ref var progress = ref sphere.interpolant.value;
        var speed = progress <= .5f ? sphere.unitCatapultProjectileRiseSpeed.value : sphere.unitCatapultProjectileFallSpeed.value;
        progress = Flight.Advance(progress, start, target, speed);
        sphere.transform.value.Position = Flight.OnArc(start, target, sphere.unitCatapultProjectileRiseHeight.value, progress);
    }

    void Land(GameEntity sphere)
    {
        var damage = sphere.unitCatapultProjectileDamage;
        contexts.game.CreateEntity().AddRequestCreateUnitCatapultProjectileExplosion(
            sphere.unitCatapultProjectileSourceId.value, sphere.unitCatapultProjectileTargetPosition.value, sphere.unitCatapultBlowRadius.value,
            damage.damageValue, damage.damageType, sphere.unitCatapultProjectileBlowVisualEfectPrefab.value);
        if (sphere.hasUnitCatapultTargetTileId && tiles.Find(sphere.unitCatapultTargetTileId.value) is { } tile && !IsAnotherComing(sphere, tile))
            tile.isUnitCatapultProjectileTileHideTarget = true;
        sphere.Destroy();
    }

    /// <summary>Catapults often aim at the same hero. The mark stays until the last of their spheres has landed.</summary>
    bool IsAnotherComing(GameEntity landing, GameEntity tile)
    {
        foreach (var other in spheres)
            if (other != landing && other.hasUnitCatapultTargetTileId && other.unitCatapultTargetTileId.value == tile.id.value) return true;
        return false;
    }
}

/// <summary>
/// Within each squad the damage spills from unit to unit: the first one reached is hit with all of it, the next one with what the
/// first one's health did not take up. A hero is spared while a regular lives.
/// </summary>
public sealed class CreateUnitCatapultProjectileExplosionSystem(Contexts contexts)
    : RequestSystem<GameEntity>(contexts.game, RequestCreateUnitCatapultProjectileExplosion)
{
    /// <param name="Health">What is left of the unit that was hit last; 0 or less when it has fallen.</param>
    readonly record struct Spill(float Damage, float Health);

    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitPlayer, UnitAlive, UnitHeroId);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, UnitAlive);
    readonly Dictionary<int, Spill> spillBySquad = [];
    readonly BattleObjectPool effects = new(contexts.game);

    protected override void Serve(GameEntity request)
    {
        var explosion = request.requestCreateUnitCatapultProjectileExplosion;
        spillBySquad.Clear();
        foreach (var unit in units)
        {
            var isSpared = unit.isUnitHero && unit.unitSquadAliveUnitsCount.value > 0;
            if (!isSpared && GameTools.IsInRange(unit.Position, explosion.position, explosion.radius)) Hit(unit, explosion);
        }
        effects.Take(explosion.visualEffectPrefab, explosion.position);
    }

    void Hit(GameEntity unit, RequestCreateUnitCatapultProjectileExplosionComponent explosion)
    {
        var heroId = unit.unitHeroId.value;
        var isFirst = !spillBySquad.TryGetValue(heroId, out var spill);
        var damage = isFirst ? explosion.damage : spill.Damage;
        if (damage <= 0) return;
        contexts.game.CreateHit(explosion.sourceId, unit.id.value, damage, explosion.damageType);

        if (heroes.Find(heroId) is not { } hero) return;
        var wholeUnit = hero.unitRegularHealth.value;
        var health = isFirst ? hero.unitHealth.value % wholeUnit : spill.Health;
        if (health <= 0) health = wholeUnit;
        spillBySquad[heroId] = new(damage - health, health - damage);
    }
}
