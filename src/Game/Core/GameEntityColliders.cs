using Engine;

namespace Game.Runtime.Core;

/// <summary>Ties a tappable collider to its battle entity.</summary>
public abstract class GameEntityCollider : Component
{
    protected Collider Collider { get; private set; } = null!;

    public void Ctor(GameEntity entity)
    {
        Collider = GetComponent<Collider>() ?? throw new InvalidOperationException($"{Name} has no collider to select it by");
        entity.ReplaceSelectCollider(Collider);
        entity.ReplaceSelectColliderId(Collider.InstanceId);
        Init(entity);
    }

    public virtual void RemoveListeners(GameEntity entity) { }

    protected abstract void Init(GameEntity entity);
}

/// <summary>A hero can be tapped while it lives.</summary>
public sealed class UnitEntityColliderView : GameEntityCollider, IUnitAliveEventListener, IUnitDeadEventListener
{
    // Init runs again whenever the view changes, and must not add the listeners twice.
    protected override void Init(GameEntity entity)
    {
        RemoveListeners(entity);
        entity.AddUnitAliveEventListener(this);
        entity.AddUnitDeadEventListener(this);
    }

    public override void RemoveListeners(GameEntity entity)
    {
        if (entity.hasUnitAliveEventListener) entity.RemoveUnitAliveEventListener(this);
        if (entity.hasUnitDeadEventListener) entity.RemoveUnitDeadEventListener(this);
    }

    public void OnUnitAliveEvent(GameEntity entity) => Collider.Enabled = true;

    public void OnUnitDeadEvent(GameEntity entity) => Collider.Enabled = false;
}

/// <summary>A tile can be tapped while it belongs to the island.</summary>
public sealed class TileEntityColliderView : GameEntityCollider, ITileEnabledListener, ITileEnabledRemovedListener
{
    protected override void Init(GameEntity entity)
    {
        Collider.Enabled = entity.isTileEnabled;
        entity.AddTileEnabledListener(this);
        entity.AddTileEnabledRemovedListener(this);
    }

    public void OnTileEnabled(GameEntity entity) => Collider.Enabled = true;

    public void OnTileEnabledRemoved(GameEntity entity) => Collider.Enabled = false;
}

public sealed class BuildingEntityColliderView : GameEntityCollider
{
    protected override void Init(GameEntity entity) { }
}
