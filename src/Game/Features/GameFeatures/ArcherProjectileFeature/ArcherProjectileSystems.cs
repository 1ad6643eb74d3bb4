using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.GameFeatures.HealthFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

/// <summary>Flies arrows and bolts. The shooter has decided whether a shot follows its target; it hits whichever opponent is in its way.</summary>
public sealed class ArcherProjectileSystems : Feature
{
    public ArcherProjectileSystems(Contexts contexts)
    {
        Add(new ArcherProjectileEventsCleanupSystem(contexts));
        Add(new ProjectileLifeTimeSystem(contexts));
        Add(new ProjectileBulletMoveSystem(contexts));
        Add(new ProjectileLinearBulletMoveSystem(contexts));
        Add(new MissedArrowSystem(contexts));
        Add(new ProjectileDetectHitSystem(contexts));
        Add(new CreateProjectileSystem(contexts));
        Add(new ProjectilePoolingSystem(contexts));
    }
}

public sealed class ArcherProjectileEventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> events = contexts.game.AnyOf(
        UnitPlayerArcherArrowHitEvent, UnitPlayerArcherArrowMissEvent, UnitEnemyArcherArrowHitEvent, UnitEnemyArcherArrowMissEvent);

    public void Execute()
    {
        foreach (var entity in events) entity.Destroy();
    }
}

/// <summary>A projectile stays at the end of its flight for one frame, in which it can still hit.</summary>
public abstract class ProjectileMoveSystem(GameContext game, Matcher<GameEntity> kind) : IExecuteSystem
{
    readonly IGroup<GameEntity> flying = game.GetGroup(AllOf(GameMatcher.Projectile, kind, ProjectileData).NoneOf(Pooled));
    readonly IGroup<GameEntity> units = game.AllOf(Unit, UnitAlive);

    public void Execute()
    {
        foreach (var projectile in flying)
        {
            if (projectile.isHitConfirm && units.Find(projectile.projectileData.targetId) is { } target)
                projectile.endPosition.value = target.hitBoxCollider.value.Transform.Position + projectile.randomPointInsideTargetCollider.value;

            if (projectile.interpolant.value < 1) Flight.Fly(projectile, GetArcHeight(projectile));
            else Miss(projectile);
        }
    }

    protected abstract float GetArcHeight(GameEntity projectile);

    protected virtual void Miss(GameEntity projectile) => ProjectilePool.Park(projectile);
}

public sealed class ProjectileBulletMoveSystem(Contexts contexts) : ProjectileMoveSystem(contexts.game, ProjectileBullet)
{
    protected override float GetArcHeight(GameEntity projectile) => projectile.maxHeight.value;

    /// <summary>Without its data it hits nobody any more.</summary>
    protected override void Miss(GameEntity projectile) => projectile.RemoveProjectileData();
}

public sealed class ProjectileLinearBulletMoveSystem(Contexts contexts) : ProjectileMoveSystem(contexts.game, ProjectileLinearBullet)
{
    protected override float GetArcHeight(GameEntity projectile) => 0;
}

/// <summary>
/// Lets a missed arrow come down to the ground. Where it was aimed at there may be none: beyond a ledge, and where its target has fallen
/// from a ladder.
/// </summary>
public sealed class MissedArrowSystem(Contexts contexts) : IExecuteSystem
{
    const float Touch = .05f;

    /// <summary>So far below its aim an arrow is under the sea.</summary>
    const float Depth = 40;

    readonly IGroup<GameEntity> missed = contexts.game.GetGroup(
        AllOf(GameMatcher.Projectile, ProjectileBullet).NoneOf(Pooled, ProjectileData, EnemySiegeProjectileData));

    public void Execute()
    {
        foreach (var arrow in missed)
        {
            if (GameFeaturesTool.GetGroundHeight(arrow.Position) is { } ground && arrow.Position.Y <= ground + Touch) Land(arrow, ground);
            else if (arrow.Position.Y < arrow.endPosition.value.Y - Depth) ProjectilePool.Park(arrow);
            else Flight.FlyOn(arrow);
        }
    }

    void Land(GameEntity arrow, float ground)
    {
        // One that has flown into a cliff was still before it in the last frame.
        var before = arrow.previousPosition.value;
        arrow.transform.value.Position = before.Y < ground ? before : arrow.Position with { Y = ground };
        ProjectilePool.Park(arrow);
        if (arrow.isUnitPlayer) contexts.game.CreateEntity().AddUnitPlayerArcherArrowMissEvent(arrow.Position);
        else contexts.game.CreateEntity().AddUnitEnemyArcherArrowMissEvent(arrow.Position);
    }
}

/// <summary>A projectile hits the first opponent along its whole step of this frame, so that a long frame carries it past nobody.</summary>
public sealed class ProjectileDetectHitSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The share of the way from the hit box's face to its middle at which the hit shows: the box is wider than the body.</summary>
    const float Penetration = 0.4f;

    readonly IGroup<GameEntity> flying = contexts.game.GetGroup(AllOf(GameMatcher.Projectile, ProjectileData).NoneOf(Pooled));
    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, Id, HitBoxCollider);
    readonly List<(GameEntity Unit, Bounds Box)> players = [], enemies = [];

    public void Execute()
    {
        if (flying.IsEmpty) return;
        players.Clear();
        enemies.Clear();
        foreach (var unit in units)
        {
            // A hit on a hero fells no regular, so a hero without health would shield the last ones behind him for ever.
            if (unit.isUnitHero && unit.unitHealth.value <= 0) continue;
            (unit.isUnitPlayer ? players : enemies).Add((unit, unit.hitBoxCollider.value.Bounds));
        }

        foreach (var projectile in flying) Sweep(projectile, projectile.isUnitPlayer ? enemies : players);
    }

    void Sweep(GameEntity projectile, List<(GameEntity Unit, Bounds Box)> opponents)
    {
        var (from, to) = (projectile.previousPosition.value, projectile.Position);
        (GameEntity? Unit, Bounds Box, float Entry) first = (null, default, float.MaxValue);
        foreach (var (unit, box) in opponents)
            if (box.FindEntry(from, to) is { } entry && entry < first.Entry) first = (unit, box, entry);
        if (first.Unit == null) return;

        projectile.transform.value.Position = Vector3.Lerp(Vector3.Lerp(from, to, first.Entry), first.Box.Center, Penetration);
        Hit(projectile, first.Unit);
    }

    void Hit(GameEntity projectile, GameEntity unit)
    {
        var data = projectile.projectileData;
        contexts.game.CreateHit(data.sourceId, unit.id.value, data.damage, data.damageType).isHitCritical = projectile.isHitCritical;
        projectile.isHitCritical = false;
        ProjectilePool.Park(projectile);
        if (projectile.isUnitPlayer) contexts.game.CreateEntity().AddUnitPlayerArcherArrowHitEvent(projectile.Position);
        else contexts.game.CreateEntity().AddUnitEnemyArcherArrowHitEvent(projectile.Position);
    }
}

/// <summary>Launches one projectile from each shot point of the shooter.</summary>
public sealed class CreateProjectileSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestCreateProjectile)
{
    /// <summary>How far from the middle of the hit box a shot may aim.</summary>
    const float AimScatter = 0.5f;

    /// <summary>The share of the highest arc that a shot at point-blank range has.</summary>
    const float LowestArc = 0.3f;

    /// <summary>An arc of this height clears a ledge.</summary>
    const float BlockedArcHeight = 11.7f;

    readonly IGroup<GameEntity> units = contexts.game.AllOf(Unit, UnitAlive, Id, HitBoxCollider);
    readonly ProjectilePool pool = new(contexts.game);

    protected override void Serve(GameEntity request)
    {
        var shot = request.requestCreateProjectile;
        if (units.Find(shot.sourceId) is not { hasShotPoints: true } shooter || units.Find(shot.targetId) is not { } target) return;
        foreach (var point in shooter.shotPoints.values) Launch(request, shooter, point.Position, target);
    }

    void Launch(GameEntity request, GameEntity shooter, Vector3 start, GameEntity target)
    {
        var shot = request.requestCreateProjectile;
        var aim = target.hitBoxCollider.value.Bounds.Center + RandomSource.Shared.InsideUnitSphere() * AimScatter;
        var end = request.isHitConfirm ? aim : Flight.Scatter(target.Position, shot.accuracyRadius);
        var isBlocked = Physics.IsBlocked(start, end + Vector3.UnitY);

        var projectile = pool.Launch(shot.unitMetaId, shooter.unitRangeProjectilePrefab.value, start, end, GetArcHeight(shooter, end, isBlocked));
        projectile.ReplaceProjectileData(shot.sourceId, shot.targetId, shot.damage, shot.damageType);
        projectile.ReplaceRandomPointInsideTargetCollider(aim - target.hitBoxCollider.value.Transform.Position);
        projectile.isUnitPlayer = request.isUnitPlayer;
        projectile.isUnitEnemy = !request.isUnitPlayer;
        projectile.isHitConfirm = request.isHitConfirm;
        projectile.isHitCritical = request.isHitCritical;
        projectile.isBlockedByEnvironment = isBlocked;
        if (request is { hasProjectileSpeed: true, projectileSpeed.value: >= 0 }) projectile.ReplaceProjectileSpeed(request.projectileSpeed.value);
    }

    static float GetArcHeight(GameEntity shooter, Vector3 end, bool isBlocked)
    {
        var reach = Maths.Clamp01(Vector3.Distance(shooter.Position, end) / shooter.unitRangeAttackRadius.value);
        var height = RootConfig.Instance.unitsBundleConfig.ProjectileMaxHeight * Maths.Lerp(LowestArc, 1, reach * reach);
        return isBlocked ? MathF.Max(height, BlockedArcHeight) : height;
    }
}
