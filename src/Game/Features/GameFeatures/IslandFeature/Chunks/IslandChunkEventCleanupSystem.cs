namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk).AnyOf(
        GameMatcher.ActivateEvent, GameMatcher.DeactivateEvent, GameMatcher.IslandChunkConnectedStateEvent, GameMatcher.IslandChunkDisconnectedEvent,
        GameMatcher.IslandChunkMoveStateEvent, GameMatcher.IslandChunkStopStateEvent, GameMatcher.IslandChunkInfluenceEvent,
        GameMatcher.IslandChunkConnectingStateEvent));

    public void Execute()
    {
        foreach (var chunk in changed.GetEntities())
        {
            chunk.isActivateEvent = false;
            chunk.isDeactivateEvent = false;
            chunk.isIslandChunkConnectedStateEvent = false;
            chunk.isIslandChunkDisconnectedEvent = false;
            chunk.isIslandChunkMoveStateEvent = false;
            chunk.isIslandChunkStopStateEvent = false;
            chunk.isIslandChunkInfluenceEvent = false;
            chunk.isIslandChunkConnectingStateEvent = false;
        }
    }
}
