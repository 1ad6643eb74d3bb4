/*
 * Gives interface elements short methods for starting tweens. Each one hands Tweens.Value a way to
 * read and to write one property, together with the goal, the seconds, the Mix function for its
 * type and a TweenKind. The lambdas are static and get the element as an argument, so they capture
 * nothing.
 */
using System.Numerics;

namespace Engine;

public static class InterfaceTweens
{
    public static Tween Fade(this CanvasGroup target, float to, float seconds) => Tweens.Value(
        target, static t => t.Alpha, static (t, value) => t.Alpha = value, to, seconds, Mix.Float, TweenKind.Fade);

    /// <summary>Changes the opacity and leaves the colour.</summary>
    public static Tween Fade(this Graphic target, float to, float seconds) => Tweens.Value(
        target, static t => t.Alpha, static (t, value) => t.Alpha = value, to, seconds, Mix.Float, TweenKind.Fade);

    public static Tween Tint(this Graphic target, Color to, float seconds) => Tweens.Value(
        target, static t => t.Color, static (t, value) => t.Color = value, to, seconds, Mix.Color, TweenKind.Color);

    public static Tween FillTo(this Image target, float to, float seconds) => Tweens.Value(
        target, static t => t.FillAmount, static (t, value) => t.FillAmount = value, to, seconds, Mix.Float, TweenKind.Fill);

    public static Tween MoveAnchored(this RectTransform target, Vector2 to, float seconds) => Tweens.Value(
        target, static t => t.AnchoredPosition, static (t, value) => t.AnchoredPosition = value, to, seconds, Mix.Vector2, TweenKind.Position);

    /// <summary>
    /// A vector is replaced as a whole, so each write takes the position of that moment and changes
    /// X alone. Y keeps whatever value it has by then.
    /// </summary>
    public static Tween MoveAnchoredX(this RectTransform target, float to, float seconds) => Tweens.Value(
        target, static t => t.AnchoredPosition.X, static (t, value) => t.AnchoredPosition = t.AnchoredPosition with { X = value },
        to, seconds, Mix.Float, TweenKind.Position);

    public static Tween MoveAnchoredY(this RectTransform target, float to, float seconds) => Tweens.Value(
        target, static t => t.AnchoredPosition.Y, static (t, value) => t.AnchoredPosition = t.AnchoredPosition with { Y = value },
        to, seconds, Mix.Float, TweenKind.Position);

    /// <summary>
    /// Works on SizeDelta, so the goal is a value of that property.
    /// </summary>
    public static Tween Resize(this RectTransform target, Vector2 to, float seconds) => Tweens.Value(
        target, static t => t.SizeDelta, static (t, value) => t.SizeDelta = value, to, seconds, Mix.Vector2, TweenKind.Size);
}
