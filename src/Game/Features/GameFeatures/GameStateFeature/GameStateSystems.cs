using Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature;

/// <summary>
/// The course of a battle: its waves, its end, its stars. First in the battle's list, it answers to what other features did in the
/// frame before.
/// </summary>
public sealed class GameStateSystems : Feature
{
    public GameStateSystems(Contexts contexts)
    {
        Add(new GameStateEventsCleanupSystem(contexts));
        Add(new GameEndSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new GameStartSystem(contexts));
        Add(new WaveEventsCleanupSystem(contexts));
        Add(new WaveSkipTimeSystem(contexts));
        Add(new WaveDelayCounterSystem(contexts));
        Add(new StartNextGameStateWaveSystem(contexts));
        Add(new WaveStartSystem(contexts));
        Add(new WaveCompleteStateSystem(contexts));
        Add(new WaveEmptyCompleteStateSystem(contexts));
        Add(new GameStateEndEventsCleanupSystem(contexts));
        // A victory in the same frame wins over a defeat.
        Add(new CheckDefeatSystem(contexts));
        Add(new CheckVictorySystem(contexts));
        Add(new CompleteStateSystem(contexts));
        Add(new GameCompleteSystem(contexts));
    }
}
