/*
 * Runs both ends of the loading handshake. The first system puts the feature requests on the
 * start-up entity; the second waits until that entity has gathered the completed flags, then
 * destroys it and marks the bootstrap entities.
 */
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.MetaDataFeature;

/// <summary>Asks every feature for its data, all on the entity that brought the request.</summary>
public sealed class MetaDataInitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestMetaDataInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        // The waiting group needs this flag too, so answers alone, without this step, do not
        // complete the start.
        startUp.isMetaDataInitializeCompleted = true;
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

/// <summary>Tells the application when the last feature has its data.</summary>
public sealed class MetaDataInitializeCompletedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Answers may come in any order and over several frames; the entity enters the group with the
    /// last one. A single flag that stays unset holds back the bootstrap.
    /// </summary>
    readonly IGroup<MetaEntity> completed = contexts.meta.AllOf(
        MetaDataInitializeCompleted,
        MetaDataConsumablesInitializeCompleted,
        WalletInitializeCompleted,
        BattleEnergyInitializeCompleted,
        IslandsInitializeCompleted,
        MetaDataDamageOverTimeInitializeCompleted,
        MetaDataBurningTileInitializeCompleted,
        MetaDataTutorialInitializeCompleted,
        MetaDataUnitsInitializeCompleted,
        MetaDataUserContentInitializeCompleted,
        MetaDataTasksInitializeCompleted);
    readonly IGroup<AppStateEntity> bootstraps = contexts.appState.AllOf(AppStateMatcher.Bootstrap);

    public void Execute()
    {
        foreach (var startUp in completed)
        {
            // Takes the entity out of the group, so completion is reported once for each start-up
            // entity.
            startUp.Destroy();
            // A bootstrap entity must exist by now, since the destroyed entity will not match
            // again to repeat the signal.
            foreach (var bootstrap in bootstraps)
                bootstrap.isBootstrapMetaComplete = true;
        }
    }
}
