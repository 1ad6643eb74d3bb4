/*
 * Takes the scan-end and enabled-state event flags back from the navigation entities.
 */
namespace Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

public sealed class CleanupNavigationEventsSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.NavigationEndScanEvent, GameMatcher.EnabledStateEvent], owner: GameMatcher.Navigation);
