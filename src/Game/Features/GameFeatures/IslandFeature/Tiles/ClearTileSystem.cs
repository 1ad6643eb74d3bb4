/*
 * Serves requests to free a hero's tile by taking the hero's id off the first enabled tile that
 * carries it.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class ClearTileSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestClearTileByHero);
    readonly IGroup<GameEntity> held = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Tile, GameMatcher.Id, GameMatcher.TileEnabled, GameMatcher.UnitHeroId));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            foreach (var tile in held.GetEntities())
            {
                if (tile.unitHeroId.value != request.requestClearTileByHero.heroId) continue;
                tile.RemoveUnitHeroId();
                break;
            }
            // The request goes even if the hero held no tile, or it would be served again on the
            // next run.
            request.Destroy();
        }
    }
}
