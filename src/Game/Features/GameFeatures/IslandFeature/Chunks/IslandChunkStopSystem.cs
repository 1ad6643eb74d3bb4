/*
 * Serves stop requests by taking the moving chunks from the move state to the stop state, with an
 * event if they were not stopped before.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkStopSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestIslandChunksStop);
    readonly IGroup<GameEntity> moving = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkMoveState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            foreach (var chunk in moving.GetEntities())
            {
                // Without this state the chunk leaves the group of IslandChunkMoveSystem, which
                // then no longer moves it.
                chunk.isIslandChunkMoveState = false;
                chunk.isIslandChunkStopStateEvent |= !chunk.isIslandChunkStopState;
                chunk.isIslandChunkStopState = true;
            }
        }
    }
}
