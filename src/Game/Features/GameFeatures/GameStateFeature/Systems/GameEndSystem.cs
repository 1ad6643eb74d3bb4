/*
 * Closes a battle when its app state ends: it reports the result of the game entity, drops a
 * result delay that is still running and destroys the wave entities. The game entity itself stays,
 * and InitializeSystem resets it for the next battle, so this has to run first or the report would
 * read zeroed values.
 */
using Engine;
using GameMonetization.Runtime;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

/// <summary>Reports the battle that ends, for whatever reason, and lets its waves go.</summary>
public sealed class GameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> games = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.GameState, GameMatcher.GameStateData, GameMatcher.GameStateGameTime, GameMatcher.GameStateCurrentWaveNumber,
        GameMatcher.GameStateTotalWavesNumber));
    readonly IGroup<GameEntity> waves = contexts.game.GetWaveEntities();

    public void Execute()
    {
        foreach (var state in ending.GetEntities())
        {
            foreach (var game in games.GetEntities())
            {
                Report(game, state);
                // A result that still waits would end the next battle.
                if (game.hasGameStateCompleteDelay) game.RemoveGameStateCompleteDelay();
            }
            waves.DestroyAll();
        }
    }

    static void Report(GameEntity game, AppStateEntity state)
    {
        // How the player left comes before the outcome: a won battle that is restarted counts as a
        // restart, and one that ends without a victory as a defeat.
        var result = state.isAppStateGameAbortEvent ? "abort"
            : state.isAppStateGameRestartEvent ? "restart"
            : game.isGameStateVictory ? "victory" : "defeat";
        MonetizationProvider.ReportEvent(AnalyticsEvent.LevelFinish(
            game.gameStateData.ToPlayedStage(), result, (float)Clock.UnscaledNow - game.gameStateGameTime.value,
            game.gameStateCurrentWaveNumber.value, game.gameStateTotalWavesNumber.value));
    }
}
