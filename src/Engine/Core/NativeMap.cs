using System.Numerics;

namespace Engine;

/// <summary>Numbers by key, for the same kind of work as <see cref="NativeList{T}"/>.</summary>
/// <param name="most">How many keys it will be given at most. It does not grow.</param>
public sealed class NativeMap<TKey>(int most) : IDisposable where TKey : unmanaged, IEquatable<TKey>
{
    // Numbers are kept one higher, so that 0 marks a free slot. There always is one, at which a search ends.
    readonly NativeList<(TKey Key, int Number)> slots = new((int)BitOperations.RoundUpToPowerOf2((uint)(most + most / 4 + 1)));

    /// <summary>The key's number, or -1.</summary>
    public int Find(TKey key) => slots[SlotOf(key)].Number - 1;

    public void Set(TKey key, int number) => slots[SlotOf(key)] = (key, number + 1);

    public void Dispose() => slots.Dispose();

    int SlotOf(TKey key)
    {
        var mask = slots.Count - 1;
        var slot = key.GetHashCode() & mask;
        while (slots[slot].Number != 0 && !slots[slot].Key.Equals(key)) slot = (slot + 1) & mask;
        return slot;
    }
}
