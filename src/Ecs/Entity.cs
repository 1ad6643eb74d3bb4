using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ecs;

/// <summary>
/// A thing of the game: a set of components. Made, destroyed and reused by its context. The operations by
/// component index are the ground of the generated members, which all other code uses.
/// </summary>
public abstract class Entity
{
    Context context = null!;
    EntityOwners owners = null!;

    /// <summary>An array of this entity alone, for the snapshots of groups that hold nothing else.</summary>
    internal Entity[]? alone;

    /// <summary>Raised when the entity has been destroyed; its components are gone by then.</summary>
    public event Action<Entity>? OnDestroyEntity;

    // Component objects lie in one column per component, shared by the entities of a block and indexed by place: a
    // walk that reads one component of many entities then touches neighbouring memory. These fields stand together
    // for the same reason.
    ulong[] present = null!;
    IComponent?[][] columns = null!;
    int place;
    internal int slot;

    /// <summary>Running number within the context, new for every life of a reused entity.</summary>
    public int creationIndex { get; private set; }

    public bool isEnabled { get; private set; }

    internal void Bind(Context context, IComponent?[][] columns, int slot, EntityOwners owners)
    {
        this.context = context;
        this.columns = columns;
        this.slot = slot;
        this.owners = owners;
        place = slot % Context.BlockSize;
        present = new ulong[(columns.Length + 63) / 64];
    }

    internal void Awake(int creationIndex)
    {
        this.creationIndex = creationIndex;
        isEnabled = true;
        owners.Add(context);
    }

    public bool HasComponent(int index) => (present[index >> 6] & (1UL << index)) != 0;

    // The cast is free because Store lets only objects of the right class in.
    protected T GetComponent<T>(int index) where T : class, IComponent => Unsafe.As<T>(Held(index)) ?? throw Misuse(index, "read");

    IComponent? Held(int index)
    {
        var column = columns[index];
        return (uint)place < (uint)column.Length ? column[place] : null;
    }

    /// <summary>A component object that another entity gave back, with its old field values, or a new one.</summary>
    protected T TakeSpare<T>(int index) where T : class, IComponent, new() =>
        context.spares[index].TryPop(out var spare) ? Unsafe.As<T>(spare) : new T();

    public void AddComponent(int index, IComponent component)
    {
        if (!isEnabled || HasComponent(index))
            throw Misuse(index, "added");
        Store(index, component);
        present[index >> 6] |= 1UL << index;
        context.Changed(this, index);
    }

    /// <summary>Installs another component object, or adds it. Always announced, also with equal values.</summary>
    public void ReplaceComponent(int index, IComponent component)
    {
        if (!HasComponent(index))
        {
            AddComponent(index, component);
            return;
        }
        var old = Held(index);
        Store(index, component);
        if (old is not null && !ReferenceEquals(old, component))
            context.spares[index].Push(old);
        context.Replaced(this, index);
    }

    public void RemoveComponent(int index)
    {
        if (!HasComponent(index))
            throw Misuse(index, "removed");
        Drop(index);
        context.Changed(this, index);
    }

    /// <summary>Sets or clears a flag. A flag is one bit; writing the value that stands changes nothing.</summary>
    protected void SetFlag(int index, bool value)
    {
        if (HasComponent(index) == value)
            return;
        if (!value)
        {
            RemoveComponent(index);
            return;
        }
        if (!isEnabled)
            throw Misuse(index, "set");
        present[index >> 6] |= 1UL << index;
        context.Changed(this, index);
    }

    void Store(int index, IComponent component)
    {
        if (component.GetType() != context.info.componentTypes[index])
            throw new EcsException($"{context.info.componentNames[index]} of {this} cannot be an object of class {component.GetType().Name}.");
        ref var column = ref columns[index];
        if (column.Length == 0)
            column = new IComponent?[Context.BlockSize];
        column[place] = component;
    }

    void Drop(int index)
    {
        present[index >> 6] &= ~(1UL << index);
        if (Held(index) is not { } component)
            return;
        columns[index][place] = null;
        context.spares[index].Push(component);
    }

    /// <summary>Takes all components off, leaves all groups and raises the event. The entity is not used again.</summary>
    public void Destroy()
    {
        if (!isEnabled)
            throw new EcsException($"{this} cannot be destroyed twice.");
        isEnabled = false;
        for (var word = 0; word < present.Length; word++)
        {
            while (present[word] != 0)
            {
                var index = (word << 6) + BitOperations.TrailingZeroCount(present[word]);
                Drop(index);
                context.Forget(this, index);
            }
        }
        context.Forget(this);

        var handlers = OnDestroyEntity;
        OnDestroyEntity = null;
        try
        {
            handlers?.Invoke(this);
        }
        finally
        {
            OnDestroyEntity = null;
            Release(context);
        }
    }

    /// <summary>Keeps the entity, once destroyed, from being reused until the owner releases it.</summary>
    public void Retain(object owner)
    {
        if (owners.count == 0)
            throw new EcsException($"{this} cannot be retained: it waits for its next life.");
        owners.Add(owner);
    }

    public void Release(object owner)
    {
        owners.Remove(owner);
        if (owners.count == 0)
            context.TakeBack(this);
    }

    EcsException Misuse(int index, string act)
    {
        var reason = !isEnabled ? "is destroyed" : HasComponent(index) ? "already has it" : "does not have it";
        return new($"{context.info.componentNames[index]} of {this} cannot be {act}: the entity {reason}.");
    }

    /// <summary>The components with their names, for tools. A flag has no object.</summary>
    public IEnumerable<(string Name, IComponent? Values)> Components =>
        Enumerable.Range(0, columns.Length).Where(HasComponent)
            .Select(i => (context.info.componentNames[i], Held(i)));

    /// <summary>For example "Game entity 12 (Id, Unit, UnitHealth)".</summary>
    public override string ToString()
    {
        var components = Enumerable.Range(0, columns.Length).Where(HasComponent).Select(i => context.info.componentNames[i]);
        return $"{context.info.name} entity {creationIndex} ({(isEnabled ? string.Join(", ", components) : "destroyed")})";
    }
}
