/*
 * Serves the start-up request for task data: it clears the request, makes the task and reward
 * entities, then the three lists, and marks the same entity as completed. Tasks are tied to lists
 * by TaskListId and to rewards by the task's id. Saved progress is read from StorageData under
 * those same keys.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

/// <summary>Makes the tasks and their lists, and brings back how far they had come.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestMetaDataTasksInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            startUp.isRequestMetaDataTasksInitialize = false;
            var config = RootConfig.Instance.metaConfig.tasksConfig;
            foreach (var task in config.tasks) CreateTask(task);

            CreateList(TaskType.Daily, config.dailyTasksActiveCount, DateTime.Today, TimeSpan.FromDays(1));
            CreateList(TaskType.Weekly, config.weeklyTasksActiveCount, FirstMonday(DateTime.Today.Year), TimeSpan.FromDays(7));
            CreateList(TaskType.Achievement);
            startUp.isMetaDataTasksInitializeCompleted = true;
        }
    }

    void CreateTask(TaskConfig config)
    {
        var task = contexts.meta.CreateEntity();
        task.isTask = true;
        SetKind(task, config.type);
        task.AddTaskId(config.id);
        task.AddTaskGameEventId(config.gameEvent.id);
        task.AddTaskGameEventParameters(config.gameEvent.parameters);
        task.AddTaskCount(config.count);

        foreach (var paid in config.rewards)
        {
            var reward = contexts.meta.CreateEntity();
            reward.AddTaskRewardId(paid.reward.id);
            reward.AddTaskRewardTaskId(config.id);
            reward.AddTaskRewardCount(paid.amount);
        }

        var saved = StorageData.TaskData.Load(config.id);
        task.isTaskRewardsGiven = saved.TaskRewardGiven;
        task.isTaskCompletedState = saved.TaskCompleted;
        // Completed wins over assigned. Achievements are never drawn, so they are active from the
        // start; a daily or weekly task is active only if it was saved as assigned, and otherwise
        // rests with its counter at 0.
        task.isTaskActiveState = !saved.TaskCompleted && (saved.TaskAssigned || config.type == TaskType.Achievement);
        task.isTaskInactiveState = !task.isTaskCompletedState && !task.isTaskActiveState;
        task.AddTaskCounter(task.isTaskInactiveState ? 0 : saved.CompletedCount);
    }

    /// <summary>
    /// Enough by itself for achievements: without a remaining time the list stays outside the
    /// countdown group, which therefore never asks it for new tasks.
    /// </summary>
    MetaEntity CreateList(TaskType kind)
    {
        var list = contexts.meta.CreateEntity();
        list.isTaskList = true;
        SetKind(list, kind);
        list.isTaskListCompleted = StorageData.TaskListData.Load((int)kind).TaskListCompleted;
        return list;
    }

    void CreateList(TaskType kind, int count, DateTime start, TimeSpan interval)
    {
        var list = CreateList(kind);
        list.AddTaskListCount(count);
        list.AddTaskListUpdateTimeStart(start);
        list.AddTaskListUpdateTimeInterval(interval);
        // An end that has passed gives zero or less, which makes
        // TaskListRemainingTimeCounterSystem ask for new tasks when it next runs.
        var left = SecondsUntil(StorageData.TaskListData.Load((int)kind).DateOfExpire);
        // An end farther away was written by a clock that was ahead, and would keep the old tasks until then.
        list.AddTaskListRemainingTime(left > interval.TotalSeconds ? 0 : left);
    }

    static void SetKind(MetaEntity entity, TaskType kind)
    {
        // The enum's number also keys the saved list state, so reordering TaskType would attach
        // saved lists to the wrong kind.
        entity.AddTaskListId((int)kind);
        entity.isTaskDaily = kind == TaskType.Daily;
        entity.isTaskWeekly = kind == TaskType.Weekly;
        entity.isTaskAchievement = kind == TaskType.Achievement;
    }

    /// <summary>
    /// The cast drops the fraction: 59.9 seconds become 59.
    /// </summary>
    internal static float SecondsUntil(DateTime end) => (long)(end - DateTime.Now).TotalSeconds;

    /// <summary>The Monday on which the week of New Year's Day begins: weeks are counted from there.</summary>
    static DateTime FirstMonday(int year)
    {
        var day = new DateTime(year, 1, 1);
        // Sunday is 0 in DayOfWeek, so 7 is added to keep the remainder from going negative: a
        // Sunday goes back (0 - 1 + 7) % 7 = 6 days, a Wednesday 2, a Monday 0.
        return day.AddDays(-(((int)day.DayOfWeek - (int)DayOfWeek.Monday + 7) % 7));
    }
}
