namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>Tiles that have just joined can be chosen too, if a hero waits for its goal.</summary>
public sealed class UpdateTilesHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestUpdateTileHighlightSelectable);
    readonly IGroup<GameEntity> selected = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.UnitHero, GameMatcher.UnitAlive, GameMatcher.Selected));
    readonly IGroup<GameEntity> tiles = contexts.game.GetHighlightableTiles();

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            tiles.Highlight(selected.count > 0);
        }
    }
}
