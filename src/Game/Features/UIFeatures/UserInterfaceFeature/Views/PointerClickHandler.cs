using Engine;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>Tells of taps on an element that is no button of its own; several may listen.</summary>
public sealed class PointerClickHandler : Component, IPointerClickHandler
{
    public Action? onClick;

    public void OnPointerClick(PointerEvent pointer) => onClick?.Invoke();
}
