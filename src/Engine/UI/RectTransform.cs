using System.Numerics;

namespace Engine;

/// <summary>
/// A rectangle of the interface, placed by anchors in its parent's rectangle. Whatever is read is right at once, on inactive
/// and unplaced objects too: a change only marks what depends on it, and the next reader brings that up to date.
/// </summary>
public sealed class RectTransform : Transform
{
    static readonly Vector2 Middle = new(.5f, .5f);

    Vector2 anchorMin = Middle;
    Vector2 anchorMax = Middle;
    Vector2 pivot = Middle;
    Vector2 anchoredPosition;
    Vector2 sizeDelta = new(100, 100);
    Vector2 size;
    Vector2? granted;

    // A stale rectangle has only stale ones below it, since reading a rectangle first reads those above.
    bool stale = true;

    /// <summary>The lower left corner of the area that the rectangle stretches over, as a share of the parent's size.</summary>
    public Vector2 AnchorMin
    {
        get => Settled(ref anchorMin);
        set => SetShape(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => Settled(ref anchorMax);
        set => SetShape(ref anchorMax, value);
    }

    /// <summary>The point of the rectangle that is placed, turned about and scaled from; (0, 0) is its lower left corner.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => SetShape(ref pivot, value);
    }

    /// <summary>From the anchors to the pivot, in units.</summary>
    public Vector2 AnchoredPosition
    {
        get => Settled(ref anchoredPosition);
        set
        {
            if (anchoredPosition == value) return;
            anchoredPosition = value;
            MarkMoved();
        }
    }

    /// <summary>
    /// The size beyond what the anchors span: the whole size when they are one point. Under a layout it is the size asked for
    /// until it is read, which gives the size granted.
    /// </summary>
    public Vector2 SizeDelta
    {
        get
        {
            if (stale) Resolve();
            return granted != null || Fitter != null ? size - SpanOf(Outer) : sizeDelta;
        }
        set => SetShape(ref sizeDelta, value);
    }

    public Vector2 Size
    {
        get
        {
            if (stale) Resolve();
            return size;
        }
    }

    public float Width
    {
        get => Size.X;
        set => SizeDelta = new(value - SpanOf(Outer).X, sizeDelta.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => SizeDelta = new(sizeDelta.X, value - SpanOf(Outer).Y);
    }

    /// <summary>The rectangle in its own space, where the pivot is (0, 0).</summary>
    public Rect Rect
    {
        get
        {
            var now = Size;
            return new(-pivot.X * now.X, -pivot.Y * now.Y, now.X, now.Y);
        }
    }

    /// <summary>The middle of the rectangle in the world, wherever its pivot is.</summary>
    public Vector3 WorldCenter => TransformPoint(new(Rect.Center, 0));

    // What hangs on the same object, found without a search by the walks that draw and hit.
    internal Canvas? Canvas { get; set; }
    internal Raycaster? Raycaster { get; set; }
    internal CanvasGroup? Group { get; set; }
    internal Graphic? Graphic { get; set; }
    internal Renderer? Renderer { get; set; }
    internal PressEffect? Press { get; set; }
    internal Mask? Mask { get; set; }
    internal LayoutGroup? Layout { get; set; }
    internal SizeFitter? Fitter { get; set; }
    internal LayoutElement? Element { get; set; }

    RectTransform? Above => Parent as RectTransform;

    Vector2 Outer => Above?.Size ?? Vector2.Zero;

    Vector2 SpanOf(Vector2 outer) => (anchorMax - anchorMin) * outer;

    bool FillsScreen => Canvas is { IsWorld: false, IsDestroyed: false } && Above == null;

    /// <summary>The size that the rectangle asks of a layout above it.</summary>
    internal float WantedWidth => Fitter is { FitsWidth: true } fitter ? fitter.ContentWidth : sizeDelta.X;

    internal float WantedHeight(float width) => Fitter is { FitsHeight: true } fitter ? fitter.ContentHeight(width) : sizeDelta.Y;

    /// <summary>Called by the layout above while it arranges; everything derived from these values is stale then.</summary>
    internal void Place(Vector2 upperLeft, Vector2 newSize)
    {
        anchorMin = anchorMax = Vector2.UnitY;
        granted = newSize;
        anchoredPosition = new(upperLeft.X + pivot.X * newSize.X, upperLeft.Y - (1 - pivot.Y) * newSize.Y);
    }

    /// <summary>The layout above has let go: the rectangle's own size counts again.</summary>
    internal void Release() => granted = null;

    /// <summary>Something changed that this rectangle's size, or a layout above it, may follow from.</summary>
    internal void MarkLayout()
    {
        var top = this;
        while (top.Above is { Layout: not null } above)
        {
            top = above;
            if (above.Fitter == null) break;
        }
        top.MarkStale();
    }

    protected override Vector3 ResolveLocalPosition(Vector3 stored)
    {
        if (stale) Resolve();
        if (FillsScreen) return new(size * pivot, stored.Z);
        return new(AnchorPoint(Above) + anchoredPosition, stored.Z);
    }

    protected override Vector3 AcceptLocalPosition(Vector3 value)
    {
        if (stale) Resolve();
        AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(Above);
        return new(0, 0, value.Z);
    }

    protected override void OnChildrenChanged()
    {
        if (Layout != null) MarkBelow();
    }

    protected override void OnParentChanged()
    {
        granted = null;
        // The new parent may be stale already, and then nothing would reach this one from above.
        Spread();
        MarkLayout();
    }

    protected internal override void OnActiveSelfChanged()
    {
        if (Above is { Layout: not null }) MarkLayout();
    }

    internal void MarkBelow()
    {
        if (Fitter != null) MarkLayout();
        else MarkStale();
    }

    void MarkStale()
    {
        Spread();
        MarkMoved();
    }

    void Spread()
    {
        stale = true;
        Layout?.MarkStale();
        for (var i = 0; i < ChildCount; i++)
            if (GetChild(i) is RectTransform { stale: false } child) child.Spread();
    }

    void Resolve()
    {
        var above = Above;
        if (above != null)
        {
            if (above.stale) above.Resolve();
            above.Layout?.Arrange();
        }
        if (FillsScreen) size = Screen.Size;
        else if (granted is { } given) size = given;
        else
        {
            size = SpanOf(above?.size ?? Vector2.Zero) + sizeDelta;
            if (Fitter is { } fitter)
            {
                if (fitter.FitsWidth) size.X = fitter.ContentWidth;
                if (fitter.FitsHeight) size.Y = fitter.ContentHeight(size.X);
            }
        }
        stale = false;
    }

    /// <summary>Where the anchored position counts from, in the parent's space.</summary>
    Vector2 AnchorPoint(RectTransform? above)
    {
        if (above == null) return Vector2.Zero;
        var share = anchorMin + (anchorMax - anchorMin) * pivot - above.pivot;
        return share * above.size;
    }

    Vector2 Settled(ref Vector2 value)
    {
        if (stale) Resolve();
        return value;
    }

    void SetShape(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkLayout();
    }
}
