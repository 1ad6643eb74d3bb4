/*
 * Takes island chunks from activation to their place at the origin. The start system sends a
 * movable chunk sailing and lets a teleporting one begin connecting; the move system carries the
 * first inward, while the second waits for a navigation scan. Both ways, and skipped time, end in
 * the same self request, which SetIslandChunkToConnectedPositionSystem turns into the final
 * position and a connect request. The systems work together only through flags, values and
 * requests on entities. The influence systems read the distance written by the move and skip
 * systems, and the end of the game stops the chunks that are moving.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>
/// Turns the end of the game app state into a request that IslandChunkStopSystem serves.
/// </summary>
public sealed class IslandChunksStopWhenGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);

    public void Execute()
    {
        foreach (var _ in ending) contexts.game.CreateEntity().isRequestIslandChunksStop = true;
    }
}

/// <summary>Brings a chunk to where it would be some seconds later.</summary>
public sealed class IslandChunkSkipTimeSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestIslandChunkSkipTime)
{
    /// <summary>
    /// The move state is not required, so a chunk that is not under way is moved too.
    /// </summary>
    readonly IGroup<GameEntity> chunks = contexts.game.AllOf(
        IslandChunk, IslandChunkNumber, IslandChunkMoveDuration, IslandChunkMovableGeometry,
        IslandChunkSidePosition, IslandChunkCurrentMoveTime, IslandChunkMoveSpeed,
        IslandChunkMoveSqrDistance);

    protected override void Serve(GameEntity request)
    {
        var (number, time) = (request.requestIslandChunkSkipTime.chunkNumber, request.requestIslandChunkSkipTime.time);
        foreach (var chunk in chunks)
        {
            if (chunk.islandChunkNumber.value != number) continue;
            Skip(chunk, time);
            break;
        }
    }

    static void Skip(GameEntity chunk, float time)
    {
        chunk.islandChunkCurrentMoveTime.value += time;
        // With 30 of 40 seconds gone, way is 0.75, and a chunk that started 80 units out is placed
        // at 20. More than 40 is clamped, so it cannot pass the origin.
        var way = Maths.Clamp01(chunk.islandChunkCurrentMoveTime.value / chunk.islandChunkMoveDuration.value);
        var position = chunk.islandChunkSidePosition.value * (1 - way);
        chunk.PlaceAt(position);
        // Written at once, so the influence check does not work with the distance from before the
        // skip.
        chunk.islandChunkMoveSqrDistance.value = position.LengthSquared();

        // Less than a second of travel is left.
        var speed = chunk.islandChunkMoveSpeed.value;
        if (position.LengthSquared() <= speed * speed) chunk.isRequestSelfIslandChunkToConnectedPosition = true;
    }
}

/// <summary>
/// Connected chunks are left out, so activating one again does not start a new trip.
/// </summary>
public sealed class IslandChunkStartMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> activated = contexts.game.GetGroup(AllOf(
        IslandChunk, IslandChunkNumber, ActivateEvent)
        .NoneOf(IslandChunkConnectedState));

    public void Execute()
    {
        foreach (var chunk in activated)
        {
            if (chunk.isIslandChunkMovableMode)
            {
                // The event marks the change into the state, so the old state is read first.
                chunk.isIslandChunkMoveStateEvent |= !chunk.isIslandChunkMoveState;
                chunk.isIslandChunkMoveState = true;
            }
            else chunk.BeginConnecting();
        }
    }
}

/// <summary>
/// Takes chunks out of the move state, which the move and influence systems all require.
/// </summary>
public sealed class IslandChunkStopSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestIslandChunksStop)
{
    readonly IGroup<GameEntity> moving = contexts.game.AllOf(IslandChunk, IslandChunkMoveState);

    protected override void Serve(GameEntity request)
    {
        foreach (var chunk in moving)
        {
            chunk.isIslandChunkMoveState = false;
            // A chunk that was stopped before raises no second event, and one still pending is
            // kept.
            chunk.isIslandChunkStopStateEvent |= !chunk.isIslandChunkStopState;
            chunk.isIslandChunkStopState = true;
        }
    }
}

/// <summary>Places a teleporting chunk as soon as its ground has been scanned.</summary>
public sealed class IslandChunkTeleportModeAwaitScanSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(AllOf(
        IslandChunk, IslandChunkNumber, Activated, IslandChunkConnectingState)
        .NoneOf(IslandChunkMovableMode));
    readonly IGroup<GameEntity> scanned = contexts.game.AllOf(Navigation, EnabledState, NavigationEndScanEvent);

    public void Execute()
    {
        // Without this check the chunks would be placed before their ground was scanned.
        if (scanned.IsEmpty) return;
        foreach (var chunk in waiting) chunk.isRequestSelfIslandChunkToConnectedPosition = true;
    }
}

/// <summary>
/// Moves by game time and derives the later steps of the arrival from the distance left.
/// </summary>
public sealed class IslandChunkMoveSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The square of the distance at which the chunk begins to join.</summary>
    const float ConnectingSqrDistance = 60;

    readonly IGroup<GameEntity> moving = contexts.game.AllOf(
        IslandChunk, IslandChunkMoveState, IslandChunkMovableGeometry, IslandChunkMoveDirection,
        IslandChunkMoveSpeed, IslandChunkMoveSqrDistance, IslandChunkCurrentMoveTime);

    public void Execute()
    {
        foreach (var chunk in moving)
        {
            var step = chunk.islandChunkMoveSpeed.value * Time.deltaTimeGame;
            chunk.islandChunkCurrentMoveTime.value += Time.deltaTimeGame;
            // Subtracting brings the chunk nearer: a speed of 2 over 0.05 seconds takes it 0.1
            // units inward.
            var position = chunk.transform.value.Position - chunk.islandChunkMoveDirection.value * step;
            chunk.PlaceAt(position);

            var distance = position.LengthSquared();
            chunk.islandChunkMoveSqrDistance.value = distance;
            chunk.islandChunkMoveSqrDistancePercent.value = 1 - distance * chunk.islandChunkSidePositionSqrDistanceRatio.value;
            // The squared limit of 60 is about 7.7 units. The state check keeps BeginConnecting
            // from raising its event on each further run.
            if (distance <= ConnectingSqrDistance && !chunk.isIslandChunkConnectingState) chunk.BeginConnecting();
            // Compares squares: with a step of 0.1 the trip ends at 0.01 or less, before the chunk
            // could overshoot.
            if (distance <= step * step) chunk.isRequestSelfIslandChunkToConnectedPosition = true;
        }
    }
}

/// <summary>
/// The common end of sailing, teleporting and skipped time.
/// </summary>
public sealed class SetIslandChunkToConnectedPositionSystem(Contexts contexts)
    : SelfRequestSystem<GameEntity>(contexts.game, RequestSelfIslandChunkToConnectedPosition, IslandChunk, IslandChunkMovableGeometry)
{
    protected override void Serve(GameEntity chunk)
    {
        // Skipped time can bring it here before it was near.
        if (!chunk.isIslandChunkConnectingState) chunk.BeginConnecting();
        chunk.PlaceAt(Vector3.Zero);
        // Distance and progress are set to their end values here, because the systems that measure
        // them stop once the move state is cleared.
        chunk.ReplaceIslandChunkMoveSqrDistance(0);
        chunk.ReplaceIslandChunkMoveSqrDistancePercent(1);
        chunk.ReplaceIslandChunkInfluenceProgress(1);
        chunk.isIslandChunkMoveState = false;
        chunk.isIslandChunkInfluence = false;
        chunk.isIslandChunkConnectingState = false;
        // Asks SetIslandChunkConnectedSystem to complete the connection.
        chunk.isRequestSelfSetIslandChunkConnected = true;
    }
}

/// <summary>Lets the camera widen its view once an incoming chunk is near.</summary>
public sealed class IslandChunkInfluenceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> moving = contexts.game.GetGroup(AllOf(
        IslandChunk, IslandChunkMoveState, IslandChunkMoveSqrDistance, IslandChunkInfluenceSqrDistance)
        .NoneOf(IslandChunkInfluence));

    public void Execute()
    {
        foreach (var chunk in moving)
        {
            // Both sides are squared; a chunk exactly at the limit already counts as near.
            if (chunk.islandChunkMoveSqrDistance.value > chunk.islandChunkInfluenceSqrDistance.value) continue;
            chunk.isIslandChunkInfluence = true;
            chunk.isIslandChunkInfluenceEvent = true;
        }
    }
}

/// <summary>
/// Covers only chunks that already have the influence flag, so progress starts after
/// IslandChunkInfluenceSystem has set it.
/// </summary>
public sealed class IslandChunkInfluenceMeasureSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> near = contexts.game.AllOf(
        IslandChunk, IslandChunkMoveState, IslandChunkInfluence, IslandChunkMoveSqrDistance,
        IslandChunkInfluenceSqrDistanceRatio, IslandChunkInfluenceProgress);

    public void Execute()
    {
        // With a ratio of 0.0025, a squared distance of 400 gives 0 and one of 100 gives 0.75.
        foreach (var chunk in near)
            chunk.islandChunkInfluenceProgress.value = 1 - chunk.islandChunkMoveSqrDistance.value * chunk.islandChunkInfluenceSqrDistanceRatio.value;
    }
}
