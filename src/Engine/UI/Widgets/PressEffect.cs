namespace Engine;

/// <summary>
/// Shows that something is held down. An image whose picture has a partner named "…-pressed" shows that one, and what stands on
/// it sinks with its face; anything else gets a little smaller and darker. Only the drawing shows this: layout, hits, and whatever
/// else moves the object are left alone.
/// </summary>
public sealed class PressEffect : Component, IPointerDownHandler, IPointerUpHandler, IStep
{
    const float Down = 14;
    const float Up = 8;

    // Begins deep, so that the quickest tap is seen.
    const float FirstDepth = .5f;

    bool isPressed;
    Image? changed;

    /// <summary>The size at the deepest point.</summary>
    public float Scale { get; set; } = .95f;

    /// <summary>How much darker it gets, from 0 to 1.</summary>
    public float Shade { get; set; } = .12f;

    /// <summary>From 0 at rest to 1 held down.</summary>
    public float Depth { get; private set; }

    /// <summary>How far the children stand lower now, on a button with a picture for this.</summary>
    internal float Drop => changed?.StandIn?.Drop ?? 0;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Control.IsAllowed(Transform) || GetComponent<Control>() is { Interactable: false }) return;
        isPressed = true;
        Depth = MathF.Max(Depth, FirstDepth);
        if (((RectTransform)Transform).Graphic is not Image { Sprite: { } sprite } image || Pictures.Find(sprite.Name + "-pressed") is not { } picture) return;
        changed = image;
        image.StandIn = picture;
    }

    public void OnPointerUp(PointerEvent pointer) => isPressed = false;

    public void Step()
    {
        if (!isPressed && Depth == 0) return;
        Depth = Maths.MoveTowards(Depth, isPressed ? 1 : 0, Clock.UnscaledDelta * (isPressed ? Down : Up));
        if (Depth == 0) ShowRest();
    }

    protected internal override void OnAttached() => ((RectTransform)Transform).Press = this;

    protected override void OnDisabled()
    {
        (isPressed, Depth) = (false, 0);
        ShowRest();
    }

    void ShowRest()
    {
        if (changed != null) changed.StandIn = null;
        changed = null;
    }
}
