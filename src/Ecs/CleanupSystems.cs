namespace Ecs;

/// <summary>Takes one component off every entity, late in the frame.</summary>
public abstract class RemoveComponentSystem<TEntity>(IGroup<TEntity> group, int component) : ICleanupSystem
    where TEntity : Entity
{
    readonly List<TEntity> buffer = [];

    public void Cleanup()
    {
        if (group.count == 0)
            return;
        foreach (var entity in group.GetEntities(buffer))
            entity.RemoveComponent(component);
    }
}

/// <summary>Destroys every entity of the group, late in the frame.</summary>
public abstract class DestroyEntitySystem<TEntity>(IGroup<TEntity> group) : ICleanupSystem
    where TEntity : Entity
{
    readonly List<TEntity> buffer = [];

    public void Cleanup()
    {
        if (group.count == 0)
            return;
        foreach (var entity in group.GetEntities(buffer))
        {
            // Handlers of the destroyed event may destroy others of the group.
            if (entity.isEnabled)
                entity.Destroy();
        }
    }
}
