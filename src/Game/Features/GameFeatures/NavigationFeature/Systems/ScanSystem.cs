/*
 * Starts a whole scan on request and marks the navigation entity as scanning, until
 * ScanProcessSystem sees the scan end. A request is spent even if no entity is idle.
 */
using Game.Runtime.Features.GameFeatures.NavigationFeature.Views;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

public sealed class ScanSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestScanNavigation);
    readonly IGroup<GameEntity> idle = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Navigation, GameMatcher.EnabledState)
        .NoneOf(GameMatcher.NavigationScanningProcess));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            foreach (var navigation in idle.GetEntities())
            {
                // The mark takes the entity out of the idle group, so a second request in this
                // pass starts nothing.
                navigation.isNavigationScanningProcess = true;
                PathfinderView.ScanAsync();
            }
        }
    }
}
