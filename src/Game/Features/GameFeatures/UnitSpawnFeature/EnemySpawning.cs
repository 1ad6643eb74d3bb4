/*
 * Brings enemies into the game in two ways. A wave's group is placed on the tiles of its chunk
 * without the active state and rides there; when the chunk has joined the island,
 * ActivateUnitEnemySystem makes the riders active and asks for them to be let go. A single enemy
 * is placed on the island directly and is active at once, or only after it has risen from the
 * ground. Both ways leave the change of parent to SetEnemyParentSystem through a request on the
 * enemy, where a tile means riding and null means walking free.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using GameUtilities.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>Places a wave's group of enemies on the free tiles of its chunk, which they ride until it joins the island.</summary>
public sealed class SpawnUnitEnemySystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSpawnUnitEnemy)
{
    const float CatapultCellSize = 1.5f;

    readonly IGroup<GameEntity> freeTiles = contexts.game.GetGroup(AllOf(Tile, TileWalkable, IslandChunkNumber).NoneOf(TileUnderBuilding));
    /// <summary>
    /// Reused from request to request, so it must be cleared before it is filled.
    /// </summary>
    readonly List<GameEntity> tiles = new(16);
    readonly UnitFactory factory = new(contexts);

    protected override void Serve(GameEntity request)
    {
        var group = request.requestSpawnUnitEnemy;
        // Without a record for this id the request ends and nothing is spawned.
        if (factory.FindEnemy(group.metaId) is not { } record) return;
        tiles.Clear();
        foreach (var tile in freeTiles)
            if (tile.islandChunkNumber.value == group.chunkNumber) tiles.Add(tile);
        if (tiles.Count == 0)
        {
            Log.Error($"Chunk {group.chunkNumber} has no free tile for \"{group.metaId}\"");
            return;
        }
        // The first tile takes the remainder, so the shuffle decides where the larger part of the
        // group stands.
        tiles.Shuffle();

        var cellSize = record.isUnitCatapult ? CatapultCellSize : 0;
        // Seven enemies on three tiles give a share of 2 and a remainder of 1, so 3, 2 and 2. Two
        // enemies on five tiles give a share of 0, and both stand on the first tile. The check for
        // an empty list above keeps this from dividing by zero.
        var (share, remainder) = Math.DivRem(group.count, tiles.Count);
        foreach (var tile in tiles)
        {
            foreach (var point in GameFeaturesTool.GetRandomPointsOnWalkableTile(share + remainder, tile.id.value, worldPosition: true, cellSize))
            {
                var enemy = factory.CreateEnemy(record, group.waveNumber, group.chunkNumber, point);
                enemy.isJustSpawnedEvent = true;
                enemy.isUnitManaDropEnabledState = request.isUnitManaDropEnabledState;
                enemy.AddCurrentTileId(tile.id.value);
                // The point is in world coordinates, so the tile's position is taken off to get
                // the place within the tile.
                enemy.AddTilePositionOffset(point - tile.Position);
                enemy.AddRequestSelfSetEnemyParent(tile.transform.value);
            }
            // Only the first tile takes the remainder, so a small group stands together.
            remainder = 0;
        }
    }
}

/// <summary>Spawns one enemy at a point of the island. It drops no mana.</summary>
public sealed class SpawnUnitEnemyOneSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestSpawnUnitEnemyOne)
{
    /// <summary>
    /// Must stay above zero, as the rise divides by it.
    /// </summary>
    const float RiseTime = 0.5f;

    readonly IGroup<GameEntity> freeTiles = contexts.game.GetGroup(AllOf(Tile, TileWalkable).NoneOf(TileUnderBuilding));
    readonly UnitFactory factory = new(contexts);

    protected override void Serve(GameEntity request)
    {
        var spawn = request.requestSpawnUnitEnemyOne;
        if (factory.FindEnemy(spawn.metaId) is not { } record) return;
        var enemy = factory.CreateEnemy(record, spawn.wave, chunk: 0, spawn.position);
        // Null means no tile to ride: the enemy goes under the common parent and is allowed to
        // move.
        enemy.AddRequestSelfSetEnemyParent(null);
        // If no tile is found the enemy is still spawned, but without a tile id or an offset.
        if (GameFeaturesTool.TryGetNearestTile(spawn.position, out var tile, freeTiles))
        {
            enemy.AddCurrentTileId(tile.id.value);
            // Without an offset of their own, all who were summoned would meet in the middle of a tile.
            var offset = GameFeaturesTool.ClampInWalkableZone(spawn.position, tile) - tile.Position;
            enemy.AddTilePositionOffset(offset with { Y = 0 });
        }

        // An enemy that rises gets neither the active state nor the spawn event here;
        // EnemySpawnFromUnderGroundMoveSystem gives it both at the end of the rise.
        if (request.isComingFromUnderGround) BeginRise(enemy);
        else enemy.isJustSpawnedEvent = enemy.isActiveState = enemy.isActiveStateEvent = true;
    }

    static void BeginRise(GameEntity enemy)
    {
        enemy.isComingFromUnderGround = true;
        // The full scale must be stored before it is set to zero below, or the enemy would have
        // nothing to grow to.
        enemy.AddComingFromUnderGroundEndScale(enemy.transform.value.LocalScale);
        enemy.AddComingFromUnderGroundTime(RiseTime);
        enemy.AddComingFromUnderGroundTimeCounter(RiseTime);
        enemy.transform.value.LocalScale = Vector3.Zero;
        // A hold apart from isAiAllowMovement, which the request for a null parent switches on. It
        // is lifted when the rise ends.
        if (enemy.hasAiSimpleNavigator) enemy.aiSimpleNavigator.value.CanMove = false;
    }
}

/// <summary>Grows a summoned enemy out of the ground. It counts as spawned only when it has risen.</summary>
public sealed class EnemySpawnFromUnderGroundMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> rising = contexts.game.AllOf(Unit, UnitAlive, ComingFromUnderGround);

    public void Execute()
    {
        foreach (var enemy in rising)
        {
            var time = enemy.comingFromUnderGroundTime.value;
            var counter = enemy.comingFromUnderGroundTimeCounter;
            // Held at zero, so a long frame cannot make the enemy larger than its stored scale.
            counter.value = Math.Clamp(counter.value - Time.deltaTimeGame, 0, time);
            // With a time of 0.5 and 0.2 left, the scale is 1 - 0.4 = 0.6 of the full one. At zero
            // it is exactly the full one.
            enemy.transform.value.LocalScale = enemy.comingFromUnderGroundEndScale.value * (1 - counter.value / time);
            if (counter.value > 0) continue;

            enemy.isComingFromUnderGround = false;
            enemy.isActiveState = true;
            enemy.isJustSpawnedEvent = true;
            enemy.isRequestSelfEnemyIdleState = true;
            if (enemy.hasAiSimpleNavigator) enemy.aiSimpleNavigator.value.CanMove = true;
        }
    }
}

/// <summary>Releases the riders of a chunk that has joined the island, each after a pause of its own.</summary>
public sealed class ActivateUnitEnemySystem(Contexts contexts) : IExecuteSystem
{
    const float LongestPause = 0.5f;

    readonly IGroup<GameEntity> joined = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedStateEvent);
    /// <summary>
    /// Setting the active state takes an enemy out of this group, so it is released only once.
    /// </summary>
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(AllOf(Unit, UnitEnemy, UnitChunkNumber, AiSimpleNavigator).NoneOf(ActiveState, UnitDead));

    public void Execute()
    {
        foreach (var chunk in joined)
            foreach (var enemy in waiting)
            {
                // Several chunks may join in the same pass, and each lets go only the riders that
                // bear its number.
                if (enemy.unitChunkNumber.value != chunk.islandChunkNumber.value) continue;
                enemy.isActiveState = true;
                enemy.isActiveStateEvent = true;
                enemy.aiSimpleNavigator.value.Gravity = Physics.Gravity;
                enemy.ReplaceRequestSelfStopMovementTemporary(RandomSource.Shared.Range(0, LongestPause));
                // Undoes the tile parent given at spawning, which also lets the enemy move again.
                enemy.ReplaceRequestSelfSetEnemyParent(null);
            }
    }
}

public sealed class SetEnemyParentSystem(Contexts contexts) : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfSetEnemyParent, Unit, UnitEnemy)
{
    protected override void Serve(GameEntity enemy)
    {
        var tile = enemy.requestSelfSetEnemyParent.value;
        var isRiding = tile != null;
        enemy.transform.value.SetParent(tile ?? PoolParent.UnitsEnemy);
        enemy.isAiAllowMovement = !isRiding;
        // The idle state is asked for only on release. The |= keeps a request that is already
        // waiting, where a plain assignment would wipe it for a rider.
        enemy.isRequestSelfEnemyIdleState |= !isRiding;
        if (enemy.hasAiSimpleNavigator) enemy.aiSimpleNavigator.value.IsCarried = isRiding;
    }
}
