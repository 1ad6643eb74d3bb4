using Engine;

namespace Game.Runtime.Core;

/// <summary>
/// The base of every view that stands for an entity: systems reach the object through the entity's components, the view hears
/// of changes through listeners, and the object goes when the entity is destroyed.
/// </summary>
public abstract class EntityLinker<TContext, TEntity> : Component
    where TContext : Context<TEntity> where TEntity : Entity
{
    Action<Entity>? onDestroyEntity;

    protected TContext context { get; private set; } = null!;
    protected TEntity? linkedEntity { get; private set; }

    /// <summary>Binds the view to the entity, or to a new one, and sets it up.</summary>
    public TEntity Ctor(TContext context, TEntity? entity = null)
    {
        this.context = context;
        entity ??= context.CreateEntity();
        Link(entity);
        return Init(context, entity);
    }

    /// <summary>Adds what this kind of view brings: components and listeners.</summary>
    protected abstract TEntity Init(TContext context, TEntity entity);

    protected abstract void SetLinkComponents(TEntity entity);

    /// <summary>
    /// Lets go of the entity and destroys the object. A view that is replaced by another one for the same entity calls it itself.
    /// </summary>
    protected virtual void OnDestroyEntity(Entity entity)
    {
        entity.OnDestroyEntity -= onDestroyEntity;
        if (linkedEntity == entity)
        {
            linkedEntity = null;
            entity.Release(this);
        }
        OnUnlinked();
    }

    protected virtual void OnUnlinked() => SceneObject.Destroy();

    void Link(TEntity entity)
    {
        if (linkedEntity != null) throw new InvalidOperationException($"{this} is still linked to {linkedEntity}");
        linkedEntity = entity;
        entity.Retain(this);
        entity.OnDestroyEntity += onDestroyEntity ??= OnDestroyEntity;
        SetLinkComponents(entity);
    }
}

public abstract class GameEntityLinker : EntityLinker<GameContext, GameEntity>
{
    protected sealed override void SetLinkComponents(GameEntity entity)
    {
        entity.ReplaceSceneObject(SceneObject);
        entity.ReplaceTransform(Transform);
        entity.ReplaceId(SceneObject.InstanceId);
    }
}

public abstract class MetaEntityLinker : EntityLinker<MetaContext, MetaEntity>
{
    protected sealed override void SetLinkComponents(MetaEntity entity)
    {
        entity.ReplaceSceneObject(SceneObject);
        entity.ReplaceTransform(Transform);
        entity.ReplaceId(SceneObject.InstanceId);
    }
}

public abstract class CameraEntityLinker : EntityLinker<CameraContext, CameraEntity>
{
    protected sealed override void SetLinkComponents(CameraEntity entity)
    {
        entity.ReplaceSceneObject(SceneObject);
        entity.ReplaceTransform(Transform);
        entity.ReplaceId(SceneObject.InstanceId);
    }
}

public abstract class InputEntityLinker : EntityLinker<InputContext, InputEntity>
{
    protected sealed override void SetLinkComponents(InputEntity entity)
    {
        entity.ReplaceSceneObject(SceneObject);
        entity.ReplaceTransform(Transform);
        entity.ReplaceId(SceneObject.InstanceId);
    }
}

public abstract class FeedbackEntityLinker : EntityLinker<FeedbackContext, FeedbackEntity>
{
    protected sealed override void SetLinkComponents(FeedbackEntity entity)
    {
        entity.ReplaceSceneObject(SceneObject);
        entity.ReplaceTransform(Transform);
        entity.ReplaceId(SceneObject.InstanceId);
    }
}

public abstract class UiEntityLinker : EntityLinker<UiContext, UiEntity>
{
    protected RectTransform rectTransform => (RectTransform)Transform;

    protected sealed override void SetLinkComponents(UiEntity entity)
    {
        entity.ReplaceSceneObject(SceneObject);
        entity.ReplaceTransform(Transform);
        entity.ReplaceRectTransform(rectTransform);
        entity.ReplaceId(SceneObject.InstanceId);
    }
}
