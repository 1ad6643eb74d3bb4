namespace Ecs;

/// <summary>
/// A set of one context's entities that keeps the order of entry. Adding, removing and asking cost one look
/// into a table by slot; a removed entity leaves a gap that is closed when the list would have to grow.
/// </summary>
sealed class EntitySet<TEntity> where TEntity : Entity
{
    TEntity?[] entries = [];
    int end;
    SlotTable places = new();
    TEntity[] snapshot = [];
    bool isSnapshotCurrent = true;
    MemberCopy<TEntity>? copy;
    bool isCopyCurrent;

    public int count { get; private set; }

    public bool Contains(TEntity entity) => places[entity.slot] != 0;

    public bool Add(TEntity entity)
    {
        ref var place = ref places.At(entity.slot);
        if (place != 0)
            return false;
        if (end == entries.Length)
            MakeRoom();
        entries[end++] = entity;
        place = end;
        count++;
        isSnapshotCurrent = isCopyCurrent = false;
        return true;
    }

    public bool Remove(TEntity entity)
    {
        if (!Contains(entity))
            return false;
        ref var place = ref places.At(entity.slot);
        entries[place - 1] = null;
        place = 0;
        count--;
        if (count == 0)
            end = 0;
        isSnapshotCurrent = isCopyCurrent = false;
        return true;
    }

    void MakeRoom()
    {
        if (count > entries.Length / 2)
        {
            Array.Resize(ref entries, entries.Length * 2);
            return;
        }
        if (entries.Length == 0)
        {
            entries = new TEntity?[4];
            return;
        }
        var kept = 0;
        for (var i = 0; i < end; i++)
        {
            if (entries[i] is not { } entity)
                continue;
            entries[kept++] = entity;
            places.At(entity.slot) = kept;
        }
        Array.Clear(entries, kept, end - kept);
        end = kept;
    }

    /// <summary>The entities as they stand, in an array that later changes leave alone.</summary>
    public TEntity[] Snapshot()
    {
        if (count == 0)
            return [];
        if (!isSnapshotCurrent)
        {
            // A flag that comes and goes often leaves the same entities behind: the old array then still serves.
            if (!IsSnapshotEqual())
                snapshot = count == 1 ? Alone(First!) : ToArray();
            isSnapshotCurrent = true;
        }
        return snapshot;
    }

    // Most requests and events come alone, so every entity keeps the array that holds nothing else.
    static TEntity[] Alone(TEntity entity) => (TEntity[])(entity.alone ??= new TEntity[] { entity });

    public TEntity? First
    {
        get
        {
            for (var i = 0; i < end; i++)
                if (entries[i] is { } entity)
                    return entity;
            return null;
        }
    }

    /// <summary>The entities as they stand, in a buffer that is reused once all its readers are done. Null when there are none.</summary>
    public MemberCopy<TEntity>? Borrow()
    {
        if (count == 0)
            return null;
        if (!isCopyCurrent)
        {
            copy = (copy ?? new()).FindUnread();
            CopyTo(copy.Resize(count));
            isCopyCurrent = true;
        }
        copy!.readers++;
        return copy;
    }

    TEntity[] ToArray()
    {
        var array = new TEntity[count];
        CopyTo(array);
        return array;
    }

    bool IsSnapshotEqual()
    {
        if (snapshot.Length != count)
            return false;
        var position = 0;
        for (var i = 0; i < end; i++)
            if (entries[i] is { } entity && !ReferenceEquals(snapshot[position++], entity))
                return false;
        return true;
    }

    public void CopyTo(Span<TEntity> target)
    {
        var position = 0;
        for (var i = 0; i < end; i++)
            if (entries[i] is { } entity)
                target[position++] = entity;
    }
}
