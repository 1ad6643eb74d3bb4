using System.Numerics;

namespace Engine;

public static class TransformTweens
{
    static readonly Func<Vector3, Vector3, Vector3> Sum = static (from, way) => from + way;

    /// <summary>To a point of the world.</summary>
    public static Tween Move(this Transform target, Vector3 to, float seconds) => Tweens.Value(
        target, static t => t.Position, static (t, value) => t.Position = value, to, seconds, Mix.Vector3, TweenKind.Position);

    /// <summary>To another transform, which may move meanwhile.</summary>
    public static Tween MoveTo(this Transform target, Transform goal, float seconds) =>
        Tweens.Add(new HomingTween(target, goal), seconds, TweenKind.Position).Target(target);

    public static Tween MoveLocal(this Transform target, Vector3 to, float seconds) => Tweens.Value(
        target, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value, to, seconds, Mix.Vector3, TweenKind.Position);

    /// <summary>By a way from where the target stands when it begins, within its parent.</summary>
    public static Tween MoveBy(this Transform target, Vector3 way, float seconds) => Tweens.Value(
        target, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value, way, seconds, Mix.Vector3, TweenKind.Position, Sum);

    /// <summary>Through points of the world in straight pieces, at one speed over the whole length.</summary>
    public static Tween MoveAlong(this Transform target, IEnumerable<Vector3> points, float seconds) =>
        Tweens.Add(new PathTween(target, [.. points]), seconds, TweenKind.Position).Target(target);

    /// <summary>To a local turn in degrees, by the shortest way.</summary>
    public static Tween Rotate(this Transform target, Vector3 degrees, float seconds) => Tweens.Value(
        target, static t => t.LocalRotation, static (t, value) => t.LocalRotation = value, Maths.Euler(degrees), seconds, Mix.Rotation, TweenKind.Rotation);

    public static Tween Scale(this Transform target, Vector3 to, float seconds) => Tweens.Value(
        target, static t => t.LocalScale, static (t, value) => t.LocalScale = value, to, seconds, Mix.Vector3, TweenKind.Scale);

    public static Tween Scale(this Transform target, float to, float seconds) => target.Scale(new Vector3(to), seconds);
}
