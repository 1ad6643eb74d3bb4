using System.Numerics;
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Features.CameraFeature;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

// Figures are flat and turn by mirroring. Of the three systems that decide a unit's side, a later one overrides an earlier one.

public static class Facing
{
    /// <summary>Where the battle camera looks.</summary>
    public static Vector3 View => CameraView.Camera is { } camera && camera.Exists() ? camera.Transform.Forward : Vector3.UnitZ;

    /// <summary>Squared speed from which a unit faces where it goes.</summary>
    public static float SpeedThreshold => RootConfig.Instance.unitsBundleConfig.SkeletonFlipXAnimationThreshold;

    /// <summary>Degrees between the view and a direction: positive to the right of the screen.</summary>
    public static float GetAngle(Vector3 view, Vector3 direction) => Maths.SignedAngle(view, direction, Vector3.UnitY);

    public static void Face(this GameEntity unit, bool isRight)
    {
        if (!unit.hasFlipX || unit.flipX.value != isRight) unit.ReplaceFlipX(isRight);
    }
}

public sealed class FlipXByMovementSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Movement within this angle of the view has no clear side.</summary>
    const float DeadAngle = 30;

    // Whoever fights faces the opponent, also while stepping back.
    readonly IGroup<GameEntity> units = contexts.game.GetGroup(AllOf(Unit, AiVelocity, AiCurrentSpeed, UnitAlive).NoneOf(UnitInMeleeFight));

    public void Execute()
    {
        if (units.IsEmpty) return;
        var (view, threshold) = (Facing.View, Facing.SpeedThreshold);
        foreach (var unit in units)
        {
            if (!unit.IsFasterThan(threshold)) continue;
            var angle = Facing.GetAngle(view, unit.aiVelocity.value);
            if (MathF.Abs(angle) > DeadAngle) unit.Face(angle > 0);
        }
    }
}

/// <summary>
/// A unit faces what it is attacking, be it a unit, a building or a tile, or else, unless it walks past or away, whom it has noticed.
/// A hero notices nobody; it faces its opponent, or standing, its squad's enemy.
/// </summary>
public sealed class FlipXByActionTargetSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>A target that stands less than this to the side would turn the unit to and fro.</summary>
    const float DeadWidth = 0.3f;

    /// <summary>So near to its opponent, a fighter keeps an eye on it, also while stepping back.</summary>
    const float FightRadius = 6;

    readonly IGroup<GameEntity> watchers = contexts.game.GetGroup(AllOf(Unit, UnitAlive, GameMatcher.Transform)
        .AnyOf(DetectionTargetId, TargetId, UnitHero, UnitInMeleeFight, EnemyAttackBuildingState, SlimeJumpAttackBuildingState, UnitCatapultChargeState,
            ArrowTargetId));
    readonly IGroup<GameEntity> targets = contexts.game.LivingUnits;
    readonly IGroup<GameEntity> buildings = contexts.game.ActiveBuildings;
    readonly IGroup<GameEntity> fightPairs = contexts.game.AllOf(FightPair);
    readonly IGroup<GameEntity> combatPairs = contexts.game.AllOf(CombatPair);

    public void Execute()
    {
        if (watchers.IsEmpty) return;
        var view = Facing.View;
        var right = Maths.Normalise(Vector3.Cross(Vector3.UnitY, view));
        foreach (var unit in watchers)
        {
            if (GetTarget(unit) is not { } target) continue;
            var direction = target - unit.FigurePosition;
            var isSideClear = MathF.Abs(Vector3.Dot(direction, right)) > DeadWidth;
            if (isSideClear || !unit.hasFlipX) unit.Face(Facing.GetAngle(view, direction) > 0);
        }
    }

    Vector3? GetTarget(GameEntity unit)
    {
        if (unit.isUnitCatapultChargeState && unit.hasUnitCatapultTargetPosition) return unit.unitCatapultTargetPosition.value;
        var attacksBuilding = (unit.isEnemyAttackBuildingState || unit.isSlimeJumpAttackBuildingState) && unit.hasUnitBuildingTargetId;
        var attacksUnit = unit.hasStrikeInProgress || unit.hasAnimationDelayDuration;
        if (attacksBuilding && !attacksUnit && buildings.Find(unit.unitBuildingTargetId.value) is { } building) return building.Position;
        if (GetTargetId(unit) is not { } id || targets.Find(id) is not { } target) return null;
        // The way to an opponent may lead round a bay.
        var runsToFight = unit.isUnitMoveState && unit.isUnitInMeleeFight && !GameFeaturesTool.InRadius(unit, target, FightRadius);
        return runsToFight ? unit.FigurePosition + unit.aiVelocity.value : target.FigurePosition;
    }

    int? GetTargetId(GameEntity unit)
    {
        if (unit.hasStrikeInProgress && unit.hasAttackTargetId) return unit.attackTargetId.value;
        if (unit.hasPlayAttackAnimation && unit.hasArrowTargetId) return unit.arrowTargetId.value;
        if (unit.hasPlayAttackAnimation && unit.hasTargetId) return unit.targetId.value;
        if (unit.isUnitMageChargeState && unit.hasUnitMageTargetId) return unit.unitMageTargetId.value;
        // Until the bow is down, an archer stays as it has shot.
        if (unit.hasPlayAttackAnimation && unit.isUnitRange) return null;
        if (unit.isUnitInMeleeFight)
            foreach (var pair in fightPairs)
                if (pair.fightPair.sourceUnitId == unit.id.value) return pair.fightPair.targetUnitId;
        var isOnItsWay = unit.isUnitMoveState && !unit.isUnitInMeleeFight;
        if (unit.hasDetectionTargetId && !isOnItsWay) return unit.detectionTargetId.value;
        if (!unit.isUnitStayState || unit.isUnitRange) return null;
        foreach (var pair in combatPairs)
            if (pair.combatPair.heroId == unit.id.value) return pair.combatPair.enemyId;
        return null;
    }
}

/// <summary>A regular that has arrived faces as its hero does, unless it has an opponent of its own.</summary>
public sealed class PlayerUnitsWatchHeroDirectionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> regulars = contexts.game.AllOf(Unit, UnitPlayer, UnitRegular, UnitHeroId, AiSimpleNavigator, UnitAlive);
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitPlayer, UnitHero, FlipX, UnitAlive);

    public void Execute()
    {
        foreach (var regular in regulars)
        {
            var isAttacking = regular.isUnitAttackStartEvent || regular.hasPlayAttackAnimation || regular.hasStrikeReloadInProgressTime;
            if (regular.isUnitInMeleeFight || isAttacking || !regular.aiSimpleNavigator.value.IsAtEndOfPath) continue;
            if (heroes.Find(regular.unitHeroId.value) is { } hero) regular.Face(hero.flipX.value);
        }
    }
}

/// <summary>
/// Mirrors the figures. One turns only if it goes on looking the other way, and not again straight away: on a march, regulars glance at
/// their goal for a frame at every tile, and in a fight the nearest enemy changes. An attack or a shot turns it at once.
/// </summary>
public sealed class SkeletonFlipXSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Seconds for which one who stands has to look the other way, and from one turn to the next.</summary>
    const float Patience = 0.25f, Cooldown = 0.48f;

    /// <summary>Seconds by which a walker or a fighter turns sooner: it would be seen to run backwards, or to strike behind its back.</summary>
    const float Haste = 0.18f;

    readonly IGroup<GameEntity> units = contexts.game.GetGroup(AllOf(Unit, UnitAlive, FlipX, GameMatcher.SkeletonAnimation).NoneOf(UnitFrozen));

    public void Execute()
    {
        foreach (var unit in units)
        {
            if (!unit.hasFlipXCooldownCounter) unit.AddFlipXCooldownCounter(0);
            ref var wait = ref unit.flipXCooldownCounter.value;
            wait -= Time.deltaTimeGame;
            var isUrgent = unit.isUnitAttackStartEvent || unit.isUnitPlayerArcherAttackEndEvent || unit.isUnitWasUpgradedEvent;
            var figure = unit.skeletonAnimation.value;
            var side = unit.flipX.value ? 1 : -1;
            var haste = unit.isUnitMoveState || unit.hasPlayAttackAnimation ? Haste : 0;
            if (figure.ScaleX == side) wait = MathF.Max(wait, Patience);
            else if (isUrgent || wait <= haste) (figure.ScaleX, wait) = (side, Cooldown);
        }
    }
}
