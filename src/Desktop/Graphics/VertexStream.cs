namespace Desktop.Graphics;

/// <summary>Triangles that are written anew each frame.</summary>
public sealed unsafe class VertexStream<T> : IDisposable where T : unmanaged
{
    readonly uint layout, buffer = Buffers.Create();

    /// <param name="fields">The vertex's fields in their order: where shaders take it, number of parts, bytes (0 to 1) or floats.</param>
    public VertexStream(params ReadOnlySpan<(VertexInput Input, int Parts, bool IsBytes)> fields)
    {
        uint made;
        Gl.GenVertexArrays(1, &made);
        layout = made;
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(Gl.ArrayBuffer, buffer);
        var offset = 0;
        foreach (var (input, parts, isBytes) in fields)
        {
            Gl.EnableVertexAttribArray((uint)input);
            Gl.VertexAttribPointer((uint)input, parts, isBytes ? Gl.UnsignedByte : Gl.Float, (byte)(isBytes ? 1 : 0), sizeof(T), offset);
            offset += parts * (isBytes ? 1 : 4);
        }
        Gl.BindVertexArray(0);
    }

    public void Fill(ReadOnlySpan<T> vertices) => Buffers.Stream(Gl.ArrayBuffer, buffer, vertices);

    public void Draw(int start, int count)
    {
        Gl.BindVertexArray(layout);
        Gl.DrawArrays(Gl.Triangles, start, count);
    }

    public void Dispose()
    {
        Buffers.Delete(buffer);
        var gone = layout;
        Gl.DeleteVertexArrays(1, &gone);
    }
}

/// <summary>Where the parts of a vertex arrive, by the names that they have in every shader.</summary>
public enum VertexInput : uint { Position, Normal, Color, Extra, Uv }
