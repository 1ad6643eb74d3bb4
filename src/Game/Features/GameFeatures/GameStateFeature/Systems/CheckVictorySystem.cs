/*
 * Declares victory when a wave has just been completed and no wave is left open. It must run after
 * CheckDefeatSystem, because it clears the defeat set there, and before GameCompleteSystem, which
 * reacts to the event.
 */
namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>All waves are over. That also turns a defeat whose result has not been shown yet.</summary>
public sealed class CheckVictorySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> completed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWave, GameMatcher.GameStateWaveCompletedStateEvent));
    readonly IGroup<GameEntity> open = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWave).NoneOf(GameMatcher.GameStateWaveCompletedState));
    readonly IGroup<GameEntity> games = contexts.game.GetGroup(GameMatcher.GameState);

    public void Execute()
    {
        // Waves that have not arrived yet are open too: with four of five completed, the battle
        // goes on.
        if (completed.count == 0 || open.count > 0) return;
        foreach (var game in games.GetEntities())
        {
            game.isGameStateVictoryEvent |= !game.isGameStateVictory;
            game.isGameStateVictory = true;
            game.isGameStateDefeatEvent = false;
            game.isGameStateDefeat = false;
        }
    }
}
