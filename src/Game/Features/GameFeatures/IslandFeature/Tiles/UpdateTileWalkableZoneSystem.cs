/*
 * Works out how far units may go on each walkable tile whenever a chunk has connected or
 * disconnected. Each zone starts from the inner square and is widened towards the neighbours that
 * count, so a side that was open shrinks back when its neighbour is gone.
 */
using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures.IslandFeature.Tiles;

/// <summary>Units keep off the edges of a tile, except where the ground goes on.</summary>
public sealed class UpdateTileWalkableZoneSystem(Contexts contexts) : IExecuteSystem
{
    const float Inner = 2, ToTheEdge = 1, Tolerance = 15;

    readonly IGroup<GameEntity> changed = contexts.game.GetGroup(GameMatcher.AnyOf(
        GameMatcher.IslandChunkConnectedStateEvent, GameMatcher.IslandChunkDisconnectedEvent));
    readonly IGroup<GameEntity> tiles = contexts.game.GetGroup(GameMatcher.AllOf(
        GameMatcher.Tile, GameMatcher.Id, GameMatcher.TileWalkable, GameMatcher.IslandChunkNumber));

    public void Execute()
    {
        if (changed.count == 0) return;
        foreach (var tile in tiles.GetEntities())
        {
            Vector3 min = new(-Inner, 0, -Inner), max = new(Inner, 0, Inner);
            foreach (var neighbor in GameFeaturesTool.GetTileAllWalkableDirectNeighbors(tile))
            {
                if (!neighbor.isTileEnabled && neighbor.islandChunkNumber.value != tile.islandChunkNumber.value) continue;
                // Height is dropped, so a neighbour on a higher or lower level still matches a
                // side.
                var way = (neighbor.transform.value.Position - tile.transform.value.Position) with { Y = 0 };
                // A single neighbour straight along +Z gives max (2, 0, 3) and leaves min at (-2,
                // 0, -2).
                if (Maths.Angle(way, Vector3.UnitZ) < Tolerance) max.Z = Inner + ToTheEdge;
                else if (Maths.Angle(way, -Vector3.UnitZ) < Tolerance) min.Z = -Inner - ToTheEdge;
                else if (Maths.Angle(way, Vector3.UnitX) < Tolerance) max.X = Inner + ToTheEdge;
                else if (Maths.Angle(way, -Vector3.UnitX) < Tolerance) min.X = -Inner - ToTheEdge;
            }
            tile.ReplaceTileWalkableZone(min, max);
        }
    }
}
