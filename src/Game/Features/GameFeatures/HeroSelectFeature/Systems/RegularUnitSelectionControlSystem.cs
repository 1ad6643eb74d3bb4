/*
 * Compares regular units that just spawned or died with the selected heroes and sets the outline
 * of those whose UnitHeroId matches. Units of a hero that is not selected are left as they are.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>Whoever joins a selected squad is outlined like the others, and no longer when it dies.</summary>
public sealed class RegularUnitSelectionControlSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitRegular, GameMatcher.UnitHeroId)
        .AnyOf(GameMatcher.JustSpawnedEvent, GameMatcher.UnitDeadEvent));
    readonly IGroup<GameEntity> selected = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.Selected));

    public void Execute()
    {
        // A new unit gets true; one that is here only for its death gets false.
        foreach (var unit in changed.GetEntities())
            foreach (var hero in selected.GetEntities())
                if (hero.id.value == unit.unitHeroId.value) unit.ReplaceUnitSelectedEvent(unit.isJustSpawnedEvent);
    }
}
