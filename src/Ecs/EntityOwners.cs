/*
 * Keeps the distinct objects that hold one entity; adding a holder twice or removing an absent one
 * throws and leaves the list as it was.
 */
namespace Ecs;

/// <summary>Records who holds an entity; a destroyed entity is reused only when nobody does.</summary>
public sealed class EntityOwners(Entity entity)
{
    readonly List<object> owners = [];

    public int count => owners.Count;

    public void Add(object owner)
    {
        if (IndexOf(owner) >= 0)
            throw new EcsException($"{entity} is already retained by {owner}.");
        owners.Add(owner);
    }

    public void Remove(object owner)
    {
        var index = IndexOf(owner);
        if (index < 0)
            throw new EcsException($"{entity} cannot be released by {owner}, which does not retain it.");
        owners.RemoveAt(index);
    }

    /// <summary>
    /// Compares by reference, so owners that are merely equal count separately; the backward search
    /// finds the latest owner first.
    /// </summary>
    int IndexOf(object owner)
    {
        for (var i = owners.Count - 1; i >= 0; i--)
            if (ReferenceEquals(owners[i], owner))
                return i;
        return -1;
    }
}
