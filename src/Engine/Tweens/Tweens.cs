namespace Engine;

/// <summary>
/// Makes tweens and moves them. Those of the manual clocks move when the game calls <see cref="Update"/>, once a frame with
/// the time of its choice; the others move with every frame of the <see cref="Loop"/>. Nothing begins, ends or calls back
/// before the next such step, and a clock that stands still moves nothing. Of two tweens on one value the later made wins.
/// </summary>
public static class Tweens
{
    static readonly List<Tween> All = [];
    static int depth;

    /// <summary>For tweens that are given none.</summary>
    public static Ease DefaultEase { get; set; } = Ease.QuadOut;

    /// <summary>How many are under way, those inside sequences not counted.</summary>
    public static int Count => All.Count(static tween => tween.IsRunning && !tween.IsMember);

    public static Tween To(Func<float> get, Action<float> set, float to, float seconds) => Add(
        new ValueTween<(Func<float> Get, Action<float> Set), float>((get, set), static f => f.Get(), static (f, value) => f.Set(value), to, Mix.Float),
        seconds, TweenKind.Value);

    /// <summary>Runs a number from one value to another and hands it over at every step.</summary>
    public static Tween Run(float from, float to, float seconds, Action<float> set) => To(() => from, set, to, seconds);

    /// <summary>Calls back once after a while; with 0 seconds at the next step.</summary>
    public static Tween DelayedCall(float seconds, Action callback) =>
        Add(new CallTween(), seconds, TweenKind.Call).OnComplete(callback);

    public static Sequence Sequence() => Add(new Sequence(), 0, TweenKind.Sequence);

    /// <summary>Stops every tween of the target, also inside sequences; a sequence left without any motion is stopped too.</summary>
    public static void Kill(object target) => Kill(target, null);

    public static void Kill(object target, TweenKind kind) => Kill(target, (TweenKind?)kind);

    /// <summary>Forgets every tween without calling back, as when a whole scene is left.</summary>
    public static void Clear()
    {
        foreach (var tween in All) tween.Drop();
        if (depth == 0) All.Clear();
    }

    /// <summary>Moves the tweens of the two manual clocks.</summary>
    public static void Update(float scaled, float unscaled) => Update(TweenClock.Manual, scaled, TweenClock.ManualUnscaled, unscaled);

    /// <summary>Moves the tweens of the regular frame; the loop calls it.</summary>
    internal static void UpdateFrame() => Update(TweenClock.Frame, Clock.Delta, TweenClock.FrameUnscaled, Clock.UnscaledDelta);

    /// <summary>A tween bound to its target, with functions that need no closure.</summary>
    internal static Tween Value<TTarget, T>(TTarget target, Func<TTarget, T> get, Action<TTarget, T> set, T to, float seconds,
        Func<T, T, float, T> mix, TweenKind kind, Func<T, T, T>? add = null) where TTarget : class =>
        Add(new ValueTween<TTarget, T>(target, get, set, to, mix, add), seconds, kind).Target(target);

    internal static T Add<T>(T tween, float seconds, TweenKind kind) where T : Tween
    {
        tween.Duration = MathF.Max(seconds, 0);
        tween.Kind = kind;
        All.Add(tween);
        return tween;
    }

    static void Update(TweenClock first, float firstSeconds, TweenClock second, float secondSeconds)
    {
        // What a callback adds begins with the next step.
        var count = All.Count;
        Tween? culprit = null;
        depth++;
        try
        {
            for (var i = 0; i < count; i++)
            {
                var tween = All[i];
                if (tween.IsMember || !tween.IsRunning) continue;
                var seconds = tween.Clock == first ? firstSeconds : tween.Clock == second ? secondSeconds : 0;
                if (seconds <= 0) continue;
                culprit = tween;
                tween.Advance(seconds);
            }
            culprit = null;
        }
        finally
        {
            // A tween that throws is dropped, or it would fail in every frame and hold up the later ones.
            culprit?.Drop();
            if (--depth == 0) All.RemoveAll(static tween => tween.IsMember || !tween.IsRunning);
        }
    }

    static void Kill(object target, TweenKind? kind)
    {
        // Callbacks may add tweens of the same target; those are new and stay.
        var count = All.Count;
        for (var i = 0; i < count && i < All.Count; i++)
            if (!All[i].IsMember) Kill(All[i], target, kind);
    }

    /// <returns>Whether anything was stopped.</returns>
    static bool Kill(Tween tween, object target, TweenKind? kind)
    {
        if (!tween.CanMove) return false;
        if (!ReferenceEquals(tween.Target, target) || kind != null && kind != tween.Kind)
        {
            var hit = false;
            for (var i = 0; i < tween.Members.Count; i++) hit |= Kill(tween.Members[i], target, kind);
            if (!hit || tween.HasMotion) return hit;
        }
        tween.Stop();
        return true;
    }
}
