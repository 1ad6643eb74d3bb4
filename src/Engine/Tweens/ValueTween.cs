using System.Numerics;

namespace Engine;

/// <summary>Moves one value of a target from where it stands to another.</summary>
sealed class ValueTween<TTarget, T>(
    TTarget subject, Func<TTarget, T> get, Action<TTarget, T> set, T to, Func<T, T, float, T> mix, Func<T, T, T>? add = null) : Tween
{
    T from = default!;
    T end = default!;

    private protected override void Begin()
    {
        from = get(subject);
        end = add == null ? to : add(from, to);
    }

    // The last step gives the very value asked for, free of rounding.
    private protected override void Apply(float share) => set(subject, share == 1 ? end : share == 0 ? from : mix(from, end, share));
}

/// <summary>Blends that, unlike those for the game's rules, may run past either end: some eases do.</summary>
static class Mix
{
    public static readonly Func<float, float, float, float> Float = static (a, b, share) => a + (b - a) * share;
    public static readonly Func<Vector2, Vector2, float, Vector2> Vector2 = static (a, b, share) => a + (b - a) * share;
    public static readonly Func<Vector3, Vector3, float, Vector3> Vector3 = static (a, b, share) => a + (b - a) * share;
    public static readonly Func<Quaternion, Quaternion, float, Quaternion> Rotation = Quaternion.Slerp;
    public static readonly Func<Color, Color, float, Color> Color =
        static (a, b, share) => Engine.Color.FromVector(a.ToVector() + (b.ToVector() - a.ToVector()) * share);
}

/// <summary>Waits, then ends: whatever it is for happens in its completion.</summary>
sealed class CallTween : Tween
{
    private protected override void Begin() { }

    private protected override void Apply(float share) { }
}

/// <summary>Moves to wherever another transform stands by then.</summary>
sealed class HomingTween(Transform subject, Transform goal) : Tween
{
    Vector3 from;

    private protected override void Begin() => from = subject.Position;

    private protected override void Apply(float share) => subject.Position = share == 1 ? goal.Position : Mix.Vector3(from, goal.Position, share);
}

/// <summary>Moves along straight pieces through given points, beginning where the target stands, at one speed over the whole length.</summary>
sealed class PathTween(Transform subject, Vector3[] points) : Tween
{
    // Where the way begins is known only when it does.
    readonly Vector3[] way = [default, .. points];
    readonly float[] reached = new float[points.Length + 1];

    private protected override void Begin()
    {
        way[0] = subject.Position;
        for (var i = 1; i < way.Length; i++) reached[i] = reached[i - 1] + Vector3.Distance(way[i - 1], way[i]);
    }

    private protected override void Apply(float share)
    {
        var length = reached[^1];
        if (length == 0) return;
        var at = share * length;
        var next = 1;
        while (next < way.Length - 1 && (reached[next] < at || reached[next] == reached[next - 1])) next++;
        var piece = reached[next] - reached[next - 1];
        subject.Position = share == 1 || piece == 0 ? way[next] : way[next - 1] + (way[next] - way[next - 1]) * ((at - reached[next - 1]) / piece);
    }
}
