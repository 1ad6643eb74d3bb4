namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

// A task belongs to the daily list, the weekly list or the achievements. It is inactive, active or completed.

[Meta] public sealed class TaskComponent : IComponent;
[Meta] public sealed class TaskDailyComponent : IComponent;
[Meta] public sealed class TaskWeeklyComponent : IComponent;
[Meta] public sealed class TaskAchievementComponent : IComponent;
[Meta] public sealed class TaskListIdComponent : IComponent { public int value; }
[Meta] public sealed class TaskIdComponent : IComponent { public string value; }
[Meta] public sealed class TaskGameEventIdComponent : IComponent { public string value; }
[Meta] public sealed class TaskGameEventParametersComponent : IComponent { public string[] value; }
[Meta] public sealed class TaskCountComponent : IComponent { public int value; }
[Meta] public sealed class TaskCounterComponent : IComponent { public int value; }
[Meta] public sealed class TaskRewardsGivenComponent : IComponent;

[Meta] public sealed class TaskInactiveStateComponent : IComponent;
[Meta] public sealed class TaskActiveStateComponent : IComponent;
[Meta] public sealed class TaskCompletedStateComponent : IComponent;
[Meta] public sealed class TaskInactiveStateEventComponent : IComponent;
[Meta] public sealed class TaskActiveStateEventComponent : IComponent;
[Meta] public sealed class TaskCompletedStateEventComponent : IComponent;
[Meta] public sealed class TaskCounterChangedEventComponent : IComponent;
[Meta] public sealed class RequestSelfSetInactiveStateComponent : IComponent;
[Meta] public sealed class RequestSelfSetActiveStateComponent : IComponent;
[Meta] public sealed class RequestSelfSetCompletedStateComponent : IComponent;
[Meta] public sealed class RequestTaskCounterAddComponent : IComponent { public string taskId; public int value; }

// What completing a task pays.
[Meta] public sealed class TaskRewardIdComponent : IComponent { public string value; }
[Meta] public sealed class TaskRewardTaskIdComponent : IComponent { public string value; }
[Meta] public sealed class TaskRewardCountComponent : IComponent { public int value; }

// The daily and the weekly list draw new tasks when their period ends.
[Meta] public sealed class TaskListComponent : IComponent;
[Meta] public sealed class TaskListCountComponent : IComponent { public int value; }
[Meta] public sealed class TaskListUpdateTimeStartComponent : IComponent { public DateTime value; }
[Meta] public sealed class TaskListUpdateTimeIntervalComponent : IComponent { public TimeSpan value; }

/// <summary>Seconds left of the period.</summary>
[Meta] public sealed class TaskListRemainingTimeComponent : IComponent { public float value; }

/// <summary>When the list expires. The remaining time is taken from it: a float of a week's seconds is too coarse to count frames.</summary>
[Meta] public sealed class TaskListEndComponent : IComponent { public DateTime value; }
[Meta] public sealed class TaskListCompletedComponent : IComponent;
[Meta] public sealed class RequestSelfTaskListSetNewTasksComponent : IComponent;
[Meta] public sealed class RequestSelfUpdateTaskListStateComponent : IComponent;
