namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class CleanupSquadMoveToTileEventSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.SquadMoveToTileEvent);

    public void Execute()
    {
        foreach (var tile in tiles.GetEntities()) tile.isSquadMoveToTileEvent = false;
    }
}
