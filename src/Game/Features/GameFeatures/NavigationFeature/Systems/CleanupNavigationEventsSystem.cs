namespace Game.Runtime.Features.GameFeatures.NavigationFeature.Systems;

public sealed class CleanupNavigationEventsSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Navigation)
        .AnyOf(GameMatcher.NavigationEndScanEvent, GameMatcher.EnabledStateEvent));

    public void Execute()
    {
        foreach (var navigation in changed.GetEntities())
        {
            navigation.isNavigationEndScanEvent = false;
            navigation.isEnabledStateEvent = false;
        }
    }
}
