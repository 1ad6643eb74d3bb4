using System.Collections;
using System.Runtime.InteropServices;

namespace Ecs;

/// <summary>
/// All entities that a matcher accepts, in the order in which they began to match. Membership follows every
/// change of a component at once.
/// </summary>
public interface IGroup<TEntity> : IEnumerable<TEntity> where TEntity : Entity
{
    int count { get; }

    bool IsEmpty { get; }

    /// <summary>The entity that has been a member longest, or null.</summary>
    TEntity? First { get; }

    /// <summary>
    /// Walks the members of this moment without allocating. The loop may create, change and destroy entities;
    /// those destroyed before their turn are skipped.
    /// </summary>
    new GroupEnumerator<TEntity> GetEnumerator();

    /// <summary>A snapshot to keep or index; do not write to it. Allocates after each change of membership.</summary>
    TEntity[] GetEntities();

    /// <summary>Empties the list, fills it with the entities and returns it.</summary>
    List<TEntity> GetEntities(List<TEntity> buffer);

    /// <summary>The member with this key, or null. Keys must be unique; asking for the same member again needs no search.</summary>
    TEntity? FindByKey(int key, Func<TEntity, int> keyOf);

    /// <summary>The one entity, or null when there is none. More than one is an error.</summary>
    TEntity? GetSingleEntity();
}

sealed class Group<TEntity>(Matcher<TEntity> matcher) : IGroup<TEntity> where TEntity : Entity
{
    readonly EntitySet<TEntity> members = new();
    readonly Dictionary<int, TEntity> found = [];
    Collector<TEntity>[] onAdded = [];
    Collector<TEntity>[] onRemoved = [];

    public int count => members.count;

    public bool IsEmpty => members.count == 0;

    public TEntity? First => members.First;

    public GroupEnumerator<TEntity> GetEnumerator() => new(members.Borrow());

    IEnumerator<TEntity> IEnumerable<TEntity>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public TEntity[] GetEntities() => members.Snapshot();

    public List<TEntity> GetEntities(List<TEntity> buffer)
    {
        CollectionsMarshal.SetCount(buffer, members.count);
        members.CopyTo(CollectionsMarshal.AsSpan(buffer));
        return buffer;
    }

    public TEntity? FindByKey(int key, Func<TEntity, int> keyOf)
    {
        // What was found before is only a hint: the entity may have left, changed its key, or been reused.
        if (found.TryGetValue(key, out var hint) && members.Contains(hint) && keyOf(hint) == key)
            return hint;
        foreach (var entity in this)
        {
            if (keyOf(entity) != key)
                continue;
            if (found.Count > 2 * members.count)
                found.Clear();
            return found[key] = entity;
        }
        return null;
    }

    public TEntity? GetSingleEntity() => members.count switch
    {
        0 => null,
        1 => members.First,
        _ => throw new EcsException($"{matcher} has {members.count} entities where one at most is expected, " +
            $"the first two being {members.Snapshot()[0]} and {members.Snapshot()[1]}."),
    };

    internal void Attach(Collector<TEntity> collector, TriggerKind kind)
    {
        if (kind != TriggerKind.Removed)
            onAdded = [.. onAdded, collector];
        if (kind != TriggerKind.Added)
            onRemoved = [.. onRemoved, collector];
    }

    internal void Update(TEntity entity)
    {
        if (matcher.Matches(entity))
        {
            if (members.Add(entity))
                Tell(onAdded, entity);
        }
        else if (members.Remove(entity))
        {
            Tell(onRemoved, entity);
        }
    }

    internal void Replaced(TEntity entity)
    {
        if (onAdded.Length > 0 && members.Contains(entity))
            Tell(onAdded, entity);
    }

    /// <summary>Drops an entity that is being destroyed. Nobody is told: it takes part in nothing any more.</summary>
    internal void Forget(TEntity entity) => members.Remove(entity);

    static void Tell(Collector<TEntity>[] collectors, TEntity entity)
    {
        foreach (var collector in collectors)
            collector.Collect(entity);
    }
}
