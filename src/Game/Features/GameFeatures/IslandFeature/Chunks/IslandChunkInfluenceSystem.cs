/*
 * Gives a moving chunk the influence flag and its event once its squared distance is no longer
 * above its limit.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

/// <summary>From some distance on the camera takes a coming chunk into its view.</summary>
public sealed class IslandChunkInfluenceSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> moving = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkMoveState, GameMatcher.IslandChunkMoveSqrDistance, GameMatcher.IslandChunkInfluenceSqrDistance)
        .NoneOf(GameMatcher.IslandChunkInfluence));

    public void Execute()
    {
        foreach (var chunk in moving.GetEntities())
        {
            if (chunk.islandChunkMoveSqrDistance.value > chunk.islandChunkInfluenceSqrDistance.value) continue;
            // This flag takes the chunk out of the group, so the event is not raised again while
            // the flag stays set.
            chunk.isIslandChunkInfluence = true;
            chunk.isIslandChunkInfluenceEvent = true;
        }
    }
}
