/*
 * Hands out projectile entities and takes them back, with the Pooled flag as the state they share.
 * Launch clears the flag on a parked or new projectile; Park sets it when a flight hits, lands,
 * times out or is cut short. Neither switches the scene object on or off: the pooling system does
 * so once the flag has changed, and only a hidden object is launched again.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

/// <summary>Arrows and siege shells are parked after their flight and used again, also in later battles.</summary>
public sealed class ProjectilePool(GameContext game)
{
    /// <summary>Seconds after which a flight ends, wherever it is.</summary>
    const float LifeTime = 10;

    readonly IGroup<GameEntity> parked = game.AllOf(GameMatcher.Projectile, Pooled);

    /// <summary>
    /// Leaves position and side untouched, because the hit and miss systems still read them for
    /// their events after parking.
    /// </summary>
    public static void Park(GameEntity projectile)
    {
        // A missed arrow has already lost its data in flight, hence the check.
        if (projectile.hasProjectileData) projectile.RemoveProjectileData();
        if (projectile.hasEnemySiegeProjectileData) projectile.RemoveEnemySiegeProjectileData();
        projectile.ReplaceInterpolant(0);
        projectile.isPooled = true;
    }

    /// <summary>A projectile of this type at the start of its flight.</summary>
    public GameEntity Launch(string type, Template<Projectile> template, Vector3 start, Vector3 end, float arcHeight)
    {
        var projectile = FindParked(type) ?? template.Instantiate(PoolParent.Projectiles).Ctor(game);
        projectile.isPooled = false;
        projectile.transform.value.Position = start;
        projectile.transform.value.Rotation = Maths.LookRotation(end - start);
        // Replace, not Add: a reused entity still carries these components from its last flight.
        projectile.ReplaceProjectileType(type);
        projectile.ReplaceProjectileLifeTime(LifeTime);
        projectile.ReplaceStartPosition(start);
        // Equal to the start, so that no hit sweep reaches back to where the last flight ended.
        projectile.ReplacePreviousPosition(start);
        projectile.ReplaceEndPosition(end);
        projectile.ReplaceMaxHeight(arcHeight);
        projectile.ReplaceInterpolant(0);
        return projectile;
    }

    GameEntity? FindParked(string type)
    {
        // An object that is still shown was parked in this frame; its trail would join the two flights.
        foreach (var projectile in parked)
            if (projectile.projectileType.value == type && !projectile.sceneObject.value.ActiveSelf) return projectile;
        return null;
    }
}

public sealed class ProjectileLifeTimeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Asks for no projectile data, so a missed arrow that is still falling runs out of time too.
    /// </summary>
    readonly IGroup<GameEntity> flying = contexts.game.GetGroup(AllOf(GameMatcher.Projectile, ProjectileLifeTime).NoneOf(Pooled));

    public void Execute()
    {
        foreach (var projectile in flying)
            if (Countdown.RunsOut(ref projectile.projectileLifeTime.value)) ProjectilePool.Park(projectile);
    }
}

/// <summary>
/// Runs last in the feature, so an arrow that hits is hidden in the same frame, but can be launched
/// again only from the next.
/// </summary>
public sealed class ProjectilePoolingSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.CreateCollector(Pooled.AddedOrRemoved());

    protected override bool Filter(GameEntity entity) => entity.isProjectile;

    protected override void Execute(List<GameEntity> projectiles)
    {
        // Reads the flag as it is now, whichever change triggered it.
        foreach (var projectile in projectiles) projectile.sceneObject.value.SetActive(!projectile.isPooled);
    }
}

/// <summary>Parks what is still in flight when the battlefield is cleared.</summary>
public sealed class UnitsReturnToPoolHandlerSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    readonly IGroup<GameEntity> flying = contexts.game.GetGroup(AllOf(GameMatcher.Projectile).NoneOf(Pooled));

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.CreateCollector(RequestReturnToPool.Added());

    protected override bool Filter(GameEntity entity) => true;

    protected override void Execute(List<GameEntity> requests)
    {
        // The requests are not read: a single one ends the flights of both sides, siege shells
        // included.
        foreach (var projectile in flying) ProjectilePool.Park(projectile);
    }
}
