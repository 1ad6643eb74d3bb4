namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class TileSelectionEventCleanupSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> selected = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.SelectedEvent));

    public void Execute()
    {
        foreach (var tile in selected.GetEntities()) tile.isSelectedEvent = false;
    }
}
