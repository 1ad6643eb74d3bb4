namespace Ecs;

/// <summary>
/// A system that runs only for entities that changed since its last run. It collects from its construction on.
/// </summary>
public abstract class ReactiveSystem<TEntity> : IExecuteSystem where TEntity : Entity
{
    readonly Collector<TEntity> collector;
    readonly Predicate<TEntity> isRejected;
    readonly List<TEntity> entities = [];

    protected ReactiveSystem(Context<TEntity> context)
    {
        collector = GetTrigger(context);
        isRejected = entity => !Filter(entity);
    }

    /// <summary>Called once, by the constructor.</summary>
    protected abstract Collector<TEntity> GetTrigger(Context<TEntity> context);

    /// <summary>Whether a collected entity still concerns the system when it runs.</summary>
    protected abstract bool Filter(TEntity entity);

    /// <summary>Called when at least one entity passed the filter. The entities are not reused before it returns.</summary>
    protected abstract void Execute(List<TEntity> entities);

    public void Execute()
    {
        if (collector.count > 0)
            Run();
    }

    void Run()
    {
        var retained = 0;
        try
        {
            collector.TakeInto(entities);
            entities.RemoveAll(isRejected);
            for (; retained < entities.Count; retained++)
                entities[retained].Retain(this);
            if (retained > 0)
                Execute(entities);
        }
        finally
        {
            for (var i = 0; i < retained; i++)
                entities[i].Release(this);
            entities.Clear();
        }
    }
}
