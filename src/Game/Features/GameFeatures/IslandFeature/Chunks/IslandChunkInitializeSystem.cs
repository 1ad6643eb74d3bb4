/*
 * Sets the move time of the chunks to zero when the island has loaded.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> loaded = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Island, GameMatcher.IslandLoadedEvent));
    readonly IGroup<GameEntity> chunks = contexts.game.GetGroup(GameMatcher.IslandChunk);

    public void Execute()
    {
        if (loaded.count == 0) return;
        // The move and skip systems match only chunks that have this component.
        foreach (var chunk in chunks.GetEntities()) chunk.ReplaceIslandChunkCurrentMoveTime(0);
    }
}
