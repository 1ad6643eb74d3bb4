using Engine;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature;

/// <summary>A button that calls its screen's callback at once.</summary>
public class UiActionButtonView : Component, IPointerClickHandler
{
    public Action? onClick;

    public void OnPointerClick(PointerEvent pointer) => onClick?.Invoke();
}
