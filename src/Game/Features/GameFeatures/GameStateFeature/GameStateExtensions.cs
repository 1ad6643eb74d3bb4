/*
 * Ties together the entities that make up a wave, which hold the wave's number instead of
 * references to each other. GetWaveEntities gathers them so that DestroyAll can drop a battle's
 * waves at once, FindByChunk goes from a chunk to its wave, and CompleteWave marks a wave as over.
 */
using GameMonetization.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

static class GameStateExtensions
{
    public static PlayedStage ToPlayedStage(this GameStateDataComponent data) =>
        new(data.islandIndex, data.provinceId, data.islandId, data.levelId, data.difficult);

    /// <summary>The waves with their chunks and enemies.</summary>
    public static IGroup<GameEntity> GetWaveEntities(this GameContext context) =>
        context.AnyOf(GameStateWave, GameStateWaveData, GameStateWaveEnemyData);

    /// <summary>The one of these waves that brings a chunk.</summary>
    /// <param name="arrivals">Which chunk comes with which wave.</param>
    public static GameEntity? FindByChunk(this IGroup<GameEntity> waves, int chunk, IGroup<GameEntity> arrivals)
    {
        foreach (var arrival in arrivals)
        {
            if (arrival.gameStateWaveData.chunk != chunk) continue;
            foreach (var wave in waves)
                if (wave.gameStateWaveNumber.value == arrival.gameStateWaveData.wave) return wave;
            // The chunk's wave is not in the given group, for example because the caller passed
            // only empty waves.
            return null;
        }
        return null;
    }

    public static void DestroyAll(this IGroup<GameEntity> group)
    {
        foreach (var entity in group) entity.Destroy();
    }

    public static void CompleteWave(this GameEntity wave)
    {
        // The event is raised before the state is set, so a second call raises no new one.
        wave.isGameStateWaveCompletedStateEvent |= !wave.isGameStateWaveCompletedState;
        wave.isGameStateWaveCompletedState = true;
    }
}
