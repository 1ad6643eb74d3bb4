/*
 * Runs down the delays of waves in Game time and activates a wave when its delay is used up.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class WaveDelayCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> counting = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveDelayCounter));

    public void Execute()
    {
        foreach (var wave in counting.GetEntities())
        {
            wave.gameStateWaveDelayCounter.value -= Time.deltaTimeGame;
            if (wave.gameStateWaveDelayCounter.value > 0) continue;
            wave.RemoveGameStateWaveDelayCounter();
            wave.isGameStateWaveActivatedStateEvent |= !wave.isGameStateWaveActivatedState;
            wave.isGameStateWaveActivatedState = true;
            // The next wave's delay begins only after this activation, so the delays follow one
            // another: 10 and 5 seconds bring the second wave after about 15.
            contexts.game.CreateEntity().isRequestStartNextGameStateWave = true;
        }
    }
}
