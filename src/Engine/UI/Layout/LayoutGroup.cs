using System.Numerics;

namespace Engine;

/// <summary>Room kept free inside a rectangle.</summary>
public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    public Padding(float sides, float ends) : this(sides, sides, ends, ends) { }

    public float Width => Left + Right;

    public float Height => Top + Bottom;
}

/// <summary>Where something stands in the room that is left.</summary>
public enum Alignment
{
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight,
}

public static class AlignmentExtensions
{
    /// <summary>0 at the left, .5 in the middle, 1 at the right.</summary>
    public static float Across(this Alignment alignment) => (int)alignment % 3 / 2f;

    /// <summary>0 at the top, .5 in the middle, 1 at the bottom.</summary>
    public static float Down(this Alignment alignment) => (int)alignment / 3 / 2f;
}

/// <summary>Exceptions of one child to what its layout does with all.</summary>
public sealed class LayoutElement : Component
{
    bool ignored;
    float weight;

    /// <summary>The layout leaves this child alone.</summary>
    public bool Ignored
    {
        get => ignored;
        set => Set(ref ignored, value);
    }

    /// <summary>Its share of the room left along a row or column, next to the weights of the others.</summary>
    public float Weight
    {
        get => weight;
        set => Set(ref weight, value);
    }

    protected internal override void OnAttached() => ((RectTransform)Transform).Element = this;

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        ((RectTransform)Transform).MarkLayout();
    }
}

/// <summary>
/// Places the active children of its rectangle in their order. It works when somebody reads a child's place or size, so the
/// values are right in the same statement as a change, and it rests while nothing changes.
/// </summary>
public abstract class LayoutGroup : Component
{
    readonly List<RectTransform> children = [];
    bool arranged;
    Padding padding;
    Alignment alignment;

    public Padding Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    public Alignment Alignment
    {
        get => alignment;
        set => Set(ref alignment, value);
    }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The size that would just hold all children and the padding.</summary>
    public abstract float ContentWidth { get; }

    public abstract float ContentHeight(float width);

    protected internal override void OnAttached()
    {
        RectTransform.Layout = this;
        RectTransform.MarkBelow();
    }

    protected override void OnEnabled() => RectTransform.MarkBelow();

    protected override void OnDisabled() => RectTransform.MarkBelow();

    internal void MarkStale() => arranged = false;

    internal void Arrange()
    {
        if (arranged) return;
        arranged = true;
        if (Enabled && !IsDestroyed) Place(GetChildren(), RectTransform.Size);
        else foreach (var child in GetChildren()) child.Release();
    }

    protected abstract void Place(List<RectTransform> items, Vector2 size);

    /// <summary>The children that take part. The list is used again by the next call.</summary>
    protected List<RectTransform> GetChildren()
    {
        children.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is RectTransform child && child.SceneObject.ActiveSelf && child.Element is not { Ignored: true }) children.Add(child);
        return children;
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        RectTransform.MarkBelow();
    }
}
