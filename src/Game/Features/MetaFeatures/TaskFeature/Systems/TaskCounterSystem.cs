/*
 * Adds requested amounts to active tasks, saves the count and asks for completion at the goal. A
 * request is destroyed even if no task matched.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class TaskCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestTaskCounterAdd);
    readonly IGroup<MetaEntity> active = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.TaskActiveState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // A full task stays active until its completion request is served, so the counter test
            // stops a second request from completing it again.
            foreach (var task in active.GetEntities())
                if (task.taskId.value == request.requestTaskCounterAdd.taskId && task.taskCounter.value < task.taskCount.value)
                    Add(task, request.requestTaskCounterAdd.value);
            request.Destroy();
        }
    }

    static void Add(MetaEntity task, int amount)
    {
        // Summed as long, since two large ints could overflow; the result is capped at
        // int.MaxValue.
        var counter = (int)Math.Min((long)task.taskCounter.value + amount, int.MaxValue);
        task.taskCounter.value = counter;
        task.isTaskCounterChangedEvent = true;
        StorageData.TaskData.SaveCompletedCount(task.taskId.value, counter);
        if (counter < task.taskCount.value) return;
        // Cuts an overshoot: 8 plus 5 with a goal of 10 leaves 10.
        task.ReplaceTaskCounter(task.taskCount.value);
        task.isRequestSelfSetCompletedState = true;
    }
}
