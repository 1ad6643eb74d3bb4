/*
 * Moves tasks into the active state, such as those TaskListSetNewTasksSystem has drawn; clearing
 * the flag keeps one request from being served twice.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class SetTaskActiveStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> tasks = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.RequestSelfSetActiveState));

    public void Execute()
    {
        foreach (var task in tasks.GetEntities())
        {
            task.isRequestSelfSetActiveState = false;
            task.Enter(TaskState.Active);
        }
    }
}
