using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Builds the campaign's entities when the data of all features is asked for.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestIslandsInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestIslandsInitialize = false;
            new CampaignBuilder(contexts.meta).Build(RootConfig.Instance.islandsBundleConfig);
            startUp.isRequestIslandsLoadData = true;
        }
    }
}
