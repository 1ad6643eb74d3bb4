/*
 * Ends the scan that ScanSystem began. Once PathfinderView has stopped scanning, each enabled
 * navigation entity still marked as scanning gets the scan-end event and loses the mark, which
 * makes it idle again.
 */
using Game.Runtime.Features.GameFeatures.NavigationFeature.Views;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

public sealed class ScanProcessSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> scanning = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Navigation, GameMatcher.EnabledState, GameMatcher.NavigationScanningProcess));

    public void Execute()
    {
        if (PathfinderView.IsScanning) return;
        foreach (var navigation in scanning.GetEntities())
        {
            navigation.isNavigationEndScanEvent = true;
            navigation.isNavigationScanningProcess = false;
        }
    }
}
