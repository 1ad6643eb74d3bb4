/*
 * Switches the highlight of the selectable, enabled tiles to the value of the first pending
 * request.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>Of several requests in a frame the first counts.</summary>
public sealed class TileHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestTilesHighlight);
    readonly IGroup<GameEntity> tiles = contexts.game.GetHighlightableTiles();

    public void Execute()
    {
        if (requests.count == 0) return;
        tiles.Highlight(requests.GetEntities()[0].requestTilesHighlight.value);
        // The later requests go unserved but are removed too, or they would count on the next run.
        foreach (var request in requests.GetEntities()) request.Destroy();
    }
}
