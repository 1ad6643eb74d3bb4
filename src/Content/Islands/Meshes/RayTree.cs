using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Engine;

namespace Content.Islands.Meshes;

/// <summary>Finds what a ray hits first. Triangles lie eight to a leaf and are tested together.</summary>
sealed class RayTree : IDisposable
{
    const int Wide = 8;

    struct Node
    {
        public Vector3 Low, High;

        /// <summary>The first of two children, or the leaf's number with all bits turned.</summary>
        public int Next;

        /// <summary>The axis that parts the children; the first one lies on its lower side.</summary>
        public int Axis;
    }

    /// <summary>One corner and two edges of eight triangles, number by number.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Leaf
    {
        public Vector256<float> Ax, Ay, Az, Ux, Uy, Uz, Vx, Vy, Vz;
        public Vector256<int> Ids;
    }

    readonly NativeList<Node> nodes = new(1);
    readonly NativeList<Leaf> leaves = new();

    public RayTree(ReadOnlySpan<Face> faces)
    {
        using var ids = new NativeList<int>(faces.Length);
        using var middles = new NativeList<Vector3>(faces.Length);
        for (var i = 0; i < faces.Length; i++) (ids[i], middles[i]) = (i, faces[i].Middle);
        if (faces.Length > 0) Split(0, faces, middles.Span, ids.Span);
    }

    public void Dispose()
    {
        nodes.Dispose();
        leaves.Dispose();
    }

    void Split(int at, ReadOnlySpan<Face> faces, ReadOnlySpan<Vector3> middles, Span<int> ids)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue), first = low, last = high;
        foreach (var id in ids)
        {
            ref readonly var face = ref faces[id];
            low = Vector3.Min(low, Vector3.Min(face.A, Vector3.Min(face.B, face.C)));
            high = Vector3.Max(high, Vector3.Max(face.A, Vector3.Max(face.B, face.C)));
            first = Vector3.Min(first, middles[id]);
            last = Vector3.Max(last, middles[id]);
        }
        var node = new Node { Low = low, High = high };
        if (ids.Length <= Wide)
        {
            node.Next = ~leaves.Count;
            nodes[at] = node;
            leaves.Add(Pack(faces, ids));
            return;
        }
        var way = last - first;
        var axis = way.X > way.Y && way.X > way.Z ? 0 : way.Y > way.Z ? 1 : 2;
        var cut = (first[axis] + last[axis]) / 2;
        var middle = 0;
        for (var i = 0; i < ids.Length; i++)
        {
            if (middles[ids[i]][axis] >= cut) continue;
            (ids[i], ids[middle]) = (ids[middle], ids[i]);
            middle++;
        }
        if (middle == 0 || middle == ids.Length) middle = ids.Length / 2;
        node.Next = nodes.Count;
        node.Axis = axis;
        nodes[at] = node;
        nodes.Add(default);
        nodes.Add(default);
        Split(node.Next, faces, middles, ids[..middle]);
        Split(node.Next + 1, faces, middles, ids[middle..]);
    }

    static Leaf Pack(ReadOnlySpan<Face> faces, ReadOnlySpan<int> ids)
    {
        Span<float> numbers = stackalloc float[9 * Wide];
        Span<int> names = stackalloc int[Wide];
        names.Fill(-1);
        for (var i = 0; i < ids.Length; i++)
        {
            ref readonly var face = ref faces[ids[i]];
            Vector3 u = face.B - face.A, v = face.C - face.A;
            names[i] = ids[i];
            for (var k = 0; k < 3; k++)
            {
                numbers[k * Wide + i] = face.A[k];
                numbers[(3 + k) * Wide + i] = u[k];
                numbers[(6 + k) * Wide + i] = v[k];
            }
        }
        var made = default(Leaf);
        numbers.CopyTo(MemoryMarshal.Cast<Leaf, float>(new Span<Leaf>(ref made)));
        made.Ids = Vector256.Create(names);
        return made;
    }

    /// <summary>The number of the face that the ray meets first within the distance, which becomes that of the hit; -1 for none.</summary>
    public int Hit(Vector3 from, Vector3 way, ref float distance, bool any = false)
    {
        var tree = nodes.Span;
        var inverse = Vector3.One / way;
        Span<int> waiting = stackalloc int[64];
        var count = 1;
        waiting[0] = 0;
        var found = -1;
        while (count > 0)
        {
            ref readonly var node = ref tree[waiting[--count]];
            Vector3 a = (node.Low - from) * inverse, b = (node.High - from) * inverse, enter = Vector3.Min(a, b), leave = Vector3.Max(a, b);
            var near = MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0));
            if (near > MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, distance))) continue;
            if (node.Next >= 0)
            {
                // The nearer child is looked at first: a hit there spares most of the other.
                var first = way[node.Axis] < 0 ? 1 : 0;
                waiting[count++] = node.Next + 1 - first;
                waiting[count++] = node.Next + first;
                continue;
            }
            var hit = Test(leaves[~node.Next], from, way, ref distance);
            if (hit < 0) continue;
            found = hit;
            if (any) return found;
        }
        return found;
    }

    static int Test(in Leaf leaf, Vector3 from, Vector3 way, ref float distance)
    {
        Vector256<float> dx = Vector256.Create(way.X), dy = Vector256.Create(way.Y), dz = Vector256.Create(way.Z);
        Vector256<float> px = dy * leaf.Vz - dz * leaf.Vy, py = dz * leaf.Vx - dx * leaf.Vz, pz = dx * leaf.Vy - dy * leaf.Vx;
        var over = Vector256.Create(1f) / (leaf.Ux * px + leaf.Uy * py + leaf.Uz * pz);
        Vector256<float> sx = Vector256.Create(from.X) - leaf.Ax, sy = Vector256.Create(from.Y) - leaf.Ay, sz = Vector256.Create(from.Z) - leaf.Az;
        var u = (sx * px + sy * py + sz * pz) * over;
        Vector256<float> qx = sy * leaf.Uz - sz * leaf.Uy, qy = sz * leaf.Ux - sx * leaf.Uz, qz = sx * leaf.Uy - sy * leaf.Ux;
        var v = (dx * qx + dy * qy + dz * qz) * over;
        var t = (leaf.Vx * qx + leaf.Vy * qy + leaf.Vz * qz) * over;
        // An empty place divides by nothing, and no comparison with the result holds.
        var inside = Vector256.GreaterThanOrEqual(u, Vector256<float>.Zero) & Vector256.GreaterThanOrEqual(v, Vector256<float>.Zero)
            & Vector256.LessThanOrEqual(u + v, Vector256.Create(1f))
            & Vector256.GreaterThan(t, Vector256.Create(1e-3f)) & Vector256.LessThan(t, Vector256.Create(distance));
        var hits = inside.ExtractMostSignificantBits();
        var found = -1;
        for (; hits != 0; hits &= hits - 1)
        {
            var i = BitOperations.TrailingZeroCount(hits);
            if (t[i] < distance) (distance, found) = (t[i], leaf.Ids[i]);
        }
        return found;
    }
}
