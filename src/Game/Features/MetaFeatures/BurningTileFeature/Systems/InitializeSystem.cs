/*
 * Creates the burning-tile entity from the root config when start-up asks for it. The request flag
 * is lowered by hand, since otherwise the next Execute would create a second entity.
 */
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.BurningTileFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestMetaDataBurningTileInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            RootConfig.Instance.metaConfig.BurningTileConfig.CreateEntity(contexts.meta);
            startUp.isRequestMetaDataBurningTileInitialize = false;
            startUp.isMetaDataBurningTileInitializeCompleted = true;
        }
    }
}
