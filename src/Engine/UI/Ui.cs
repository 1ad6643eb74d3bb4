using System.Numerics;

namespace Engine;

/// <summary>
/// Puts interface trees together so that the code reads like the screen: what a thing is, where it stands, what it holds.
/// Everything returns the rectangle, so calls follow each other; README.md beside this file shows a whole screen.
/// </summary>
public static class Ui
{
    public static RectTransform Rect(string name, params ReadOnlySpan<RectTransform> children)
    {
        var made = new RectTransform();
        _ = new SceneObject(name, made, parent: null) { Layer = Layers.Ui };
        return made.Add(children);
    }

    /// <summary>Fills its parent and has the three switches that opening and closing a screen use.</summary>
    public static RectTransform Screen(string name, params ReadOnlySpan<RectTransform> children) =>
        Rect(name, children).Stretch().With<Canvas>().With<Raycaster>().With<CanvasGroup>();

    /// <summary>A picture in its own size, or a plain rectangle without one.</summary>
    public static RectTransform Image(Sprite? sprite = null, Color? color = null, string? name = null)
    {
        var made = Rect(name ?? sprite?.Name ?? "image");
        var image = made.SceneObject.AddComponent<Image>();
        (image.Sprite, image.Color) = (sprite, color ?? Color.White);
        return sprite == null ? made : made.Size(image.ContentWidth, image.ContentHeight(0));
    }

    public static RectTransform Label(string text, float size = 14, Color? color = null, FontWeight weight = FontWeight.Bold, string? name = null)
    {
        var made = Rect(name ?? "label");
        var label = made.SceneObject.AddComponent<Label>();
        (label.Text, label.Size, label.Color, label.Weight) = (text, size, color ?? Color.White, weight);
        return made;
    }

    /// <summary>Children from left to right.</summary>
    public static RectTransform Row(float spacing, params ReadOnlySpan<RectTransform> children) =>
        Rect("row", children).With<HorizontalLayoutGroup>(row => (row.Spacing, row.Alignment) = (spacing, Alignment.MiddleCenter));

    /// <summary>Children from top to bottom.</summary>
    public static RectTransform Column(float spacing, params ReadOnlySpan<RectTransform> children) =>
        Rect("column", children).With<VerticalLayoutGroup>(column => (column.Spacing, column.Alignment) = (spacing, Alignment.UpperCenter));

    /// <summary>A window that the content, as wide as itself, scrolls up and down in.</summary>
    public static RectTransform Scroll(RectTransform content)
    {
        var window = Image(color: Color.Clear, name: "scroll").Add(content.Top(content.Height));
        return window.With<Mask>().With<ScrollView>(view => view.Content = content);
    }
}

/// <summary>Says where a rectangle stands and what it holds. Lengths are units; y grows upwards.</summary>
public static class UiExtensions
{
    public static RectTransform Add(this RectTransform to, params ReadOnlySpan<RectTransform> children)
    {
        foreach (var child in children) child.SetParent(to, keepWorld: false);
        return to;
    }

    /// <summary>Adds the component, or takes the one that is there, and sets it up.</summary>
    public static RectTransform With<T>(this RectTransform on, Action<T>? set = null) where T : Component, new()
    {
        var component = on.SceneObject.GetOrAddComponent<T>();
        set?.Invoke(component);
        return on;
    }

    /// <summary>The same, and keeps the component for the view that refers to it.</summary>
    public static RectTransform With<T>(this RectTransform on, out T component) where T : Component, new()
    {
        component = on.SceneObject.GetOrAddComponent<T>();
        return on;
    }

    /// <summary>Keeps the rectangle for later.</summary>
    public static RectTransform As(this RectTransform rect, out RectTransform kept) => kept = rect;

    public static RectTransform Named(this RectTransform rect, string name)
    {
        rect.Name = name;
        return rect;
    }

    public static RectTransform Size(this RectTransform rect, float width, float height)
    {
        rect.SizeDelta = new(width, height);
        return rect;
    }

    /// <summary>Moves it from where its anchors put it.</summary>
    public static RectTransform At(this RectTransform rect, float x, float y)
    {
        rect.AnchoredPosition = new(x, y);
        return rect;
    }

    /// <summary>Stands in this corner, or at this edge, of the parent with the same point of its own.</summary>
    public static RectTransform Anchor(this RectTransform rect, Alignment corner, float x = 0, float y = 0)
    {
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(corner.Across(), 1 - corner.Down());
        return rect.At(x, y);
    }

    /// <summary>Fills the parent, except for a rim.</summary>
    public static RectTransform Stretch(this RectTransform rect, Padding rim = default)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.One, new(.5f));
        rect.SizeDelta = new(-rim.Width, -rim.Height);
        return rect.At((rim.Left - rim.Right) / 2, (rim.Bottom - rim.Top) / 2);
    }

    /// <summary>A band as wide as the parent, hanging from its upper edge.</summary>
    public static RectTransform Top(this RectTransform rect, float height, float below = 0, float sides = 0) => Band(rect, 1, height, -below, sides);

    /// <summary>A band as wide as the parent, standing on its lower edge.</summary>
    public static RectTransform Bottom(this RectTransform rect, float height, float above = 0, float sides = 0) => Band(rect, 0, height, above, sides);

    /// <summary>As large as its text, its picture or what its layout holds.</summary>
    public static RectTransform Fit(this RectTransform rect, bool width = true, bool height = true) =>
        rect.With<SizeFitter>(fitter => (fitter.FitsWidth, fitter.FitsHeight) = (width, height));

    /// <summary>Takes taps for a view with a pointer handler, and shows that it is pressed.</summary>
    public static RectTransform Tappable(this RectTransform rect)
    {
        if (rect.SceneObject.GetComponent<Graphic>() is { } graphic) graphic.IsHitTarget = true;
        return rect.With<PressEffect>();
    }

    public static RectTransform Button(this RectTransform rect, Action? clicked = null) =>
        rect.Tappable().With<Button>(button => button.Clicked += clicked);

    /// <summary>Lets the pointer through, here and below.</summary>
    public static RectTransform Untouchable(this RectTransform rect)
    {
        foreach (var graphic in rect.SceneObject.GetComponentsInChildren<Graphic>()) graphic.IsHitTarget = false;
        return rect;
    }

    static RectTransform Band(RectTransform rect, float edge, float height, float away, float sides)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, edge), new(1, edge), new(.5f, edge));
        rect.SizeDelta = new(-2 * sides, height);
        return rect.At(0, away);
    }
}
