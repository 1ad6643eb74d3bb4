namespace Game.Runtime.Features;

/// <summary>
/// Takes components off that were meant for one frame. It stands before the systems that set them, so everybody sees each once:
/// those who come later in the list in the same frame, those before them in the next.
/// </summary>
/// <param name="owner">Whose they are, where others have them, too.</param>
public abstract class TakeBackSystem<TEntity>(Context<TEntity> context, Matcher<TEntity>[] components, Matcher<TEntity>? owner = null) : IExecuteSystem
    where TEntity : Entity
{
    readonly IGroup<TEntity> marked = context.GetGroup(owner == null ? Matcher.AnyOf(components) : Matcher.AllOf([owner]).AnyOf(components));
    readonly int[] indices = Array.ConvertAll(components, static component => component.indices[0]);

    public virtual void Execute()
    {
        foreach (var entity in marked.GetEntities())
            foreach (var index in indices)
                if (entity.HasComponent(index)) entity.RemoveComponent(index);
    }
}
