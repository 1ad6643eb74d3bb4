/*
 * Puts tasks to rest when TaskListSetNewTasksSystem replaces them; the flag is cleared first, so
 * each request leads to a single change of state.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class SetTaskInactiveStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> tasks = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.RequestSelfSetInactiveState));

    public void Execute()
    {
        foreach (var task in tasks.GetEntities())
        {
            task.isRequestSelfSetInactiveState = false;
            task.Enter(TaskState.Inactive);
        }
    }
}
