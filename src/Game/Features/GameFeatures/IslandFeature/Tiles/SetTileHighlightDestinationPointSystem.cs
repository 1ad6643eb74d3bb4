/*
 * Serves requests to mark a tile as a destination, storing the request's colour on the tile for
 * the marker.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class SetTileHighlightDestinationPointSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestSetTileHighlightDestinationPoint);
    /// <summary>
    /// Marked tiles are left out, so a second request does not change the colour until the marker
    /// has been reset.
    /// </summary>
    readonly IGroup<GameEntity> unmarked = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Tile, GameMatcher.Id, GameMatcher.Selectable, GameMatcher.TileEnabled)
        .NoneOf(GameMatcher.TileDestinationPoint));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            if (GameFeaturesTool.TryGetTileById(request.requestSetTileHighlightDestinationPoint.tileId, out var tile, unmarked))
            {
                tile.isTileDestinationPoint = true;
                // Clears what an earlier reset left behind, so the tile does not carry both
                // states.
                tile.isResetTileHighlightDestinationPoint = false;
                tile.ReplaceSetTileHighlightDestinationPoint(request.requestSetTileHighlightDestinationPoint.color);
            }
            request.Destroy();
        }
    }
}
