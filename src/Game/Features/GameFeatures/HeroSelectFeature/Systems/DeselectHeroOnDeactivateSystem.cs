/*
 * Pairs each selected player hero that is entering a building with the squad menu slots of the
 * same hero id and flags those slots for deselection.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>A hero that goes into a building gives up its slot's selection.</summary>
public sealed class DeselectHeroOnDeactivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> entering = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.UnitHeroId, GameMatcher.Selected, GameMatcher.UnitHeroEnterBuildingEvent));
    /// <summary>
    /// Selected is not required, so a matching slot gets the request even if it is not selected.
    /// </summary>
    readonly IGroup<UiEntity> slots = contexts.ui.GetGroup(UiMatcher.AllOf(UiMatcher.SquadsMenuItemControl, UiMatcher.UnitHeroId, UiMatcher.Selectable));

    public void Execute()
    {
        foreach (var hero in entering.GetEntities())
            foreach (var slot in slots.GetEntities())
                if (slot.unitHeroId.value == hero.unitHeroId.value) slot.isRequestSelfDeselect = true;
    }
}
