/*
 * Names the ladder events from IslandLaddersActivateSystem that TakeBackSystem is to handle.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

public sealed class CleanupIslandLadderEventsSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
    [GameMatcher.ActivateEvent, GameMatcher.InactiveStateEvent], owner: GameMatcher.Ladder);
