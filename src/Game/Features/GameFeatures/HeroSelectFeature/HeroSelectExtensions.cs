using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature;

static class HeroSelectExtensions
{
    /// <summary>The heroes on the island that were selected, or deselected, in this frame.</summary>
    public static IGroup<GameEntity> GetActiveHeroes(this GameContext context, Matcher<GameEntity> selectionEvent) => context.AllOf(
        Unit, ActiveState, UnitPlayer, UnitHero, UnitHealthMaximum,
        UnitHealth, selectionEvent);
}
