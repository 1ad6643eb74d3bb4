using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A list for large, short-lived work. Its memory goes back to the system when it is disposed; a large array would stay until a full
/// collection, and bring that about in the middle of a battle. Spans and references into it hold only until it grows or is disposed.
/// </summary>
public sealed unsafe class NativeList<T> : IDisposable where T : unmanaged
{
    T* items;
    int capacity;

    /// <summary>Begins with so many items, all zero.</summary>
    public NativeList(int count = 0)
    {
        if (count > 0) items = (T*)NativeMemory.AllocZeroed((nuint)count, (nuint)sizeof(T));
        Count = capacity = count;
    }

    public int Count { get; private set; }

    public Span<T> Span => new(items, Count);

    public ref T this[int index] => ref Span[index];

    public void Add(T item)
    {
        MakeRoom(1);
        items[Count++] = item;
    }

    public void AddRange(ReadOnlySpan<T> more)
    {
        MakeRoom(more.Length);
        more.CopyTo(new(items + Count, more.Length));
        Count += more.Length;
    }

    public void Dispose()
    {
        NativeMemory.Free(items);
        items = null;
        Count = capacity = 0;
    }

    void MakeRoom(int more)
    {
        if (Count + more <= capacity) return;
        capacity = Math.Max(Count + more, capacity * 2);
        items = (T*)NativeMemory.Realloc(items, (nuint)capacity * (nuint)sizeof(T));
    }
}
