namespace Engine;

/// <summary>
/// Sinks in a little, with everything below it, while it is pressed. Only the drawing shows this: layout, hits, and whatever
/// else scales the object are left alone.
/// </summary>
public sealed class PressEffect : Component, IPointerDownHandler, IPointerUpHandler, IStep
{
    const float Down = 14;
    const float Up = 8;

    bool isPressed;

    /// <summary>The size at the deepest point.</summary>
    public float Scale { get; set; } = .95f;

    /// <summary>How much darker it gets, from 0 to 1.</summary>
    public float Shade { get; set; } = .12f;

    /// <summary>From 0 at rest to 1 held down.</summary>
    public float Depth { get; private set; }

    public void OnPointerDown(PointerEvent pointer) =>
        isPressed = Control.IsAllowed(Transform) && GetComponent<Control>() is not { Interactable: false };

    public void OnPointerUp(PointerEvent pointer) => isPressed = false;

    public void Step()
    {
        if (!isPressed && Depth == 0) return;
        // A quick tap is still seen.
        Depth = Maths.MoveTowards(Depth, isPressed ? 1 : 0, Clock.UnscaledDelta * (isPressed ? Down : Up));
    }

    protected internal override void OnAttached() => ((RectTransform)Transform).Press = this;

    protected override void OnDisabled() => (isPressed, Depth) = (false, 0);
}
