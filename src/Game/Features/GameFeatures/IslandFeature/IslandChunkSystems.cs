using Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>
/// Pieces of land wait off shore, come in with their wave and join the island. A chunk that has arrived joins one frame later.
/// </summary>
public sealed class IslandChunkSystems : Feature
{
    public IslandChunkSystems(Contexts contexts)
    {
        Add(new IslandChunkInitializeSystem(contexts));
        Add(new RequestScanNavigationSystem(contexts));
        Add(new IslandChunkEventCleanupSystem(contexts));
        Add(new IslandChunksStopWhenGameEndSystem(contexts));
        Add(new IslandChunksDisassembleSystem(contexts));
        Add(new IslandChunkActivateSystem(contexts));
        Add(new SetIslandChunkDisconnectedSystem(contexts));
        Add(new SetIslandChunkConnectedSystem(contexts));
        Add(new IslandChunkSkipTimeSystem(contexts));
        Add(new IslandChunkStartMoveSystem(contexts));
        Add(new IslandChunkStopSystem(contexts));
        Add(new IslandChunkTeleportModeAwaitScanSystem(contexts));
        Add(new IslandChunkMoveSystem(contexts));
        Add(new SetIslandChunkToConnectedPositionSystem(contexts));
        Add(new IslandChunkInfluenceSystem(contexts));
        Add(new IslandChunkInfluenceMeasureSystem(contexts));
    }
}
