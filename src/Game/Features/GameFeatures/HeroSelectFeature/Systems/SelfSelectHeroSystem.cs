/*
 * Carries out the self-select request of a living hero as a toggle.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>Selecting a selected hero deselects it.</summary>
public sealed class SelfSelectHeroSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitAlive, GameMatcher.Selectable, GameMatcher.RequestSelfSelect));

    public void Execute()
    {
        foreach (var hero in heroes.GetEntities())
        {
            hero.isRequestSelfSelect = false;
            hero.isSelected = !hero.isSelected;
            // Both events are written from the new state, so one is set and the other cleared,
            // even if the opposite one was still set from before.
            hero.isSelectedEvent = hero.isSelected;
            hero.isDeselectedEvent = !hero.isSelected;
        }
    }
}
