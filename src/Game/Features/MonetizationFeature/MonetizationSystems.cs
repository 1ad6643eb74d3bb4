using Game.Runtime.Features.MonetizationFeature.Advertisement;
using Game.Runtime.Features.MonetizationFeature.Analytics;
using Game.Runtime.Features.MonetizationFeature.Store;
using Game.Runtime.Features.MonetizationFeature.Systems;

namespace Game.Runtime.Features.MonetizationFeature;

/// <summary>Advertisements, the store of the platform and reports about play. Last in every frame, so all other systems see its events once.</summary>
public sealed class MonetizationSystems : Feature
{
    public MonetizationSystems(Contexts contexts)
    {
        Add(new EventsCleanupSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new ResponseHandlerSystem(contexts));
        Add(new InitializeCompleteSystem(contexts));
        Add(new StoreSubSystem(contexts));
        Add(new AdvertisementSubSystem(contexts));
        Add(new AnalyticsSubSystem(contexts));
    }
}
