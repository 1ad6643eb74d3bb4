namespace Ecs;

/// <summary>Calls the listeners registered on each changed entity. One such system is generated for every event.</summary>
public abstract class EventSystem<TEntity, TListener>(Context<TEntity> context) : ReactiveSystem<TEntity>(context)
    where TEntity : Entity
{
    // Listeners may come and go during the calls, so these are made from a copy of the entity's list.
    readonly List<TListener> listeners = [];

    protected abstract List<TListener> ListenersOf(TEntity entity);

    protected abstract void Tell(TEntity entity, List<TListener> listeners);

    protected sealed override void Execute(List<TEntity> entities)
    {
        try
        {
            foreach (var entity in entities)
            {
                // A listener of an earlier entity may have destroyed this one or taken its component off.
                if (!Filter(entity))
                    continue;
                listeners.Clear();
                listeners.AddRange(ListenersOf(entity));
                Tell(entity, listeners);
            }
        }
        finally
        {
            listeners.Clear();
        }
    }
}
