using System.Numerics;
using Engine;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

/// <summary>Lets agents find the ground of a chunk that is about to join, and the steps to it from the land around.</summary>
public sealed class RequestScanNavigationSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<GameEntity> connecting = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.IslandChunk, GameMatcher.IslandChunkNumber, GameMatcher.IslandChunkBounds, GameMatcher.IslandChunkConnectingStateEvent));

    public void Execute()
    {
        foreach (var chunk in connecting.GetEntities())
        {
            var request = contexts.game.CreateEntity();
            if (chunk.islandChunkNumber.value <= IslandChunkExtensions.FirstChunk)
            {
                request.isRequestScanNavigation = true;
                return;
            }
            Vector3 min = chunk.islandChunkBounds.min, max = chunk.islandChunkBounds.max;
            request.AddRequestScanNavigationArea(Bounds.FromMinMax(min - WorldData.BlockScale, max + WorldData.BlockScale));
        }
    }
}
