using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitCatapultFeature;

/// <summary>The siege catapult cannot walk: it shells the nearest building from where it landed, so a squad has to go and get it.</summary>
public sealed class UnitCatapultSystems : Feature
{
    public UnitCatapultSystems(Contexts contexts) => Add(new CatapultEnemySiegeActivationSystem(contexts));
}

public sealed class CatapultEnemySiegeActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> catapults = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive, UnitCatapult, EnemyIdleState)
        .NoneOf(TargetId, EnemyArcherRangeAttackState));
    readonly IGroup<GameEntity> unprotected = contexts.game.GetGroup(AllOf(Building, BuildingActiveState, BuildingCleansedState)
        .NoneOf(BuildingShrineProtectedState));

    public void Execute()
    {
        if (unprotected.IsEmpty) return;
        foreach (var catapult in catapults) catapult.isRequestSelfEnemySiegeState = true;
    }
}
