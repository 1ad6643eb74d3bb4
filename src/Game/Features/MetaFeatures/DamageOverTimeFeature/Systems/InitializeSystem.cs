/*
 * Answers each start-up request by creating the fire entity from the configuration and reporting
 * completion on the requesting entity.
 */
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestMetaDataDamageOverTimeInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            RootConfig.Instance.metaConfig.DamageOverTimeFireConfig.CreateEntity(contexts.meta);
            // Without this the next run would create another fire entity.
            startUp.isRequestMetaDataDamageOverTimeInitialize = false;
            startUp.isMetaDataDamageOverTimeInitializeCompleted = true;
        }
    }
}
