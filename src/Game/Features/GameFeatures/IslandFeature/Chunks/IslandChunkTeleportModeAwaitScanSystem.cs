/*
 * Holds activated chunks that do not sail until a navigation scan ends, then requests their
 * placement, which SetIslandChunkToConnectedPositionSystem carries out.
 */
namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

/// <summary>A chunk that does not sail in appears as soon as agents know its ground.</summary>
public sealed class IslandChunkTeleportModeAwaitScanSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> waiting = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.Activated, GameMatcher.IslandChunkConnectingState)
        .NoneOf(GameMatcher.IslandChunkMovableMode));
    readonly IGroup<GameEntity> scanned = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Navigation, GameMatcher.EnabledState, GameMatcher.NavigationEndScanEvent));

    public void Execute()
    {
        // The end of any scan releases all waiting chunks, whichever area was scanned.
        if (scanned.count == 0) return;
        foreach (var chunk in waiting.GetEntities()) chunk.isRequestSelfIslandChunkToConnectedPosition = true;
    }
}
