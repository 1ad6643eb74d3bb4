/*
 * Copies a hero's selection change, while its event is still set, to the outline of the hero and
 * of the living regular units whose UnitHeroId equals the hero's entity id.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>The outline of the whole squad follows its hero.</summary>
public sealed class OnPlayerUnitSelectHighlight(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.Id, GameMatcher.UnitAlive, GameMatcher.Selectable)
        .AnyOf(GameMatcher.SelectedEvent, GameMatcher.DeselectedEvent));
    readonly IGroup<GameEntity> regulars = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitRegular, GameMatcher.UnitHeroId, GameMatcher.UnitAlive));

    public void Execute()
    {
        foreach (var hero in heroes.GetEntities())
        {
            // Either event brings a hero here, so without SelectedEvent it was deselected and the
            // value is false.
            hero.ReplaceUnitSelectedEvent(hero.isSelectedEvent);
            foreach (var unit in regulars.GetEntities())
                if (unit.unitHeroId.value == hero.id.value) unit.ReplaceUnitSelectedEvent(hero.isSelectedEvent);
        }
    }
}
