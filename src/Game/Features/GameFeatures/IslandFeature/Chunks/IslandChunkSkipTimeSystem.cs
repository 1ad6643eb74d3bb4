/*
 * Serves skip requests: finds the chunk by number, adds the time to its move time and places it by
 * that time alone, not by where it was. When little of the way is left, it also requests the final
 * placement.
 */
using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

/// <summary>Brings a chunk to where it would be some seconds later.</summary>
public sealed class IslandChunkSkipTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestIslandChunkSkipTime);
    readonly IGroup<GameEntity> chunks = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkMoveDuration, GameMatcher.IslandChunkMovableGeometry,
        GameMatcher.IslandChunkSidePosition, GameMatcher.IslandChunkCurrentMoveTime, GameMatcher.IslandChunkMoveSpeed,
        GameMatcher.IslandChunkMoveSqrDistance));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            var (number, time) = (request.requestIslandChunkSkipTime.chunkNumber, request.requestIslandChunkSkipTime.time);
            // Number and time are read before this, as the request is gone afterwards.
            request.Destroy();
            foreach (var chunk in chunks.GetEntities())
            {
                if (chunk.islandChunkNumber.value != number) continue;
                Skip(chunk, time);
                break;
            }
        }
    }

    static void Skip(GameEntity chunk, float time)
    {
        chunk.islandChunkCurrentMoveTime.value += time;
        // With 10 of 40 seconds gone, way is 0.25 and the chunk stands at three quarters of its
        // side position; beyond 40 the clamp keeps it at the origin.
        var way = Maths.Clamp01(chunk.islandChunkCurrentMoveTime.value / chunk.islandChunkMoveDuration.value);
        var position = chunk.islandChunkSidePosition.value * (1 - way);
        chunk.PlaceAt(position);
        chunk.islandChunkMoveSqrDistance.value = position.LengthSquared();

        // What is left takes less than a second.
        var speed = chunk.islandChunkMoveSpeed.value;
        if (position.LengthSquared() <= speed * speed) chunk.isRequestSelfIslandChunkToConnectedPosition = true;
    }
}
