using System.Numerics;
using Engine;

namespace Content.Screens;

/// <summary>Places and dresses the parts of a menu. All places are those of a part's centre.</summary>
public static class Placing
{
    /// <summary>Counted from the parent's upper left corner with y down, as in the drawings.</summary>
    public static RectTransform Put(this RectTransform rect, float x, float y) => rect.Hang(Vector2.UnitY, x, -y);

    /// <summary>So far below the middle of the parent's upper edge.</summary>
    public static RectTransform Down(this RectTransform rect, float y, float x = 0) => rect.Hang(new(.5f, 1), x, -y);

    /// <summary>So far above the middle of the parent's lower edge.</summary>
    public static RectTransform Up(this RectTransform rect, float y, float x = 0) => rect.Hang(new(.5f, 0), x, y);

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

    static RectTransform Hang(this RectTransform rect, Vector2 anchor, float x, float y)
    {
        rect.AnchorMin = rect.AnchorMax = anchor;
        rect.Pivot = new(.5f);
        return rect.At(x, y);
    }
}
