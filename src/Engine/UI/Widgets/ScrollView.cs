using System.Numerics;

namespace Engine;

/// <summary>
/// Moves a content rectangle inside its parent, which is the window onto it. A position of 1 shows the top (or the right), 0 the
/// bottom (or the left); content that fits stays at the top left.
/// </summary>
public sealed class ScrollView : Control, IPointerDragHandler, IPointerScrollHandler, IStep
{
    const float TopSpeed = 6000;
    const float LowestSpeed = 8;
    const float WheelPull = 16;
    const float SpringPull = 14;

    /// <summary>Above this speed, a press means to stop the content, not what happens to pass under the pointer.</summary>
    const float StoppableSpeed = 100;

    Vector2 velocity;
    Vector2 wheel;
    Vector2 finger;
    Vector2 before;
    Vector2 own;
    Vector2 told = Vector2.UnitY;
    bool isDragged;
    bool isPulledOver;

    /// <summary>Told the new position after every change, whatever moved the content.</summary>
    public event Action<Vector2>? Changed;

    /// <summary>A drag, the wheel or a new position takes the content over: whoever is animating it has to let go.</summary>
    public event Action? TakenOver;

    public RectTransform? Content { get; set; }

    public RectTransform? Viewport => Content?.Parent as RectTransform;

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Can be pulled a little over its ends and springs back; otherwise it stops there.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>The share of the speed that is left after a second; with 0 it stops when the finger lifts.</summary>
    public float Inertia { get; set; } = .135f;

    /// <summary>Units for one notch of the wheel.</summary>
    public float WheelStep { get; set; } = 60;

    public Vector2 NormalizedPosition
    {
        get
        {
            var (hidden, offset) = Measure();
            return new(hidden.X > .01f ? -offset.X / hidden.X : 0, hidden.Y > .01f ? -offset.Y / hidden.Y : 1);
        }
        set
        {
            StopMovement();
            TakenOver?.Invoke();
            var (hidden, offset) = Measure();
            MoveBy(new(-MathF.Max(hidden.X, 0) * Maths.Clamp01(value.X) - offset.X, -hidden.Y * (hidden.Y > 0 ? Maths.Clamp01(value.Y) : 1) - offset.Y));
            Tell();
        }
    }

    public float VerticalNormalizedPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    public void StopMovement() => velocity = wheel = Vector2.Zero;

    public bool AcceptsDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        return IsInteractable && (way.X > way.Y ? Horizontal : Vertical);
    }

    public void OnDragPossible(PointerEvent pointer)
    {
        pointer.IsUsed |= (velocity + wheel * WheelPull).Length() > StoppableSpeed;
        StopMovement();
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (Content == null) return;
        TakenOver?.Invoke();
        isDragged = true;
        finger = before = Content.AnchoredPosition;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (Content == null || Viewport is not { } view) return;
        var scale = view.LossyScale;
        finger += new Vector2(scale.X == 0 ? 0 : pointer.Delta.X / scale.X, scale.Y == 0 ? 0 : pointer.Delta.Y / scale.Y);
        MoveBy(finger - Content.AnchoredPosition);
        var back = FindWayBack();
        MoveBy(IsElastic ? back - Soften(back, view.Size) : back);
        isPulledOver = back != Vector2.Zero;
        Tell();
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        isDragged = false;
        if (Inertia <= 0) velocity = Vector2.Zero;
    }

    public void OnPointerScroll(PointerEvent pointer)
    {
        if (!IsInteractable) return;
        TakenOver?.Invoke();
        velocity = Vector2.Zero;
        own = Content?.AnchoredPosition ?? own;
        wheel += (Vertical ? -Vector2.UnitY : Vector2.UnitX) * pointer.Scroll * WheelStep;
    }

    public void Step()
    {
        if (Content == null) return;
        var seconds = Clock.UnscaledDelta;
        if (isDragged)
        {
            var speed = seconds > 0 ? (Content.AnchoredPosition - before) / seconds : velocity;
            velocity = Vector2.Lerp(velocity, Vector2.Clamp(speed, new(-TopSpeed), new(TopSpeed)), Maths.Clamp01(seconds * 14));
            before = Content.AnchoredPosition;
            return;
        }
        if (Content.AnchoredPosition != own)
        {
            // Ends the inertia; only the clamping at the ends goes on.
            StopMovement();
            isPulledOver = false;
        }
        if (velocity != Vector2.Zero) Coast(seconds);
        if (wheel != Vector2.Zero) FollowWheel(seconds);
        HoldEnds(seconds);
        own = Content.AnchoredPosition;
        Tell();
    }

    protected override void OnDisabled()
    {
        isDragged = false;
        StopMovement();
    }

    void Coast(float seconds)
    {
        velocity *= MathF.Pow(Inertia, seconds) * (isPulledOver ? MathF.Exp(-seconds * 24) : 1);
        if (velocity.Length() < LowestSpeed) velocity = Vector2.Zero;
        MoveBy(velocity * seconds);
        isPulledOver = IsElastic && FindWayBack() != Vector2.Zero;
    }

    void FollowWheel(float seconds)
    {
        var step = wheel.LengthSquared() < .25f ? wheel : wheel * (1 - MathF.Exp(-seconds * WheelPull));
        wheel -= step;
        MoveBy(step);
        if (FindWayBack() != Vector2.Zero) wheel = Vector2.Zero;
    }

    void HoldEnds(float seconds)
    {
        var back = FindWayBack();
        if (back == Vector2.Zero)
        {
            isPulledOver = false;
            return;
        }
        MoveBy(isPulledOver && back.LengthSquared() > .25f ? back * (1 - MathF.Exp(-seconds * SpringPull)) : back);
    }

    /// <summary>How much of the content is out of sight, and where its lower left corner stands in the window.</summary>
    (Vector2 Hidden, Vector2 Offset) Measure()
    {
        if (Content == null || Viewport is not { } view) return default;
        var (outer, inner) = (view.Rect, Content.Rect);
        var scale = Content.LocalScale;
        var at = Content.LocalPosition;
        return (
            new Vector2(inner.Width * scale.X, inner.Height * scale.Y) - outer.Size,
            new Vector2(at.X + inner.X * scale.X, at.Y + inner.Y * scale.Y) - outer.Min);
    }

    /// <summary>From beyond an end back to it.</summary>
    Vector2 FindWayBack()
    {
        var (hidden, offset) = Measure();
        var back = new Vector2(
            Math.Clamp(offset.X, -MathF.Max(hidden.X, 0), 0) - offset.X,
            (hidden.Y > 0 ? Math.Clamp(offset.Y, -hidden.Y, 0) : -hidden.Y) - offset.Y);
        back = Allowed(back);
        return new(MathF.Abs(back.X) < .001f ? 0 : back.X, MathF.Abs(back.Y) < .001f ? 0 : back.Y);
    }

    /// <summary>The further it is pulled over an end, the less it follows.</summary>
    static Vector2 Soften(Vector2 way, Vector2 room)
    {
        return new(Soft(way.X, room.X), Soft(way.Y, room.Y));

        static float Soft(float way, float room) =>
            room <= 0 ? 0 : MathF.Sign(way) * (1 - 1 / (MathF.Abs(way) * .55f / room + 1)) * room;
    }

    Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    void MoveBy(Vector2 way)
    {
        if (Content == null) return;
        way = Allowed(way);
        if (way != Vector2.Zero) Content.AnchoredPosition += way;
        own = Content.AnchoredPosition;
    }

    void Tell()
    {
        var now = NormalizedPosition;
        if (now == told) return;
        told = now;
        Changed?.Invoke(now);
    }
}
