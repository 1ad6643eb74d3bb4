using Raylib_cs;

namespace Desktop.Graphics;

/// <summary>Vertices that are written anew each frame. Use a few in turn, so that none is written while it is still drawn.</summary>
public sealed unsafe class VertexStream<T> : IDisposable where T : unmanaged
{
    readonly uint array;
    readonly (uint Place, int Parts, bool IsBytes)[] attributes;
    uint buffer;
    int room;

    /// <param name="attributes">In the order of the vertex's fields: place in the shader, number of parts, bytes (0 to 1) or floats.</param>
    public VertexStream(params ReadOnlySpan<(uint Place, int Parts, bool IsBytes)> attributes)
    {
        this.attributes = attributes.ToArray();
        array = Rlgl.LoadVertexArray();
    }

    public void Fill(ReadOnlySpan<T> vertices)
    {
        if (vertices.Length > room) Grow(vertices.Length);
        fixed (T* start = vertices) Rlgl.UpdateVertexBuffer(buffer, start, vertices.Length * sizeof(T), 0);
    }

    public void Draw(int start, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(start, count);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
    }

    void Grow(int needed)
    {
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
        room = Math.Max(needed, room * 2);
        Rlgl.EnableVertexArray(array);
        buffer = Rlgl.LoadVertexBuffer(null, room * sizeof(T), true);
        var offset = 0;
        foreach (var (place, parts, isBytes) in attributes)
        {
            // The compiler may have dropped what the shader does not use.
            if (place != uint.MaxValue)
            {
                Rlgl.EnableVertexAttribute(place);
                Rlgl.SetVertexAttribute(place, parts, isBytes ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, isBytes, sizeof(T), offset);
            }
            offset += parts * (isBytes ? 1 : 4);
        }
        Rlgl.DisableVertexArray();
    }
}
