namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunksStopWhenGameEndSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> ending = contexts.appState.GetGroup(AppStateMatcher.AllOf(
        AppStateMatcher.AppState, AppStateMatcher.AppStateGame, AppStateMatcher.AppStateEndEvent));

    public void Execute()
    {
        foreach (var _ in ending.GetEntities()) contexts.game.CreateEntity().isRequestIslandChunksStop = true;
    }
}
