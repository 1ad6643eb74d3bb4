/*
 * Runs the wave counter on the UI entity marked GameWavesMenu. DisplaySystem opens it when the
 * game state starts and fills in the current, total and progress components, then removes them
 * when that state ends. ProgressSystem raises the number as island chunks connect. It looks only
 * for counters that hold both current and total, so it passes over a counter that DisplaySystem
 * has closed.
 */
using Game.Runtime.Features.GameFeatures.GameStateFeature;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static Game.Runtime.Core.GlobalConstants;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.GameWavesMenuFeature;

/// <summary>The wave counter.</summary>
public sealed class GameWavesMenuSystems : Feature
{
    public GameWavesMenuSystems(Contexts contexts)
    {
        Add(new DisplayEventsCleanupSystem(contexts, GameWavesMenu));
        Add(new DisplaySystem(contexts));
        Add(new ProgressSystem(contexts));
    }
}

/// <summary>The counter is open during a battle, except at Insane, where the player is not told what is still to come.</summary>
public sealed class DisplaySystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateGame);
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetEnding(AppStateMatcher.AppStateGame);
    readonly IGroup<MetaEntity> difficulties = contexts.meta.CurrentDifficulty;
    readonly IGroup<GameEntity> battles = contexts.game.AllOf(
        GameMatcher.GameState, GameMatcher.GameStateCurrentWaveNumber, GameMatcher.GameStateTotalWavesNumber);
    readonly IGroup<UiEntity> counters = contexts.ui.AllOf(GameWavesMenu);

    public void Execute()
    {
        foreach (var counter in counters)
        {
            // The ending is handled before the starting, so if both fall into one frame the
            // counter closes and opens again with the new battle's numbers.
            if (!ending.IsEmpty && counter.isOpenedState) Close(counter);
            // With no current difficulty the comparison is null against a number, which is false,
            // so the counter still opens. It stays shut if no battle holds both wave numbers yet.
            if (starting.IsEmpty || difficulties.First?.id.value == (int)IslandStageDifficulty.Insane || battles.First is not { } battle) continue;
            counter.Open();
            counter.ReplaceGameWavesMenuCurrent(battle.gameStateCurrentWaveNumber.value);
            counter.ReplaceGameWavesMenuTotal(battle.gameStateTotalWavesNumber.value);
            counter.ReplaceGameWavesMenuProgress(counter.gameWavesMenuCurrent.value, counter.gameWavesMenuTotal.value);
        }
    }

    /// <summary>
    /// Undoes the opening branch of Execute. The three components added there are removed here,
    /// which also takes the counter out of ProgressSystem's group.
    /// </summary>
    static void Close(UiEntity counter)
    {
        counter.Close();
        counter.RemoveGameWavesMenuCurrent();
        counter.RemoveGameWavesMenuTotal();
        counter.RemoveGameWavesMenuProgress();
    }
}

/// <summary>A wave counts when its chunk joins the island. The counter never moves down.</summary>
public sealed class ProgressSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> joined = contexts.game.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkConnectedStateEvent);
    readonly IGroup<GameEntity> arrivals = contexts.game.AllOf(GameMatcher.GameStateWaveData);
    readonly IGroup<GameEntity> waves = contexts.game.AllOf(
        GameMatcher.GameStateWave, GameMatcher.GameStateWaveNumber, GameMatcher.GameStateWaveActivatedState);
    readonly IGroup<UiEntity> counters = contexts.ui.AllOf(GameWavesMenuCurrent, GameWavesMenuTotal);

    public void Execute()
    {
        foreach (var chunk in joined)
            foreach (var counter in counters)
            {
                // A chunk with no matching wave counts as 0. With the counter at 2 of 5, a chunk
                // of wave 3 moves it to 3 of 5, while a chunk of wave 1 or an unmatched one is
                // skipped by the check below.
                var number = waves.FindByChunk(chunk.islandChunkNumber.value, arrivals)?.gameStateWaveNumber.value ?? 0;
                if (number <= counter.gameWavesMenuCurrent.value) continue;
                counter.ReplaceGameWavesMenuCurrent(number);
                counter.ReplaceGameWavesMenuProgress(number, counter.gameWavesMenuTotal.value);
            }
    }
}
