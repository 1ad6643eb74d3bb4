/*
 * Tells a RectTransform which of its sides follow its content and how long they are. Resolving and
 * the layout above read the flags and lengths from here, the height for a given width; attaching
 * and changed flags mark the layout stale.
 */
namespace Engine;

/// <summary>Makes the rectangle as large as what it holds: its layout's children, its text or its picture.</summary>
public sealed class SizeFitter : Component
{
    bool fitsWidth;
    bool fitsHeight = true;

    public bool FitsWidth
    {
        get => fitsWidth;
        set => Set(ref fitsWidth, value);
    }

    public bool FitsHeight
    {
        get => fitsHeight;
        set => Set(ref fitsHeight, value);
    }

    RectTransform Rect => (RectTransform)Transform;

    /// <summary>
    /// A layout goes before a graphic; with neither, a fitted side is 0.
    /// </summary>
    internal float ContentWidth => Rect.Layout?.ContentWidth ?? Rect.Graphic?.ContentWidth ?? 0;

    internal float ContentHeight(float width) => Rect.Layout?.ContentHeight(width) ?? Rect.Graphic?.ContentHeight(width) ?? 0;

    protected internal override void OnAttached()
    {
        Rect.Fitter = this;
        Rect.MarkLayout();
    }

    void Set(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        Rect.MarkLayout();
    }
}
