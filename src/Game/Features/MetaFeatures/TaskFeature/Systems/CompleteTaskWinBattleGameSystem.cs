/*
 * Reports one battle victory for each app state entity in the group that GetStarting returns for
 * the victory state.
 */
namespace Game.Runtime.Features.MetaFeatures.TaskFeature.Systems;

public sealed class CompleteTaskWinBattleGameSystem(Contexts contexts) : IExecuteSystem
{
    readonly TaskCounting counting = new(contexts);
    readonly IGroup<AppStateEntity> won = contexts.appState.GetStarting(AppStateMatcher.AppStateVictory);

    public void Execute()
    {
        foreach (var _ in won.GetEntities()) counting.Count(GameEvents.BattleVictory);
    }
}
