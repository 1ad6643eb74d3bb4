namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

/// <summary>Tells the active tasks that something happened which they may count.</summary>
public sealed class TaskCounting(Contexts contexts)
{
    readonly IGroup<MetaEntity> active = contexts.meta.AllOf(MetaMatcher.Task, MetaMatcher.TaskActiveState);

    /// <param name="subject">The kind of unit concerned, for tasks that count certain kinds only.</param>
    public void Count(string gameEvent, int amount = 1, string? subject = null)
    {
        foreach (var task in active)
        {
            if (task.taskGameEventId.value != gameEvent) continue;
            var wanted = task.taskGameEventParameters.value;
            if (subject != null && wanted.Length > 0 && !wanted.Contains(subject)) continue;
            contexts.meta.CreateEntity().AddRequestTaskCounterAdd(task.taskId.value, amount);
        }
    }
}
