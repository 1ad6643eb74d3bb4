/*
 * Ends a chunk's way at the origin, whether it sailed, skipped time or waited for a scan. It sets
 * the distance values to those of an arrival, clears the states of the way and requests the
 * connection from SetIslandChunkConnectedSystem.
 */
using System.Numerics;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class SetIslandChunkToConnectedPositionSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> arriving = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkMovableGeometry, GameMatcher.RequestSelfIslandChunkToConnectedPosition));

    public void Execute()
    {
        foreach (var chunk in arriving.GetEntities())
        {
            chunk.isRequestSelfIslandChunkToConnectedPosition = false;
            // Skipped time can bring it here before it was near.
            if (!chunk.isIslandChunkConnectingState) chunk.BeginConnecting();
            chunk.PlaceAt(Vector3.Zero);
            chunk.ReplaceIslandChunkMoveSqrDistance(0);
            chunk.ReplaceIslandChunkMoveSqrDistancePercent(1);
            chunk.ReplaceIslandChunkInfluenceProgress(1);
            chunk.isIslandChunkMoveState = false;
            chunk.isIslandChunkInfluence = false;
            // BeginConnecting may have set this just above; its event stays, so the scan is still
            // asked for.
            chunk.isIslandChunkConnectingState = false;
            chunk.isRequestSelfSetIslandChunkConnected = true;
        }
    }
}
