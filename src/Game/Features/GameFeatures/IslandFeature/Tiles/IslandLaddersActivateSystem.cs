/*
 * Switches ladder colliders and active states when a chunk connects or disconnects. For each
 * changed chunk, both ends of each ladder are looked up by node index among the enabled or
 * connected tiles, and the ladder counts only if both are found. The systems that set those tile
 * flags must have run before, or the lookup works on the old state.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>
/// A ladder counts for agents as soon as the ground at both its ends begins to join, and for squads when it has joined.
/// </summary>
public sealed class IslandLaddersActivateSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk).AnyOf(
        GameMatcher.IslandChunkConnectingStateEvent, GameMatcher.IslandChunkConnectedStateEvent, GameMatcher.IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> ladders = contexts.game.GetGroup(GameMatcher.Ladder);
    readonly IGroup<GameEntity> joined = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Id)
        .AnyOf(GameMatcher.TileEnabled, GameMatcher.TileConnected));

    public void Execute()
    {
        foreach (var chunk in changed.GetEntities())
            foreach (var ladder in ladders.GetEntities())
            {
                var hasBothEnds = GameFeaturesTool.TryGetTileById(ladder.ladder.value.upperNodeIndex, out _, joined)
                    && GameFeaturesTool.TryGetTileById(ladder.ladder.value.lowerNodeIndex, out _, joined);
                if (chunk.isIslandChunkConnectingStateEvent || chunk.isIslandChunkDisconnectedEvent) ladder.ladderColliderObject.value.SetActive(hasBothEnds);
                if (chunk.isIslandChunkConnectedStateEvent || chunk.isIslandChunkDisconnectedEvent) SetState(ladder, hasBothEnds);
            }
    }

    /// <summary>
    /// Events are worked out from the old flags, so the order of these lines matters. With true
    /// twice in a row, ActivateEvent is raised the first time, and the second time |= merely keeps
    /// it.
    /// </summary>
    static void SetState(GameEntity ladder, bool isActive)
    {
        ladder.isActivateEvent |= isActive && !ladder.isActiveState;
        ladder.isInactiveStateEvent |= !isActive && !ladder.isInactiveState;
        ladder.isActiveState = isActive;
        ladder.isInactiveState = !isActive;
        ladder.ReplaceLadderEnabled(isActive);
    }
}
