/*
 * Reports wave starts and ends while analytics are ready. AnalyticsSubSystem only adds the
 * reporting system, which looks for waves that carry an activated or completed event and joins
 * each with the battle for its stage and number of waves.
 */
using Game.Runtime.Features.GameFeatures.GameStateFeature;
using GameMonetization.Runtime;
using static GameMatcher;

namespace Game.Runtime.Features.MonetizationFeature.Analytics;

/// <summary>Reports how battles go.</summary>
public sealed class AnalyticsSubSystem : Ecs.Systems
{
    public AnalyticsSubSystem(Contexts contexts)
    {
        Add(new ReportGameStateWaveEventSystem(contexts));
    }
}

/// <summary>Reports the start and end of waves, once analytics are ready.</summary>
public sealed class ReportGameStateWaveEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(AllOf(GameStateWave, GameStateWaveNumber)
        .AnyOf(GameStateWaveActivatedStateEvent, GameStateWaveCompletedStateEvent));
    readonly IGroup<GameEntity> battles = contexts.game.AllOf(GameState, GameStateData, GameStateTotalWavesNumber);
    readonly IGroup<MonetizationEntity> ready = contexts.monetization.AllOf(
        MonetizationMatcher.Monetization, MonetizationMatcher.MonetizationAnalyticsReadyState);

    public void Execute()
    {
        // Waves that change before analytics are ready are not kept for later.
        if (ready.IsEmpty) return;
        foreach (var wave in changed)
            foreach (var battle in battles)
            {
                // The group lets in only waves with one of the two events, so without the
                // activated one it is an end. With both, the start is reported.
                var name = wave.isGameStateWaveActivatedStateEvent ? "level_wave_start" : "level_wave_end";
                var report = new ProductAnalyticsGameStateWaveEvent(
                    name, battle.gameStateData.ToPlayedStage(), wave.gameStateWaveNumber.value, battle.gameStateTotalWavesNumber.value);
                // The same wave goes out twice: by name with its values as texts, and as the typed
                // report.
                MonetizationProvider.ReportEvent(name, report.Values.AsTexts());
                MonetizationProvider.ReportEvent(report);
            }
    }
}
