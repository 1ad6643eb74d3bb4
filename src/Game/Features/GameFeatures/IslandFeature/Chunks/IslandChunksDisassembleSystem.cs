/*
 * Splits the chunks by number: the first is activated and asked to connect, later ones are
 * deactivated and asked to disconnect. SetIslandChunkConnectedSystem and
 * SetIslandChunkDisconnectedSystem serve these requests.
 */
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

/// <summary>Joins the first chunk and sends all others off shore. On Insane they do not sail in but appear.</summary>
public sealed class IslandChunksDisassembleSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> requests = contexts.game.GetGroup(GameMatcher.RequestSetIslandChunksDisassemble);
    readonly IGroup<GameEntity> chunks = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber));
    readonly IGroup<MetaEntity> difficulties = contexts.meta.GetGroup(MetaMatcher.AllOf(
        MetaMatcher.IslandStageDifficulty, MetaMatcher.Id, MetaMatcher.IslandCurrentState));

    public void Execute()
    {
        foreach (var request in requests.GetEntities())
        {
            request.Destroy();
            // Remains true when no difficulty is current, so the chunks then sail in.
            var isMovable = true;
            foreach (var difficulty in difficulties.GetEntities()) isMovable = difficulty.id.value != (int)IslandStageDifficulty.Insane;
            foreach (var chunk in chunks.GetEntities())
            {
                if (chunk.islandChunkNumber.value <= IslandChunkExtensions.FirstChunk) Join(chunk);
                else SendAway(chunk, isMovable);
            }
        }
    }

    static void Join(GameEntity chunk)
    {
        // Raised without the connecting state: the event alone lets RequestScanNavigationSystem
        // ask for a scan.
        chunk.isIslandChunkConnectingStateEvent = true;
        chunk.isActivateEvent |= !chunk.isActivated;
        // SetIslandChunkConnectedSystem matches only activated chunks, so the request below
        // depends on this.
        chunk.isActivated = true;
        chunk.isDeactivated = false;
        chunk.isRequestSelfSetIslandChunkConnected = true;
        chunk.isRequestSelfSetIslandChunkDisconnected = false;
    }

    static void SendAway(GameEntity chunk, bool isMovable)
    {
        // Read before the flag is set, so a chunk that is already deactivated raises no new event.
        chunk.isDeactivateEvent |= !chunk.isDeactivated;
        chunk.isActivated = false;
        chunk.isDeactivated = true;
        // Withdraws the opposite request, so the chunk does not hold both.
        chunk.isRequestSelfSetIslandChunkConnected = false;
        chunk.isRequestSelfSetIslandChunkDisconnected = true;
        chunk.isIslandChunkMovableMode = isMovable;
    }
}
