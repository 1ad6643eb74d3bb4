namespace Desktop.Graphics;

/// <summary>Quads that are written anew each frame, four corners each, in the order in which they are drawn.</summary>
public sealed unsafe class QuadStream<T> : IDisposable where T : unmanaged
{
    /// <summary>Enough quads for a large fight, so that the order does not grow in the middle of one.</summary>
    const int LeastOrdered = 4096;

    readonly uint layout, corners = Buffers.Create(), order = Buffers.Create();
    int ordered;

    /// <param name="fields">The vertex's fields in their order: where shaders take it, number of parts, bytes (0 to 1) or floats.</param>
    public QuadStream(params ReadOnlySpan<(VertexInput Input, int Parts, bool IsBytes)> fields)
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        layout = made;
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(Gl.ArrayBuffer, corners);
        var offset = 0;
        foreach (var (input, parts, isBytes) in fields)
        {
            Gl.EnableVertexAttribArray((uint)input);
            Gl.VertexAttribPointer((uint)input, parts, isBytes ? Gl.UnsignedByte : Gl.Float, (byte)(isBytes ? 1 : 0), sizeof(T), offset);
            offset += parts * (isBytes ? 1 : 4);
        }
        Gl.BindVertexArray(0);
    }

    public void Fill(ReadOnlySpan<T> vertices)
    {
        Buffers.Stream(Gl.ArrayBuffer, corners, vertices);
        if (vertices.Length / 4 > ordered) Order(Math.Max(vertices.Length / 2, LeastOrdered));
    }

    /// <param name="first">The first quad.</param>
    public void Draw(int first, int quads)
    {
        Gl.BindVertexArray(layout);
        Gl.DrawElementsInstanced(Gl.Triangles, quads * 6, Gl.UnsignedInt, first * 6 * sizeof(uint), 1);
    }

    public void Dispose()
    {
        Buffers.Delete(corners);
        Buffers.Delete(order);
        var gone = layout;
        Gl.DeleteVertexArrays(1, &gone);
    }

    /// <summary>Two triangles for each quad.</summary>
    void Order(int quads)
    {
        ordered = quads;
        var indices = new uint[quads * 6];
        for (uint quad = 0; quad < quads; quad++)
            for (uint i = 0; i < 6; i++) indices[quad * 6 + i] = quad * 4 + (i < 3 ? i : i == 3 ? 0 : i - 2);
        Gl.BindVertexArray(layout);
        Buffers.Stream<uint>(Gl.ElementArrayBuffer, order, indices);
        Gl.BindVertexArray(0);
    }
}
