namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature;

static class HeroSelectExtensions
{
    /// <summary>The heroes on the island that were selected, or deselected, in this frame.</summary>
    public static IGroup<GameEntity> GetActiveHeroes(this GameContext context, Matcher<GameEntity> selectionEvent) => context.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.ActiveState, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitHealthMaximum,
        GameMatcher.UnitHealth, selectionEvent));
}
