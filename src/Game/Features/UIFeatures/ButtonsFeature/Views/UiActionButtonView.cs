using Engine;

namespace Game.Runtime.Features.UIFeatures.ButtonsFeature;

/// <summary>A button that does at once what its screen has given it to do.</summary>
public class UiActionButtonView : Component, IPointerClickHandler
{
    public Action? onClick;

    public void OnPointerClick(PointerEvent pointer) => onClick?.Invoke();
}
