/*
 * Sets the order in which the task systems run and holds those that change a task's state and pay
 * for it. A pass clears the old events, gathers what happened as requests, renews lists that ran
 * out, adds to the counters, and only then switches states and pays. Systems talk through
 * components on the entities, so moving one in the list may delay its effect by a frame or lose an
 * event.
 */
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.TaskFeature;

/// <summary>Goals for the day, the week and for ever: what happens is counted, what is reached is paid.</summary>
public sealed class TaskSystems : Feature
{
    public TaskSystems(Contexts contexts)
    {
        Add(new InitializeSystem(contexts));
        // Clearing comes at the start of the pass, so the events raised below stay visible to
        // other features until the next one.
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
        // Comes after the watchers, whose requests it serves, and before the states change:
        // freshly drawn tasks are not active yet and keep their counter at 0 in this pass.
        Add(new TaskCounterSystem(contexts));
        Add(new TaskListStateUpdateSystem(contexts));
        Add(new SetTaskInactiveStateSystem(contexts));
        Add(new SetTaskActiveStateSystem(contexts));
        // Last of the three, so a task that is completed in the very pass that renews its list
        // ends as completed and is still paid.
        Add(new SetTaskCompletedStateSystem(contexts));
        Add(new OnTaskCompleteSystem(contexts));
    }
}

public sealed class TaskEventCleanupSystem(Contexts contexts) : ClearComponentsSystem<MetaEntity>(contexts.meta,
[
    TaskActiveStateEvent, TaskInactiveStateEvent, TaskCompletedStateEvent, TaskCounterChangedEvent,
]);

public sealed class SetTaskInactiveStateSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfSetInactiveState, MetaMatcher.Task)
{
    protected override void Serve(MetaEntity task)
    {
        task.Enter(TaskState.Inactive);
    }
}

public sealed class SetTaskActiveStateSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfSetActiveState, MetaMatcher.Task)
{
    protected override void Serve(MetaEntity task)
    {
        task.Enter(TaskState.Active);
    }
}

public sealed class SetTaskCompletedStateSystem(Contexts contexts)
    : SelfRequestSystem<MetaEntity>(contexts.meta, RequestSelfSetCompletedState, MetaMatcher.Task)
{
    protected override void Serve(MetaEntity task)
    {
        task.Enter(TaskState.Completed);
    }
}

/// <summary>Pays for the tasks that were completed in this frame.</summary>
public sealed class OnTaskCompleteSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>
    /// Chosen by the event and not by the state: the event is cleared in the next pass, so a
    /// completion is paid for in one pass only.
    /// </summary>
    readonly IGroup<MetaEntity> completed = contexts.meta.AllOf(MetaMatcher.Task, TaskCompletedStateEvent);
    readonly IGroup<MetaEntity> rewards = contexts.meta.AllOf(TaskRewardTaskId);
    readonly IGroup<MetaEntity> lists = contexts.meta.AllOf(TaskList, TaskDaily);

    public void Execute()
    {
        foreach (var task in completed)
        {
            if (!task.isTaskRewardsGiven)
                foreach (var reward in rewards)
                    if (reward.taskRewardTaskId.value == task.taskId.value)
                        contexts.meta.CreateEntity().AddRequestIncome(reward.taskRewardId.value, reward.taskRewardCount.value);
            // The daily list is only asked to check itself. Its system stands earlier in the order
            // and answers in the next pass, when the task has already left the active group.
            foreach (var list in lists)
                if (list.taskListId.value == task.taskListId.value) list.isRequestSelfUpdateTaskListState = true;
        }
    }
}
