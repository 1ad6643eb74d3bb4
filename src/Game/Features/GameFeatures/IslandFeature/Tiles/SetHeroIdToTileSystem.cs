/*
 * Serves requests to give a tile to a hero, in the order they come, and raises a move event when
 * the hero has changed tiles.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>A hero holds one tile at most, and the last one to ask for a tile holds it.</summary>
public sealed class SetHeroIdToTileSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestSetHeroIdToTile);
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Id));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            Serve(request.requestSetHeroIdToTile.heroId, request.requestSetHeroIdToTile.tileId);
            request.Destroy();
        }
    }

    void Serve(int heroId, int tileId)
    {
        GameEntity? taken = null;
        var hasLeftAnother = false;
        foreach (var tile in tiles.GetEntities())
        {
            if (tile.id.value == tileId)
            {
                // Replace works on a free tile and also overwrites another hero's id, which is how
                // the last one to ask wins.
                tile.ReplaceUnitHeroId(heroId);
                taken = tile;
            }
            else if (tile.hasUnitHeroId && tile.unitHeroId.value == heroId)
            {
                tile.RemoveUnitHeroId();
                hasLeftAnother = true;
            }
        }
        // Both parts are needed: a hero's first tile raises no event, and neither does a request
        // for a tile that does not exist.
        if (taken != null && hasLeftAnother) taken.isSquadMoveToTileEvent = true;
    }
}
