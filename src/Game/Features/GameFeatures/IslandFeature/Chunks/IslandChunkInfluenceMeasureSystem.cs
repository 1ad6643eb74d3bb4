/*
 * Tells how far a moving chunk has come within the camera's influence range.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkInfluenceMeasureSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> near = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkMoveState, GameMatcher.IslandChunkInfluence, GameMatcher.IslandChunkMoveSqrDistance,
        GameMatcher.IslandChunkInfluenceSqrDistanceRatio, GameMatcher.IslandChunkInfluenceProgress));

    public void Execute()
    {
        // A squared distance of 25 and a ratio of 0.01 give 1 - 0.25 = 0.75; the value reaches 1
        // at the origin.
        foreach (var chunk in near.GetEntities())
            chunk.islandChunkInfluenceProgress.value = 1 - chunk.islandChunkMoveSqrDistance.value * chunk.islandChunkInfluenceSqrDistanceRatio.value;
    }
}
