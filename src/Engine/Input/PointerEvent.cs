using System.Numerics;

namespace Engine;

/// <summary>The pointer as handlers see it. There is one for the whole run; copy what you need later.</summary>
public sealed class PointerEvent
{
    /// <summary>Units from the lower left corner.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Turned notches of the wheel, for <see cref="IPointerScrollHandler"/>.</summary>
    public float Scroll { get; internal set; }

    /// <summary>What lay in front when the pointer was pressed, or lies there now while the wheel turns.</summary>
    public SceneObject? Target { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Set by a handler that has used up the press, in <see cref="IPointerDragHandler.OnDragPossible"/>: no click follows.</summary>
    public bool IsUsed { get; set; }
}

/// <summary>Pressed and released over the same handler, without a drag between.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>The end of a press, wherever the pointer is by then. It comes early when a drag takes the press over.</summary>
public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerDragHandler
{
    /// <summary>Pressed: a drag may follow.</summary>
    void OnDragPossible(PointerEvent pointer) { }

    /// <summary>Refused drags go to the next handler above.</summary>
    bool AcceptsDrag(PointerEvent pointer) => true;

    void OnBeginDrag(PointerEvent pointer);
    void OnDrag(PointerEvent pointer);
    void OnEndDrag(PointerEvent pointer);
}

public interface IPointerScrollHandler
{
    void OnPointerScroll(PointerEvent pointer);
}

/// <summary>Something of the interface under a point, the front one first.</summary>
public readonly record struct PointerHit(Graphic Graphic, Canvas Canvas)
{
    public SceneObject SceneObject => Graphic.SceneObject;
}
