/*
 * Ends the start-up handshake: once one entity holds its own completed flag and those of the ten
 * features, it is destroyed and the bootstrap entities are marked.
 */
namespace Game.Runtime.Features.MetaFeatures.MetaDataFeature.Systems;

/// <summary>Tells the application when the last feature has its data.</summary>
public sealed class MetaDataInitializeCompletedSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// With ten of the eleven flags set nothing happens yet; the order in which they arrive does
    /// not matter.
    /// </summary>
    readonly IGroup<MetaEntity> completed = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.MetaDataInitializeCompleted,
        MetaMatcher.MetaDataConsumablesInitializeCompleted,
        MetaMatcher.WalletInitializeCompleted,
        MetaMatcher.BattleEnergyInitializeCompleted,
        MetaMatcher.IslandsInitializeCompleted,
        MetaMatcher.MetaDataDamageOverTimeInitializeCompleted,
        MetaMatcher.MetaDataBurningTileInitializeCompleted,
        MetaMatcher.MetaDataTutorialInitializeCompleted,
        MetaMatcher.MetaDataUnitsInitializeCompleted,
        MetaMatcher.MetaDataUserContentInitializeCompleted,
        MetaMatcher.MetaDataTasksInitializeCompleted));
    readonly IGroup<AppStateEntity> bootstraps = contexts.appState.GetGroup(AppStateMatcher.Bootstrap);

    public void Execute()
    {
        // Destroying changes the group, so the loop walks the array from GetEntities instead of
        // the group itself.
        foreach (var startUp in completed.GetEntities())
        {
            startUp.Destroy();
            foreach (var bootstrap in bootstraps.GetEntities())
                bootstrap.isBootstrapMetaComplete = true;
        }
    }
}
