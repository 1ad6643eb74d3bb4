using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

/// <summary>The place for orders that squads give themselves, before the enemies decide. There are none: squads go where they are sent.</summary>
public sealed class AiSystems : Feature;

/// <summary>
/// What all enemies do: an idle enemy walks to the nearest cleansed building and besieges it, until a squad draws it into combat.
/// The kinds add their own behaviour later in the frame.
/// </summary>
public sealed class EnemyBehaviourSystems : Feature
{
    public EnemyBehaviourSystems(Contexts contexts)
    {
        Add(new EnemyStateEventCleanupSystem(contexts));
        Add(new SelfEnemyIdleStateSystem(contexts));
        Add(new SelfEnemySiegeStateSystem(contexts));
        Add(new SelfEnemyCombatStateSystem(contexts));

        Add(new EnemyInfluenceAtBuildingEventCleanupSystem(contexts));
        Add(new EnemySiegeActivationSystem(contexts));
        Add(new EnemySiegeStateResetSystem(contexts));
        Add(new EnemyInfluenceAtBuildingSystem(contexts));
        Add(new EnemySiegeMoveSystem(contexts));
        Add(new OnEnemySiegeStateSystem(contexts));

        Add(new EnemyAttackBuildingStateCleanupSystem(contexts));
        Add(new EnemyAttackBuildingCooldownSystem(contexts));
        Add(new EnemyAttackBuildingStateStartSystem(contexts));
        Add(new EnemyAttackBuildingStateStopSystem(contexts));
        Add(new EnemyAttackBuildingSystem(contexts));

        Add(new EnemyUpdateBuildingTargetSystem(contexts));
        Add(new EnemyMoveToTileNearTargetBuildingSystem(contexts));
        Add(new EnemyPrepareToCombatSystem(contexts));
        Add(new EnemyGiveUpAttackPositionSystem(contexts));

        Add(new EnemyTauntActivationSystem(contexts));
        Add(new EnemyDistributionSystem(contexts));
    }
}

public sealed class EnemyStateEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [EnemyCombatStateEvent, EnemySiegeStateEvent, EnemyIdleStateEvent]);

// Of requests that meet in one frame, combat wins over siege and siege over idle.

/// <summary>Raises the event for an enemy that is idle already, too: asking again makes it choose its target again.</summary>
public sealed class SelfEnemyIdleStateSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfEnemyIdleState)
{
    protected override void Serve(GameEntity enemy)
    {
        if (enemy.isRequestSelfEnemyCombatState || enemy.isRequestSelfEnemySiegeState) return;
        enemy.isEnemyCombatState = false;
        enemy.isEnemySiegeState = false;
        enemy.isEnemyIdleState = true;
        enemy.isEnemyIdleStateEvent = true;
    }
}

/// <summary>Raises the event only when the siege begins, so that a besieger keeps its place.</summary>
public sealed class SelfEnemySiegeStateSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfEnemySiegeState)
{
    protected override void Serve(GameEntity enemy)
    {
        if (enemy.isRequestSelfEnemyCombatState) return;
        enemy.isEnemyCombatState = false;
        enemy.isEnemyIdleState = false;
        enemy.isEnemySiegeStateEvent = !enemy.isEnemySiegeState;
        enemy.isEnemySiegeState = true;
    }
}

public sealed class SelfEnemyCombatStateSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfEnemyCombatState)
{
    protected override void Serve(GameEntity enemy)
    {
        enemy.isEnemyIdleState = false;
        enemy.isEnemySiegeState = false;
        enemy.isEnemyCombatState = true;
        enemy.isEnemyCombatStateEvent = true;
    }
}
