using System.Collections;

namespace Ecs;

/// <summary>What <c>foreach</c> uses to walk a group.</summary>
public struct GroupEnumerator<TEntity> : IEnumerator<TEntity> where TEntity : Entity
{
    MemberCopy<TEntity>? members;
    int next;

    internal GroupEnumerator(MemberCopy<TEntity>? members) => this.members = members;

    public TEntity Current { get; private set; } = null!;

    readonly object IEnumerator.Current => Current;

    public bool MoveNext()
    {
        if (members == null)
            return false;
        while (next < members.count)
        {
            Current = members.entities[next++];
            if (Current.isEnabled)
                return true;
        }
        return false;
    }

    public void Reset() => next = 0;

    public void Dispose()
    {
        if (members != null)
            members.readers--;
        members = null;
    }
}

/// <summary>A reusable copy of a group's members. Copies form a ring, as nested loops over a changing group each need their own.</summary>
sealed class MemberCopy<TEntity> where TEntity : Entity
{
    public TEntity[] entities = [];
    public int count;
    public int readers;
    MemberCopy<TEntity> next;

    public MemberCopy() => next = this;

    /// <summary>A copy of the ring that no loop is reading; a new one if all are in use.</summary>
    public MemberCopy<TEntity> FindUnread()
    {
        var copy = this;
        while (copy.readers > 0)
        {
            copy = copy.next;
            if (copy == this)
                return next = new() { next = next };
        }
        return copy;
    }

    public Span<TEntity> Resize(int size)
    {
        if (entities.Length < size)
            entities = new TEntity[Math.Max(8, size * 2)];
        count = size;
        return entities;
    }
}
