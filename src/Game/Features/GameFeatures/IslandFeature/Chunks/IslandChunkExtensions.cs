using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Chunks;

static class IslandChunkExtensions
{
    /// <summary>The island as it is from the start; all further chunks come over the sea.</summary>
    public const int FirstChunk = 1;

    /// <summary>Moves the chunk with everything on it. The island lies at the origin.</summary>
    public static void PlaceAt(this GameEntity chunk, Vector3 position)
    {
        chunk.transform.value.Position = position;
        chunk.islandChunkMovableGeometry.value.Position = position;
    }

    public static void SetSolid(this GameEntity chunk, bool value)
    {
        if (chunk.collider.value.Exists()) chunk.collider.value.Enabled = value;
    }

    /// <summary>From now on its ground counts, wherever the chunk still is.</summary>
    public static void BeginConnecting(this GameEntity chunk)
    {
        chunk.isIslandChunkConnectingState = true;
        chunk.isIslandChunkConnectingStateEvent = true;
        chunk.SetSolid(true);
    }
}
