/*
 * Copies an engine mesh into buffers and records their layout in a vertex array, so that drawing
 * needs a single binding. The constructor does all the uploading. Bind must come before Draw,
 * which picks the indexed or the plain call by whether an index buffer was made.
 */
using Engine;

namespace Desktop.Graphics;

/// <summary>A mesh in the memory of the graphics card.</summary>
public sealed unsafe class GpuMesh : IDisposable
{
    readonly uint vertices, extra, indices, layout;
    readonly int count;

    public GpuMesh(Mesh mesh)
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        layout = made;
        Gl.BindVertexArray(layout);
        vertices = Buffers.Create(Gl.ArrayBuffer, mesh.Runs, mesh.VertexCount);
        // Position fills bytes 0 to 5, uv 6 and 7, the packed normal 8 to 11, colour 12 to 15; a
        // change to MeshVertex must be followed here.
        Point(VertexInput.Position, 3, Gl.Short, 0, sizeof(MeshVertex), 0);
        Point(VertexInput.Uv, 2, Gl.Byte, 0, sizeof(MeshVertex), 6);
        Point(VertexInput.Normal, 4, Gl.Int2101010Rev, 1, sizeof(MeshVertex), 8);
        Point(VertexInput.Color, 4, Gl.UnsignedByte, 1, sizeof(MeshVertex), 12);
        if (mesh.Extra.Length > 0)
        {
            extra = Buffers.Create(Gl.ArrayBuffer, mesh.Extra.Span);
            Point(VertexInput.Extra, 4, Gl.UnsignedByte, 1, 4, 0);
        }
        // The vertex array remembers the index buffer bound while it is bound itself, so this must
        // precede the unbinding.
        if (mesh.Indices is { } order) indices = Buffers.Create(Gl.ElementArrayBuffer, order);
        count = mesh.Indices?.Length ?? mesh.VertexCount;
        Gl.BindVertexArray(0);

        static void Point(VertexInput input, int parts, uint kind, byte normalized, int stride, int offset)
        {
            Gl.EnableVertexAttribArray((uint)input);
            Gl.VertexAttribPointer((uint)input, parts, kind, normalized, stride, offset);
        }
    }

    public int Triangles => count / 3;

    internal void Bind() => Gl.BindVertexArray(layout);

    /// <summary>Draws so many triangles of the bound mesh, from the first on.</summary>
    internal void Draw(int first, int triangles, int instances)
    {
        // Indexed draws start at a byte offset: first = 2 gives 2 * 3 * 4 = 24, where the other
        // branch starts at vertex 6.
        if (indices != 0) Gl.DrawElementsInstanced(Gl.Triangles, triangles * 3, Gl.UnsignedInt, first * 3 * sizeof(int), instances);
        else Gl.DrawArraysInstanced(Gl.Triangles, first * 3, triangles * 3, instances);
    }

    public void Dispose()
    {
        Buffers.Delete(vertices);
        Buffers.Delete(extra);
        Buffers.Delete(indices);
        var gone = layout;
        Gl.DeleteVertexArrays(1, &gone);
    }
}
