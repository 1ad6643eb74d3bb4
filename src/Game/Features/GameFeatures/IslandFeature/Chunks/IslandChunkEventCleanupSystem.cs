/*
 * Hands the short-lived events of island chunks to TakeBackSystem; a new chunk event that is to be
 * taken back with them needs an entry here.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkEventCleanupSystem(Contexts contexts) : TakeBackSystem<GameEntity>(contexts.game,
[
    GameMatcher.ActivateEvent, GameMatcher.DeactivateEvent, GameMatcher.IslandChunkConnectedStateEvent, GameMatcher.IslandChunkDisconnectedEvent,
    GameMatcher.IslandChunkMoveStateEvent, GameMatcher.IslandChunkStopStateEvent, GameMatcher.IslandChunkInfluenceEvent,
    GameMatcher.IslandChunkConnectingStateEvent,
], owner: GameMatcher.IslandChunk);
