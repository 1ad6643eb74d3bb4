/*
 * Serves activation requests by marking the chunks with the requested number as activated, then
 * destroys the request.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestActivateIslandChunk);
    readonly IGroup<GameEntity> chunks = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            foreach (var chunk in chunks.GetEntities())
            {
                if (chunk.islandChunkNumber.value != request.requestActivateIslandChunk.value) continue;
                // Has to come before the flag is set: the event is raised only if the chunk was
                // not activated, and one already raised is kept.
                chunk.isActivateEvent |= !chunk.isActivated;
                chunk.isActivated = true;
            }
            request.Destroy();
        }
    }
}
