using System.Numerics;
using GameUtilities.Runtime;
using static Game.Runtime.Core.GlobalConstants;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.EnemyBehaviorFeature;

/// <summary>
/// An enemy goes for the cleansed building with the shortest path. It chooses when it becomes idle, and all choose again when a
/// hero has arrived somewhere or a building has changed.
/// </summary>
public sealed class EnemyUpdateBuildingTargetSystem(Contexts contexts) : IExecuteSystem
{
    // A slime in the air keeps its target, or its leap would damage a building somewhere else.
    readonly IGroup<GameEntity> enemies = contexts.game.GetGroup(AllOf(Unit, ActiveState, UnitEnemy, CurrentTileId, UnitAlive)
        .NoneOf(UnitBuildingIgnore, SlimeJumpAttackBuildingState));
    readonly IGroup<GameEntity> arrivedHeroes = contexts.game.AllOf(Unit, ActiveState, UnitPlayer, CurrentTileId, UnitAlive, ReachedTileEvent);
    readonly IGroup<GameEntity> changedBuildings = contexts.game.GetGroup(AllOf(Building, BuildingActiveState).AnyOf(
        BuildingOnPlayerEnterEvent, BuildingOnPlayerExitEvent, BuildingShrineProtectedStateStartEvent, BuildingShrineProtectedStateEndEvent,
        BuildingDesecratedStateEvent));
    readonly IGroup<GameEntity> buildings = contexts.game.CleansedBuildings;

    // Without mages nothing stops a ghost. If it came back to every shrine that a hero cleanses behind it, the battle would never end.
    readonly IGroup<GameEntity> buildingsForGhosts = contexts.game.GetGroup(
        AllOf(Building, Id, BuildingActiveState, BuildingCleansedState).NoneOf(BuildingHasFallen));

    // Enemies come in crowds, and one search answers for all on a tile.
    readonly Dictionary<(int TileId, bool IsGhost), GameEntity?> nearestByTile = [];

    public void Execute()
    {
        var doAllChoose = !changedBuildings.IsEmpty || !arrivedHeroes.IsEmpty;
        foreach (var enemy in enemies)
            if (doAllChoose || enemy.isEnemyIdleStateEvent) Choose(enemy);
        nearestByTile.Clear();
    }

    void Choose(GameEntity enemy)
    {
        var (tileId, isGhost) = (enemy.currentTileId.value, enemy.isUnitIncorporeal);
        if (!nearestByTile.TryGetValue((tileId, isGhost), out var building))
        {
            if (!GameFeaturesTool.TryGetTileById(tileId, out var tile)) return;
            building = nearestByTile[(tileId, isGhost)] = GameFeaturesTool.GetNearestBuilding(tile, isGhost ? buildingsForGhosts : buildings);
        }
        if (building == null)
        {
            // The new idle event makes it try again in the next frame.
            enemy.isRequestSelfEnemyIdleState = true;
            return;
        }
        enemy.ReplaceUnitBuildingTargetId(building.id.value);
        enemy.isRequestSelfMoveToTileNearTargetBuilding = true;
    }
}

/// <summary>Sends an idle enemy to a tile beside its building. In siege and combat the request waits.</summary>
public sealed class EnemyMoveToTileNearTargetBuildingSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(
    contexts.game, RequestSelfMoveToTileNearTargetBuilding, Unit, ActiveState, Id, UnitAlive, CurrentTileId, UnitBuildingTargetId, EnemyIdleState)
{
    readonly IGroup<GameEntity> bound = contexts.game.GetGroup(AllOf(Unit, ActiveState, Id, UnitAlive, UnitBuildingTargetId, TargetTileId)
        .AnyOf(EnemyIdleState, EnemyCombatState));
    readonly IGroup<GameEntity> buildings = contexts.game.CleansedBuildings;

    protected override void Serve(GameEntity enemy)
    {
        if (!GameFeaturesTool.TryGetTileById(enemy.currentTileId.value, out var own)) return;
        if (buildings.Find(enemy.unitBuildingTargetId.value) is not { } building) return;
        if (ChooseTile(enemy, own, building) is { } tile) enemy.ReplaceRequestMoveToTileId(tile.id.value);
    }

    GameEntity? ChooseTile(GameEntity enemy, GameEntity own, GameEntity building)
    {
        if (own.IsNear(building)) return own;
        if (GameFeaturesTool.GetPathToBuilding(own, building) is not [.., var end]) return null;
        var others = bound.CountBoundFor(end, enemy);
        return others is 0 or >= SiegeTiles.Crowd ? end : bound.FindEmptierNeighbor(own, building, enemy, others) ?? end;
    }
}

/// <summary>An enemy that has just been linked to a squad steps onto the nearest tile beside the hero, on its own level.</summary>
public sealed class EnemyPrepareToCombatSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestPrepareToCombatWithHeroId, Unit, UnitEnemy, Id, UnitAlive)
{
    readonly IGroup<GameEntity> heroes = contexts.game.AllOf(Unit, UnitHero, UnitPlayer, Id, CurrentTileId, UnitAlive);

    protected override void Serve(GameEntity enemy)
    {
        if (heroes.Find(enemy.requestPrepareToCombatWithHeroId.value) is not { } hero) return;
        if (!GameFeaturesTool.TryGetTileById(hero.currentTileId.value, out var heroTile)) return;

        var position = enemy.Position;
        GameEntity? nearest = null;
        var least = float.MaxValue;
        foreach (var tile in GameFeaturesTool.GetTileDirectNeighbors(heroTile))
        {
            if (tile.hasTileUnderBuilding || MathF.Abs(tile.Position.Y - position.Y) >= WorldData.ErrorDistance) continue;
            var distance = Vector3.DistanceSquared(tile.Position, position);
            if (distance < least) (nearest, least) = (tile, distance);
        }
        if (nearest != null) enemy.ReplaceRequestAiSetDestination(GameTools.GetRandomPositionInTile(nearest.Position, WorldData.BlockHalfScale));
    }
}
