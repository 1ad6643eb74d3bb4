/*
 * Updates the records of the current difficulty when a battle ends. Execute pairs each result with
 * the matching games and current difficulties, and Record compares the game's numbers with the
 * stored ones. It needs the current flag still set, and the game's wave and stars still present,
 * when the result state starts.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Keeps the best waves and stars of the difficulty that has been played. What a defeat brings is not saved by itself.</summary>
public sealed class EndGameSystemSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<GameEntity> games = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.GameState, GameMatcher.GameStateCurrentWaveNumber, GameMatcher.GameStateStars));
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandCurrentState));
    readonly IGroup<MetaEntity> stages = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandStageMetaId));

    public void Execute()
    {
        foreach (var result in results.GetEntities())
            foreach (var game in games.GetEntities())
                foreach (var difficulty in current.GetEntities())
                    Record(difficulty, game, result.isAppStateVictory);
    }

    void Record(MetaEntity difficulty, GameEntity game, bool isVictory)
    {
        // Only a higher wave replaces the best: with 5 stored, wave 3 changes nothing and wave 7
        // is kept.
        if (difficulty.hasIslandStageMaxReachedWave && difficulty.islandStageMaxReachedWave.value < game.gameStateCurrentWaveNumber.value)
            difficulty.ReplaceIslandStageMaxReachedWave(game.gameStateCurrentWaveNumber.value);
        if (!isVictory) return;
        // An equal number of stars is no improvement and raises no event.
        if (difficulty.hasIslandStageCompleteStars && difficulty.islandStageCompleteStars.value < game.gameStateStars.value)
        {
            difficulty.ReplaceIslandStageCompleteStars(game.gameStateStars.value);
            difficulty.isIslandStageCompleteStarsEvent = true;
        }
        // After a victory the stage with the same id is asked to save, even if no record improved.
        foreach (var stage in stages.GetEntities())
        {
            if (stage.islandStageMetaId.value != difficulty.islandStageMetaId.value) continue;
            stage.isRequestSelfIslandSaveData = true;
            return;
        }
    }
}
