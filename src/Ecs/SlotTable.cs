namespace Ecs;

/// <summary>
/// A number for each slot of a context's entities, from about the first slot in use to about the last: most groups hold a few
/// entities that were made in a row.
/// </summary>
struct SlotTable()
{
    /// <summary>In battle new entities use one slot after another, so a table that grew in small steps would do so in many frames.</summary>
    const int SmallestSize = 64, Growth = 4;

    int[] values = [];
    int first;

    /// <summary>The number of a slot; 0 where none was set.</summary>
    public readonly int this[int slot]
    {
        get
        {
            var place = slot - first;
            return (uint)place < (uint)values.Length ? values[place] : 0;
        }
    }

    /// <summary>The place of a slot's number, to write it.</summary>
    public ref int At(int slot)
    {
        if ((uint)(slot - first) >= (uint)values.Length)
            Reach(slot);
        return ref values[slot - first];
    }

    void Reach(int slot)
    {
        if (values.Length == 0)
        {
            first = slot - slot % SmallestSize;
            values = new int[SmallestSize];
            return;
        }
        var (start, end) = (first, first + values.Length);
        if (slot < start)
            start = Math.Max(0, Math.Min(slot, end - Growth * values.Length));
        else
            end = Math.Max(slot + 1, start + Growth * values.Length);
        var grown = new int[end - start];
        values.CopyTo(grown, first - start);
        (values, first) = (grown, start);
    }
}
