/*
 * Requests the island prefab of the current stage when the loading state starts. If there is no
 * stage to play, it logs an error, requests an unload and returns to the main state, so the game
 * does not stay in loading.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

public sealed class LoadIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState, MetaMatcher.IslandGamePrefab, MetaMatcher.IslandId));
    readonly IGroup<AppStateEntity> coming = contexts.appState.GetComing();

    public void Execute()
    {
        // While GetComing yields an entity, neither the prefab nor the fallback is requested.
        if (loading.count == 0 || coming.count > 0) return;
        foreach (var stage in current.GetEntities())
            contexts.game.CreateEntity().AddRequestIslandLoadWithPrefab(stage.islandGamePrefab.value, stage.islandId.value);
        // The group also demands a prefab and an island id, so a current stage lacking either
        // counts as no stage.
        if (current.count > 0) return;
        Log.Error("A battle began to load without a stage to play");
        contexts.game.CreateEntity().isRequestIslandUnload = true;
        contexts.appState.CreateSetRequest().isAppStateMain = true;
    }
}
