/*
 * Turns a tap request into one of two results: a free tile gets SelectedEvent, which
 * TileSelectedEventSystem picks up, and a held one leads to a UI request with its hero's id.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>A tap on a tile that a hero holds is meant for the hero.</summary>
public sealed class SelectTilesSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestSelectTile);
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Tile, GameMatcher.Id, GameMatcher.Selectable, GameMatcher.TileEnabled));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            // A tile that is not enabled or not selectable is not found, and the tap is dropped.
            if (GameFeaturesTool.TryGetTileById(request.requestSelectTile.tileId, out var tile, tiles))
            {
                if (tile.hasUnitHeroId) contexts.ui.CreateEntity().AddRequestSelectSquadsMenuItemControl(tile.unitHeroId.value);
                else tile.isSelectedEvent = true;
            }
            request.Destroy();
        }
    }
}
