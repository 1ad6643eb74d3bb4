/*
 * Starts the arrival of activated chunks that are not connected: movable ones begin to move, the
 * others begin connecting at once.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

public sealed class IslandChunkStartMoveSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> activated = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.ActivateEvent)
        .NoneOf(GameMatcher.IslandChunkConnectedState));

    public void Execute()
    {
        foreach (var chunk in activated.GetEntities())
        {
            if (chunk.isIslandChunkMovableMode)
            {
                // Looks at the state before it is set below, so only a real start raises the
                // event.
                chunk.isIslandChunkMoveStateEvent |= !chunk.isIslandChunkMoveState;
                chunk.isIslandChunkMoveState = true;
            }
            else chunk.BeginConnecting();
        }
    }
}
