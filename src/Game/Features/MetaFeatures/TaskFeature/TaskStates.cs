/*
 * Holds the three states of a task and the one method that switches between them, keeping exactly
 * one state flag set.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

enum TaskState { Inactive, Active, Completed }

static class TaskStates
{
    /// <summary>Leaves the other states for this one, and saves it. The event tells of a change only.</summary>
    public static void Enter(this MetaEntity task, TaskState state)
    {
        // The events must be worked out before the flags below change, as they compare with the
        // old state. The |= keeps an event raised earlier in the pass; entering the same state
        // again raises none.
        task.isTaskInactiveStateEvent |= state == TaskState.Inactive && !task.isTaskInactiveState;
        task.isTaskActiveStateEvent |= state == TaskState.Active && !task.isTaskActiveState;
        task.isTaskCompletedStateEvent |= state == TaskState.Completed && !task.isTaskCompletedState;
        task.isTaskInactiveState = state == TaskState.Inactive;
        task.isTaskActiveState = state == TaskState.Active;
        task.isTaskCompletedState = state == TaskState.Completed;
        StorageData.TaskData.SaveTaskState(task.taskId.value, completed: task.isTaskCompletedState, assigned: task.isTaskActiveState);
    }
}
