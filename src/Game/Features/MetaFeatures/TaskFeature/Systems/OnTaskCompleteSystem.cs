/*
 * Follows up tasks that carry the completed event: each reward with the task's id becomes an
 * income request, unless the rewards are marked as given. Either way the daily list is then asked
 * to check itself, which TaskListStateUpdateSystem does.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

/// <summary>Pays for the tasks that were completed in this frame.</summary>
public sealed class OnTaskCompleteSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> completed = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.TaskCompletedStateEvent));
    readonly IGroup<MetaEntity> rewards = contexts.meta.GetGroup(MetaMatcher.TaskRewardTaskId);
    readonly IGroup<MetaEntity> lists = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.TaskList, MetaMatcher.TaskDaily));

    public void Execute()
    {
        foreach (var task in completed.GetEntities())
        {
            if (!task.isTaskRewardsGiven)
                foreach (var reward in rewards.GetEntities())
                    if (reward.taskRewardTaskId.value == task.taskId.value)
                        contexts.meta.CreateEntity().AddRequestIncome(reward.taskRewardId.value, reward.taskRewardCount.value);
            // The group holds daily lists only, so weekly tasks and achievements match nothing
            // here.
            foreach (var list in lists.GetEntities())
                if (list.taskListId.value == task.taskListId.value) list.isRequestSelfUpdateTaskListState = true;
        }
    }
}
