namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskOpenGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<AppStateEntity> started = contexts.appState.GetGroup(
        AppStateMatcher.AllOf(AppStateMatcher.AppStateBootstrap, AppStateMatcher.AppStateEndEvent));

    public void Execute()
    {
        foreach (var _ in started.GetEntities()) counting.Count(GameEvents.GameOpen);
    }
}
