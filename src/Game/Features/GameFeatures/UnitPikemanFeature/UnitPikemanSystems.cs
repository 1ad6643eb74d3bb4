using Engine;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitPikemanFeature;

/// <summary>Pikemen stay in formation and strike what comes within reach. Once they have learned it, their hits push enemies back.</summary>
public sealed class UnitPikemanSystems : Feature
{
    public UnitPikemanSystems(Contexts contexts)
    {
        Add(new UnitPikemanPushTargetSystem(contexts));
        Add(new UnitPushInProgressSystem(contexts));
        Add(new PikemanPassiveAbilityPushSystem(contexts));
        Add(new PikemanPassiveAbilityDamageResistSystem(contexts));
        Add(new PikemanPassiveAbilityCriticalHitSystem(contexts));
        Add(new PikemanPassiveAbilityRegenerationSystem(contexts));
    }
}

/// <summary>
/// A landing hit pushes its target and every other melee enemy within the pikeman's reach straight away from it. Those come back;
/// archers and catapults would go on shooting from where no pike reaches.
/// </summary>
public sealed class UnitPikemanPushTargetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> hits = contexts.game.AllOf(RequestHit);
    readonly IGroup<GameEntity> pikemen = contexts.game.AllOf(Unit, UnitAlive, UnitPikeman, UnitPikemanPushPassiveAbility);
    readonly IGroup<GameEntity> pushable = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, UnitMelee).NoneOf(UnitIncorporeal, UnitGolem, UnitWolf, UnitPushInProgress));

    public void Execute()
    {
        foreach (var hit in hits)
        {
            if (pikemen.Find(hit.requestHit.sourceId) is not { } pikeman) continue;
            foreach (var enemy in pushable)
                if (enemy.id.value == hit.requestHit.targetId || GameFeaturesTool.IsInMeleeAttackRange(pikeman, enemy, 1)) Push(pikeman, enemy);
        }
    }

    static void Push(GameEntity pikeman, GameEntity enemy)
    {
        var (distance, speed) = (pikeman.unitPikemanPushDistance.value, pikeman.unitPikemanPushSpeed.value);
        enemy.AddUnitPushInProgress(enemy.Position + Maths.Normalise(enemy.Position - pikeman.Position) * distance, speed, distance / speed);
        enemy.isUnitUnderStun = true;
    }
}

/// <summary>A pushed enemy slides whatever is in its way. If it ends off the land, its agent brings it back or it falls.</summary>
public sealed class UnitPushInProgressSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> pushed = contexts.game.AllOf(Unit, UnitEnemy, UnitAlive, UnitPushInProgress);

    public void Execute()
    {
        foreach (var enemy in pushed)
        {
            var push = enemy.unitPushInProgress;
            enemy.transform.value.Position = Maths.MoveTowards(enemy.Position, push.targetPosition, push.speed * Time.deltaTimeGame);
            if (!Countdown.RunsOut(ref push.durationCounter)) continue;
            enemy.RemoveUnitPushInProgress();
            // A timed stun shares the flag and outlasts the push.
            enemy.isUnitUnderStun = enemy.hasStunTimerCounter;
        }
    }
}
