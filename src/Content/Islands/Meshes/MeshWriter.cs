using System.IO.Hashing;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>
/// Turns faces into a mesh for the land's shader. Faces are flat and shaded one by one, so hardly any two corners of a mesh are alike, and
/// indices would cost what they save. But an island keeps most of its faces when a chunk joins it, and those are held only once.
/// </summary>
static class MeshWriter
{
    // The shaders know these as landStep and landKindStep in frame.glsl. Land reaches 128 units from its middle at most.
    const float Step = 1f / 256;
    static readonly Vector2 KindStep = new(1f / 32, 1f / 4);

    /// <param name="lift">How far everything is moved up.</param>
    /// <param name="light">What <see cref="LightBaker"/> gives for these faces.</param>
    /// <param name="similar">A mesh that has many of the same faces.</param>
    public static Mesh Write(string name, ReadOnlySpan<Face> faces, float lift, ReadOnlyMemory<byte> light, Mesh? similar = null)
    {
        using var vertices = new NativeList<MeshVertex>(faces.Length * 3);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        var written = 0;
        foreach (ref readonly var face in faces)
        {
            Add(face, face.A, face.ColorA);
            Add(face, face.B, face.ColorB);
            Add(face, face.C, face.ColorC);
        }
        return new(name)
        {
            Runs = similar == null ? [vertices.Span.ToArray()] : Share(vertices.Span, similar),
            Step = Step,
            Extra = light,
            Bounds = Bounds.FromMinMax(low, high),
        };

        void Add(in Face face, Vector3 corner, Vector4 color)
        {
            corner.Y += lift;
            var kind = new Vector2(face.Glow, face.Surface) / KindStep;
            vertices[written++] = new(corner / Step) { Normal = face.Normal, Color = Color.FromVector(color), Uv = kind };
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        }
    }

    /// <summary>The same mesh in another light; all else is shared.</summary>
    public static Mesh Relight(Mesh mesh, byte[] light) => new(mesh.Name) { Runs = mesh.Runs, Step = Step, Extra = light, Bounds = mesh.Bounds };

    /// <summary>The vertices as runs: of the other mesh's arrays where it has the same faces, and of one new array for the rest.</summary>
    static ArraySegment<MeshVertex>[] Share(ReadOnlySpan<MeshVertex> vertices, Mesh similar)
    {
        using var places = new NativeList<(int Run, int Start)>();
        using var placeByHash = new NativeMap<ulong>(similar.VertexCount / 3);
        for (var run = 0; run < similar.Runs.Length; run++)
            for (var start = 0; start < similar.Runs[run].Count; start += 3)
            {
                placeByHash.Set(HashOf(similar.Runs[run].AsSpan(start)), places.Count);
                places.Add((run, start));
            }

        const int New = -1;
        using var added = new NativeList<MeshVertex>();
        var runs = new List<(int Run, int Start, int Count)>();
        for (var at = 0; at < vertices.Length; at += 3)
        {
            var place = placeByHash.Find(HashOf(vertices[at..]));
            var (run, start) = place >= 0 ? places[place] : (New, added.Count);
            if (run == New) added.AddRange(vertices.Slice(at, 3));
            if (runs is [.., var last] && last.Run == run && last.Start + last.Count == start) runs[^1] = last with { Count = last.Count + 3 };
            else runs.Add((run, start, 3));
        }
        ArraySegment<MeshVertex> own = added.Span.ToArray();
        return [.. runs.Select(run => (run.Run == New ? own : similar.Runs[run.Run]).Slice(run.Start, run.Count))];

        static ulong HashOf(ReadOnlySpan<MeshVertex> face) => XxHash3.HashToUInt64(MemoryMarshal.AsBytes(face[..3]));
    }
}
