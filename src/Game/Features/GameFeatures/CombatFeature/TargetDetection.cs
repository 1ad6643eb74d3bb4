using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.UnitArcherFeature;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

/// <summary>Every unit but a hero notices the nearest opponent in its range. Player units then stand ready.</summary>
public sealed class DetectionTargetsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> watchers = contexts.game.GetGroup(
        AllOf(Unit, ActiveState, UnitAlive, DetectionRange).NoneOf(UnitHero, UnitIncorporeal, UnitFightIgnore));
    readonly IGroup<GameEntity> justReady = contexts.game.AllOf(UnitPlayer, UnitAttackReadyStateEvent);
    readonly UnitPositions players = new(contexts.game.TangiblePlayerUnits);
    readonly UnitPositions enemies = new(contexts.game.TangibleEnemies);

    public void Execute()
    {
        foreach (var unit in justReady) unit.isUnitAttackReadyStateEvent = false;
        players.Read();
        enemies.Read();
        foreach (var unit in watchers)
        {
            var opponents = unit.isUnitPlayer ? enemies : players;
            var target = opponents.FindNearest(unit.Position, unit.detectionRange.sqr);
            if (target != null) unit.ReplaceDetectionTargetId(target.id.value);
            else if (unit.hasDetectionTargetId) unit.RemoveDetectionTargetId();

            var isReady = target != null && unit.isUnitPlayer;
            unit.isUnitAttackReadyStateEvent = isReady && !unit.isUnitAttackReadyState;
            unit.isUnitAttackReadyState = isReady;
        }
    }
}

/// <summary>Offers a standing, reloaded archer hero the nearest enemy that no higher ground shields.</summary>
public sealed class DetectPlayerRangeTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(
        AllOf(Unit, ActiveState, UnitHero, UnitAlive, Idle, UnitRange, UnitArcher).NoneOf(UnitFightIgnore, DelayBeforeShot));
    readonly IGroup<GameEntity> enemies = contexts.game.TangibleEnemies;

    public void Execute()
    {
        foreach (var hero in heroes)
            if (ShootingRange.IsReloaded(hero) && FindClosestEnemyInRadius(hero) is { } enemy) hero.ReplaceRequestRangeAttack(enemy.id.value);
    }

    GameEntity? FindClosestEnemyInRadius(GameEntity hero)
    {
        var range = new ShootingRange(hero);
        GameEntity? closest = null;
        var least = float.MaxValue;
        foreach (var enemy in enemies)
        {
            var distance = range.SqrDistanceTo(enemy.Position);
            if (distance >= least || !hero.CanSee(enemy)) continue;
            (closest, least) = (enemy, distance);
        }
        return closest;
    }
}

/// <summary>Offers a reloaded ranged enemy the nearest regular in reach, else the nearest hero that has no regulars left.</summary>
public sealed class DetectEnemyRangeTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> shooters = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitRange, UnitAlive, UnitRangeAttackRadius, UnitRangeMaxHeightAttack).NoneOf(DelayBeforeShot, StunTimerCounter));
    readonly UnitPositions regulars = new(contexts.game.AllOf(Unit, ActiveState, UnitPlayer, UnitRegular, UnitAlive));
    readonly UnitPositions heroes = new(contexts.game.GetGroup(AllOf(Unit, ActiveState, UnitPlayer, UnitHero, UnitAlive).NoneOf(UnitFightIgnore)));

    public void Execute()
    {
        if (shooters.IsEmpty) return;
        regulars.Read();
        heroes.Read();
        foreach (var enemy in shooters)
        {
            if (!ShootingRange.IsReloaded(enemy)) continue;
            var target = FindClosestUnitInRadius(enemy, regulars) ?? FindClosestUnitInRadius(enemy, heroes);
            if (target != null)
            {
                enemy.ReplaceRequestRangeAttack(target.id.value);
                continue;
            }
            enemy.isEnemyArcherRangeAttackState = false;
            // An archer backs away from swordsmen. Still in combat where it reaches nobody, it would stand there for ever.
            if (enemy.isUnitArcher && enemy.isEnemyCombatState) enemy.isRequestSelfEnemyIdleState = true;
        }
    }

    static GameEntity? FindClosestUnitInRadius(GameEntity shooter, UnitPositions candidates)
    {
        var range = new ShootingRange(shooter);
        GameEntity? closest = null;
        var least = float.MaxValue;
        foreach (var (unit, position) in candidates.All)
        {
            var distance = range.SqrDistanceTo(position);
            if (distance >= least || unit.IsGuardedHero) continue;
            // An archer calls off every shot that higher ground blocks: with such a target it would stand and aim for ever.
            if (!shooter.isUnitArcher || shooter.CanSee(unit)) (closest, least) = (unit, distance);
        }
        return closest;
    }
}

/// <summary>What a shooter reaches: a cylinder around it that has a ceiling but no floor.</summary>
public readonly struct ShootingRange(GameEntity shooter)
{
    readonly Vector3 center = shooter.Position;
    readonly float radius = shooter.unitRangeAttackRadius.value;
    readonly float ceiling = shooter.unitRangeMaxHeightAttack.value * GlobalConstants.WorldData.BlockScaleY;

    public static bool IsReloaded(GameEntity shooter) =>
        !shooter.hasLastShotTime || shooter.lastShotTime.value >= shooter.unitRangeAttackReloadTime.value;

    /// <summary>Infinite for a point out of reach.</summary>
    public float SqrDistanceTo(Vector3 point)
    {
        var isInReach = point.Y - center.Y <= ceiling && GameTools.GetSqrDistanceXZ(point, center) < radius * radius;
        return isInReach ? Vector3.DistanceSquared(point, center) : float.PositiveInfinity;
    }
}
