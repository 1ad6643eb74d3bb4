/*
 * Ends a battle on request by asking for the main state and for the island to be unloaded.
 */
namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

/// <summary>Leaves the battle for the main screen.</summary>
public sealed class UnloadSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestGameLevelUnload);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            // Without a current stage there is no battle to leave, so the request is used up and
            // the state stays as it is.
            if (current.count == 0) continue;
            contexts.appState.CreateSetRequest().isAppStateMain = true;
            contexts.game.CreateEntity().isRequestIslandUnload = true;
        }
    }
}
