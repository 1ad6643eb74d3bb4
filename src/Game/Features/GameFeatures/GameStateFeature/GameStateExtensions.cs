using GameMonetization.Runtime;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

static class GameStateExtensions
{
    public static PlayedStage ToPlayedStage(this GameStateDataComponent data) => new(data.islandIndex, data.provinceId, data.islandId, data.levelId, data.difficult);

    /// <summary>The waves with their chunks and enemies.</summary>
    public static IGroup<GameEntity> GetWaveEntities(this GameContext context) =>
        context.GetGroup(GameMatcher.AnyOf(GameMatcher.GameStateWave, GameMatcher.GameStateWaveData, GameMatcher.GameStateWaveEnemyData));

    public static void DestroyAll(this IGroup<GameEntity> group)
    {
        foreach (var entity in group.GetEntities()) entity.Destroy();
    }

    public static void CompleteWave(this GameEntity wave)
    {
        wave.isGameStateWaveCompletedStateEvent |= !wave.isGameStateWaveCompletedState;
        wave.isGameStateWaveCompletedState = true;
    }
}
