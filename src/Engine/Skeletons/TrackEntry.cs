namespace Engine;

/// <summary>One playing of an animation, from when it was set until another one has taken its place. Then its figure may reuse it.</summary>
public sealed class TrackEntry
{
    internal TrackEntry Begin(SkeletonMotion motion, bool loops, float start, TrackEntry? before)
    {
        Animation = motion;
        Loops = loops;
        Time = start;
        TimeScale = 1;
        Faded = Held = 0;
        begun = false;
        // What has not begun to show yet needs no fading out.
        Before = before is { Before: not null, Faded: 0 } ? before.Before : before;
        if (motion.Mix <= 0 || Before?.Animation == null) Before = null;
        return this;
    }

    /// <summary>Whether the other entry is this one or still shows through it.</summary>
    internal bool Shows(TrackEntry other) => other == this || Before?.Shows(other) == true;

    public SkeletonMotion? Animation { get; private set; }

    public bool Loops { get; private set; }

    /// <summary>Multiplies with the component's own scale.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>The animation's length in seconds.</summary>
    public float AnimationEnd => Animation?.Duration ?? 0;

    /// <summary>Seconds into the animation; a loop begins again at 0.</summary>
    public float Time { get; private set; }

    /// <summary>The animation that still shows through while this one fades in.</summary>
    internal TrackEntry? Before { get; private set; }

    public bool IsFadingIn => Before != null;

    internal float Faded { get; private set; }

    internal float Share => Before == null ? 1 : Faded / Animation!.Mix;

    /// <summary>Seconds for which it still stands.</summary>
    internal float Held { get; set; }

    bool begun;

    /// <summary>
    /// Moves on and tells the owner every key that is passed, each once, as this entry's. Ends early when a listener sets
    /// another animation.
    /// </summary>
    internal void Advance(float seconds, SkeletonAnimation owner)
    {
        if (Animation == null) return;
        Fade(seconds);
        var held = MathF.Min(Held, seconds);
        Held -= held;
        var step = (seconds - held) * TimeScale;
        if (step <= 0) return;
        var from = Time;
        var to = from + step;
        var atStart = !begun;
        begun = true;
        while (Loops && to >= Animation.Duration)
        {
            if (!Tell(from, Animation.Duration, atStart, owner)) return;
            to -= Animation.Duration;
            from = 0;
            atStart = true;
        }
        Time = Loops ? to : MathF.Min(to, Animation.Duration);
        Tell(from, to, atStart, owner);
    }

    void Fade(float seconds)
    {
        if (Before == null) return;
        Faded += seconds;
        if (Faded >= Animation!.Mix) Before = null;
        else Before.Slip(seconds);
    }

    /// <summary>Advances without telling the keys on the way.</summary>
    internal void Slip(float seconds)
    {
        Fade(seconds);
        if (Held <= 0) Time += seconds * TimeScale;
        Time = Loops ? Time % AnimationEnd : MathF.Min(Time, AnimationEnd);
    }

    bool Tell(float from, float to, bool withStart, SkeletonAnimation owner)
    {
        var events = Animation!.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var (time, passed) = events[i];
            if (time > to || (withStart ? time < from : time <= from)) continue;
            if (!owner.Raise(this, passed)) return false;
        }
        return true;
    }
}
