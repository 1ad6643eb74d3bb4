/*
 * Serves requests to take the destination marker off a tile, swapping its set component for the
 * reset flag.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class ResetTileHighlightDestinationPointSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestResetTileHighlightDestinationPoint);
    /// <summary>
    /// The tile must still be marked, so a second request for it in the same pass finds nothing and
    /// changes nothing.
    /// </summary>
    readonly IGroup<GameEntity> marked = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Tile, GameMatcher.Id, GameMatcher.Selectable, GameMatcher.TileEnabled, GameMatcher.TileDestinationPoint));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            if (GameFeaturesTool.TryGetTileById(request.requestResetTileHighlightDestinationPoint.tileId, out var tile, marked))
            {
                tile.isTileDestinationPoint = false;
                tile.isResetTileHighlightDestinationPoint = true;
                // Listeners hear of this one last and would light a marker that is gone.
                if (tile.hasSetTileHighlightDestinationPoint) tile.RemoveSetTileHighlightDestinationPoint();
            }
            // Used up even when no tile was found, or it would come back on the next run.
            request.Destroy();
        }
    }
}
