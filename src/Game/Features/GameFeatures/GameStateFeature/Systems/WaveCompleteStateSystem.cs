/*
 * Watches for enemy deaths and completes a wave when none of its enemies is alive, raising the
 * game's count of beaten waves. CheckVictorySystem reads the completion and so has to run later.
 * Empty waves are completed by WaveEmptyCompleteStateSystem instead.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>A wave is over when its last enemy has died.</summary>
public sealed class WaveCompleteStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitEnemy, GameMatcher.UnitWaveNumber, GameMatcher.UnitDeadEvent));
    readonly IGroup<GameEntity> alive = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitEnemy, GameMatcher.UnitWaveNumber, GameMatcher.UnitAlive));
    // Enemies that join a wave later may die after it has been counted.
    readonly IGroup<GameEntity> waves = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWave, GameMatcher.GameStateWaveNumber)
        .NoneOf(GameMatcher.GameStateWaveCompletedState));
    readonly IGroup<GameEntity> games = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState, GameMatcher.GameStateCurrentWaveNumber));

    public void Execute()
    {
        foreach (var enemy in dead.GetEntities())
        {
            var number = enemy.unitWaveNumber.value;
            if (IsAnyAlive(number)) continue;
            foreach (var wave in waves.GetEntities())
            {
                if (wave.gameStateWaveNumber.value != number) continue;
                // This takes the wave out of the group, so if its last two enemies die in the same
                // frame, the second finds no wave and the count goes up by one, not two.
                wave.CompleteWave();
                foreach (var game in games.GetEntities()) game.gameStateCurrentWaveNumber.value++;
            }
        }
    }

    bool IsAnyAlive(int wave)
    {
        foreach (var enemy in alive.GetEntities())
            if (enemy.unitWaveNumber.value == wave) return true;
        return false;
    }
}
