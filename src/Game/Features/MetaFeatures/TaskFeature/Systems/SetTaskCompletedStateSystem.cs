/*
 * Moves tasks into the completed state once TaskCounterSystem has found their counter full; the
 * flag is cleared so the next run does not repeat it.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class SetTaskCompletedStateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> tasks = contexts.meta.GetGroup(MetaMatcher.AllOf(MetaMatcher.Task, MetaMatcher.RequestSelfSetCompletedState));

    public void Execute()
    {
        foreach (var task in tasks.GetEntities())
        {
            task.isRequestSelfSetCompletedState = false;
            task.Enter(TaskState.Completed);
        }
    }
}
