using System.Numerics;

namespace Engine;

/// <summary>
/// Brings the pointer to the interface. An event goes to the front graphic under the pointer and from there upwards to the first
/// object with a handler for it, and no further; all handlers on that object hear it.
/// </summary>
public sealed class PointerEvents : Component
{
    /// <summary>A finger is never quite still: a press becomes a drag only beyond this way.</summary>
    const float DragStart = 10;

    readonly InterfaceRay ray = new();
    readonly List<PointerHit> hits = new(8);
    readonly List<Component> told = [];
    SceneObject? pressed;
    SceneObject? clickable;
    SceneObject? dragged;
    long clickedInFrame = -1;
    bool isDown;

    /// <summary>The one record that handlers are given.</summary>
    public PointerEvent Pointer { get; } = new();

    /// <summary>A handler was clicked in this frame. A control that is switched off does not count.</summary>
    public bool HasClicked => clickedInFrame == Clock.Frame;

    /// <summary>Everything of the interface under the point, the front first; canvases on the screen lie before those in the world.</summary>
    /// <param name="into">Emptied first.</param>
    /// <param name="evenSwitchedOff">Also below raycasters that are switched off.</param>
    public void RaycastAll(Vector2 point, List<PointerHit> into, bool evenSwitchedOff = false)
    {
        into.Clear();
        ray.Cast(SceneObject?.Scene ?? Scene.Current, point, into, evenSwitchedOff);
    }

    public bool IsOverInterface(Vector2 point) => FrontAt(point) != null;

    /// <summary>Follows one finger from its first to its last phase.</summary>
    public void Follow(in Touch touch)
    {
        Pointer.Delta = touch.Phase == TouchPhase.Began ? Vector2.Zero : touch.Position - Pointer.Position;
        Pointer.Position = touch.Position;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Press();
                break;
            case TouchPhase.Ended:
                Drag();
                Release(mayClick: true);
                break;
            case TouchPhase.Canceled:
                Release(mayClick: false);
                break;
            default:
                Drag();
                break;
        }
    }

    /// <summary>True when the interface lies under the pointer, whether it scrolls or not.</summary>
    public bool Scroll(Vector2 point, float notches)
    {
        if (FrontAt(point) is not { } front) return false;
        (Pointer.Position, Pointer.Scroll, Pointer.Target) = (point, notches, front);
        Tell<IPointerScrollHandler>(HandlerAbove<IPointerScrollHandler>(front), static (handler, pointer) => handler.OnPointerScroll(pointer));
        return true;
    }

    void Press()
    {
        if (isDown) Release(mayClick: false);
        isDown = true;
        Pointer.PressPosition = Pointer.Position;
        var front = Pointer.Target = FrontAt(Pointer.Position);
        clickable = HandlerAbove<IPointerClickHandler>(front);
        pressed = HandlerAbove<IPointerDownHandler>(front) ?? HandlerAbove<IPointerUpHandler>(front);
        Pointer.IsUsed = false;
        // The drag may go to any of them, so a list around a strip that is touched must hold still as well.
        for (var at = HandlerAbove<IPointerDragHandler>(front); at != null; at = HandlerAbove<IPointerDragHandler>(at.Parent))
            Tell<IPointerDragHandler>(at, static (handler, pointer) => handler.OnDragPossible(pointer));
        if (Pointer.IsUsed) clickable = pressed = null;
        Tell<IPointerDownHandler>(pressed, static (handler, pointer) => handler.OnPointerDown(pointer));
    }

    void Drag()
    {
        if (!isDown) return;
        if (!Pointer.IsDragging)
        {
            if (Vector2.Distance(Pointer.Position, Pointer.PressPosition) < DragStart || FindDragged() is not { } found) return;
            Pointer.IsDragging = true;
            dragged = found;
            clickable = null;
            EndPress();
            Tell<IPointerDragHandler>(dragged, static (handler, pointer) => handler.OnBeginDrag(pointer));
        }
        if (Pointer.Delta != Vector2.Zero) Tell<IPointerDragHandler>(dragged, static (handler, pointer) => handler.OnDrag(pointer));
    }

    // Clears the state before it calls the handlers, so that a failing one cannot leave the pointer pressed.
    void Release(bool mayClick)
    {
        if (!isDown) return;
        isDown = false;
        var (clicked, wasDragged) = (clickable, dragged);
        (clickable, dragged, Pointer.IsDragging) = (null, null, false);
        EndPress();
        if (wasDragged != null) Tell<IPointerDragHandler>(wasDragged, static (handler, pointer) => handler.OnEndDrag(pointer));
        else if (mayClick && clicked != null && HandlerAbove<IPointerClickHandler>(FrontAt(Pointer.Position)) == clicked) Click(clicked);
    }

    void Click(SceneObject clicked)
    {
        if (clicked.GetComponent<Control>() is not { IsInteractable: false }) clickedInFrame = Clock.Frame;
        Tell<IPointerClickHandler>(clicked, static (handler, pointer) => handler.OnPointerClick(pointer));
    }

    void EndPress()
    {
        var released = pressed;
        pressed = null;
        Tell<IPointerUpHandler>(released, static (handler, pointer) => handler.OnPointerUp(pointer));
    }

    SceneObject? FindDragged()
    {
        var at = HandlerAbove<IPointerDragHandler>(Pointer.Target);
        while (at != null && !(at.GetComponent<IPointerDragHandler>()?.AcceptsDrag(Pointer) ?? false))
            at = HandlerAbove<IPointerDragHandler>(at.Parent);
        return at;
    }

    SceneObject? FrontAt(Vector2 point)
    {
        RaycastAll(point, hits);
        return hits.Count > 0 ? hits[0].SceneObject : null;
    }

    static SceneObject? HandlerAbove<T>(SceneObject? from) where T : class
    {
        for (var at = from; at is { IsDestroyed: false }; at = at.Parent)
        {
            var components = at.Components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].IsLive) return at;
        }
        return null;
    }

    /// <summary>Any of the handlers may end the object, or take components off it.</summary>
    void Tell<T>(SceneObject? target, Action<T, PointerEvent> tell) where T : class
    {
        if (!target.Exists()) return;
        told.Clear();
        told.AddRange(target.Components);
        for (var i = 0; i < told.Count; i++)
            if (told[i] is T handler && told[i].IsLive) tell(handler, Pointer);
    }
}
