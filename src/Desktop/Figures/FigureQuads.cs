using Desktop.Graphics;
using Desktop.World;

namespace Desktop.Figures;

/// <summary>Quads in the order in which they are drawn, put together anew for every picture.</summary>
sealed unsafe class FigureQuads : IDisposable
{
    readonly uint layout, buffer, indices;
    FigureVertex[] vertices = new FigureVertex[4 * 1024];
    int indexed;

    public FigureQuads()
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        layout = made;
        buffer = Buffers.Create();
        indices = Buffers.Create();
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(Gl.ArrayBuffer, buffer);
        Gl.BindBuffer(Gl.ElementArrayBuffer, indices);
        // The places that shaders give to position, normal, colour, extra and uv.
        Point(0, 3, Gl.Float, 0);
        Point(1, 3, Gl.Float, 12);
        Point(4, 2, Gl.Float, 24);
        Point(2, 4, Gl.UnsignedByte, 32);
        Point(3, 4, Gl.UnsignedByte, 36);
        Gl.BindVertexArray(0);

        static void Point(uint location, int size, uint kind, int offset)
        {
            Gl.EnableVertexAttribArray(location);
            Gl.VertexAttribPointer(location, size, kind, (byte)(kind == Gl.UnsignedByte ? 1 : 0), sizeof(FigureVertex), offset);
        }
    }

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>The four corners of one more quad, to be filled in.</summary>
    public Span<FigureVertex> Add()
    {
        if (vertices.Length < (Count + 1) * 4) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(Count++ * 4, 4);
    }

    public void Upload()
    {
        if (Count == 0) return;
        Buffers.Stream<FigureVertex>(Gl.ArrayBuffer, buffer, vertices.AsSpan(0, Count * 4));
        if (indexed >= Count) return;
        indexed = vertices.Length / 4;
        var order = new uint[indexed * 6];
        for (uint quad = 0; quad < indexed; quad++)
            for (uint i = 0; i < 6; i++) order[quad * 6 + i] = quad * 4 + (i < 3 ? i : i == 3 ? 0 : i - 2);
        Gl.BindVertexArray(layout);
        Buffers.Stream<uint>(Gl.ElementArrayBuffer, indices, order);
        Gl.BindVertexArray(0);
    }

    public void Draw(FrameCount count)
    {
        if (Count == 0) return;
        Gl.BindVertexArray(layout);
        Gl.DrawElementsInstanced(Gl.Triangles, Count * 6, Gl.UnsignedInt, 0, 1);
        count.Add(Count * 2);
    }

    public void Dispose()
    {
        Buffers.Delete(buffer);
        Buffers.Delete(indices);
        var gone = layout;
        Gl.DeleteVertexArrays(1, &gone);
    }
}
