/*
 * Names IslandLoadedEvent as the component to be taken back from entities.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Systems;

public sealed class IslandLoadedEventCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.IslandLoadedEvent]);
