/*
 * Turns a picked tile and a selected player hero into requests that tie the two together. With no
 * hero selected, the pick has no effect.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>Sends the selected hero to the tile that was picked.</summary>
public sealed class TileSelectedEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> picked = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Id, GameMatcher.SelectedEvent));
    readonly IGroup<GameEntity> heroes = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Unit, GameMatcher.UnitPlayer, GameMatcher.UnitHero, GameMatcher.Selected));

    public void Execute()
    {
        foreach (var tile in picked.GetEntities())
            foreach (var hero in heroes.GetEntities())
            {
                // The link is kept on both sides, so two requests are made: SetHeroIdToTileSystem
                // serves this one, and the next carries the tile's id to the hero.
                contexts.game.CreateEntity().AddRequestSetHeroIdToTile(hero.id.value, tile.id.value);
                contexts.game.CreateEntity().AddRequestSetTileIdToHero(tile.id.value, hero.id.value);
                contexts.ui.CreateEntity().isRequestDeselectAllSquadsMenuOptions = true;
            }
    }
}
