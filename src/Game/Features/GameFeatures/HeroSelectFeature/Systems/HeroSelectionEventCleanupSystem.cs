namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

public sealed class HeroSelectionEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.UnitHero)
        .AnyOf(GameMatcher.SelectedEvent, GameMatcher.DeselectedEvent));

    public void Execute()
    {
        foreach (var hero in changed.GetEntities())
        {
            hero.isSelectedEvent = false;
            hero.isDeselectedEvent = false;
        }
    }
}
