using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

/// <summary>Counts a list's period down and asks for new tasks at its end.</summary>
public sealed class TaskListRemainingTimeCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> lists = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.TaskList, MetaMatcher.TaskListRemainingTime));

    public void Execute()
    {
        foreach (var list in lists.GetEntities())
        {
            list.taskListRemainingTime.value -= Clock.Delta;
            if (list.taskListRemainingTime.value > 0) continue;
            list.isRequestSelfTaskListSetNewTasks = true;
            list.isTaskListCompleted = false;
            var end = NextBoundary(list.taskListUpdateTimeStart.value, list.taskListUpdateTimeInterval.value, DateTime.Now);
            list.ReplaceTaskListRemainingTime(InitializeSystem.SecondsUntil(end));
            StorageData.TaskListData.SaveDateOfExpire(list.taskListId.value, end);
            StorageData.TaskListData.SaveCompleted(list.taskListId.value, false);
        }
    }

    /// <summary>
    /// The end of the period that has begun. The countdown works in whole seconds and may end a moment early, so a boundary
    /// within the next second counts as passed.
    /// </summary>
    internal static DateTime NextBoundary(DateTime start, TimeSpan interval, DateTime now) =>
        start + interval * (Math.Floor((now.AddSeconds(1) - start) / interval) + 1);
}
