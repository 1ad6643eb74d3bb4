namespace Engine;

/// <summary>
/// What a tween can be told, in any order, before it begins to move: <c>panel.Fade(1, 0.25f).Ease(Ease.SineOut).OnComplete(Open)</c>.
/// A callback replaces the earlier one of the same kind. An ended tween takes no notice.
/// </summary>
public static class TweenSettings
{
    public const int Endless = int.MaxValue;

    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        tween.Ease = ease;
        return tween;
    }

    /// <summary>Waits before it begins; the start value is read after the wait.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.Delay = MathF.Max(seconds, 0);
        return tween;
    }

    /// <summary>Runs several times, or without end for <see cref="Endless"/> and for any number below 1.</summary>
    public static T Loop<T>(this T tween, int times = Endless, LoopKind kind = LoopKind.Restart) where T : Tween
    {
        tween.Passes = times < 1 ? Endless : times;
        tween.Loops = kind;
        return tween;
    }

    public static T On<T>(this T tween, TweenClock clock) where T : Tween
    {
        tween.Clock = clock;
        return tween;
    }

    /// <summary>Runs in real time, whatever the game's time does.</summary>
    public static T Unscaled<T>(this T tween) where T : Tween => tween.On(TweenClock.ManualUnscaled);

    /// <summary>Binds the tween to an object: it is found by <see cref="Tweens.Kill(object)"/> and ends silently with the object.</summary>
    public static T Target<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Told when the tween begins to move, before the first new value.</summary>
    public static T OnStart<T>(this T tween, Action? callback) where T : Tween
    {
        if (tween.IsRunning) tween.Started = callback;
        return tween;
    }

    public static T OnComplete<T>(this T tween, Action? callback) where T : Tween
    {
        if (tween.IsRunning) tween.Completed = callback;
        return tween;
    }

    /// <summary>Told when the tween is stopped before its end; never after it has completed.</summary>
    public static T OnKill<T>(this T tween, Action? callback) where T : Tween
    {
        if (tween.IsRunning) tween.Killed = callback;
        return tween;
    }

    /// <summary>Stops where it stands, without completing. Nothing happens for an ended tween or for none.</summary>
    public static void Kill(this Tween? tween) => tween?.Stop();
}
