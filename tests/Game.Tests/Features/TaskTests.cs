/*
 * Runs the task systems on bare contexts, without a game around them, and checks how tasks are
 * drawn, counted, paid and replaced. The constructor resets static state and sets a small config,
 * Start asks for initialization, and Win and Frame feed in events and execute the systems. Saved
 * data lives in static storage while contexts and systems are fields, so Restart can replace those
 * two and still find the saved progress.
 */
using Engine;
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.RewardFeature;
using Game.Runtime.Features.MetaFeatures.TaskFeature;

namespace Game.Tests.Features;

public class TaskTests
{
    readonly PreferenceStore store;
    Contexts contexts = new();
    TaskSystems systems;

    public TaskTests()
    {
        // Comes first, so that static state left by an earlier test does not reach this one. The
        // systems are created last, once the config is in place.
        StaticState.Reset();
        store = StorageData.Preferences;
        var coins = new RewardCurrencyConfig { id = "id_currency-coins" };
        TaskConfig Task(string id, TaskType type, string gameEvent, int count, params string[] parameters) => new()
        {
            id = id,
            type = type,
            count = count,
            gameEvent = new() { id = gameEvent, parameters = parameters },
            rewards = [new() { reward = coins, amount = 10 }],
        };
        // Six daily tasks with three active let two days use up the pool, so the third day must
        // return the first three. Two victories complete a daily task, while 50 kills keep the
        // weekly one open.
        RootConfig.Instance = new()
        {
            metaConfig = new()
            {
                tasksConfig = new()
                {
                    dailyTasksActiveCount = 3,
                    weeklyTasksActiveCount = 1,
                    tasks =
                    [
                        .. Enumerable.Range(0, 6).Select(i => Task($"daily{i}", TaskType.Daily, GameEvents.BattleVictory, 2)),
                        Task("weekly", TaskType.Weekly, GameEvents.KillEnemy, 50),
                        Task("golems", TaskType.Achievement, GameEvents.KillEnemy, 2, "golem"),
                    ],
                },
            },
        };
        systems = new(contexts);
    }

    [Fact]
    public void The_first_start_draws_tasks_and_a_restart_keeps_them()
    {
        Start();
        var drawn = Active();
        Assert.Equal((3, 1, 1), (drawn.Count(id => id.StartsWith("daily")), drawn.Count(id => id == "weekly"), drawn.Count(id => id == "golems")));
        Assert.Equal(WallClock.Today.AddDays(1), StorageData.TaskListData.Load(0).DateOfExpire);
        Assert.Equal(DayOfWeek.Monday, StorageData.TaskListData.Load(1).DateOfExpire.DayOfWeek);

        Win();
        Restart();
        Assert.Equal(drawn, Active());
        Assert.All(Tasks().Where(task => task.isTaskDaily && task.isTaskActiveState), task => Assert.Equal(1, task.taskCounter.value));
    }

    [Fact]
    public void The_next_day_brings_other_tasks_without_old_progress()
    {
        Start();
        var first = Active().Where(id => id.StartsWith("daily")).ToHashSet();
        Win();
        // Starts from the current time and moves in whole days, so each step crosses one midnight.
        var calendar = new SettableTime { Now = WallClock.Now };
        WallClock.Provider = calendar;
        for (var day = 0; day < 2; day++)
        {
            calendar.Now += TimeSpan.FromDays(1);
            Frame();
            if (day == 0) Assert.False(first.Overlaps(Active()));
        }
        Assert.Equal(first, Active().Where(id => id.StartsWith("daily")).ToHashSet());
        // The first day's tasks are active again, and reading them back from storage shows that
        // the old victory is gone there too.
        Restart();
        Assert.All(Tasks().Where(task => first.Contains(task.taskId.value)), task => Assert.Equal(0, task.taskCounter.value));
    }

    [Fact]
    public void A_clock_that_was_ahead_does_not_keep_the_old_tasks()
    {
        Start();
        var first = Active().Where(id => id.StartsWith("daily")).ToHashSet();
        // An expiry a year off is longer than a daily period can last, so it must be dropped
        // rather than waited for.
        StorageData.TaskListData.SaveDateOfExpire(0, WallClock.Today.AddYears(1));
        Restart();
        Assert.False(first.Overlaps(Active()));
        Assert.Equal(WallClock.Today.AddDays(1), StorageData.TaskListData.Load(0).DateOfExpire);
    }

    [Fact]
    public void A_start_with_an_unset_clock_keeps_the_progress()
    {
        Start();
        Win();
        var calendar = new SettableTime();
        WallClock.Provider = calendar;
        // Seen from 1970 the saved expiry also lies far ahead, yet here the tasks must stay. The
        // second date shows that the 1970 start did not spoil the saved data.
        foreach (var date in (DateTime[])[new(1970, 1, 1), DateTime.Now])
        {
            calendar.Now = date;
            Restart();
            Assert.All(Tasks().Where(task => task.isTaskDaily && task.isTaskActiveState), task => Assert.Equal(1, task.taskCounter.value));
        }
    }

    [Fact]
    public void What_is_reached_is_paid_once()
    {
        Start();
        Win();
        Win();
        // Each of the three active tasks has reached 2 and asks for its reward. The requests stay
        // in the group, so a second payment would raise the count.
        Assert.Equal(3, contexts.meta.GetGroup(MetaMatcher.RequestIncome).count);
        Win();
        Frame();
        Assert.Equal(3, contexts.meta.GetGroup(MetaMatcher.RequestIncome).count);
        Assert.True(DailyList.isTaskListCompleted);
        Restart();
        Assert.Equal(3, Tasks().Count(task => task.isTaskCompletedState));
    }

    [Fact]
    public void Some_tasks_count_certain_kinds_only()
    {
        Start();
        foreach (var kind in new[] { "wolf", "golem", "wolf" })
        {
            var enemy = contexts.game.CreateEntity();
            enemy.isUnit = enemy.isUnitEnemy = enemy.isUnitDeadEvent = true;
            enemy.AddMetaId(kind);
        }
        Frame();
        // The weekly task has no parameters and counts all three kills, the golem task counts one.
        Assert.Equal([1, 3], Tasks().Where(task => task.taskGameEventId.value == GameEvents.KillEnemy).Select(task => task.taskCounter.value).Order());
    }

    /// <summary>
    /// Ends lie on midnights reckoned from 1 December, backwards as well. With 0.6 seconds left
    /// until the 24th, that end is skipped for the 25th, and a time exactly on a midnight gets the
    /// next one.
    /// </summary>
    [Theory]
    [InlineData("2026-12-23T10:00:00", "2026-12-24T00:00:00")]
    [InlineData("2026-12-23T23:59:59.4", "2026-12-25T00:00:00")]
    [InlineData("2026-12-24T00:00:00", "2026-12-25T00:00:00")]
    [InlineData("2026-11-28T10:00:00", "2026-11-29T00:00:00")]
    public void A_period_that_ends_a_moment_early_does_not_end_again(string now, string end) =>
        Assert.Equal(DateTime.Parse(end), TaskListRemainingTimeCounterSystem.NextBoundary(new(2026, 12, 1), TimeSpan.FromDays(1), DateTime.Parse(now)));

    IEnumerable<MetaEntity> Tasks() => contexts.meta.GetGroup(MetaMatcher.Task).GetEntities();

    /// <summary>
    /// Sorted, so that two draws can be compared whatever the order of the entities.
    /// </summary>
    List<string> Active() => [.. Tasks().Where(task => task.isTaskActiveState).Select(task => task.taskId.value).Order()];

    MetaEntity DailyList => contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.TaskList, MetaMatcher.TaskDaily)).GetSingleEntity()!;

    void Start()
    {
        contexts.meta.CreateEntity().isRequestMetaDataTasksInitialize = true;
        Frame();
    }

    void Restart()
    {
        contexts = new();
        systems = new(contexts);
        Start();
    }

    void Win()
    {
        var state = contexts.appState.CreateEntity();
        state.isAppState = state.isAppStateVictory = state.isAppStateStartEvent = true;
        Frame();
        // Destroyed after its frame, so that later frames do not meet the same victory again.
        state.Destroy();
    }

    void Frame()
    {
        Clock.Advance(0.01f);
        systems.Execute();
    }
}
