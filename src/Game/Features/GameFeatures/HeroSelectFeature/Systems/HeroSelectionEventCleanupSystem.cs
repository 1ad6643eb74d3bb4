/*
 * Hands the selected and deselected events of heroes to TakeBackSystem for cleanup.
 */
namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

public sealed class HeroSelectionEventCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.SelectedEvent, GameMatcher.DeselectedEvent], owner: GameMatcher.UnitHero);
