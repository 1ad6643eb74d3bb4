namespace Desktop.Graphics;

/// <summary>Memory of the graphics card.</summary>
public static unsafe class Buffers
{
    /// <summary>How many have been created and not deleted.</summary>
    public static int Count { get; private set; }

    public static uint Create<T>(uint kind, ReadOnlySpan<T> data) where T : unmanaged
    {
        var made = Create();
        Gl.BindBuffer(kind, made);
        fixed (T* from = data) Gl.BufferData(kind, (nint)data.Length * sizeof(T), from, Gl.StaticDraw);
        return made;
    }

    public static uint Create<T>(uint kind, T[] data) where T : unmanaged => Create<T>(kind, data.AsSpan());

    /// <summary>From runs that follow each other and have so many items in all.</summary>
    public static uint Create<T>(uint kind, ArraySegment<T>[] runs, int count) where T : unmanaged
    {
        var made = Create();
        Gl.BindBuffer(kind, made);
        Gl.BufferData(kind, (nint)count * sizeof(T), null, Gl.StaticDraw);
        nint offset = 0;
        foreach (var run in runs)
        {
            fixed (T* from = run.AsSpan()) Gl.BufferSubData(kind, offset, (nint)run.Count * sizeof(T), from);
            offset += (nint)run.Count * sizeof(T);
        }
        return made;
    }

    public static uint Create()
    {
        uint made;
        Gl.GenBuffers(1, &made);
        Count++;
        return made;
    }

    /// <summary>Writes the whole buffer anew; what is still being drawn from keeps its old content.</summary>
    public static void Stream<T>(uint kind, uint buffer, ReadOnlySpan<T> data) where T : unmanaged
    {
        Gl.BindBuffer(kind, buffer);
        fixed (T* from = data) Gl.BufferData(kind, (nint)data.Length * sizeof(T), from, Gl.StreamDraw);
    }

    public static void Delete(uint buffer)
    {
        if (buffer == 0) return;
        Gl.DeleteBuffers(1, &buffer);
        Count--;
    }
}
