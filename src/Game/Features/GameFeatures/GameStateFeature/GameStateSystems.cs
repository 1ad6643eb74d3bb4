/*
 * Runs a battle from loading to result as an ordered list of systems over one game entity and its
 * wave entities. Loading lays out the waves and resets the game entity, the start asks for the
 * first wave, and from then on an activated wave asks for the next. Completed waves lead to
 * victory, lost buildings or squads to defeat; GameCompleteSystem then sets a delay, and when it
 * has run out CompleteStateSystem requests the result state. The systems talk through components,
 * events and request entities, so the order of the list decides what is seen in the same frame.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Features.MetaFeatures.IslandFeature;
using GameMonetization.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

/// <summary>The course of a battle: waves, outcome, stars. First in the battle's list, so it reacts to the previous frame.</summary>
public sealed class GameStateSystems : Feature
{
    public GameStateSystems(Contexts contexts)
    {
        Add(new GameStateEventsCleanupSystem(contexts));
        // The end goes before InitializeSystem, which would reset the start time, wave counts and
        // outcome that the report reads.
        Add(new GameEndSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new GameStartSystem(contexts));
        Add(new WaveEventsCleanupSystem(contexts));
        Add(new WaveSkipTimeSystem(contexts));
        // Counts before StartNextGameStateWaveSystem, so a delay that begins in this frame is
        // first shortened in the next one, while a wave activated here gets its successor's delay
        // started in this same frame.
        Add(new WaveDelayCounterSystem(contexts));
        Add(new StartNextGameStateWaveSystem(contexts));
        Add(new WaveStartSystem(contexts));
        Add(new WaveCompleteStateSystem(contexts));
        Add(new WaveEmptyCompleteStateSystem(contexts));
        // Cleared just before the checks, so an outcome set below is seen by GameCompleteSystem in
        // this frame and by other systems until this place is reached in the next.
        Add(new GameStateEndEventsCleanupSystem(contexts));
        // A victory in the same frame wins over a defeat.
        Add(new CheckDefeatSystem(contexts));
        Add(new CheckVictorySystem(contexts));
        // Runs before GameCompleteSystem, so a new delay is not shortened in the frame of the
        // decision.
        Add(new CompleteStateSystem(contexts));
        Add(new GameCompleteSystem(contexts));
    }
}

public sealed class GameStateEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [GameStateStartedEvent]);

/// <summary>Reports the end of a battle, whatever its reason, and destroys its waves.</summary>
public sealed class GameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> games = contexts.game.AllOf(
        GameState, GameStateData, GameStateGameTime, GameStateCurrentWaveNumber,
        GameStateTotalWavesNumber);
    readonly IGroup<GameEntity> waves = contexts.game.GetWaveEntities();

    public void Execute()
    {
        foreach (var state in ending)
        {
            foreach (var game in games)
            {
                Report(game, state);
                // A result that still waits would end the next battle.
                if (game.hasGameStateCompleteDelay) game.RemoveGameStateCompleteDelay();
            }
            // The game entity is kept: InitializeSystem takes it up again.
            waves.DestroyAll();
        }
    }

    static void Report(GameEntity game, AppStateEntity state)
    {
        // Abort and restart go before the outcome, so a battle that is won and then restarted
        // counts as a restart; without a victory it is a defeat.
        var result = state.isAppStateGameAbortEvent ? "abort"
            : state.isAppStateGameRestartEvent ? "restart"
            : game.isGameStateVictory ? "victory" : "defeat";
        var stage = game.gameStateData.ToPlayedStage();
        // Both times are unscaled: 300.5 now and 120 at the start give 180.5 seconds.
        var seconds = (float)Clock.UnscaledNow - game.gameStateGameTime.value;
        var battle = new BattleResult(result, seconds, game.gameStateCurrentWaveNumber.value, game.gameStateTotalWavesNumber.value);
        MonetizationProvider.ReportEvent(new ProductAnalyticsEventGameLevelEnd(stage, battle));
        MonetizationProvider.ReportEvent(new AttributionEventGameLevelEnd(stage, battle));
    }
}

/// <summary>Creates the wave entities of the stage that starts loading.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<GameEntity> games = contexts.game.AllOf(GameState);
    readonly IGroup<GameEntity> oldWaves = contexts.game.GetWaveEntities();
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState, MetaMatcher.Index, MetaMatcher.IslandProvinceId, MetaMatcher.IslandId, MetaMatcher.Id);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandCurrentState, MetaMatcher.IslandStageDifficultyWavesData);

    public void Execute()
    {
        foreach (var _ in loading)
        {
            // Waves left over from a battle that failed to load.
            oldWaves.DestroyAll();
            var game = games.First ?? contexts.game.CreateEntity();
            game.isGameState = true;
            foreach (var stage in stages)
                if (difficulties.First is { } difficulty) Begin(game, stage, difficulty.islandStageDifficultyWavesData.values);
        }
    }

    /// <summary>
    /// The game entity is reused, so the values and flags left by the battle before have to be
    /// overwritten here.
    /// </summary>
    void Begin(GameEntity game, MetaEntity stage, WaveData[] waves)
    {
        for (var i = 0; i < waves.Length; i++) CreateWave(waves[i], i + 1, waves.Length);
        game.ReplaceGameStateData(
            stage.index.value, stage.islandProvinceId.value, stage.islandId.value, stage.id.value, stage.ConvertIslandDifficultToString());
        game.ReplaceGameStateCurrentWaveNumber(0);
        game.ReplaceGameStateTotalWavesNumber(waves.Length);
        game.ReplaceGameStateStars(0);
        // GameStartSystem writes the true start later; the component is added already so that the
        // group of GameEndSystem matches the game.
        game.ReplaceGameStateGameTime(0);
        game.isGameStateDefeat = false;
        game.isGameStateVictory = false;
        game.isGameStateComplete = false;
        game.isGameStateStarted = false;
        if (game.hasGameStateCompleteDelay) game.RemoveGameStateCompleteDelay();
    }

    void CreateWave(WaveData data, int number, int count)
    {
        var wave = contexts.game.CreateEntity();
        wave.isGameStateWave = true;
        wave.AddGameStateWaveNumber(number);
        wave.AddGameStateWaveDelay(data.delay);
        // Numbers run from 1 to count: of three waves, number 3 is the last.
        wave.isGameStateWaveLast = number == count;
        wave.isGameStateWaveEmpty = !data.HasEnemies;
        foreach (var chunk in data.chunks)
        {
            // The chunk gets its entity even when it brings no enemies, because
            // WaveEmptyCompleteStateSystem finds the wave by it.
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

public sealed class GameStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> games = contexts.game.AllOf(GameState, GameStateData);

    public void Execute()
    {
        foreach (var _ in starting)
        {
            foreach (var game in games)
            {
                game.isGameStateStarted = true;
                game.isGameStateStartedEvent = true;
                game.ReplaceGameStateGameTime((float)Clock.UnscaledNow);
                var stage = game.gameStateData.ToPlayedStage();
                MonetizationProvider.ReportEvent(new ProductAnalyticsEventGameLevelStart(stage));
                MonetizationProvider.ReportEvent(new AttributionEventGameLevelStart(stage));
            }
            // Asked once for each start, outside the loop over games; StartNextGameStateWaveSystem
            // stands later in the list and answers in this frame.
            contexts.game.CreateEntity().isRequestStartNextGameStateWave = true;
        }
    }
}

public sealed class GameStateEndEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
    [GameStateVictoryEvent, GameStateDefeatEvent, GameStateCompleteEvent]);
