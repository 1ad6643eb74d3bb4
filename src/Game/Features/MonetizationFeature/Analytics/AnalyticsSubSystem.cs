using Game.Runtime.Features.MonetizationFeature.Analytics.Systems;

namespace Game.Runtime.Features.MonetizationFeature.Analytics;

/// <summary>Reports how battles go.</summary>
public sealed class AnalyticsSubSystem : Ecs.Systems
{
    public AnalyticsSubSystem(Contexts contexts)
    {
        Add(new ReportGameStateWaveEventSystem(contexts));
    }
}
