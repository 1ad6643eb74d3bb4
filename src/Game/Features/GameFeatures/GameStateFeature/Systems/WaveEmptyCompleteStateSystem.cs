/*
 * Completes an empty wave when its chunk has connected, since it has no enemies whose death could
 * do it. The game's count of beaten waves stays as it is.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>A wave without enemies is over when its land has joined.</summary>
public sealed class WaveEmptyCompleteStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> joined = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkConnectedStateEvent));
    readonly IGroup<GameEntity> arrivals = contexts.game.GetGroup(GameMatcher.GameStateWaveData);
    readonly IGroup<GameEntity> empty = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.GameStateWave, GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveEmpty));

    public void Execute()
    {
        // The lookup searches only empty waves, so the chunk of a wave with enemies gives null and
        // is passed over.
        foreach (var chunk in joined.GetEntities())
            if (empty.FindByChunk(chunk.islandChunkNumber.value, arrivals) is { } wave) wave.CompleteWave();
    }
}
