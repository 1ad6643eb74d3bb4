/*
 * Answers the check that OnTaskCompleteSystem asks for: the daily list becomes completed unless
 * one of its active tasks is still short of its goal.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

/// <summary>The daily list is done when all of its drawn tasks are.</summary>
public sealed class TaskListStateUpdateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> lists = contexts.meta.GetGroup(
        MetaMatcher.AllOf(MetaMatcher.TaskList, MetaMatcher.TaskDaily, MetaMatcher.RequestSelfUpdateTaskListState));
    readonly IGroup<MetaEntity> active = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.TaskActiveState));

    public void Execute()
    {
        foreach (var list in lists.GetEntities())
        {
            list.isRequestSelfUpdateTaskListState = false;
            if (!HasOpenTask(list.taskListId.value)) list.isTaskListCompleted = true;
        }
    }

    /// <summary>
    /// A full counter counts as done even while the task is still active, and a list without active
    /// tasks has nothing open.
    /// </summary>
    bool HasOpenTask(int list)
    {
        foreach (var task in active.GetEntities())
            if (task.taskListId.value == list && task.taskCounter.value < task.taskCount.value) return true;
        return false;
    }
}
