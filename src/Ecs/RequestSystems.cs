namespace Ecs;

/// <summary>
/// Serves requests that are entities of their own, and destroys each. It does so when serving throws, too:
/// a request that stayed would fail in every frame and starve all later systems.
/// </summary>
/// <param name="request">The request's component, and others that it must have.</param>
public abstract class RequestSystem<TEntity>(Context<TEntity> context, params Matcher<TEntity>[] request) : IExecuteSystem
    where TEntity : Entity
{
    readonly IGroup<TEntity> requests = context.AllOf(request);

    public virtual void Execute()
    {
        foreach (var entity in requests)
        {
            try
            {
                Serve(entity);
            }
            finally
            {
                if (entity.isEnabled) entity.Destroy();
            }
        }
    }

    protected abstract void Serve(TEntity request);
}

/// <summary>Serves a request that is a component of the entity meant, and removes that component, also when serving throws.</summary>
/// <param name="owner">What else the entity must have.</param>
public abstract class SelfRequestSystem<TEntity>(Context<TEntity> context, Matcher<TEntity> request, params Matcher<TEntity>[] owner) : IExecuteSystem
    where TEntity : Entity
{
    readonly IGroup<TEntity> asking = context.AllOf([request, .. owner]);
    readonly int index = request.indices[0];

    public virtual void Execute()
    {
        foreach (var entity in asking)
        {
            // Serving an earlier entity may have settled this one's request.
            if (!entity.HasComponent(index)) continue;
            try
            {
                Serve(entity);
            }
            finally
            {
                if (entity.isEnabled && entity.HasComponent(index)) entity.RemoveComponent(index);
            }
        }
    }

    protected abstract void Serve(TEntity entity);
}
