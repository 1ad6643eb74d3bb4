using Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

/// <summary>Goals for the day, the week and for ever: what happens is counted, what is reached is paid.</summary>
public sealed class TaskSystems : Feature
{
    public TaskSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        Add(new TaskEventCleanupSystem(contexts));
        Add(new CompleteTaskOpenGameSystem(contexts));
        Add(new CompleteTaskKillEnemySystem(contexts));
        Add(new CompleteTaskSpendCurrencyGameSystem(contexts));
        Add(new CompleteTaskSquadAbilitySystem(contexts));
        Add(new CompleteTaskSquadHealSystem(contexts));
        Add(new CompleteTaskSquadHireSystem(contexts));
        Add(new CompleteTaskWinBattleGameSystem(contexts));
        Add(new CompleteTaskGainManaSystem(contexts));
        Add(new CompleteTaskSquadBattleUpgradeSystem(contexts));
        Add(new CompleteTaskSquadMetaUpgradeSystem(contexts));
        Add(new TaskListRemainingTimeCounterSystem(contexts));
        Add(new TaskListSetNewTasksSystem(contexts));
        Add(new TaskCounterSystem(contexts));
        Add(new TaskListStateUpdateSystem(contexts));
        Add(new SetTaskInactiveStateSystem(contexts));
        Add(new SetTaskActiveStateSystem(contexts));
        Add(new SetTaskCompletedStateSystem(contexts));
        Add(new OnTaskCompleteSystem(contexts));
    }
}
