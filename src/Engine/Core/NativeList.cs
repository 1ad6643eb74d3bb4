using System.IO.MemoryMappedFiles;

namespace Engine;

/// <summary>
/// A list for large, short-lived work. Its pages come from the system and go back when it is disposed. A large array would stay until a
/// full collection, and bring that about in the middle of a battle; a block of the C library's would leave a gap that stays resident.
/// Spans and references into it hold only until it grows or is disposed.
/// </summary>
public sealed unsafe class NativeList<T> : IDisposable where T : unmanaged
{
    // Pages cost nothing until they are written, so a list that grows takes plenty.
    const int LeastBytes = 8 << 20;

    MemoryMappedViewAccessor? pages;
    T* items;
    int capacity;

    /// <summary>Begins with so many items, all zero.</summary>
    public NativeList(int count = 0)
    {
        if (count > 0) MoveTo(count);
        Count = count;
    }

    public int Count { get; private set; }

    public Span<T> Span => new(items, Count);

    public ref T this[int index] => ref Span[index];

    public void Add(T item) => AddRange(new(in item));

    public void AddRange(ReadOnlySpan<T> more)
    {
        var needed = Count + more.Length;
        if (needed > capacity) MoveTo(Math.Max(needed * 2, LeastBytes / sizeof(T)));
        more.CopyTo(new(items + Count, more.Length));
        Count = needed;
    }

    public void Dispose()
    {
        pages?.Dispose();
        items = null;
        Count = capacity = 0;
    }

    void MoveTo(int room)
    {
        using var before = pages;
        using var memory = MemoryMappedFile.CreateNew(null, (long)room * sizeof(T));
        pages = memory.CreateViewAccessor();
        var moved = (T*)pages.SafeMemoryMappedViewHandle.DangerousGetHandle();
        Span.CopyTo(new(moved, Count));
        items = moved;
        capacity = room;
    }
}
