using Game.Runtime.Core;
using Game.Runtime.IslandPackage;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>The island of a battle. With it all its chunks, tiles, buildings and ladders get their entities.</summary>
public sealed class IslandView : GameEntityLinker, IIslandUpdateGeometryListener
{
    public IslandMap islandMap = null!;

    /// <summary>In the order of their numbers; places may be empty.</summary>
    public ChunkView?[] _chunks = [];

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        entity.isIsland = true;
        entity.isGameCleanup = true;
        entity.AddIslandUpdateGeometryListener(this);
        foreach (var chunk in _chunks)
            if (chunk != null) chunk.Ctor(context).isGameCleanup = true;
        return entity;
    }

    /// <summary>Phase 0 shows the island whole.</summary>
    public void OnIslandUpdateGeometry(GameEntity entity, int phase)
    {
        foreach (var chunk in _chunks) chunk?.ConnectChunk(phase == 0 ? _chunks.Length : phase);
    }
}
