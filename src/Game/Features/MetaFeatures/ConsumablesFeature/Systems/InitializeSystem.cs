/*
 * Creates the catalogue's boosters at start-up, indexed from 0 in bundle order, and then asks for
 * their stock on the same entity. Loading must come second, because it walks the boosters that
 * exist.
 */
using Game.Runtime.Configs;

namespace Game.Runtime.Features.MetaFeatures.ConsumablesFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestConsumablesInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestConsumablesInitialize = false;
            var boosters = RootConfig.Instance.consumablesBundleConfig.boosters;
            for (var i = 0; i < boosters.Length; i++) boosters[i].CreateEntity(contexts.meta).AddIndex(i);
            startUp.isRequestConsumablesLoadData = true;
        }
    }
}
