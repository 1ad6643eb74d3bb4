/*
 * Turns enemy path and move requests into tile lists and agent destinations, and ends a walk on
 * arrival. A ready-made path starts at the enemy's own tile, while a move request plans one and
 * sends the agent to its end. Idle enemies then use up their lists tile by tile, and MoveToTileId
 * stays until the enemy is near its place on the goal tile.
 */
using System.Numerics;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>Gives an enemy a ready-made path, which begins in the middle of its own tile.</summary>
public sealed class EnemyUnitSetPathSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSetPath, Unit, UnitEnemy, UnitAlive, CurrentTileId)
{
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);

    protected override void Serve(GameEntity enemy)
    {
        if (tiles.Find(enemy.currentTileId.value) is not { } tile) return;
        // The ids are copied into the enemy's own list, from which EnemyUnitNavigationPathSystem
        // later removes the tiles that are reached.
        enemy.BeginPath().AddRange(enemy.requestSetPath.value);
        enemy.ReplaceRequestAiSetDestination(tile.Position);
    }
}

/// <summary>The agent heads straight for the last tile; only an idle enemy is stepped from tile to tile.</summary>
public sealed class EnemyUnitMoveToTileIdSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestMoveToTileId, Unit, ActiveState, UnitEnemy, UnitAlive, CurrentTileId)
{
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);

    protected override void Serve(GameEntity enemy)
    {
        var tileId = enemy.requestMoveToTileId.value;
        // Arrival removes MoveToTileId but leaves TargetTileId, by which
        // SendHeroProtectMonasterySystem recognises an enemy that has settled on its target.
        enemy.ReplaceMoveToTileId(tileId);
        enemy.ReplaceTargetTileId(tileId);
        var path = tiles.FindPath(enemy, tileId);
        // If no way is found, an empty path replaces the old one, so that the enemy doesn't go on
        // along outdated steps.
        enemy.SetPath(path ?? []);
        if (path == null) return;
        var offset = enemy.hasTilePositionOffset ? enemy.tilePositionOffset.value : Vector3.Zero;
        enemy.ReplaceRequestAiSetDestination(path[^1].Position + offset);
    }
}

public sealed class EnemyUnitNavigationPathSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> walking = contexts.game.GetGroup(
        AllOf(Unit, UnitEnemy, UnitAlive, CurrentTileId, TilesIdsPath, EnemyIdleState).NoneOf(EnemyArcherRangeAttackState));
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);

    public void Execute()
    {
        foreach (var enemy in walking)
        {
            var path = enemy.tilesIdsPath.value;
            // One action a frame: with path 4, 7 and the enemy on tile 4, this frame removes 4 and
            // the next one sends it to 7. Once the last tile is removed, the empty path is dropped
            // a frame later.
            if (path.Count == 0) enemy.DropPath();
            else if (path[0] == enemy.currentTileId.value) path.RemoveAt(0);
            else enemy.GoTo(tiles.Find(path[0]));
        }
    }
}

public sealed class EnemyReachedTargetTileSystem(Contexts contexts) : IExecuteSystem
{
    const float ArrivalSqrDistance = 1;

    readonly IGroup<GameEntity> walking = contexts.game.AllOf(Unit, UnitEnemy, MoveToTileId, UnitAlive);
    readonly IGroup<GameEntity> tiles = contexts.game.AllOf(Tile, Id);

    public void Execute()
    {
        foreach (var enemy in walking)
        {
            // While the goal tile can't be found, the enemy keeps its MoveToTileId and is checked
            // again in the next frame.
            if (tiles.Find(enemy.moveToTileId.value) is not { } tile) continue;
            if (Vector3.DistanceSquared(enemy.Position, enemy.GetPlaceOn(tile)) <= ArrivalSqrDistance) enemy.RemoveMoveToTileId();
        }
    }
}
