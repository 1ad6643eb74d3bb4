using System.Numerics;
using Engine;

namespace Content.Screens;

/// <summary>Places and dresses the parts of a menu. All places are those of a part's centre.</summary>
public static class Placing
{
    /// <summary>The most that a window shows to either side of a narrow screen.</summary>
    public const float Beside = (Screen.WidestWidth - Screen.NarrowWidth) / 2;

    /// <summary>From 5:4 on, menus stand beside each other what a narrow window stacks.</summary>
    public static bool IsWide => Screen.Width >= 1050;

    /// <summary>
    /// A second arrangement for a wide window. In a narrower one the part goes back to the place, size and scale that it has now.
    /// </summary>
    /// <param name="wide">May read the window's width: it is called again whenever that changes.</param>
    /// <param name="narrow">Takes back what else was changed.</param>
    public static RectTransform WhenWide(this RectTransform rect, Action<RectTransform> wide, Action<RectTransform>? narrow = null) =>
        rect.With<Arrangement>(arrangement => (arrangement.Wide, arrangement.Narrow) = (wide, narrow));

    /// <summary>Seen only in the wide arrangement.</summary>
    public static RectTransform OnlyWide(this RectTransform rect) =>
        rect.Seen(false).WhenWide(static rect => rect.Seen(true), static rect => rect.Seen(false));

    public static RectTransform NeverWide(this RectTransform rect) => rect.WhenWide(static rect => rect.Seen(false), static rect => rect.Seen(true));

    /// <summary>Shows its content larger, within the same bounds.</summary>
    public static RectTransform Zoomed(this RectTransform rect, float scale)
    {
        (rect.Width, rect.Height) = (rect.Width / scale, rect.Height / scale);
        return rect.Scaled(scale);
    }

    /// <summary>Counted from the parent's upper left corner with y down, as in the drawings.</summary>
    public static RectTransform Put(this RectTransform rect, float x, float y) => rect.Hang(Vector2.UnitY, x, -y);

    /// <summary>So far below the middle of the parent's upper edge.</summary>
    public static RectTransform Down(this RectTransform rect, float y, float x = 0) => rect.Hang(new(.5f, 1), x, -y);

    /// <summary>So far above the middle of the parent's lower edge.</summary>
    public static RectTransform Up(this RectTransform rect, float y, float x = 0) => rect.Hang(new(.5f, 0), x, y);

    /// <summary>
    /// As wide as the narrowest window, and as high as the parent: in the middle of a wider one, or at its left (0) or right (1) edge.
    /// </summary>
    public static RectTransform Narrow(this RectTransform rect, float side = .5f)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(side, 0), new(side, 1), new(.5f));
        return rect.Size(Screen.NarrowWidth, 0).At((.5f - side) * Screen.NarrowWidth, 0);
    }

    /// <summary>The same, and in a wide window a little larger.</summary>
    public static RectTransform Popup(this RectTransform rect) => rect.Narrow().WhenWide(static rect => rect.Narrow().Scaled(1.2f));

    /// <summary>Fills the window from within a narrow parent, except for this much above and below.</summary>
    public static RectTransform Wide(this RectTransform rect, float top = 0, float bottom = 0) => rect.Stretch(new(-Beside, -Beside, top, bottom));

    /// <summary>A negative scale mirrors.</summary>
    public static RectTransform Scaled(this RectTransform rect, float x, float? y = null)
    {
        rect.LocalScale = new(x, y ?? x, 1);
        return rect;
    }

    public static RectTransform Turned(this RectTransform rect, float degrees)
    {
        rect.LocalEulerAngles = new(0, 0, degrees);
        return rect;
    }

    public static RectTransform Tinted(this RectTransform rect, Color color, float alpha = 1) =>
        rect.With<Image>(image => image.Color = color.WithAlpha(alpha));

    public static RectTransform Filled(this RectTransform rect, float amount, FillMethod method = FillMethod.LeftToRight) =>
        rect.With<Image>(image => (image.Fill, image.FillAmount) = (method, amount));

    public static RectTransform Left(this RectTransform label) => label.With<Label>(text => text.Alignment = Alignment.MiddleLeft);

    public static RectTransform Right(this RectTransform label) => label.With<Label>(text => text.Alignment = Alignment.MiddleRight);

    /// <summary>Switched off until a view switches it on.</summary>
    public static RectTransform Inactive(this RectTransform rect)
    {
        rect.SceneObject.SetActive(false);
        return rect;
    }

    static RectTransform Seen(this RectTransform rect, bool value) => rect.With<CanvasGroup>(group => group.Alpha = value ? 1 : 0);

    static RectTransform Hang(this RectTransform rect, Vector2 anchor, float x, float y)
    {
        rect.AnchorMin = rect.AnchorMax = anchor;
        rect.Pivot = new(.5f);
        return rect.At(x, y);
    }

    sealed class Arrangement : Component, IStep
    {
        (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Size, Vector2 Place, Vector3 Scale)? own;
        float arrangedFor;

        public Action<RectTransform> Wide { get; set; } = null!;
        public Action<RectTransform>? Narrow { get; set; }

        public void Step()
        {
            if (arrangedFor == Screen.Width) return;
            arrangedFor = Screen.Width;
            var rect = (RectTransform)Transform;
            if (IsWide)
            {
                own ??= (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta, rect.AnchoredPosition, rect.LocalScale);
                Wide(rect);
            }
            else if (own is { } now)
            {
                (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta, rect.AnchoredPosition, rect.LocalScale) = now;
                own = null;
                Narrow?.Invoke(rect);
            }
        }

        protected override void OnEnabled() => Step();
    }
}
