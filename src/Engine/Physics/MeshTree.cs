/*
 * Finds where a ray first meets a mesh, passing over groups of triangles whose box it misses. The
 * first request for a mesh copies its corners, so later changes to them go unnoticed. Split sorts
 * that copy in place and halves it into nodes, which Meet walks from the root at index 0.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A mesh's triangles in nested boxes, made when a ray first asks and kept as long as the mesh.</summary>
sealed class MeshTree
{
    const int InLeaf = 8;

    static readonly ConditionalWeakTable<Mesh, MeshTree> Trees = [];

    /// <summary>A box with either its triangles or, at First and the place after it, two smaller boxes.</summary>
    readonly record struct Node(Bounds Box, int First, int Count);

    readonly List<Node> nodes = [default];
    readonly (Vector3 A, Vector3 B, Vector3 C)[] triangles;

    MeshTree(Mesh mesh)
    {
        var vertices = mesh.Vertices;
        triangles = new (Vector3, Vector3, Vector3)[(mesh.Indices?.Length ?? vertices.Length) / 3];
        for (var i = 0; i < triangles.Length; i++) triangles[i] = (Corner(i * 3), Corner(i * 3 + 1), Corner(i * 3 + 2));
        Split(0, 0, triangles.Length);

        Vector3 Corner(int index) => vertices[mesh.Indices?[index] ?? index].Position * mesh.Step;
    }

    public static MeshTree Of(Mesh mesh) => Trees.GetValue(mesh, static mesh => new(mesh));

    public float? Meet(Vector3 from, Vector3 way, float limit)
    {
        // An inner node taken off puts two back, so the stack grows by one a level; halving keeps
        // the levels far below 64.
        Span<int> open = stackalloc int[64];
        // Without triangles the root has Count 0 and would pass for an inner node, so the walk
        // must not begin.
        var left = triangles.Length > 0 ? 1 : 0;
        float? nearest = null;
        while (left > 0)
        {
            var node = nodes[open[--left]];
            // The limit shrinks with each hit, so boxes that begin beyond the nearest one drop out
            // too.
            if (!Shapes.Touches(from, way, limit, node.Box)) continue;
            if (node.Count == 0)
            {
                open[left++] = node.First;
                open[left++] = node.First + 1;
                continue;
            }
            foreach (ref readonly var triangle in triangles.AsSpan(node.First, node.Count))
                if (Shapes.MeetTriangle(from, way, limit, triangle.A, triangle.B, triangle.C) is { } at) nearest = limit = at;
        }
        return nearest;
    }

    void Split(int node, int first, int count)
    {
        var part = triangles.AsSpan(first, count);
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (ref readonly var triangle in part)
        {
            min = Vector3.Min(min, Vector3.Min(triangle.A, Vector3.Min(triangle.B, triangle.C)));
            max = Vector3.Max(max, Vector3.Max(triangle.A, Vector3.Max(triangle.B, triangle.C)));
        }
        var box = count == 0 ? default : Bounds.FromMinMax(min, max);
        if (count <= InLeaf)
        {
            nodes[node] = new(box, first, count);
            return;
        }
        var size = box.Size;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        // Sums of corners give the same order as centres, without dividing by 3.
        part.Sort((a, b) => (a.A[axis] + a.B[axis] + a.C[axis]).CompareTo(b.A[axis] + b.B[axis] + b.C[axis]));
        // Both places are taken before the recursion adds more, as Meet looks for the second box
        // at First + 1.
        var below = nodes.Count;
        nodes.Add(default);
        nodes.Add(default);
        nodes[node] = new(box, below, 0);
        // 9 triangles become leaves of 4 and 5.
        Split(below, first, count / 2);
        Split(below + 1, first + count / 2, count - count / 2);
    }
}
