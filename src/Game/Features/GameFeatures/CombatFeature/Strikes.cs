/*
 * Carries melee units through a cycle in which each stage is a component on the unit: one system
 * starts a strike, one counts it down, one counts the reload. Each removes the component that let
 * the unit in and sets the one that the next system looks for, so a unit cannot strike again
 * before its reload ends. The hit is requested when the strike starts, with its moment computed in
 * advance, and the strike countdown deals no damage itself.
 */
using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Data;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.CombatFeature;

// A melee unit goes round: AttackReady, StrikeInProgress, StrikeReloadInProgressTime.

/// <summary>A ready unit strikes the first opponent that it may strike, which need not be the nearest.</summary>
public sealed class DetectAttackTargetsSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The share of a strike after which the figure's weapon lands.</summary>
    public const float BlowMoment = 0.7f;

    readonly IGroup<GameEntity> strikers = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, ActiveState, UnitMelee, UnitMeleeDamage, AttackReady).NoneOf(UnitIncorporeal, UnitFightIgnore, UnitShieldBlockState));
    readonly UnitPositions players = new(contexts.game.TangiblePlayerUnits);
    readonly UnitPositions enemies = new(contexts.game.TangibleEnemies);
    readonly FightTally fights = new(contexts.game);

    public void Execute()
    {
        if (strikers.IsEmpty) return;
        // The searches below see only what these three calls have read, so they come before the
        // loop, once for all strikers.
        players.Read();
        enemies.Read();
        fights.Read();
        var (widestPlayer, widestEnemy) = (FindWidest(players), FindWidest(enemies));
        // A null means that this side has no unit to hit; the pass then ends for the strikers of
        // both sides.
        if (widestPlayer == null || widestEnemy == null) return;

        foreach (var striker in strikers)
        {
            if (striker.isUnitHero && striker.hasMoveToTileId) continue;
            var target = striker.isUnitPlayer ? FindTarget(striker, enemies, widestEnemy) : FindTarget(striker, players, widestPlayer);
            if (target != null) Strike(striker, target);
        }
    }

    static GameEntity? FindWidest(UnitPositions units)
    {
        GameEntity? widest = null;
        var most = float.MinValue;
        foreach (var (unit, _) in units.All)
        {
            var radius = GameFeaturesTool.GetHitBoxRadius(unit);
            if (radius > most) (widest, most) = (unit, radius);
        }
        return widest;
    }

    /// <param name="widest">The opponent that is reached from farthest away; its reach rules out most others by position alone.</param>
    GameEntity? FindTarget(GameEntity striker, UnitPositions opponents, GameEntity widest)
    {
        var from = striker.Position;
        // No opponent is reached from farther away than the widest, so this bounds them all. With
        // a bound of 3, an opponent 4 away gives 16 > 9 and is passed over without the costlier
        // CanStrike.
        var longestReach = GameFeaturesTool.GetMeleeAttackRange(striker, widest);
        foreach (var (opponent, position) in opponents.All)
            if (Vector3.DistanceSquared(from, position) <= longestReach * longestReach && CanStrike(striker, opponent)) return opponent;
        return null;
    }

    bool CanStrike(GameEntity striker, GameEntity target)
    {
        if (target.IsGuardedHero || !GameFeaturesTool.IsInMeleeAttackRange(striker, target, 1)) return false;
        // Applies only to a striker that has been given a place around its target: it must stand
        // within its stop distance of that place, not merely in range.
        var isOffItsSlot = striker.hasEnemyAttackPositionOffset && !GameTools.IsInRange(
            striker.Position, target.Position + striker.enemyAttackPositionOffset.value, GameFeaturesTool.GetUnitStopDistance(striker));
        // A pikeman cannot hit what stands inside its inner radius.
        var isUnderThePike = striker.isUnitPikeman && GameFeaturesTool.InRadius(striker, target, striker.unitPikemanInnerAttackRadius.value);
        // A striker already paired in a fight may hit only its partner; one without a partner may
        // hit anyone.
        var fightsAnother = fights.HasTarget(striker) && !fights.Fights(striker, target);
        return !isOffItsSlot && !isUnderThePike && !fightsAnother;
    }

    void Strike(GameEntity striker, GameEntity target)
    {
        var duration = striker.unitMeleeAttackDuration.value;
        striker.isAttackReady = false;
        striker.ReplaceAttackTargetId(target.id.value);
        striker.ReplaceStrikeInProgress(target.id.value, duration - striker.HeadStart);

        var damage = striker.unitMeleeDamage.damageValue * striker.DamageFactor;
        var hitType = striker.hasUnitMeleeAreaAttackRadius ? HitType.Area : HitType.Single;
        // The head start shortens the blow's delay and the strike alike. With a duration of 1 and
        // a head start of 0.1, the blow is due at 0.6 and the strike ends at 0.9, so the 0.3
        // between them stays.
        contexts.game.CreateEntity().AddRequestCreateMeleeHit(
            striker.id.value, target.id.value, damage, striker.unitMeleeDamage.damageType, 0, duration * BlowMoment - striker.HeadStart, hitType);

        striker.isUnitEnemyGolemStartAttackEvent = striker.isUnitEnemy && striker.isUnitGolem;
        striker.isUnitAttackStartEvent = true;
    }
}

/// <summary>
/// Looks only at the time left, never at the target, so a strike runs its course and leads to a
/// reload whatever becomes of its target.
/// </summary>
public sealed class StrikeInProgressSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A unit that blocks or is stunned drops out of this group, and its strike is not counted down
    /// here meanwhile.
    /// </summary>
    readonly IGroup<GameEntity> striking = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, StrikeInProgress, UnitMeleeAttackReloadTime).NoneOf(UnitShieldBlockState, StunTimerCounter));

    public void Execute()
    {
        foreach (var unit in striking)
        {
            if (!Countdown.RunsOut(ref unit.strikeInProgress.timeLeft)) continue;
            // Needs the time left as the countdown has just changed it, so it must run before the
            // component is removed.
            unit.ReplaceStrikeReloadInProgressTime(Countdown.Follow(unit.strikeInProgress.timeLeft, unit.unitMeleeAttackReloadTime.value));
            unit.RemoveStrikeInProgress();
            unit.isUnitPlayerSwordsmanEndAttackEvent = unit.isUnitPlayer && unit.isUnitSwordsman;
            unit.isUnitPlayerPikemanEndAttackEvent = unit.isUnitPlayer && unit.isUnitPikeman;
            unit.isUnitEnemySwordsmanEndAttackEvent = unit.isUnitEnemy && unit.isUnitSwordsman;
        }
    }
}

public sealed class StrikeReloadInProgressSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Unlike the strike countdown, this group keeps units that block or are stunned.
    /// </summary>
    readonly IGroup<GameEntity> reloading = contexts.game.AllOf(Unit, UnitAlive, StrikeReloadInProgressTime);

    public void Execute()
    {
        foreach (var unit in reloading)
        {
            if (!unit.FinishesReload(ref unit.strikeReloadInProgressTime.value)) continue;
            unit.RemoveStrikeReloadInProgressTime();
            unit.isAttackReady = true;
        }
    }
}
