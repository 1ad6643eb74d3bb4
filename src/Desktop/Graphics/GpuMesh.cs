using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Desktop.Graphics;

/// <summary>A mesh in the memory of the graphics card, packed to 36 bytes a vertex.</summary>
public sealed unsafe class GpuMesh : IDisposable
{
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    struct Vertex
    {
        public Vector3 Position;
        public uint Normal;
        public uint Color;
        public Half X, Y, Z, W;
        public Vector2 Uv;
    }

    readonly uint vertices, indices, layout;
    readonly int count;

    public GpuMesh(Mesh mesh)
    {
        var packed = new Vertex[mesh.Vertices.Length];
        // An island has hundreds of thousands, and the picture waits.
        const int share = 16384;
        if (packed.Length <= share) Pack(mesh, packed, 0, packed.Length);
        else Parallel.For(0, (packed.Length + share - 1) / share, part => Pack(mesh, packed, part * share, Math.Min(packed.Length, (part + 1) * share)));

        uint made;
        Gl.GenVertexArrays(1, &made);
        layout = made;
        Gl.BindVertexArray(layout);
        vertices = Buffers.Create(Gl.ArrayBuffer, packed);
        Point(VertexInput.Position, 3, Gl.Float, 0, 0);
        Point(VertexInput.Normal, 4, Gl.Int2101010Rev, 1, 12);
        Point(VertexInput.Color, 4, Gl.UnsignedByte, 1, 16);
        Point(VertexInput.Extra, 4, Gl.HalfFloat, 0, 20);
        Point(VertexInput.Uv, 2, Gl.Float, 0, 28);
        count = packed.Length;
        if (mesh.Indices is { } order)
        {
            indices = Buffers.Create(Gl.ElementArrayBuffer, order);
            count = order.Length;
        }
        Gl.BindVertexArray(0);

        static void Point(VertexInput input, int parts, uint kind, byte normalized, int offset)
        {
            Gl.EnableVertexAttribArray((uint)input);
            Gl.VertexAttribPointer((uint)input, parts, kind, normalized, sizeof(Vertex), offset);
        }
    }

    public int Triangles => count / 3;

    /// <summary>The frame in which it was last wanted.</summary>
    internal long Wanted;

    internal void Bind() => Gl.BindVertexArray(layout);

    /// <summary>Draws the bound mesh.</summary>
    internal void Draw(int instances)
    {
        if (indices != 0) Gl.DrawElementsInstanced(Gl.Triangles, count, Gl.UnsignedInt, 0, instances);
        else Gl.DrawArraysInstanced(Gl.Triangles, 0, count, instances);
    }

    public void Dispose()
    {
        Buffers.Delete(vertices);
        if (indices != 0) Buffers.Delete(indices);
        var gone = layout;
        Gl.DeleteVertexArrays(1, &gone);
    }

    static void Pack(Mesh mesh, Vertex[] into, int from, int to)
    {
        for (var i = from; i < to; i++)
        {
            ref var v = ref into[i];
            v.Position = mesh.Vertices[i];
            if (mesh.Normals.Length > 0) v.Normal = PackNormal(mesh.Normals[i]);
            v.Color = mesh.Colors.Length > 0 ? PackColor(mesh.Colors[i]) : uint.MaxValue;
            if (mesh.Extra.Length > 0)
            {
                var extra = mesh.Extra[i];
                (v.X, v.Y, v.Z, v.W) = ((Half)extra.X, (Half)extra.Y, (Half)extra.Z, (Half)extra.W);
            }
            if (mesh.Uvs.Length > 0) v.Uv = mesh.Uvs[i];
        }
    }

    static uint PackNormal(Vector3 n)
    {
        return Part(n.X) | Part(n.Y) << 10 | Part(n.Z) << 20;
        static uint Part(float x) => (uint)(int)MathF.Round(Math.Clamp(x, -1, 1) * 511) & 1023;
    }

    static uint PackColor(Color c)
    {
        return Part(c.R) | Part(c.G) << 8 | Part(c.B) << 16 | Part(c.A) << 24;
        static uint Part(float x) => (uint)(Maths.Clamp01(x) * 255 + .5f);
    }
}
