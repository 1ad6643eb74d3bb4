/*
 * Starts the loading handshake by swapping the start-up request for one request per feature, on
 * the same entity, where the answers are later awaited together.
 */
namespace Game.Runtime.Features.MetaFeatures.MetaDataFeature.Systems;

/// <summary>Asks every feature for its data, all on the entity that brought the request.</summary>
public sealed class MetaDataInitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestMetaDataInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            // Without this the entity would stay in the group and ask every feature again on the
            // next run.
            startUp.isRequestMetaDataInitialize = false;
            startUp.isMetaDataInitializeCompleted = true;
            // Each request from here on has a completed flag that the waiting system requires
            // before it lets the bootstrap go on.
            startUp.isRequestWalletInitialize = true;
            startUp.isRequestConsumablesInitialize = true;
            startUp.isRequestBattleEnergyInitialize = true;
            startUp.isRequestIslandsInitialize = true;
            startUp.isRequestMetaDataUnitsInitialize = true;
            startUp.isRequestMetaDataDamageOverTimeInitialize = true;
            startUp.isRequestMetaDataBurningTileInitialize = true;
            startUp.isRequestMetaDataTutorialInitialize = true;
            startUp.isRequestMetaDataUserContentInitialize = true;
            startUp.isRequestMetaDataTasksInitialize = true;
        }
    }
}
