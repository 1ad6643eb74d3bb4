using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>A part of a screen that opens and closes by an entity of its own; it begins with its closed look.</summary>
public abstract class UiElementView : UiEntityLinker, IOpenedStateEventListener, IClosedStateEventListener
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.AddOpenedStateEventListener(this);
        entity.AddClosedStateEventListener(this);
        OnClosedStateEvent(entity);
        return entity;
    }

    public virtual void OnOpenedStateEvent(UiEntity entity) { }

    public virtual void OnClosedStateEvent(UiEntity entity) { }
}
