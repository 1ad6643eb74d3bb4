namespace Ecs;

/// <summary>
/// Removes one-frame components. It runs before the systems that set them, so every system sees each once:
/// later systems in the same frame, earlier ones in the next.
/// </summary>
/// <param name="owner">Limits the clearing to entities with this component, for events that several features use.</param>
public abstract class ClearComponentsSystem<TEntity>(Context<TEntity> context, Matcher<TEntity>[] components, Matcher<TEntity>? owner = null)
    : IExecuteSystem where TEntity : Entity
{
    readonly IGroup<TEntity> marked = context.GetGroup(owner == null ? Matcher.AnyOf(components) : Matcher.AllOf([owner]).AnyOf(components));
    readonly int[] indices = Array.ConvertAll(components, static component => component.indices[0]);

    public virtual void Execute()
    {
        foreach (var entity in marked)
            foreach (var index in indices)
                if (entity.HasComponent(index)) entity.RemoveComponent(index);
    }
}
