/*
 * Takes a siege shell from request to hit. CreateSiegeProjectileSystem answers a
 * RequestCreateEnemySiegeProjectile with a shell from the pool, the move system flies it along its
 * arc, and the hit system turns its landing into a RequestBuildingHit and parks it. The shell
 * carries the ids and the damage itself, so nothing is looked up again after launch.
 */
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemySiegeProjectileFeature;

/// <summary>Shells that enemies throw at buildings. A shell hits no unit, and lands whatever has become of thrower and building.</summary>
public sealed class EnemySiegeProjectileSystems : Feature
{
    /// <summary>
    /// The order counts: old hit events go first, so a new one lasts until the next pass. Moving
    /// comes before the hit test, so a shell lands in the pass in which it arrives. Creation is
    /// last, so a new shell first moves in the next pass.
    /// </summary>
    public EnemySiegeProjectileSystems(Contexts contexts)
    {
        Add(new SiegeProjectileEventCleanupSystem(contexts));
        Add(new SiegeProjectileMoveSystem(contexts));
        Add(new SiegeProjectileDetectHitSystem(contexts));
        Add(new CreateSiegeProjectileSystem(contexts));
    }
}

public sealed class SiegeProjectileEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game, [EnemySiegeProjectileHitEvent]);

public sealed class SiegeProjectileMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> flying = contexts.game.GetGroup(AllOf(EnemySiegeProjectile, EnemySiegeProjectileData).NoneOf(Pooled));

    public void Execute()
    {
        foreach (var shell in flying) Flight.Fly(shell, shell.maxHeight.value);
    }
}

public sealed class SiegeProjectileDetectHitSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> flying = contexts.game.GetGroup(AllOf(EnemySiegeProjectile, EnemySiegeProjectileData).NoneOf(Pooled));

    public void Execute()
    {
        foreach (var shell in flying)
        {
            // The interpolant is the share of the flight that is done: at 0.99 the shell still
            // flies, at 1 it lands.
            if (shell.interpolant.value < 1) continue;
            var data = shell.enemySiegeProjectileData;
            contexts.game.CreateEntity().AddRequestBuildingHit(data.enemyId, data.buildingId, data.damage, data.damage);
            shell.isEnemySiegeProjectileHitEvent = true;
            ProjectilePool.Park(shell);
        }
    }
}

public sealed class CreateSiegeProjectileSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestCreateEnemySiegeProjectile)
{
    const float LandingRadius = 1;

    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(Unit, UnitEnemy, UnitAlive, EnemySiegeProjectileShotPoint);
    readonly IGroup<GameEntity> buildings = contexts.game.AllOf(Building, BuildingActiveState, BuildingCleansedState, EnemySiegeProjectileTargetPoint);
    readonly ProjectilePool pool = new(contexts.game);
    readonly Dictionary<string, string> shellTypes = [];

    protected override void Serve(GameEntity request)
    {
        var (enemyId, buildingId) = (request.requestCreateEnemySiegeProjectile.enemyId, request.requestCreateEnemySiegeProjectile.buildingId);
        // No shell is made if the thrower has died or the building has left its active, cleansed
        // state since the request.
        if (enemies.Find(enemyId) is not { } enemy || buildings.Find(buildingId) is not { } building) return;

        var start = enemy.enemySiegeProjectileShotPoint.value.Position;
        // The scatter moves only the landing point. The hit goes to the building's id, wherever
        // the shell comes down.
        var end = Flight.Scatter(building.enemySiegeProjectileTargetPoint.value.Position, LandingRadius);
        var height = RootConfig.Instance.unitsBundleConfig.SiegeProjectileMaxHeight;
        var shell = pool.Launch(GetShellType(enemy.metaId.value), enemy.enemySiegeProjectilePrefab.value, start, end, height);
        shell.isUnitEnemy = true;
        shell.isEnemySiegeProjectile = true;
        // A shell from the pool may have flown before, so its data is replaced. The damage is read
        // without a check: the attack systems admit only enemies that have UnitBuildingDamage.
        shell.ReplaceEnemySiegeProjectileData(enemyId, buildingId, enemy.unitBuildingDamage.value);
    }

    /// <summary>
    /// Builds each pool key once and keeps it, so that repeated shots make no new strings: "a"
    /// gives "Siegea".
    /// </summary>
    string GetShellType(string metaId)
    {
        if (!shellTypes.TryGetValue(metaId, out var type)) shellTypes[metaId] = type = "Siege" + metaId;
        return type;
    }
}
