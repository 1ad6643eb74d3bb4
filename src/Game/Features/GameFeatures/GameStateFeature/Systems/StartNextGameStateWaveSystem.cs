/*
 * Answers a request by giving the next wave a delay counter. WaveDelayCounterSystem runs it down,
 * activates the wave and sends the request for the one after.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>Lets the delay of the next wave begin: the next one after the last that has been activated.</summary>
public sealed class StartNextGameStateWaveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestStartNextGameStateWave);
    readonly IGroup<GameEntity> activated = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveActivatedState));
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveDelay)
        .NoneOf(GameMatcher.GameStateWaveDelayCounter));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            // With no wave activated this stays 1; with waves 1 and 2 activated it becomes 3.
            var next = 1;
            foreach (var wave in activated.GetEntities()) next = Math.Max(next, wave.gameStateWaveNumber.value + 1);
            foreach (var wave in waiting.GetEntities())
            {
                // After the last wave no number matches and nothing starts. A wave that is already
                // counting is not in the group, so a second request leaves its delay alone.
                if (wave.gameStateWaveNumber.value != next) continue;
                wave.AddGameStateWaveDelayCounter(wave.gameStateWaveDelay.value);
                wave.isGameStateWaveDelayCounterStartedEvent = true;
            }
        }
    }
}
