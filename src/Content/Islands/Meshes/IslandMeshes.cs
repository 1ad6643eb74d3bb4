using Engine;

namespace Content.Islands.Meshes;

/// <summary>Land ready to be shown: its mesh and the sea's knowledge of its shore.</summary>
public sealed record LandModel(Mesh Mesh, ShoreField Shore);

/// <summary>Makes the meshes of an island.</summary>
public static class IslandMeshes
{
    /// <summary>The island as it looks after a chunk has joined: chunks 1 to that one in one piece.</summary>
    public static LandModel Joined(IslandShape shape, int lastChunk) => Make(shape, 1, lastChunk, $"land 1-{lastChunk}");

    /// <summary>One chunk alone, as it comes over the sea.</summary>
    public static LandModel Drifting(IslandShape shape, int chunk) => Make(shape, chunk, chunk, $"land {chunk}");

    static LandModel Make(IslandShape shape, int first, int last, string name)
    {
        var land = LandMaker.Make(new LandPart(shape, first, last));
        return new(MeshWriter.Write(name, land.Solid.Faces, shape.BaseHeight), ShoreMaker.Measure(land.Shores));
    }
}
