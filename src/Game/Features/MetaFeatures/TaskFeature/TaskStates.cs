using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

static class TaskStates
{
    /// <summary>Saves the state that the task has just entered and leaves the others.</summary>
    public static void Save(this MetaEntity task) =>
        StorageData.TaskData.SaveTaskState(task.taskId.value, task.isTaskCompletedState, task.isTaskActiveState);
}
