namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class TaskEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> changed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task).AnyOf(
        MetaMatcher.TaskActiveStateEvent, MetaMatcher.TaskInactiveStateEvent,
        MetaMatcher.TaskCompletedStateEvent, MetaMatcher.TaskCounterChangedEvent));

    public void Execute()
    {
        foreach (var task in changed.GetEntities())
        {
            task.isTaskActiveStateEvent = false;
            task.isTaskInactiveStateEvent = false;
            task.isTaskCompletedStateEvent = false;
            task.isTaskCounterChangedEvent = false;
        }
    }
}
