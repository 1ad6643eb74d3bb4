/*
 * Turns each wave activation event into requests: one to activate the chunk of every arrival entry
 * with the wave's number, and one to spawn enemies for every enemy entry of the same wave and
 * chunk. The entries are joined by number alone, so one wave may bring several chunks.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>Calls the chunks of a wave, with its enemies aboard.</summary>
public sealed class WaveStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> activated = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveActivatedStateEvent));
    readonly IGroup<GameEntity> arrivals = contexts.game.GetGroup(GameMatcher.GameStateWaveData);
    readonly IGroup<GameEntity> enemies = contexts.game.GetGroup(GameMatcher.GameStateWaveEnemyData);

    public void Execute()
    {
        foreach (var wave in activated.GetEntities())
            foreach (var arrival in arrivals.GetEntities())
                if (arrival.gameStateWaveData.wave == wave.gameStateWaveNumber.value) Start(arrival.gameStateWaveData);
    }

    void Start(GameStateWaveDataComponent arrival)
    {
        contexts.game.CreateEntity().AddRequestActivateIslandChunk(arrival.chunk);
        foreach (var group in enemies.GetEntities())
        {
            var data = group.gameStateWaveEnemyData;
            // Both must match: if wave 3 comes with chunks 5 and 6, the enemies of chunk 6 are
            // passed over while chunk 5 is started.
            if (data.wave != arrival.wave || data.chunk != arrival.chunk) continue;
            var request = contexts.game.CreateEntity();
            request.AddRequestSpawnUnitEnemy(data.enemyMetaId, data.enemyCount, data.wave, data.chunk);
            request.isUnitManaDropEnabledState = group.isUnitManaDropEnabledState;
        }
    }
}
