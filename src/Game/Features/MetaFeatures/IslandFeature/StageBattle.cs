/*
 * Carries a battle from its start to its result by reacting to application states and requests.
 * StartSelectedIslandStageSystem turns the selection into the current flag and asks for the
 * loading state, which LoadIslandSystem and SendRequestsCreateModifiersSystem answer with requests
 * to the game context. At the end EndGameSystemSystem updates the records, and EndVictorySystem
 * advances the stage and asks for the next unlock. The systems share isIslandCurrentState on the
 * stage and its difficulty; it has to last until the result is handled, and
 * CurrentStateResetSystem drops it afterwards.
 */
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

/// <summary>Keeps the best waves and stars of the difficulty that has been played. What a defeat brings is not saved by itself.</summary>
public sealed class EndGameSystemSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> results = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory, AppStateMatcher.AppStateDefeat);
    readonly IGroup<GameEntity> games = contexts.game.AllOf(
        GameMatcher.GameState, GameMatcher.GameStateCurrentWaveNumber, GameMatcher.GameStateStars);
    readonly IGroup<MetaEntity> current = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, IslandStageMetaId, IslandCurrentState);
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, IslandStageMetaId);

    public void Execute()
    {
        foreach (var result in results)
            foreach (var game in games)
                foreach (var difficulty in current)
                    Record(difficulty, game, result.isAppStateVictory);
    }

    void Record(MetaEntity difficulty, GameEntity game, bool isVictory)
    {
        // The record only grows: a best of 5 stays after reaching wave 3 and becomes 7 after wave
        // 7. A difficulty without the component does not get one here.
        if (difficulty.hasIslandStageMaxReachedWave && difficulty.islandStageMaxReachedWave.value < game.gameStateCurrentWaveNumber.value)
            difficulty.ReplaceIslandStageMaxReachedWave(game.gameStateCurrentWaveNumber.value);
        // A defeat may have raised the waves above, but it reaches neither the stars nor the save
        // request.
        if (!isVictory) return;
        if (difficulty.hasIslandStageCompleteStars && difficulty.islandStageCompleteStars.value < game.gameStateStars.value)
        {
            difficulty.ReplaceIslandStageCompleteStars(game.gameStateStars.value);
            difficulty.isIslandStageCompleteStarsEvent = true;
        }
        foreach (var stage in stages)
        {
            // Stage and difficulty are separate entities joined by the stage id, and it is the
            // stage that is asked to save.
            if (stage.islandStageMetaId.value != difficulty.islandStageMetaId.value) continue;
            stage.isRequestSelfIslandSaveData = true;
            return;
        }
    }
}

/// <summary>The first victory at a difficulty takes the stage one step further, pays, and opens what follows. Legacy only pays.</summary>
public sealed class EndVictorySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> victories = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory);
    readonly IGroup<MetaEntity> current = contexts.meta.AllOf(IslandStage, IslandProvinceId, IslandStageMetaId, IslandCurrentState);
    /// <summary>
    /// A completed difficulty no longer matches, so winning it again neither pays nor advances the
    /// stage.
    /// </summary>
    readonly IGroup<MetaEntity> won = contexts.meta.GetGroup(AllOf(
        MetaMatcher.IslandStageDifficulty, Id, IslandStageMetaId, IslandStageTotalWaves, IslandCurrentState)
        .NoneOf(IslandStageDifficultyCompleted));
    readonly IGroup<MetaEntity> stages = contexts.meta.AllOf(IslandStage, IslandProvinceId);
    readonly IGroup<MetaEntity> provinces = contexts.meta.AllOf(IslandProvince, Id);

    public void Execute()
    {
        foreach (var _ in victories)
            foreach (var stage in current)
            {
                // Set outside the inner loop, so a victory at a completed difficulty asks for a
                // save as well.
                stage.isRequestSelfIslandSaveData = true;
                foreach (var difficulty in won) Complete(difficulty, stage);
            }
    }

    void Complete(MetaEntity difficulty, MetaEntity stage)
    {
        StorageData.BeginTransaction();
        // A victory counts as all waves passed, so the record becomes the total, whatever wave the
        // game last reported.
        difficulty.ReplaceIslandStageMaxReachedWave(difficulty.islandStageTotalWaves.value);
        contexts.meta.CreateEntity().isRequestReward = true;
        // Returning before the completed flag is set keeps Legacy in the group of difficulties to
        // win, so each victory there pays, while the stage's state and the unlocks stay untouched.
        if (difficulty.id.value == (int)GlobalConstants.IslandStageDifficulty.Legacy) return;

        difficulty.isIslandStageDifficultyCompleted = true;
        // UnlockIslandStageDifficultySystem reacts to this event flag and opens the stage's other
        // difficulties.
        difficulty.isIslandStageDifficultyCompletedEvent = true;
        // The number counts victories, whichever difficulty they were won at: the first win takes
        // the stage from 0 to 1, the second from 1 to 2.
        stage.ConvertIslandDifficultToComponent(stage.ConvertIslandDifficultToInt(isNext: true));
        // Raised after the second and third difficulty as well; a next stage that is open already
        // is not affected, because UnlockIslandStageSystem takes locked stages only.
        stage.isRequestSelfUnlockNext = true;
        // Counted after the stage's flags have changed, or a stage won for the first time would be
        // missing from the progress.
        foreach (var province in provinces)
            if (province.id.value == stage.islandProvinceId.value) stages.CountProgress(province);
    }
}

/// <summary>Clears the current stage and difficulty when the main screen starts.</summary>
public sealed class CurrentStateResetSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> opened = contexts.appState.GetStarting(AppStateMatcher.AppStateMain);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(AllOf(IslandCurrentState).AnyOf(IslandStage, MetaMatcher.IslandStageDifficulty));

    public void Execute()
    {
        if (opened.IsEmpty) return;
        foreach (var entity in current) entity.isIslandCurrentState = false;
    }
}

/// <summary>The selected stage and difficulty become the current ones, and the battle begins to load.</summary>
public sealed class StartSelectedIslandStageSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestStartSelectedIslandStage)
{
    readonly IGroup<MetaEntity> current = contexts.meta.AllOf(IslandCurrentState);
    readonly IGroup<MetaEntity> selectedStages = contexts.meta.AllOf(IslandStage, Selected);
    readonly IGroup<MetaEntity> selectedDifficulties = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, Selected);

    protected override void Serve(MetaEntity request)
    {
        foreach (var stage in selectedStages)
        {
            // A locked stage has no open difficulty, and its battle could never end.
            if (stage.isIslandLockedState)
            {
                // Otherwise the locked stage would stay selected and be turned away again at each
                // start.
                stage.Deselect();
                continue;
            }
            // Only one stage is current: a second start replaces the first, or one victory would pay both.
            foreach (var earlier in current) earlier.isIslandCurrentState = false;
            Begin(stage);
            foreach (var difficulty in selectedDifficulties) Begin(difficulty);
            contexts.appState.CreateSetRequest().isAppStateGameLoading = true;
        }
    }

    static void Begin(MetaEntity entity)
    {
        entity.isIslandCurrentState = true;
        entity.Deselect();
    }
}

/// <summary>
/// Loads the battle again. The current flags are left alone, so the loading state finds the same
/// stage and difficulty; without a current stage the request does nothing.
/// </summary>
public sealed class RestartSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestGameLevelRestart)
{
    readonly IGroup<MetaEntity> current = contexts.meta.CurrentStage;

    protected override void Serve(MetaEntity request)
    {
        if (!current.IsEmpty) contexts.appState.CreateSetRequest().isAppStateGameLoading = true;
    }
}

/// <summary>Leaves the battle for the main screen.</summary>
public sealed class UnloadSystem(Contexts contexts) : RequestSystem<MetaEntity>(contexts.meta, RequestGameLevelUnload)
{
    readonly IGroup<MetaEntity> current = contexts.meta.CurrentStage;

    protected override void Serve(MetaEntity request)
    {
        if (current.IsEmpty) return;
        // The current flags outlast this request; CurrentStateResetSystem clears them when the
        // main state starts.
        contexts.appState.CreateSetRequest().isAppStateMain = true;
        contexts.game.CreateEntity().isRequestIslandUnload = true;
    }
}

/// <summary>Whenever a battle loads, its difficulty's modifiers are made anew.</summary>
public sealed class SendRequestsCreateModifiersSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    /// <summary>
    /// The difficulty of a drawn practice island has no stage id, so it does not match and gets no
    /// modifiers.
    /// </summary>
    readonly IGroup<MetaEntity> current = contexts.meta.AllOf(MetaMatcher.IslandStageDifficulty, IslandCurrentState, IslandStageMetaId, Id);
    readonly IGroup<MetaEntity> modifiers = contexts.meta.AllOf(IslandStageDifficultyModifier, IslandStageMetaId, IslandStageDifficultyId);

    public void Execute()
    {
        if (loading.IsEmpty) return;
        foreach (var difficulty in current)
            foreach (var modifier in modifiers)
                if (modifier.BelongsTo(difficulty))
                    contexts.game.CreateEntity().AddRequestCreateModifier(
                        modifier.islandStageDifficultyModifierId.value, modifier.islandStageDifficultyModifierParameters.values);
    }
}

public sealed class LoadIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    /// <summary>
    /// No stage id is required, so a drawn practice island, which has a prefab and island id 0,
    /// loads by the same path as the campaign.
    /// </summary>
    readonly IGroup<MetaEntity> current = contexts.meta.AllOf(IslandStage, IslandCurrentState, IslandGamePrefab, IslandId);
    readonly IGroup<AppStateEntity> coming = contexts.appState.GetComing();

    public void Execute()
    {
        if (loading.IsEmpty || !coming.IsEmpty) return;
        foreach (var stage in current)
            contexts.game.CreateEntity().AddRequestIslandLoadWithPrefab(stage.islandGamePrefab.value, stage.islandId.value);
        // With no stage to load, the battle is given up: the island is unloaded and the main
        // screen asked for, instead of staying in the loading state without an island.
        if (!current.IsEmpty) return;
        Log.Error("A battle began to load without a stage to play");
        contexts.game.CreateEntity().isRequestIslandUnload = true;
        contexts.appState.CreateSetRequest().isAppStateMain = true;
    }
}
