/*
 * Runs a besieger's attacks on its building as a loop of flags and counters on the enemy entity.
 * The cooldown system sets EnemyReadyToAttackBuilding, the start system swaps it for
 * EnemyAttackBuildingState and fills three counters, the firing system turns the shot delay into a
 * RequestCreateEnemySiegeProjectile, and the stop system clears the state so that the cooldown can
 * count again. The systems do not call one another: the components that their groups demand or
 * exclude decide which of them acts on an enemy.
 */
using Game.Runtime.Core;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

// A besieger with influence goes round and round: cooldown, ready, attack with one shell.

public sealed class EnemyAttackBuildingStateCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [EnemyAttackBuildingStartEvent, EnemyAttackBuildingStopEvent]);

/// <summary>The cooldown runs only while the besieger stands at its point. The first attack needs none.</summary>
public sealed class EnemyAttackBuildingCooldownSystem(Contexts contexts) : IExecuteSystem
{
    const float SiegePointReach = 1;

    /// <summary>
    /// An enemy in the attack state is left out, so the cooldown that is filled at the start of an
    /// attack counts only from its end.
    /// </summary>
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(
        AllOf(Unit, Id, UnitEnemy, UnitAlive, UnitInfluenceAtBuilding, EnemySiegeState, UnitBuildingAttackCooldown, UnitBuildingDamage)
        .NoneOf(EnemyAttackBuildingState, EnemyReadyToAttackBuilding, AiMoving));

    public void Execute()
    {
        foreach (var enemy in waiting)
        {
            if (!enemy.hasUnitBuildingAttackCooldownCounter) enemy.AddUnitBuildingAttackCooldownCounter(0);
            // The order of the two tests matters: off its point the countdown is not even called,
            // so a push pauses the cooldown and does not reset it.
            if (IsAtItsPoint(enemy) && Countdown.RunsOut(ref enemy.unitBuildingAttackCooldownCounter.value)) enemy.isEnemyReadyToAttackBuilding = true;
        }
    }

    /// <summary>A catapult cannot walk to a point: it besieges from wherever it stands.</summary>
    static bool IsAtItsPoint(GameEntity enemy) =>
        enemy.isUnitCatapult || enemy.hasEnemySiegePosition && GameTools.IsInRange(enemy.Position, enemy.enemySiegePosition.value, SiegePointReach);
}

public sealed class EnemyAttackBuildingStateStartSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A stunned or moving enemy drops out of this group with its ready flag untouched, so its
    /// attack is put off, not lost.
    /// </summary>
    readonly IGroup<GameEntity> ready = contexts.game.GetGroup(
        AllOf(Unit, Id, UnitEnemy, UnitAlive, EnemySiegeState, UnitInfluenceAtBuilding, EnemyReadyToAttackBuilding,
            UnitBuildingAttackCooldown, UnitBuildingAttackDuration, UnitBuildingAttackShotDelay, UnitBuildingDamage)
        .NoneOf(EnemyAttackBuildingState, UnitNecromancerSummoningState, UnitShamanHealState, AiMoving, UnitSlime, UnitUnderStun));

    public void Execute()
    {
        foreach (var enemy in ready)
        {
            enemy.isEnemyReadyToAttackBuilding = false;
            enemy.isEnemyAttackBuildingStartEvent = true;
            enemy.isEnemyAttackBuildingState = true;
            // Read before the next line overwrites it, because both Follow calls need the old,
            // run-out value.
            var cooldown = enemy.hasUnitBuildingAttackCooldownCounter ? enemy.unitBuildingAttackCooldownCounter.value : 0;
            enemy.ReplaceUnitBuildingAttackCooldownCounter(enemy.unitBuildingAttackCooldown.value);
            // Replaces the counter, because an attack called off before its shot leaves the old
            // one behind.
            enemy.ReplaceUnitBuildingAttackShotDelayCounter(Countdown.Follow(cooldown, enemy.unitBuildingAttackShotDelay.value));
            enemy.ReplaceUnitBuildingAttackDurationCounter(Countdown.Follow(cooldown, enemy.unitBuildingAttackDuration.value));
        }
    }
}

/// <summary>An attack lasts until its time is over and its shell is out, unless the building falls or the siege is called off.</summary>
public sealed class EnemyAttackBuildingStateStopSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Influence is not demanded here: the attack must still be closed in the frame in which the
    /// enemy loses it.
    /// </summary>
    readonly IGroup<GameEntity> attackers = contexts.game.AllOf(
        Unit, Id, UnitEnemy, UnitAlive, EnemyAttackBuildingState, UnitBuildingTargetId, UnitBuildingAttackDurationCounter);
    readonly IGroup<GameEntity> buildings = contexts.game.ActiveBuildings;

    public void Execute()
    {
        foreach (var enemy in attackers)
        {
            if (buildings.Find(enemy.unitBuildingTargetId.value) is not { } building) continue;
            var isTimeOver = Countdown.RunsOut(ref enemy.unitBuildingAttackDurationCounter.value);
            // A fired shell has taken its counter away. A stun holds the shot back but not the
            // duration: with a delay of 0.6, a duration of 1 and a stun from 0.4 to 1.4, the time
            // is over at 1, yet the attack goes on until the shot at about 1.6.
            var isShellOut = !enemy.hasUnitBuildingAttackShotDelayCounter || enemy.unitBuildingAttackShotDelayCounter.value <= 0;
            var isCalledOff = building.isBuildingDesecratedState || enemy.isUnitInfluenceAtBuildingStopEvent;
            if (!isCalledOff && !(isTimeOver && isShellOut)) continue;
            enemy.isEnemyAttackBuildingStopEvent = true;
            enemy.isEnemyAttackBuildingState = false;
            // The start system has already filled this counter. Taking the overshoot off keeps the
            // rhythm from slipping by part of a frame with each attack.
            enemy.unitBuildingAttackCooldownCounter.value -= Countdown.GetOvershoot(enemy.unitBuildingAttackDurationCounter.value);
        }
    }
}

/// <summary>Fires the attack's one shell.</summary>
public sealed class EnemyAttackBuildingSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> aiming = contexts.game.GetGroup(
        AllOf(Unit, Id, UnitEnemy, UnitAlive, EnemyAttackBuildingState, UnitBuildingTargetId, UnitInfluenceAtBuilding,
            UnitBuildingAttackShotDelayCounter, UnitBuildingDamage)
        .NoneOf(AiMoving, StunTimerCounter));
    readonly IGroup<GameEntity> buildings = contexts.game.ActiveBuildings;

    public void Execute()
    {
        foreach (var enemy in aiming)
        {
            if (!Countdown.RunsOut(ref enemy.unitBuildingAttackShotDelayCounter.value)) continue;
            if (buildings.Find(enemy.unitBuildingTargetId.value) is not { } building) continue;
            contexts.game.CreateEntity().AddRequestCreateEnemySiegeProjectile(enemy.id.value, building.id.value);
            // Without the counter the enemy leaves the aiming group, which limits the attack to
            // one shell. It stays when no building was found.
            enemy.RemoveUnitBuildingAttackShotDelayCounter();
        }
    }
}
