/*
 * Reacts to the start of the victory state by settling the battle that was just played. Execute
 * flags the current stage for saving and passes the difficulties in `won` to Complete, which
 * records the waves, requests the reward and, at a first win, advances the stage. SaveDataSystem
 * reads the values when it runs, so it has to come after this system to store what Complete
 * changed.
 */
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>The first victory at a difficulty takes the stage one step further, pays, and opens what follows. Legacy only pays.</summary>
public sealed class EndVictorySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> victories = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandProvinceId, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandCurrentState));
    /// <summary>
    /// Completed difficulties are left out, so replaying one neither pays nor advances the stage
    /// again. Difficulty and stage are paired by being current, without comparing
    /// IslandStageMetaId.
    /// </summary>
    readonly IGroup<MetaEntity> won = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandStageMetaId, MetaMatcher.IslandStageTotalWaves, MetaMatcher.IslandCurrentState)
        .NoneOf(MetaMatcher.IslandStageDifficultyCompleted));
    readonly IGroup<MetaEntity> stages = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandProvinceId));
    readonly IGroup<MetaEntity> provinces = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandProvince, MetaMatcher.Id));

    public void Execute()
    {
        foreach (var _ in victories.GetEntities())
            foreach (var stage in current.GetEntities())
            {
                stage.isRequestSelfIslandSaveData = true;
                foreach (var difficulty in won.GetEntities()) Complete(difficulty, stage);
            }
    }

    void Complete(MetaEntity difficulty, MetaEntity stage)
    {
        difficulty.ReplaceIslandStageMaxReachedWave(difficulty.islandStageTotalWaves.value);
        contexts.meta.CreateEntity().isRequestReward = true;
        // The wave record and reward above apply to Legacy too. Leaving here keeps it unmarked, so
        // this method does not drop it from `won`.
        if (difficulty.id.value == (int)IslandStageDifficulty.Legacy) return;

        difficulty.isIslandStageDifficultyCompleted = true;
        difficulty.isIslandStageDifficultyCompletedEvent = true;
        // The number stored here is the one SaveDataSystem writes and LoadDataSystem restores,
        // where difficulties with a lower id count as completed.
        stage.ConvertIslandDifficultToComponent(stage.ConvertIslandDifficultToInt(isNext: true));
        stage.isRequestSelfUnlockNext = true;
        foreach (var province in provinces.GetEntities())
            if (province.id.value == stage.islandProvinceId.value) stages.CountProgress(province);
    }
}
