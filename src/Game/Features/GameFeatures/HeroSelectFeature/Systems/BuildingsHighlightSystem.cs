/*
 * Turns the selection events of active heroes into paired highlight requests, one in the game
 * context and one in the UI context.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

/// <summary>Shows where a wounded squad can heal.</summary>
public sealed class BuildingsHighlightSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> selected = contexts.game.GetActiveHeroes(GameMatcher.SelectedEvent);
    readonly IGroup<GameEntity> deselected = contexts.game.GetActiveHeroes(GameMatcher.DeselectedEvent);

    public void Execute()
    {
        foreach (var hero in selected.GetEntities())
            if (hero.unitHealth.value < hero.unitHealthMaximum.value) Highlight(true);
        // A selection outranks deselections in the same frame; otherwise the false for the squad
        // being left would follow the true just requested.
        if (selected.count > 0) return;
        foreach (var _ in deselected.GetEntities()) Highlight(false);
    }

    void Highlight(bool value)
    {
        contexts.game.CreateEntity().AddRequestHealingBuildingHighlight(value);
        contexts.ui.CreateEntity().AddRequestBuildingHeartHighlight(value);
    }
}
