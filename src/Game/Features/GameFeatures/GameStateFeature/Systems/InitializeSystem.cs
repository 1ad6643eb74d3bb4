/*
 * Prepares a battle when its loading starts: leftover waves are destroyed, the game entity is
 * found or created, and Begin fills it from the current stage and the current difficulty's wave
 * data. CreateWave turns the data of one wave into separate entities for the wave, its chunks and
 * its enemy groups, tied together by wave and chunk numbers. GameStartSystem later sets the start
 * time and asks for the first wave.
 */
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>Lays out the waves of the stage that begins to load.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<GameEntity> games = contexts.game.GetGroup(GameMatcher.GameState);
    readonly IGroup<GameEntity> oldWaves = contexts.game.GetWaveEntities();
    readonly IGroup<MetaEntity> stages = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState, MetaMatcher.Index, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId, MetaMatcher.Id));
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStageDifficultyWavesData));

    public void Execute()
    {
        foreach (var _ in loading.GetEntities())
        {
            // Those of a battle that could not be opened.
            oldWaves.DestroyAll();
            var game = games.count > 0 ? games.GetEntities()[0] : contexts.game.CreateEntity();
            game.isGameState = true;
            // Without a current stage or difficulty no waves are made and Begin is not run.
            foreach (var stage in stages.GetEntities())
                if (difficulties.count > 0) Begin(game, stage, difficulties.GetEntities()[0].islandStageDifficultyWavesData.values);
        }
    }

    void Begin(GameEntity game, MetaEntity stage, WaveData[] waves)
    {
        // Index 0 becomes wave 1, the number that StartNextGameStateWaveSystem looks for first.
        for (var i = 0; i < waves.Length; i++) CreateWave(waves[i], i + 1, waves.Length);
        game.ReplaceGameStateData(stage.index.value, stage.islandProvinceId.value, stage.islandId.value, stage.id.value, stage.ConvertIslandDifficultToString());
        game.ReplaceGameStateCurrentWaveNumber(0);
        game.ReplaceGameStateTotalWavesNumber(waves.Length);
        game.ReplaceGameStateStars(0);
        // The true start comes from GameStartSystem; GameEndSystem finds only games that have this
        // component, so it is set from the beginning.
        game.ReplaceGameStateGameTime(0);
        game.isGameStateDefeat = false;
        game.isGameStateVictory = false;
        game.isGameStateComplete = false;
        game.isGameStateStarted = false;
        // A delay left running would bring up the old result during the new battle.
        if (game.hasGameStateCompleteDelay) game.RemoveGameStateCompleteDelay();
    }

    void CreateWave(WaveData data, int number, int count)
    {
        var wave = contexts.game.CreateEntity();
        wave.isGameStateWave = true;
        wave.AddGameStateWaveNumber(number);
        wave.AddGameStateWaveDelay(data.delay);
        // With three waves, number 3 is the last one.
        wave.isGameStateWaveLast = number == count;
        wave.isGameStateWaveEmpty = !data.HasEnemies;
        foreach (var chunk in data.chunks)
        {
            // Made for chunks without enemies too, since FindByChunk needs it to get from a chunk
            // to its wave.
            contexts.game.CreateEntity().AddGameStateWaveData(number, chunk.number);
            foreach (var enemies in chunk.enemies)
            {
                if (enemies.count == 0) continue;
                var group = contexts.game.CreateEntity();
                group.AddGameStateWaveEnemyData(number, chunk.number, enemies.id, enemies.count);
                group.isUnitManaDropEnabledState = enemies.manaDrop;
            }
        }
    }
}
