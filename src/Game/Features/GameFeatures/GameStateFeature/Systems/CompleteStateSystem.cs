/*
 * Counts down the delay that GameCompleteSystem puts on a decided game, then marks the game
 * complete and requests the app state for victory or defeat.
 */
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>Shows the result a little after the decision.</summary>
public sealed class CompleteStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> decided = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState, GameMatcher.GameStateCompleteDelay));
    readonly IGroup<AppStateEntity> coming = contexts.appState.GetComing();

    public void Execute()
    {
        // Whoever leaves at this moment does not wait for the result.
        if (coming.count > 0) return;
        foreach (var game in decided.GetEntities())
        {
            game.gameStateCompleteDelay.value -= Time.deltaTimeGame;
            if (game.gameStateCompleteDelay.value > 0) continue;
            // Without the delay the game leaves the group, so the result is requested once.
            game.RemoveGameStateCompleteDelay();
            game.isGameStateCompleteEvent |= !game.isGameStateComplete;
            game.isGameStateComplete = true;
            var request = contexts.appState.CreateSetRequest();
            // The outcome is read now, not when the delay began, so a defeat turned into a victory
            // meanwhile shows as a victory.
            request.isAppStateVictory = game.isGameStateVictory;
            request.isAppStateDefeat = game.isGameStateDefeat;
        }
    }
}
