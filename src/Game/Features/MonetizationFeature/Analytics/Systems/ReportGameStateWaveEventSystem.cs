/*
 * Builds one report for each wave that has just begun or ended, paired with each battle, and hands
 * it both to attribution and to product analytics. The battle gives the stage and the number of
 * waves, the wave its own number.
 */
using Game.Runtime.Features.GameFeatures.GameStateFeature;
using GameMonetization.Runtime;

namespace Game.Runtime.Features.MonetizationFeature.Analytics.Systems;

/// <summary>Reports where waves begin and end, once somebody takes reports.</summary>
public sealed class ReportGameStateWaveEventSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// The AnyOf is what limits this to waves with a fresh event; AllOf alone would report each
    /// wave in every frame.
    /// </summary>
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GameStateWave, GameMatcher.GameStateWaveNumber)
        .AnyOf(GameMatcher.GameStateWaveActivatedStateEvent, GameMatcher.GameStateWaveCompletedStateEvent));
    readonly IGroup<GameEntity> battles = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.GameState, GameMatcher.GameStateData, GameMatcher.GameStateTotalWavesNumber));
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.GetGroup(
        MonetizationMatcher.AllOf(MonetizationMatcher.Monetization, MonetizationMatcher.MonetizationAnalyticsReadyState));

    public void Execute()
    {
        // A wave event in a frame without ready analytics goes unreported, since nothing is stored
        // here.
        if (ready.count == 0) return;
        foreach (var wave in changed.GetEntities())
            foreach (var battle in battles.GetEntities())
            {
                var report = AnalyticsEvent.Wave(wave.isGameStateWaveActivatedStateEvent, battle.gameStateData.ToPlayedStage(),
                    wave.gameStateWaveNumber.value, battle.gameStateTotalWavesNumber.value);
                MonetizationProvider.ReportToAttribution(report);
                MonetizationProvider.ReportToProduct(report);
            }
    }
}
