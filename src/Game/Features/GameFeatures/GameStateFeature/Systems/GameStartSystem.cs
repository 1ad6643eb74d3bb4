/*
 * Marks the game as started when the battle's app state begins, reports the level start and asks
 * for the first wave.
 */
using Engine;
using GameMonetization.Runtime;

namespace Game.Runtime.Features.GameFeatures.GameStateFeature.Systems;

public sealed class GameStartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<GameEntity> games = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameState, GameMatcher.GameStateData));

    public void Execute()
    {
        foreach (var _ in starting.GetEntities())
        {
            foreach (var game in games.GetEntities())
            {
                game.isGameStateStarted = true;
                game.isGameStateStartedEvent = true;
                // GameEndSystem subtracts this from the time at the end to get the battle's
                // length.
                game.ReplaceGameStateGameTime((float)Clock.UnscaledNow);
                MonetizationProvider.ReportEvent(AnalyticsEvent.LevelStart(game.gameStateData.ToPlayedStage()));
            }
            // No wave is activated yet, so StartNextGameStateWaveSystem takes wave 1.
            contexts.game.CreateEntity().isRequestStartNextGameStateWave = true;
        }
    }
}
