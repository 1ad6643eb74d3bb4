/*
 * Carries out the self-deselect request of a hero and raises the event that the highlight systems
 * read.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>Tells of a deselection also for a hero that was not selected.</summary>
public sealed class SelfDeselectHeroSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.Selectable, GameMatcher.RequestSelfDeselect));

    public void Execute()
    {
        foreach (var hero in heroes.GetEntities())
        {
            // Clearing the request takes the hero out of the group, so each request is served
            // once.
            hero.isRequestSelfDeselect = false;
            hero.isSelected = false;
            hero.isDeselectedEvent = true;
        }
    }
}
