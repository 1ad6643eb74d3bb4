/*
 * Drives the necromancer through two activities that exclude each other by flags on its entity.
 * For a shot, NecromancerRangeAttackSystem accepts a target and NecromancerMakeShotSystem later
 * turns it into a projectile request. For a summoning, the reload system sets the ready flag,
 * activation swaps it for the summoning and delay flags, the delay system sets up the counters,
 * and the process system spawns and ends it. These four are registered in that order, so a phase
 * can hand over to the next within one frame.
 */
using System.Numerics;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.CombatFeature;
using Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;
using Game.Runtime.Features.GameFeatures.UnitArcherFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitNecromancerFeature;

/// <summary>The necromancer stands its ground, shoots, and raises enemies in a circle around it. It never shoots and summons at once.</summary>
public sealed class UnitNecromancerSystems : Feature
{
    public UnitNecromancerSystems(Contexts contexts)
    {
        // Runs before the summoning, so that an event raised there outlives its own frame's
        // systems and is gone before new ones come.
        Add(new NecromancerEventsCleanupSystem(contexts));
        Add(new EnemyUnitsRunAwayFromSwordsmanSystem(contexts));
        Add(new NecromancerMakeShotSystem(contexts));
        Add(new NecromancerRangeAttackSystem(contexts));
        Add(new NecromancerSummonReloadSystem(contexts));
        Add(new NecromancerSummonActivationSystem(contexts));
        Add(new NecromancerSummonStartDelaySystem(contexts));
        Add(new NecromancerSummonProcessSystem(contexts));
    }
}

public sealed class NecromancerEventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> events = contexts.game.AllOf(UnitNecromancerEnemySpawnedEvent);

    public void Execute()
    {
        foreach (var summoned in events) summoned.Destroy();
    }
}

/// <summary>A necromancer comes no closer to a squad than it can shoot, and walks on when nobody is in range.</summary>
public sealed class EnemyUnitsRunAwayFromSwordsmanSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> necromancers = contexts.game.AllOf(Unit, UnitAlive, UnitNecromancer);
    readonly IGroup<GameEntity> playerUnits = contexts.game.AllOf(Unit, ActiveState, UnitAlive, UnitPlayer);

    public void Execute()
    {
        foreach (var necromancer in necromancers)
        {
            // Worked out afresh on each run, so the necromancer moves again as soon as the last
            // squad leaves its range.
            necromancer.isMovementStop = IsAnyInRange(necromancer);
            if (!necromancer.isMovementStop && necromancer.isEnemyCombatState) necromancer.isRequestSelfEnemyIdleState = true;
        }
    }

    /// <summary>
    /// A hero with regulars cannot be shot at, nor whoever stands too high; stopping for them alone, it would stand there for ever.
    /// </summary>
    bool IsAnyInRange(GameEntity necromancer)
    {
        // Compared as squares, which spares a root: a radius of 6 admits squared distances up to
        // and including 36.
        var radius = necromancer.unitRangeAttackRadius.value;
        var range = new ShootingRange(necromancer);
        foreach (var unit in playerUnits)
            if (!unit.IsGuardedHero && range.SqrDistanceTo(unit.Position) <= radius * radius) return true;
        return false;
    }
}

/// <summary>A shot waits out its delay, plays the attack and leaves part-way through it, whatever has become of the target.</summary>
public sealed class NecromancerMakeShotSystem(Contexts contexts) : IExecuteSystem
{
    const float LaunchShare = .4f;

    /// <summary>
    /// DelayBeforeShot and TargetId limit this to necromancers with a shot under way. A stunned one
    /// drops out of the group, so its shot is not advanced until the stun is over.
    /// </summary>
    readonly IGroup<GameEntity> shooting = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, UnitNecromancer, MetaId, UnitRange, UnitRangeDamage, GameMatcher.DelayBeforeShot, TargetId)
        .NoneOf(UnitNecromancerSummoningState, StunTimerCounter));

    public void Execute()
    {
        foreach (var necromancer in shooting)
            if (necromancer.AdvanceShot(LaunchShare) == ShotPhase.Releases) Launch(necromancer);
    }

    void Launch(GameEntity necromancer)
    {
        var targetId = necromancer.targetId.value;
        var damage = necromancer.unitRangeDamage;
        var request = contexts.game.CreateEntity();
        // The damage is fixed at launch, with the necromancer's factor of that moment already in
        // it.
        request.AddRequestCreateProjectile(necromancer.metaId.value, necromancer.id.value, targetId, damage.damageValue * necromancer.DamageFactor,
            damage.damageType, newMiss: 0, newAccuracy: 1, newAccuracyRadius: 0);
        request.isHitConfirm = true;
        request.AddProjectileSpeed(necromancer.unitNecromancerProjectileVelocity.value);

        necromancer.ReplaceLastTargetId(targetId);
        necromancer.EndShot();
        // Left set, this would block NecromancerSummonActivationSystem, and a necromancer that
        // became ready would then neither summon nor accept another target.
        necromancer.isEnemyNecromancerRangeAttackState = false;
    }
}

/// <summary>Takes the target that combat offers. An offer made around a summoning waits until that is over.</summary>
public sealed class NecromancerRangeAttackSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Being ready already shuts out new offers. Otherwise one shot after another could put off the
    /// summoning without end.
    /// </summary>
    readonly IGroup<GameEntity> offered = contexts.game.GetGroup(AllOf(Unit, UnitAlive, UnitNecromancer, UnitRange, UnitRangeShootingDelay, RequestRangeAttack)
        .NoneOf(UnitNecromancerSummonAbilityReadyState, UnitNecromancerSummoningState));

    public void Execute()
    {
        foreach (var necromancer in offered)
        {
            necromancer.BeginShot(necromancer.requestRangeAttack.targetId);
            // Takes the necromancer out of this group, so that an offer starts one shot only. The
            // target has to be read before this.
            necromancer.RemoveRequestRangeAttack();
            necromancer.isEnemyNecromancerRangeAttackState = true;
            // Its own position as destination makes it halt for the shot.
            necromancer.ReplaceRequestAiSetDestination(necromancer.Position);
        }
    }
}

public sealed class NecromancerSummonReloadSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The cooldown stands still while the necromancer is ready or summoning. With a cooldown of 10
    /// seconds, a delay of 1 and a duration of 3, summonings start about 14 seconds apart at the
    /// soonest. Unlike the later phases, the cooldown also runs during a stun.
    /// </summary>
    readonly IGroup<GameEntity> cooling = contexts.game.GetGroup(AllOf(Unit, UnitAlive, ActiveState, UnitNecromancer)
        .NoneOf(UnitNecromancerSummonAbilityReadyState, UnitNecromancerSummoningState));

    public void Execute()
    {
        foreach (var necromancer in cooling)
        {
            var cooldown = necromancer.unitNecromancerSpawnCooldown.value;
            // A missing counter starts full, so the first summoning too has to wait for a whole
            // cooldown.
            if (!necromancer.hasUnitNecromancerSpawnCooldownCounter) necromancer.AddUnitNecromancerSpawnCooldownCounter(cooldown);
            if (Countdown.RunsOutAndRestarts(ref necromancer.unitNecromancerSpawnCooldownCounter.value, cooldown))
                necromancer.isUnitNecromancerSummonAbilityReadyState = true;
        }
    }
}

/// <summary>A ready necromancer finishes its shot first. It summons whether or not a squad is near.</summary>
public sealed class NecromancerSummonActivationSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Whoever is held back here keeps the ready flag, and starts on the first run after the shot
    /// or stun has ended.
    /// </summary>
    readonly IGroup<GameEntity> ready = contexts.game.GetGroup(AllOf(Unit, UnitAlive, ActiveState, UnitNecromancer, UnitNecromancerSummonAbilityReadyState)
        .NoneOf(UnitNecromancerSummoningState, UnitNecromancerSummonAbilityDelayState, EnemyNecromancerRangeAttackState, StunTimerCounter));

    public void Execute()
    {
        foreach (var necromancer in ready)
        {
            necromancer.isUnitNecromancerSummonAbilityReadyState = false;
            necromancer.isUnitNecromancerSummonAbilityDelayState = true;
            // Spans the delay and the spawning, and keeps the cooldown and new shots out of both.
            necromancer.isUnitNecromancerSummoningState = true;
            // The cast covers both phases: a delay of 1 second and a duration of 3 make 4.
            necromancer.StartCasting(necromancer.unitNecromancerSummonAbilityDelay.value + necromancer.unitNecromancerSummonAbilityDuration.value);
        }
    }
}

public sealed class NecromancerSummonStartDelaySystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// A stun only pauses the delay, as the counter keeps its value.
    /// </summary>
    readonly IGroup<GameEntity> calling = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, ActiveState, UnitNecromancer, UnitNecromancerSummoningState, UnitNecromancerSummonAbilityDelayState).NoneOf(StunTimerCounter));

    public void Execute()
    {
        foreach (var necromancer in calling)
        {
            var delay = necromancer.unitNecromancerSummonAbilityDelay.value;
            if (!necromancer.hasUnitNecromancerSummonAbilityDelayCounter) necromancer.AddUnitNecromancerSummonAbilityDelayCounter(delay);
            // The counter restarts as it runs out, so it is full again for the next summoning and
            // need not be removed.
            if (!Countdown.RunsOutAndRestarts(ref necromancer.unitNecromancerSummonAbilityDelayCounter.value, delay)) continue;
            // Adding this counter is what lets NecromancerSummonProcessSystem take over, so the
            // remaining count must be set in the same step.
            necromancer.ReplaceUnitNecromancerSummonAbilityDurationCounter(necromancer.unitNecromancerSummonAbilityDuration.value);
            necromancer.ReplaceUnitNecromancerSpawnCountRemaining(necromancer.unitNecromancerEnemySpawnCount.value);
            // If this stayed, the delay would run again and refill the time and the count, and the
            // summoning would start over.
            necromancer.isUnitNecromancerSummonAbilityDelayState = false;
        }
    }
}

/// <summary>Spreads the summons evenly over the duration and around the circle, one a frame at most. They join the necromancer's wave.</summary>
public sealed class NecromancerSummonProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> summoning = contexts.game.GetGroup(
        AllOf(Unit, UnitAlive, ActiveState, UnitNecromancer, UnitNecromancerSummoningState, UnitNecromancerSummonAbilityDurationCounter)
        .NoneOf(StunTimerCounter));

    public void Execute()
    {
        foreach (var necromancer in summoning)
        {
            // Runs in game time and may fall below zero, which the end condition relies on.
            var timeLeft = necromancer.unitNecromancerSummonAbilityDurationCounter.value -= Time.deltaTimeGame;
            var duration = necromancer.unitNecromancerSummonAbilityDuration.value;
            var count = necromancer.unitNecromancerEnemySpawnCount.value;
            // A reference into the component, so the decrement below is stored there and the end
            // condition sees it.
            ref var remaining = ref necromancer.unitNecromancerSpawnCountRemaining.value;

            // Compares the due time of the next summon with the time passed. With 3 summons in 3
            // seconds they are due at 0, 1 and 2 seconds, the first of them at once. A count of 0
            // stops at the first test.
            var isNextDue = remaining > 0 && duration / count * (count - remaining) <= duration - timeLeft;
            // The angle uses the value before the decrement: 4 summons stand at a full turn, then
            // at three quarters, a half and a quarter.
            if (isNextDue) Summon(necromancer, angle: MathF.Tau * remaining-- / count);
            // Both must be used up. After a long frame, overdue summons still come one by one past
            // the end of the duration; when all have come early, the necromancer waits out the
            // time.
            if (timeLeft >= 0 || remaining > 0) continue;

            if (necromancer.hasPlayAbilityAnimation) necromancer.RemovePlayAbilityAnimation();
            necromancer.isUnitNecromancerSummoningState = false;
            // The next summoning must not find this counter. Below zero and with none remaining,
            // it would end that summoning during its delay.
            necromancer.RemoveUnitNecromancerSummonAbilityDurationCounter();
        }
    }

    void Summon(GameEntity necromancer, float angle)
    {
        // The circle lies flat at the necromancer's height, with angle 0 along the X axis.
        var point = necromancer.Position + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * necromancer.unitNecromancerSpawnRadius.value;
        // On a ladder or at a cliff there is no ground under the circle.
        if (GameFeaturesTool.TryGetTileById(necromancer.currentTileId.value, out var tile))
            point = GameFeaturesTool.ClampInWalkableZoneNearTile(point with { Y = tile.Position.Y }, tile);
        var request = contexts.game.CreateEntity();
        request.AddRequestSpawnUnitEnemyOne(necromancer.unitNecromancerEnemySpawnMetaId.value, necromancer.unitWaveNumber.value, point);
        request.isComingFromUnderGround = true;
        // It is served in the next frame, by when the battle may have been left.
        request.isGameCleanup = true;
        // The event has an entity to itself, which NecromancerEventsCleanupSystem destroys on its
        // next run.
        contexts.game.CreateEntity().AddUnitNecromancerEnemySpawnedEvent(point);
    }
}
