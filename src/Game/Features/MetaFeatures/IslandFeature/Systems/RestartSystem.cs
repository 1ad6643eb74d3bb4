/*
 * Restarts a battle by asking for the loading state again while the stage stays current, which
 * makes LoadIslandSystem request its prefab anew; without a current stage the request is dropped.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

public sealed class RestartSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestGameLevelRestart);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            if (current.count > 0) contexts.appState.CreateSetRequest().isAppStateGameLoading = true;
        }
    }
}
