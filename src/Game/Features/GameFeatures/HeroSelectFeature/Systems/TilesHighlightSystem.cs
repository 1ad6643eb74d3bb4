/*
 * Turns hero selection events into requests to switch the tile highlight on or off.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

public sealed class TilesHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> selected = contexts.game.GetActiveHeroes(GameMatcher.SelectedEvent);
    readonly IGroup<GameEntity> deselected = contexts.game.GetActiveHeroes(GameMatcher.DeselectedEvent);

    public void Execute()
    {
        foreach (var _ in selected.GetEntities()) contexts.game.CreateEntity().AddRequestTilesHighlight(true);
        // Changing from one hero to another can raise both events; the selection wins, and no
        // request to switch off follows.
        if (selected.count > 0) return;
        foreach (var _ in deselected.GetEntities()) contexts.game.CreateEntity().AddRequestTilesHighlight(false);
    }
}
