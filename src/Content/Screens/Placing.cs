using System.Numerics;
using Engine;

namespace Content.Screens;

/// <summary>Places and dresses the parts of a menu. All places are those of a part's centre.</summary>
public static class Placing
{
    /// <summary>The most that a window shows to either side of a narrow screen.</summary>
    public const float Beside = (Screen.WidestWidth - Screen.NarrowWidth) / 2;

    /// <summary>Widths of the window at which a single screen changes its arrangement. All others go by <see cref="IsWide"/>.</summary>
    public const float FlatHints = 440, PairedCards = 600, HintsAside = 640, HeadlineBesideCounters = 1020, ProvincesOnChart = 1050;

    /// <summary>From a little more than a square on, menus put beside each other what a narrow window stacks.</summary>
    public static bool IsWide => Screen.Width >= 900;

    /// <summary>How much larger than in the narrowest window a thing can be drawn that fills its width, up to a limit.</summary>
    public static float Growth(float limit) => MathF.Min(Screen.Width / Screen.NarrowWidth, limit);

    /// <summary>Arranges a part for the window's width: now, and again whenever that changes.</summary>
    /// <param name="arrange">
    /// Sets all that differs between any two widths. What a view or a motion moves by itself needs a parent for this.
    /// </param>
    public static RectTransform Arranged(this RectTransform rect, Func<RectTransform, RectTransform> arrange)
    {
        rect.SceneObject.AddComponent(new Arrangement(arrange)).FollowWindow();
        return rect;
    }

    /// <summary>The same with one arrangement for narrow windows and one for wide ones.</summary>
    public static RectTransform Arranged(this RectTransform rect, Func<RectTransform, RectTransform> narrow, Func<RectTransform, RectTransform> wide) =>
        rect.Arranged(part => (IsWide ? wide : narrow)(part));

    /// <summary>For what stands beside the narrowest picture.</summary>
    public static RectTransform OutsideNarrow(this RectTransform rect) => rect.Arranged(static rect => rect.Seen(Screen.Width > Screen.NarrowWidth));

    /// <summary>For a drawing that only the wide arrangement has.</summary>
    public static RectTransform OnlyWide(this RectTransform rect) => rect.Arranged(static rect => rect.Seen(IsWide));

    /// <summary>For a drawing that only the narrow arrangement has.</summary>
    public static RectTransform NeverWide(this RectTransform rect) => rect.Arranged(static rect => rect.Seen(!IsWide));

    /// <summary>Shows the content of a stretched part larger, within the same bounds.</summary>
    public static RectTransform Zoomed(this RectTransform rect, float scale)
    {
        var middle = (rect.AnchorMin + rect.AnchorMax) / 2;
        var half = (rect.AnchorMax - middle) / scale;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (middle - half, middle + half, rect.SizeDelta / scale);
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

    /// <summary>The same, in the middle, and a little larger where there is room.</summary>
    public static RectTransform Popup(this RectTransform rect) => rect.Narrow().Roomy();

    /// <summary>Grows a little with the window.</summary>
    public static RectTransform Roomy(this RectTransform rect, float limit = 1.2f) => rect.Arranged(part => part.Scaled(Growth(limit)));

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

    public static RectTransform Showing(this RectTransform rect, string picture) => rect.With<Image>(image => image.Sprite = Pictures.Get(picture));

    public static RectTransform Tinted(this RectTransform rect, Color color, float alpha = 1) =>
        rect.With<Image>(image => image.Color = color.WithAlpha(alpha));

    public static RectTransform Filled(this RectTransform rect, float amount, FillMethod method = FillMethod.LeftToRight) =>
        rect.With<Image>(image => (image.Fill, image.FillAmount) = (method, amount));

    public static RectTransform Left(this RectTransform label) => label.With<Label>(text => text.Alignment = Alignment.MiddleLeft);

    public static RectTransform Centred(this RectTransform label) => label.With<Label>(text => text.Alignment = Alignment.MiddleCenter);

    public static RectTransform Right(this RectTransform label) => label.With<Label>(text => text.Alignment = Alignment.MiddleRight);

    /// <summary>Switched off until a view switches it on.</summary>
    public static RectTransform Inactive(this RectTransform rect)
    {
        rect.SceneObject.SetActive(false);
        return rect;
    }

    /// <summary>Hides a part from the eye and from the pointer. It keeps running, and keeps its place in a layout.</summary>
    public static RectTransform Seen(this RectTransform rect, bool value) =>
        rect.With<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts) = (value ? 1 : 0, value));

    static RectTransform Hang(this RectTransform rect, Vector2 anchor, float x, float y)
    {
        rect.AnchorMin = rect.AnchorMax = anchor;
        rect.Pivot = new(.5f);
        return rect.At(x, y);
    }

    sealed class Arrangement(Func<RectTransform, RectTransform> arrange) : Component, IFollowWindow
    {
        public void FollowWindow() => arrange((RectTransform)Transform);
    }
}
