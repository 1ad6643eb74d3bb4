using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature;

/// <summary>A button whose taps systems read from its entity; quick second taps do not count.</summary>
public abstract class UiEntityButtonView : UiEntityLinker, IPointerClickHandler
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        entity.ReplaceButtonActionBlockedTime(GlobalConstants.ButtonActionBlockedTime);
        return entity;
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (linkedEntity != null) linkedEntity.isButtonAction = true;
    }
}

/// <summary>Leaves the battle.</summary>
public sealed class UiButtonExitView : UiEntityButtonView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isButtonExit = true;
        return entity;
    }
}

/// <summary>Begins the battle anew.</summary>
public sealed class UiButtonRestartView : UiEntityButtonView
{
    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isButtonRestart = true;
        return entity;
    }
}
