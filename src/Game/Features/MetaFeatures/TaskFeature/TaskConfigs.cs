using Engine;
using Game.Runtime.Features.MetaFeatures.RewardFeature;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

public enum TaskType { Daily, Weekly, Achievement }

public sealed class TasksConfig : ConfigurationAsset, IValidated
{
    /// <summary>How many tasks are drawn for each day and each week.</summary>
    [Range(0)] public int dailyTasksActiveCount;
    [Range(0)] public int weeklyTasksActiveCount;
    public TaskConfig[] tasks = [];

    public void Validate(AssetReport report)
    {
        var ids = new HashSet<string>();
        foreach (var task in tasks)
            report.Expect(ids.Add(task.id), $"two tasks are called \"{task.id}\", and would share their progress", nameof(tasks));
        ExpectChoice(TaskType.Daily, dailyTasksActiveCount, nameof(dailyTasksActiveCount));
        ExpectChoice(TaskType.Weekly, weeklyTasksActiveCount, nameof(weeklyTasksActiveCount));

        // The tasks of the period that ends are left out of the next draw.
        void ExpectChoice(TaskType type, int drawn, string field) => report.Expect(
            tasks.Count(task => task.type == type) >= 2 * drawn, $"{drawn} {type} tasks are drawn from fewer than twice as many", field);
    }
}

public sealed class TaskConfig : ConfigurationAsset
{
    /// <summary>Names the saved progress, so it must never change.</summary>
    [Required] public string id = "";
    public TaskType type;
    [Required] public GameEventDefinitionConfig gameEvent = null!;
    [Required] public string description = "";
    [Range(1)] public int count;
    public TaskRewardData[] rewards = [];
}

/// <summary>What a task counts.</summary>
public sealed class GameEventDefinitionConfig : ConfigurationAsset, IValidated
{
    [Required] public string id = "";

    /// <summary>Unit kinds: only these count, or all when the list is empty.</summary>
    public string[] parameters = [];

    public void Validate(AssetReport report) => report.Expect(GameEvents.All.Contains(id), $"there is no event \"{id}\"", nameof(id));
}

public sealed class TaskRewardData
{
    [Required] public RewardConfig reward = null!;
    [Range(1)] public int amount;
}
