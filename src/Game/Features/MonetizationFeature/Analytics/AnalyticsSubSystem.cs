namespace Game.Runtime.Features.MonetizationFeature.Analytics;

/// <summary>Reports how battles go.</summary>
public sealed class AnalyticsSubSystem : Ecs.Systems
{
    public AnalyticsSubSystem(Contexts contexts)
    {
        // ReportGameStateWaveEventSystem
    }
}
