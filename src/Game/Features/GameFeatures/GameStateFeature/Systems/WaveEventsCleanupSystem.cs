namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class WaveEventsCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWave).AnyOf(
        GameMatcher.GameStateWaveDelayCounterStartedEvent, GameMatcher.GameStateWaveActivatedStateEvent, GameMatcher.GameStateWaveCompletedStateEvent));

    public void Execute()
    {
        foreach (var wave in changed.GetEntities())
        {
            wave.isGameStateWaveDelayCounterStartedEvent = false;
            wave.isGameStateWaveActivatedStateEvent = false;
            wave.isGameStateWaveCompletedStateEvent = false;
        }
    }
}
