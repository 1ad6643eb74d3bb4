namespace Engine;

/// <summary>Which passing of time moves a tween.</summary>
public enum TweenClock
{
    /// <summary>The first value given to <see cref="Tweens.Update"/>: stops and slows with the game's own time.</summary>
    Manual,

    /// <summary>The second value given to <see cref="Tweens.Update"/>: real time.</summary>
    ManualUnscaled,

    /// <summary>The regular frame, following <see cref="Clock.TimeScale"/>.</summary>
    Frame,

    /// <summary>The regular frame in real time.</summary>
    FrameUnscaled,
}

public enum LoopKind { Restart, YoYo }

/// <summary>What a tween changes, so that one kind can be stopped on a target while others run on.</summary>
public enum TweenKind { Value, Position, Rotation, Scale, Size, Color, Fade, Fill, Call, Sequence }

/// <summary>
/// A motion under way. It is a handle that may be kept for good: it is never used again for another motion, and once it
/// has ended, stopping it or listening to it does nothing. Its settings are in <see cref="TweenSettings"/>.
/// </summary>
public abstract class Tween
{
    /// <summary>What has arrived may still be taken back by its sequence: by another round, or by an ease that overshoots.</summary>
    enum State { Running, Arrived, Completed, Killed }

    State state;
    double position;
    bool begun;
    int pass;
    EngineObject? owner;

    internal TweenClock Clock;
    internal TweenKind Kind;
    internal float Duration;
    internal float Delay;
    internal int Passes = 1;
    internal LoopKind Loops;
    internal Ease? Ease;
    internal Action? Started, Completed, Killed;

    /// <summary>Moved by the sequence that it is a part of instead of by a clock.</summary>
    internal bool IsMember;

    /// <summary>False once it has completed, was killed, or its target is gone.</summary>
    public bool IsRunning => state == State.Running;

    internal bool CanMove => state <= State.Arrived;

    internal object? Target
    {
        get;
        set
        {
            field = value;
            owner = value as EngineObject;
        }
    }

    private protected virtual Ease DefaultEase => Tweens.DefaultEase;

    /// <summary>Reads where the motion starts. Called once, when it begins to move.</summary>
    private protected abstract void Begin();

    private protected abstract void Apply(float share);

    /// <summary>Called between two passes of a loop, before the first step of the next one.</summary>
    private protected virtual void Turn(bool wasBackwards) { }

    /// <summary>The time of one pass, as far as it is known before the start.</summary>
    internal virtual float Measure() => Duration;

    private protected virtual void ReturnToStart() => Apply(0);

    internal virtual IReadOnlyList<Tween> Members => [];

    /// <summary>Some part moves now, or will in another round.</summary>
    internal bool HasMotion => Members.Any(member => member.IsRunning || member.CanMove && Passes > 1);

    /// <summary>Delay and all passes together.</summary>
    internal float Total => Delay + Measure() * Passes;

    internal bool HasBegun => begun;

    internal void Advance(float seconds)
    {
        position += seconds;
        if (MoveTo(position) && CanMove) Complete();
    }

    /// <summary>Brings the motion to a time since its start, forwards or backwards. True when that is its end.</summary>
    internal bool MoveTo(double time)
    {
        if (!CanMove) return true;
        if (owner is { IsDestroyed: true })
        {
            Drop();
            return true;
        }
        var moved = time - Delay;
        if (moved < 0)
        {
            if (!begun) return false;
            moved = 0;
        }
        if (!begun)
        {
            Duration = Measure();
            begun = true;
            Begin();
            Started?.Invoke();
            if (!CanMove) return true;
        }

        var passes = Duration > 0 ? moved / Duration : Passes;
        var ended = passes >= Passes;
        var at = ended ? Passes - 1 : (int)passes;
        var share = ended ? 1 : (float)(passes - at);
        if (at != pass)
        {
            Turn(IsBackwards(pass));
            pass = at;
            if (!CanMove) return true;
        }
        if (IsBackwards(pass)) share = 1 - share;
        Apply((Ease ?? DefaultEase).Evaluate(share));
        return ended;
    }

    /// <summary>Puts everything back to where it began, to run once more.</summary>
    internal void Rewind()
    {
        if (!begun || !CanMove) return;
        (pass, state) = (0, State.Running);
        ReturnToStart();
    }

    /// <summary>Completes for its sequence, once in each round.</summary>
    internal void Arrive()
    {
        if (!IsRunning) return;
        state = State.Arrived;
        Completed?.Invoke();
    }

    internal void Complete()
    {
        var told = Completed;
        End(State.Completed);
        told?.Invoke();
    }

    internal void Stop()
    {
        if (!CanMove) return;
        var told = IsRunning ? Killed : null;
        state = State.Killed;
        for (var i = 0; i < Members.Count; i++) Members[i].Stop();
        End(State.Killed);
        told?.Invoke();
    }

    /// <summary>Ends without a word, as when the target is gone.</summary>
    internal void Drop() => End(State.Killed);

    void End(State how)
    {
        state = how;
        // A kept handle must not keep alive what the callbacks captured.
        Started = Completed = Killed = null;
        for (var i = 0; i < Members.Count; i++)
            if (Members[i].CanMove) Members[i].End(how);
    }

    bool IsBackwards(int index) => Loops == LoopKind.YoYo && (index & 1) == 1;
}
