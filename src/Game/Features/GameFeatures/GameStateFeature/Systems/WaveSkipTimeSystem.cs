namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>
/// Begins a battle as if some seconds had passed: the delays of the coming waves are used up in the order of their chunks, and
/// each chunk is as far on its way as the time after the delays before it allows.
/// </summary>
public sealed class WaveSkipTimeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestGameStateWaveSkipTime);
    readonly IGroup<GameEntity> arrivals = contexts.game.GetGroup(GameMatcher.GameStateWaveData);
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.GameStateWave, GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveDelay)
        .NoneOf(GameMatcher.GameStateWaveActivatedState));
    readonly IGroup<GameEntity> coming = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkMoveDuration, GameMatcher.IslandChunkCurrentMoveTime,
        GameMatcher.IslandChunkMoveSpeed)
        .NoneOf(GameMatcher.IslandChunkConnectedState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            var skipped = request.requestGameStateWaveSkipTime.value;
            request.Destroy();
            if (skipped > 0) Skip(skipped);
        }
    }

    void Skip(float skipped)
    {
        var remaining = skipped;
        float delays = 0;
        GameEntity? last = null;
        foreach (var chunk in coming.GetEntities().OrderBy(static chunk => chunk.islandChunkNumber.value))
        {
            if (remaining <= 0) return;
            if (chunk.islandChunkMoveSpeed.value <= 0) continue;
            var wave = waiting.FindByChunk(chunk.islandChunkNumber.value, arrivals);
            // Several chunks may come with one wave, whose delay passes once.
            if (wave != null && wave != last)
            {
                remaining = Advance(wave, remaining);
                delays += wave.gameStateWaveDelay.value;
                last = wave;
            }
            var time = MathF.Min(skipped - delays, chunk.islandChunkMoveDuration.value);
            if (time > 0) contexts.game.CreateEntity().AddRequestIslandChunkSkipTime(chunk.islandChunkNumber.value, time);
        }
    }

    /// <summary>Returns what the wave's delay leaves of the time.</summary>
    static float Advance(GameEntity wave, float time)
    {
        if (!wave.hasGameStateWaveDelayCounter)
        {
            wave.AddGameStateWaveDelayCounter(wave.gameStateWaveDelay.value);
            wave.isGameStateWaveDelayCounterStartedEvent = true;
        }
        var counter = wave.gameStateWaveDelayCounter.value;
        wave.ReplaceGameStateWaveDelayCounter(MathF.Max(counter - time, 0));
        return MathF.Max(time - counter, 0);
    }
}
