/*
 * Gives a list that asks for it a new random set of its own inactive tasks. This system only sets
 * request flags; SetTaskInactiveStateSystem and SetTaskActiveStateSystem carry out the moves.
 */
using Engine;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

/// <summary>Draws tasks at random from those that rest; the old ones rest from now on.</summary>
public sealed class TaskListSetNewTasksSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> lists = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.TaskList, MetaMatcher.RequestSelfTaskListSetNewTasks));
    readonly IGroup<MetaEntity> resting = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.TaskInactiveState));
    readonly IGroup<MetaEntity> active = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.TaskActiveState));

    public void Execute()
    {
        foreach (var list in lists.GetEntities())
        {
            list.isRequestSelfTaskListSetNewTasks = false;
            var (id, count) = (list.taskListId.value, list.taskListCount.value);
            // The tasks of the old period are still active at this point, so they cannot be drawn
            // again. With 3 to draw and 2 resting, just those 2 are taken.
            var drawn = resting.GetEntities().Where(task => task.taskListId.value == id)
                .OrderBy(_ => RandomSource.Shared.Range(0, count * 2)).Take(count).ToArray();
            foreach (var task in active.GetEntities())
                if (task.taskListId.value == id) task.isRequestSelfSetInactiveState = true;
            foreach (var task in drawn)
            {
                task.isRequestSelfSetActiveState = true;
                // Progress is reset in storage too, or a restart would bring back the old count.
                task.ReplaceTaskCounter(0);
                task.isTaskRewardsGiven = false;
                Data.StorageData.TaskData.SaveCompletedCount(task.taskId.value, 0);
            }
        }
    }
}
