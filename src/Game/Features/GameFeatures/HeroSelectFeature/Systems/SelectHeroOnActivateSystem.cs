/*
 * Pairs each player hero leaving a building with the selected squad menu slots of the same hero id
 * and creates a select request, which SelectHeroSystem serves.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>A hero that comes out of a building is selected if its slot is.</summary>
public sealed class SelectHeroOnActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> leaving = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitHeroId, GameMatcher.UnitHeroExitBuildingEvent));
    readonly IGroup<UiEntity> selected = contexts.ui.GetGroup(UiMatcher.AllOf(
        UiMatcher.SquadsMenuItemControl, UiMatcher.UnitHeroId, UiMatcher.Selectable, UiMatcher.Selected));

    public void Execute()
    {
        // The request ends in the toggle of SelfSelectHeroSystem, so it selects only a hero that
        // is not selected yet.
        foreach (var hero in leaving.GetEntities())
            foreach (var slot in selected.GetEntities())
                if (slot.unitHeroId.value == hero.unitHeroId.value) contexts.game.CreateEntity().AddRequestSelectHero(hero.unitHeroId.value);
    }
}
