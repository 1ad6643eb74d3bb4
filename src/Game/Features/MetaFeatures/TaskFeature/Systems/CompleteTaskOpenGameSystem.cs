/*
 * Reports one game opening for each app state entity in the group that GetEnding returns for the
 * bootstrap state.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskOpenGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<AppStateEntity> started = contexts.appState.GetEnding(AppStateMatcher.AppStateBootstrap);

    public void Execute()
    {
        foreach (var _ in started.GetEntities()) counting.Count(GameEvents.GameOpen);
    }
}
