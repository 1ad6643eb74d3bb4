using System.Runtime.CompilerServices;

namespace Ecs;

/// <summary>What a context is called and which components it knows, by index.</summary>
public sealed record ContextInfo(string name, string[] componentNames, Type[] componentTypes);

/// <summary>The part of a context that does not depend on the class of its entities.</summary>
public abstract class Context
{
    /// <summary>Entities whose components lie side by side. Most kinds of components belong to few entities, which were made in a row.</summary>
    internal const int BlockSize = 256;

    internal readonly Stack<IComponent>[] spares;

    public ContextInfo info { get; }

    private protected Context(int totalComponents, ContextInfo info)
    {
        var (names, types) = (info.componentNames.Length, info.componentTypes.Length);
        if (names != totalComponents || types != totalComponents)
            throw new EcsException($"Context {info.name} has {totalComponents} components, but {names} names and {types} types.");
        this.info = info;
        spares = new Stack<IComponent>[totalComponents];
        for (var i = 0; i < totalComponents; i++)
            spares[i] = new Stack<IComponent>();
    }

    /// <summary>A component came or went.</summary>
    internal abstract void Changed(Entity entity, int index);
    internal abstract void Replaced(Entity entity, int index);
    internal abstract void Forget(Entity entity, int index);
    internal abstract void Forget(Entity entity);
    internal abstract void TakeBack(Entity entity);

    public override string ToString() => $"{info.name} context";
}

/// <summary>Makes entities, keeps them for reuse and hands out the groups over them.</summary>
public abstract class Context<TEntity> : Context where TEntity : Entity
{
    readonly Func<Entity, EntityOwners> ownersFactory;
    readonly Func<TEntity> entityFactory;
    // Destroyed entities rest in a queue for a while: a loop that still has one in its snapshot then finds it
    // destroyed, and not in a new life that is none of its business.
    const int Resting = 128;

    readonly Queue<TEntity> reserve = new();
    readonly Queue<TEntity> fresh = new();
    readonly EntitySet<TEntity> entities = new();
    readonly Dictionary<Matcher<TEntity>, Group<TEntity>> groups = [];
    readonly Group<TEntity>[][] groupsOfComponent;
    int nextCreationIndex;
    int slots;
    IComponent?[][] columns = [];

    protected Context(int totalComponents, int firstCreationIndex, ContextInfo info,
        Func<Entity, EntityOwners> ownersFactory, Func<TEntity> entityFactory) : base(totalComponents, info)
    {
        this.ownersFactory = ownersFactory;
        this.entityFactory = entityFactory;
        nextCreationIndex = firstCreationIndex;
        groupsOfComponent = new Group<TEntity>[totalComponents][];
        Array.Fill(groupsOfComponent, []);
    }

    /// <summary>The number of living entities.</summary>
    public int count => entities.count;

    public TEntity CreateEntity()
    {
        if (reserve.Count <= Resting && fresh.Count == 0)
            MakeEntities();
        var entity = (reserve.Count > Resting ? reserve : fresh).Dequeue();
        entity.Awake(nextCreationIndex++);
        entities.Add(entity);
        return entity;
    }

    // Made in a row, entities lie side by side in memory, which a walk over many of them feels.
    void MakeEntities()
    {
        if (slots % BlockSize == 0)
        {
            columns = new IComponent?[groupsOfComponent.Length][];
            Array.Fill(columns, []);
        }
        var made = new TEntity[BlockSize / 4];
        for (var i = 0; i < made.Length; i++)
            made[i] = entityFactory();
        foreach (var entity in made)
        {
            entity.Bind(this, columns, slots++, ownersFactory(entity));
            fresh.Enqueue(entity);
        }
    }

    /// <summary>The living entities in the order of their creation.</summary>
    public TEntity[] GetEntities() => entities.Snapshot();

    /// <summary>The group of all entities that the matcher accepts; equal matchers share one group.</summary>
    public IGroup<TEntity> GetGroup(Matcher<TEntity> matcher) => GroupOf(matcher);

    /// <summary>The group of the entities that have all these components.</summary>
    public IGroup<TEntity> AllOf(params Matcher<TEntity>[] components) => GroupOf(Matcher.AllOf(components));

    /// <summary>The group of the entities that have at least one of these components.</summary>
    public IGroup<TEntity> AnyOf(params Matcher<TEntity>[] components) => GroupOf(Matcher.AnyOf(components));

    /// <summary>Gathers the entities that the triggers report, from now on.</summary>
    public Collector<TEntity> CreateCollector(params ReadOnlySpan<Trigger<TEntity>> triggers)
    {
        var collector = new Collector<TEntity>();
        foreach (var trigger in triggers)
            GroupOf(trigger.matcher).Attach(collector, trigger.kind);
        return collector;
    }

    Group<TEntity> GroupOf(Matcher<TEntity> matcher)
    {
        if (groups.TryGetValue(matcher, out var group))
            return group;
        group = new Group<TEntity>(matcher);
        groups.Add(matcher, group);
        foreach (var index in matcher.indices)
            groupsOfComponent[index] = [.. groupsOfComponent[index], group];
        foreach (var entity in entities.Snapshot())
            group.Update(entity);
        return group;
    }

    // The entities of this context are all of class TEntity, which spares the checked cast.
    internal sealed override void Changed(Entity entity, int index)
    {
        foreach (var group in groupsOfComponent[index])
            group.Update(Unsafe.As<TEntity>(entity));
    }

    internal sealed override void Replaced(Entity entity, int index)
    {
        foreach (var group in groupsOfComponent[index])
            group.Replaced(Unsafe.As<TEntity>(entity));
    }

    internal sealed override void Forget(Entity entity, int index)
    {
        foreach (var group in groupsOfComponent[index])
            group.Forget(Unsafe.As<TEntity>(entity));
    }

    internal sealed override void Forget(Entity entity) => entities.Remove(Unsafe.As<TEntity>(entity));

    internal sealed override void TakeBack(Entity entity) => reserve.Enqueue(Unsafe.As<TEntity>(entity));
}
