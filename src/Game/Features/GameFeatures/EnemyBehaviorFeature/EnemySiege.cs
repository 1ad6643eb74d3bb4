using System.Numerics;
using Game.Runtime.Features.GameFeatures.NavigationFeature;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

// A siege begins beside the target building. The besieger gets a point of its own, and has influence once it has come to rest.

public sealed class EnemyInfluenceAtBuildingEventCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [UnitInfluenceAtBuildingStartEvent, UnitInfluenceAtBuildingStopEvent]);

/// <summary>An idle enemy that has arrived beside its building, and is busy with nothing else, begins the siege.</summary>
public sealed class EnemySiegeActivationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> standing = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive, CurrentTileId, UnitBuildingTargetId, EnemyIdleState)
        .NoneOf(RequestMoveToTileId, AiMoving, UnitInMeleeFight, EnemyArcherRangeAttackState, UnitShamanHealState, UnitNecromancerSummoningState,
            UnitShieldBlockState));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id, TileNearBuilding, TileEnabled);
    readonly IGroup<GameEntity> buildings = contexts.game.CleansedBuildings;

    public void Execute()
    {
        foreach (var enemy in standing)
        {
            var tileId = enemy.currentTileId.value;
            if (enemy.hasMoveToTileId && enemy.moveToTileId.value != tileId) continue;
            if (buildings.Find(enemy.unitBuildingTargetId.value) is not { } building) continue;
            if (tiles.Find(tileId)?.IsNear(building) == true) enemy.isRequestSelfEnemySiegeState = true;
        }
    }
}

/// <summary>
/// Calls a siege off when the besieger changes its state, or when its building is desecrated, protected or joined by a hero.
/// Protection scatters the besiegers once; it keeps none from coming back.
/// </summary>
public sealed class EnemySiegeStateResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> leaving = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitAlive).AnyOf(EnemyCombatStateEvent, EnemyIdleStateEvent));
    readonly IGroup<GameEntity> besiegers = contexts.game.AllOf(Unit, UnitEnemy, UnitAlive, EnemySiegeState, UnitBuildingTargetId);
    readonly IGroup<GameEntity> changedBuildings = contexts.game.GetGroup(AllOf(Building, Id)
        .AnyOf(BuildingShrineProtectedStateStartEvent, BuildingDesecratedStateEvent, BuildingOnPlayerEnterEvent));

    public void Execute()
    {
        foreach (var enemy in leaving) StopInfluence(enemy);
        foreach (var building in changedBuildings)
            foreach (var enemy in besiegers)
            {
                if (enemy.unitBuildingTargetId.value != building.id.value) continue;
                StopInfluence(enemy);
                enemy.isRequestSelfEnemyIdleState = true;
            }
    }

    static void StopInfluence(GameEntity enemy)
    {
        if (!enemy.isUnitInfluenceAtBuilding) return;
        enemy.isUnitInfluenceAtBuilding = false;
        enemy.isUnitInfluenceAtBuildingStopEvent = true;
    }
}

public sealed class EnemyInfluenceAtBuildingSystem(Contexts contexts) : IExecuteSystem
{
    // A siege that was called off in this frame still has its state; influence given back now would start one more attack.
    readonly IGroup<GameEntity> resting = contexts.game.GetGroup(AllOf(Unit, Id, UnitEnemy, UnitAlive, CurrentTileId, UnitBuildingTargetId, EnemySiegeState)
        .NoneOf(AiMoving, UnitInfluenceAtBuilding, UnitInfluenceAtBuildingStopEvent));
    readonly IGroup<GameEntity> buildings = contexts.game.ActiveBuildings;

    public void Execute()
    {
        foreach (var enemy in resting)
        {
            if (buildings.Find(enemy.unitBuildingTargetId.value) == null) continue;
            enemy.isUnitInfluenceAtBuilding = true;
            enemy.isUnitInfluenceAtBuildingStartEvent = true;
        }
    }
}

/// <summary>Brings a besieger back to its point, after a push for instance.</summary>
public sealed class EnemySiegeMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> besiegers = contexts.game.GetGroup(
        AllOf(Unit, ActiveState, Id, UnitEnemy, UnitAlive, EnemySiegeState, UnitInfluenceAtBuilding, EnemySiegePosition)
        .NoneOf(EnemyReadyToAttackBuilding, AiMoving, UnitSlime));

    public void Execute()
    {
        foreach (var enemy in besiegers) enemy.ReplaceRequestAiSetDestination(enemy.enemySiegePosition.value);
    }
}

/// <summary>Each newcomer spreads all besiegers of its tile anew: the one nearest to the building gets the nearest point.</summary>
public sealed class OnEnemySiegeStateSystem(Contexts contexts) : IExecuteSystem
{
    const int FewestPoints = 9;
    const float SmallestCell = .25f;

    readonly IGroup<GameEntity> newcomers = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, CurrentTileId, UnitBuildingTargetId, EnemySiegeStateEvent).NoneOf(UnitSlime));
    readonly IGroup<GameEntity> besiegers = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, CurrentTileId, UnitBuildingTargetId, TargetTileId, EnemySiegeState).NoneOf(UnitCatapult, UnitSlime));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, TileEnabled, Id, TileWalkable, TileNearBuilding);
    readonly IGroup<GameEntity> buildings = contexts.game.CleansedBuildings;
    readonly NearestFirst<Vector3> points = new();
    readonly NearestFirst<GameEntity> crowd = new();

    public void Execute()
    {
        foreach (var enemy in newcomers)
        {
            enemy.DropPath();
            if (enemy.isUnitCatapult || buildings.Find(enemy.unitBuildingTargetId.value) is not { } building) continue;
            if (tiles.Find(enemy.currentTileId.value) is { } tile) Place(enemy, tile, building);
        }
    }

    void Place(GameEntity enemy, GameEntity tile, GameEntity building)
    {
        var others = besiegers.CountBoundFor(tile, enemy);
        if (others >= SiegeTiles.Crowd && besiegers.FindEmptierNeighbor(tile, building, enemy, others) is { } emptier)
        {
            tile = emptier;
            enemy.ReplaceTargetTileId(tile.id.value);
        }
        Spread(Math.Max(others, FewestPoints), tile, building);
    }

    void Spread(int pointCount, GameEntity tile, GameEntity building)
    {
        Span<Vector3> scattered = stackalloc Vector3[pointCount];
        GameFeaturesTool.GetRandomPointsOnWalkableTile(scattered, tile.id.value, worldPosition: true, SmallestCell);
        points.Restart(building.Position);
        foreach (var point in scattered) points.Add(point, point);

        crowd.Restart(building.Position);
        foreach (var enemy in besiegers)
            if (enemy.unitBuildingTargetId.value == building.id.value && enemy.targetTileId.value == tile.id.value) crowd.Add(enemy, enemy.Position);

        for (var i = 0; i < Math.Min(points.Count, crowd.Count); i++)
        {
            crowd[i].ReplaceRequestAiSetDestination(points[i]);
            crowd[i].ReplaceEnemySiegePosition(points[i]);
        }
    }
}
