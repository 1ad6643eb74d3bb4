/*
 * Takes the hero id off a dead player hero's target tile and asks for the destination marker there
 * to be reset.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class ResetHeroIdOnHeroDeadEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> dead = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.TargetTileId, GameMatcher.UnitDeadEvent));
    readonly IGroup<GameEntity> held = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Id, GameMatcher.UnitHeroId));

    public void Execute()
    {
        foreach (var hero in dead.GetEntities())
        {
            // The group has only tiles with a hero id, so a target without one is passed over and
            // the removal below finds its component.
            if (!GameFeaturesTool.TryGetTileById(hero.targetTileId.value, out var tile, held)) continue;
            tile.RemoveUnitHeroId();
            contexts.game.CreateEntity().AddRequestResetTileHighlightDestinationPoint(tile.id.value);
        }
    }
}
