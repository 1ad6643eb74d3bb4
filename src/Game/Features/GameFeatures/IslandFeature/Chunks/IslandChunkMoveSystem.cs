/*
 * Carries moving chunks towards the origin and keeps their distance values current. On the way it
 * begins the connecting phase, and at the end it requests the final placement from
 * SetIslandChunkToConnectedPositionSystem.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkMoveSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The square of the distance at which the chunk begins to join.</summary>
    const float ConnectingSqrDistance = 60;

    readonly IGroup<GameEntity> moving = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkMoveState, GameMatcher.IslandChunkMovableGeometry, GameMatcher.IslandChunkMoveDirection,
        GameMatcher.IslandChunkMoveSpeed, GameMatcher.IslandChunkMoveSqrDistance, GameMatcher.IslandChunkCurrentMoveTime));

    public void Execute()
    {
        foreach (var chunk in moving.GetEntities())
        {
            var step = chunk.islandChunkMoveSpeed.value * Time.deltaTimeGame;
            chunk.islandChunkCurrentMoveTime.value += Time.deltaTimeGame;
            // The direction is subtracted, so it has to point from the island out to sea.
            var position = chunk.transform.value.Position - chunk.islandChunkMoveDirection.value * step;
            chunk.PlaceAt(position);

            var distance = position.LengthSquared();
            chunk.islandChunkMoveSqrDistance.value = distance;
            chunk.islandChunkMoveSqrDistancePercent.value = 1 - distance * chunk.islandChunkSidePositionSqrDistanceRatio.value;
            if (distance <= ConnectingSqrDistance && !chunk.isIslandChunkConnectingState) chunk.BeginConnecting();
            // Ends the trip when one more step would reach or pass the origin: with a step of 0.5,
            // at a squared distance of 0.25 or less.
            if (distance <= step * step) chunk.isRequestSelfIslandChunkToConnectedPosition = true;
        }
    }
}
