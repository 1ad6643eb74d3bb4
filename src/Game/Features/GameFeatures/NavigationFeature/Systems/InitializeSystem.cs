/*
 * Creates the navigation entity, already enabled and with its enabled-state event raised, when the
 * game-loading state starts. Until then the scan systems have no entity to work on.
 */
namespace Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> loading = contexts.appState.GetStarting(AppStateMatcher.AppStateGameLoading);

    public void Execute()
    {
        foreach (var _ in loading.GetEntities())
        {
            var navigation = contexts.game.CreateEntity();
            navigation.isNavigation = true;
            navigation.isEnabledState = true;
            navigation.isEnabledStateEvent = true;
            navigation.isGameCleanup = true;
        }
    }
}
