/*
 * Answers each request to scan an area by passing that area to the current navigation graph and
 * raising the scan-end event in the same pass, without the scanning mark that a whole scan uses.
 */
using Engine;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

public sealed class ScanAreaSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestScanNavigationArea);
    readonly IGroup<GameEntity> navigations = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Navigation, GameMatcher.EnabledState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // Read first, because destroying the request removes its components.
            var area = request.requestScanNavigationArea.value;
            request.Destroy();
            foreach (var navigation in navigations.GetEntities())
            {
                NavigationGraph.Current?.ScanArea(area);
                navigation.isNavigationEndScanEvent = true;
            }
        }
    }
}
