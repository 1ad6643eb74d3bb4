namespace Game.Runtime.Features.MetaFeatures.IslandFeature.Systems;

public sealed class LoadIslandSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetGroup(AppStateMatcher.AllOf(
        AppStateMatcher.AppState, AppStateMatcher.AppStateGameLoading, AppStateMatcher.AppStateStartEvent));
    readonly IGroup<MetaEntity> current = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStage, MetaMatcher.IslandCurrentState, MetaMatcher.IslandGamePrefab, MetaMatcher.IslandId));

    public void Execute()
    {
        if (loading.count == 0) return;
        foreach (var stage in current.GetEntities())
            contexts.game.CreateEntity().AddRequestIslandLoadWithPrefab(stage.islandGamePrefab.value, stage.islandId.value);
    }
}
