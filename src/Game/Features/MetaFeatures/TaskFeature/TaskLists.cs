/*
 * Builds the task entities from config and storage, renews the daily and weekly lists on time and
 * marks the daily list as done. InitializeSystem has to run first, since the other systems work on
 * the entities it makes. When a period ends, TaskListRemainingTimeCounterSystem puts a request on
 * the list; TaskListSetNewTasksSystem answers it with requests on the tasks, whose state changes
 * later. Lists and tasks hold no references to each other: they are matched by taskListId, the
 * number of their TaskType.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Core;
using Game.Runtime.Data;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

/// <summary>Makes the tasks and their lists, and brings back how far they had come.</summary>
public sealed class InitializeSystem(Contexts contexts) : SelfRequestSystem<MetaEntity>(contexts.meta, RequestMetaDataTasksInitialize)
{
    protected override void Serve(MetaEntity startUp)
    {
        var config = RootConfig.Instance.metaConfig.tasksConfig;
        foreach (var task in config.tasks) CreateTask(task);

        CreateList(TaskType.Daily, config.dailyTasksActiveCount, WallClock.Today, TimeSpan.FromDays(1));
        CreateList(TaskType.Weekly, config.weeklyTasksActiveCount, FirstMonday(WallClock.Today.Year), TimeSpan.FromDays(7));
        CreateList(TaskType.Achievement);
        // Set last, so whoever waits for this flag finds all tasks and lists in place.
        startUp.isMetaDataTasksInitializeCompleted = true;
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
        // Completed wins over assigned, and an achievement is active without ever being drawn. A
        // daily task saved as neither comes back inactive, with its counter at 0 whatever was
        // saved. No event is raised here, so a task loaded as completed is not paid for again.
        task.isTaskActiveState = !saved.TaskCompleted && (saved.TaskAssigned || config.type == TaskType.Achievement);
        task.isTaskInactiveState = !task.isTaskCompletedState && !task.isTaskActiveState;
        task.AddTaskCounter(task.isTaskInactiveState ? 0 : saved.CompletedCount);
    }

    /// <summary>
    /// Used alone for achievements: without a remaining time the list stays outside the countdown's
    /// group and keeps its tasks.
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
        // The end comes from storage, so a period that ran out while the game was closed is
        // noticed by the first countdown.
        list.AddTaskListEnd(StorageData.TaskListData.Load((int)kind).DateOfExpire);
        list.AddTaskListRemainingTime(SecondsUntil(list.taskListEnd.value));
    }

    static void SetKind(MetaEntity entity, TaskType kind)
    {
        entity.AddTaskListId((int)kind);
        entity.isTaskDaily = kind == TaskType.Daily;
        entity.isTaskWeekly = kind == TaskType.Weekly;
        entity.isTaskAchievement = kind == TaskType.Achievement;
    }

    /// <summary>
    /// The cast cuts off the fraction: 0.9 seconds left give 0, and an end in the past gives zero
    /// or less.
    /// </summary>
    internal static float SecondsUntil(DateTime end) => (long)(end - WallClock.Now).TotalSeconds;

    /// <summary>The Monday on which the week of New Year's Day begins: weeks are counted from there.</summary>
    static DateTime FirstMonday(int year)
    {
        // Sunday is 0 in DayOfWeek, and adding 7 keeps it from going negative: (0 - 1 + 7) % 7 = 6
        // days back. A Wednesday gives 2, a Monday 0.
        var day = new DateTime(year, 1, 1);
        return day.AddDays(-(((int)day.DayOfWeek - (int)DayOfWeek.Monday + 7) % 7));
    }
}

/// <summary>Counts a list's period down and asks for new tasks at its end.</summary>
public sealed class TaskListRemainingTimeCounterSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> lists = contexts.meta.AllOf(TaskList, TaskListRemainingTime);

    public void Execute()
    {
        foreach (var list in lists)
        {
            // The spare second matches the one NextBoundary grants: a daily end may lie 86401
            // seconds ahead and still be valid.
            var left = list.taskListRemainingTime.value = InitializeSystem.SecondsUntil(list.taskListEnd.value);
            // An end more than a period away was written by a clock that was ahead, and would keep the old tasks until then.
            var isTooFar = left > list.taskListUpdateTimeInterval.value.TotalSeconds + 1 && WallClock.Now >= GlobalConstants.FirstRelease;
            if (left > 0 && !isTooFar) continue;
            list.isRequestSelfTaskListSetNewTasks = true;
            list.isTaskListCompleted = false;
            // At 23:59:59.5 on the first day, the added second gives a floor of 1 and an end at
            // start + 2 days. Without it the end would be the midnight half a second away, and the
            // list would be renewed twice.
            var end = NextBoundary(list.taskListUpdateTimeStart.value, list.taskListUpdateTimeInterval.value, WallClock.Now);
            list.ReplaceTaskListEnd(end);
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

/// <summary>Draws tasks at random from those that rest; the old ones rest from now on.</summary>
public sealed class TaskListSetNewTasksSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfTaskListSetNewTasks, TaskList)
{
    readonly IGroup<MetaEntity> resting = contexts.meta.AllOf(MetaMatcher.Task, TaskInactiveState);
    readonly IGroup<MetaEntity> active = contexts.meta.AllOf(MetaMatcher.Task, TaskActiveState);

    protected override void Serve(MetaEntity list)
    {
        var (id, count) = (list.taskListId.value, list.taskListCount.value);
        // Each task gets one random key, and equal keys keep their order. If fewer than count
        // tasks rest, all of them are drawn. Active tasks are not in this group, so none is drawn
        // twice running.
        var drawn = resting.GetEntities().Where(task => task.taskListId.value == id)
            .OrderBy(_ => RandomSource.Shared.Range(0, count * 2)).Take(count).ToArray();
        foreach (var task in active)
            if (task.taskListId.value == id) task.isRequestSelfSetInactiveState = true;
        foreach (var task in drawn)
        {
            task.isRequestSelfSetActiveState = true;
            // Progress and the mark for paid rewards start afresh, or a task drawn again would
            // begin part done or go unpaid.
            task.ReplaceTaskCounter(0);
            task.isTaskRewardsGiven = false;
            Data.StorageData.TaskData.SaveCompletedCount(task.taskId.value, 0);
        }
    }
}

/// <summary>The daily list is done when all of its drawn tasks are.</summary>
public sealed class TaskListStateUpdateSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfUpdateTaskListState, TaskList, TaskDaily)
{
    readonly IGroup<MetaEntity> active = contexts.meta.AllOf(MetaMatcher.Task, TaskActiveState);

    protected override void Serve(MetaEntity list)
    {
        if (!HasOpenTask(list.taskListId.value)) list.isTaskListCompleted = true;
    }

    /// <summary>
    /// A task at its full count is no longer open, even while still in the active group. With no
    /// active task left the answer is false, and the list is done.
    /// </summary>
    bool HasOpenTask(int list)
    {
        foreach (var task in active)
            if (task.taskListId.value == list && task.taskCounter.value < task.taskCount.value) return true;
        return false;
    }
}
