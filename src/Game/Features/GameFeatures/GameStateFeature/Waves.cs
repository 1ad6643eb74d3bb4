/*
 * Takes waves from their delay to their completion by means of flags and request entities. A start
 * request gives the next wave a delay counter; when that runs out the wave is activated, which
 * asks for the next start and raises the event that calls its chunks and enemies. A wave completes
 * when a death leaves no enemy of its number alive, or, if it is marked empty, when one of its
 * chunks connects. A skip request uses up delays and chunk travel in advance. Events link the
 * steps, so readers must run before the events are cleared.
 */
using Game.Runtime.Core;
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

public sealed class WaveEventsCleanupSystem(Contexts contexts) : ClearComponentsSystem<GameEntity>(contexts.game,
[
    GameStateWaveDelayCounterStartedEvent, GameStateWaveActivatedStateEvent, GameStateWaveCompletedStateEvent,
]);

/// <summary>
/// Begins a battle as if some seconds had passed: the delays of the coming waves are used up in the order of their chunks, and
/// each chunk is as far on its way as the time after the delays before it allows.
/// </summary>
public sealed class WaveSkipTimeSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestGameStateWaveSkipTime)
{
    readonly IGroup<GameEntity> arrivals = contexts.game.AllOf(GameStateWaveData);
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(AllOf(
        GameStateWave, GameStateWaveNumber, GameStateWaveDelay)
        .NoneOf(GameStateWaveActivatedState));
    readonly IGroup<GameEntity> coming = contexts.game.GetGroup(AllOf(
        IslandChunk, IslandChunkNumber, IslandChunkMoveDuration, IslandChunkCurrentMoveTime,
        IslandChunkMoveSpeed)
        .NoneOf(IslandChunkConnectedState));

    protected override void Serve(GameEntity request)
    {
        var skipped = request.requestGameStateWaveSkipTime.value;
        if (skipped > 0) Skip(skipped);
    }

    /// <summary>
    /// Delays run one after another, while each chunk travels from the end of its own wave's delay.
    /// With 10 seconds to skip, no delay begun, and delays of 4 and 3 for the waves of two chunks,
    /// the remaining time goes 10, 6, 3 and the chunks are moved on by 6 and 3 seconds.
    /// </summary>
    void Skip(float skipped)
    {
        var remaining = skipped;
        float delays = 0;
        GameEntity? last = null;
        foreach (var chunk in coming.GetEntities().OrderBy(static chunk => chunk.islandChunkNumber.value))
        {
            // Travel does not reduce the remaining time, only delays do. Once they have used it
            // up, later chunks have not set out yet.
            if (remaining <= 0) return;
            // A chunk that does not move gets no skip request, and does not by itself use up its
            // wave's delay.
            if (chunk.islandChunkMoveSpeed.value <= 0) continue;
            var wave = waiting.FindByChunk(chunk.islandChunkNumber.value, arrivals);
            // Several chunks may come with one wave, whose delay passes once.
            if (wave != null && wave != last)
            {
                remaining = Advance(wave, remaining);
                delays += wave.gameStateWaveDelay.value;
                last = wave;
            }
            // Without a waiting wave the chunk gets all the time after the delays counted so far.
            // The duration is the upper limit: 16 seconds left for a travel of 8 give 8.
            var time = MathF.Min(skipped - delays, chunk.islandChunkMoveDuration.value);
            if (time > 0) contexts.game.CreateEntity().AddRequestIslandChunkSkipTime(chunk.islandChunkNumber.value, time);
        }
    }

    /// <summary>Returns the time left after the wave's delay.</summary>
    static float Advance(GameEntity wave, float time)
    {
        // A delay that is already running keeps its progress, and its started event is not raised
        // again.
        if (!wave.hasGameStateWaveDelayCounter)
        {
            wave.AddGameStateWaveDelayCounter(wave.gameStateWaveDelay.value);
            wave.isGameStateWaveDelayCounterStartedEvent = true;
        }
        var counter = wave.gameStateWaveDelayCounter.value;
        // The counter stops at zero but stays on the wave, for WaveDelayCounterSystem to remove
        // and activate the wave. A counter of 4 and a time of 10 give 0 and return 6; a counter of
        // 8 and a time of 3 give 5 and return 0.
        wave.ReplaceGameStateWaveDelayCounter(MathF.Max(counter - time, 0));
        return MathF.Max(time - counter, 0);
    }
}

public sealed class WaveDelayCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> counting = contexts.game.AllOf(GameStateWaveNumber, GameStateWaveDelayCounter);

    public void Execute()
    {
        foreach (var wave in counting)
        {
            wave.gameStateWaveDelayCounter.value -= Time.deltaTimeGame;
            if (wave.gameStateWaveDelayCounter.value > 0) continue;
            wave.RemoveGameStateWaveDelayCounter();
            // The event must be set before the state, since it is raised only for a wave that was
            // not active yet. In the other order it would not be raised here.
            wave.isGameStateWaveActivatedStateEvent |= !wave.isGameStateWaveActivatedState;
            wave.isGameStateWaveActivatedState = true;
            // Each delay that ends asks for the next, so the waves follow one another without
            // waiting for the enemies to be beaten.
            contexts.game.CreateEntity().isRequestStartNextGameStateWave = true;
        }
    }
}

/// <summary>Lets the delay of the next wave begin: the next one after the last that has been activated.</summary>
public sealed class StartNextGameStateWaveSystem(Contexts contexts) : RequestSystem<GameEntity>(contexts.game, RequestStartNextGameStateWave)
{
    readonly IGroup<GameEntity> activated = contexts.game.AllOf(GameStateWaveNumber, GameStateWaveActivatedState);
    /// <summary>
    /// Waves that already count, as after a skip, are left out, so their delay does not start
    /// afresh.
    /// </summary>
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(AllOf(GameStateWaveNumber, GameStateWaveDelay).NoneOf(GameStateWaveDelayCounter));

    protected override void Serve(GameEntity request)
    {
        // Stays 1 while no wave is active; with waves 1 and 2 active it becomes 3. If no waiting
        // wave has that number, the request has no effect.
        var next = 1;
        foreach (var wave in activated) next = Math.Max(next, wave.gameStateWaveNumber.value + 1);
        foreach (var wave in waiting)
        {
            if (wave.gameStateWaveNumber.value != next) continue;
            wave.AddGameStateWaveDelayCounter(wave.gameStateWaveDelay.value);
            wave.isGameStateWaveDelayCounterStartedEvent = true;
        }
    }
}

/// <summary>Activates the chunks of a wave and spawns their enemies.</summary>
public sealed class WaveStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> activated = contexts.game.AllOf(GameStateWaveNumber, GameStateWaveActivatedStateEvent);
    readonly IGroup<GameEntity> arrivals = contexts.game.AllOf(GameStateWaveData);
    readonly IGroup<GameEntity> enemies = contexts.game.AllOf(GameStateWaveEnemyData);

    public void Execute()
    {
        foreach (var wave in activated)
            foreach (var arrival in arrivals)
                if (arrival.gameStateWaveData.wave == wave.gameStateWaveNumber.value) Start(arrival.gameStateWaveData);
    }

    void Start(GameStateWaveDataComponent arrival)
    {
        // Runs once for each arrival entry, so a wave with two entries asks for two chunks, each
        // with its own enemies.
        contexts.game.CreateEntity().AddRequestActivateIslandChunk(arrival.chunk);
        foreach (var group in enemies)
        {
            var data = group.gameStateWaveEnemyData;
            if (data.wave != arrival.wave || data.chunk != arrival.chunk) continue;
            var request = contexts.game.CreateEntity();
            request.AddRequestSpawnUnitEnemy(data.enemyMetaId, data.enemyCount, data.wave, data.chunk);
            request.isUnitManaDropEnabledState = group.isUnitManaDropEnabledState;
            // The battle may be left in this very frame, and its tiles destroyed before the request is served.
            request.isGameCleanup = true;
        }
    }
}

/// <summary>A wave is over when its last enemy has died.</summary>
public sealed class WaveCompleteStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.AllOf(Unit, UnitEnemy, UnitWaveNumber, UnitDeadEvent);
    readonly IGroup<GameEntity> alive = contexts.game.AllOf(Unit, UnitEnemy, UnitWaveNumber, UnitAlive);
    // Enemies that join a wave later may die after it has been counted.
    readonly IGroup<GameEntity> waves = contexts.game.GetGroup(AllOf(GameStateWave, GameStateWaveNumber).NoneOf(GameStateWaveCompletedState));
    readonly IGroup<GameEntity> games = contexts.game.AllOf(GameState, GameStateCurrentWaveNumber);

    public void Execute()
    {
        foreach (var enemy in dead)
        {
            var number = enemy.unitWaveNumber.value;
            // Die takes away the alive flag as it raises the dead event, so enemies that fall in
            // the same frame do not keep each other's wave open.
            if (IsAnyAlive(number)) continue;
            foreach (var wave in waves)
            {
                if (wave.gameStateWaveNumber.value != number) continue;
                wave.CompleteWave();
                foreach (var game in games) game.gameStateCurrentWaveNumber.value++;
            }
        }
    }

    bool IsAnyAlive(int wave)
    {
        foreach (var enemy in alive)
            if (enemy.unitWaveNumber.value == wave) return true;
        return false;
    }
}

/// <summary>A wave without enemies is over when its land has joined.</summary>
public sealed class WaveEmptyCompleteStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> joined = contexts.game.AllOf(IslandChunk, IslandChunkNumber, IslandChunkConnectedStateEvent);
    readonly IGroup<GameEntity> arrivals = contexts.game.AllOf(GameStateWaveData);
    readonly IGroup<GameEntity> empty = contexts.game.AllOf(GameStateWave, GameStateWaveNumber, GameStateWaveEmpty);

    public void Execute()
    {
        // The arrival entries link the chunk to its wave. A chunk whose wave is not marked empty
        // finds nothing here; such a wave ends through the deaths of its enemies.
        foreach (var chunk in joined)
            if (empty.FindByChunk(chunk.islandChunkNumber.value, arrivals) is { } wave) wave.CompleteWave();
    }
}
