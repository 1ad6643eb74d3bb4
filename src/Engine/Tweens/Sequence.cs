namespace Engine;

/// <summary>
/// Tweens after and beside each other, moved as one. Its own settings hold for the whole: one ease over everything, a delay,
/// loops. What is added here is moved by the sequence alone.
/// </summary>
public sealed class Sequence : Tween
{
    enum Place { Before, Within, After }

    enum Anchor { Append, Join, Insert, Wait }

    struct Item
    {
        public Tween? Tween;
        public Action? Call;
        public Anchor Anchor;
        public float At;
        public float Until;
        public Place Place;
        public bool Told;
    }

    readonly List<Tween> members = [];
    Item[] items = [];
    int count;
    float reached;

    internal override IReadOnlyList<Tween> Members => members;

    private protected override Ease DefaultEase => global::Engine.Ease.Linear;

    /// <summary>Begins when everything added so far has ended.</summary>
    public Sequence Append(Tween tween) => Add(new() { Tween = tween, Anchor = Anchor.Append });

    /// <summary>Begins together with the tween added last.</summary>
    public Sequence Join(Tween tween) => Add(new() { Tween = tween, Anchor = Anchor.Join });

    /// <summary>Begins at a time of its own since the start of the sequence.</summary>
    public Sequence Insert(float at, Tween tween) => Add(new() { Tween = tween, Anchor = Anchor.Insert, At = at });

    /// <summary>Appends a pause.</summary>
    public Sequence Wait(float seconds) => Add(new() { Anchor = Anchor.Wait, At = seconds });

    /// <summary>Called when everything added so far has ended, once in each run.</summary>
    public Sequence Call(Action callback) => Add(new() { Call = callback, Anchor = Anchor.Append });

    Sequence Add(Item item)
    {
        if (HasBegun || !IsRunning) throw new InvalidOperationException("A sequence that has begun takes nothing more");
        if (item.Tween is { } tween)
        {
            if (tween == this || tween.IsMember) throw new InvalidOperationException("A tween can be part of one sequence only");
            tween.IsMember = true;
            members.Add(tween);
        }
        if (count == items.Length) Array.Resize(ref items, Math.Max(4, count * 2));
        items[count++] = item;
        return this;
    }

    /// <summary>Settles when everything begins; settings of the members may change until then.</summary>
    internal override float Measure()
    {
        if (HasBegun) return Duration;
        float end = 0, last = 0;
        foreach (ref var item in items.AsSpan(0, count))
        {
            if (item.Anchor == Anchor.Wait)
            {
                end += item.At;
                continue;
            }
            if (item.Tween?.Passes == TweenSettings.Endless) throw new InvalidOperationException("An endless tween cannot be part of a sequence");
            if (item.Anchor == Anchor.Append) item.At = end;
            if (item.Anchor == Anchor.Join) item.At = last;
            item.Until = item.At + (item.Tween?.Total ?? 0);
            if (item.Tween != null) last = item.At;
            end = MathF.Max(end, item.Until);
        }
        return end;
    }

    private protected override void Begin()
    {
        // In order of time, so that a later part starts from the values that the earlier one has left.
        var order = items[..count].Where(static item => item.Anchor != Anchor.Wait).OrderBy(static item => item.At).ToArray();
        (items, count) = (order, order.Length);
        if ((Ease ?? DefaultEase) == DefaultEase) return;
        // The ease over the whole would otherwise be bent a second time by each part's own.
        foreach (var member in members) member.Ease ??= global::Engine.Ease.Linear;
    }

    private protected override void Apply(float share)
    {
        var now = Math.Clamp(share, 0, 1) * Duration;
        if (now >= reached || share >= 1)
            for (var i = 0; i < count && CanMove; i++) Forward(ref items[i], now, share >= 1);
        else
            for (var i = count - 1; i >= 0 && CanMove; i--) Back(ref items[i], now);
        reached = now;
    }

    private protected override void Turn(bool wasBackwards)
    {
        Apply(wasBackwards ? 0 : 1);
        if (Loops == LoopKind.Restart && CanMove) ReturnToStart();
    }

    private protected override void ReturnToStart()
    {
        for (var i = count - 1; i >= 0; i--)
        {
            ref var item = ref items[i];
            item.Tween?.Rewind();
            item.Place = Place.Before;
            item.Told = false;
        }
        reached = 0;
    }

    void Forward(ref Item item, float now, bool atEnd)
    {
        if (item.Place == Place.After || now < item.At && !atEnd) return;
        var ended = item.Tween == null || item.Tween.MoveTo(atEnd ? double.PositiveInfinity : now - item.At);
        item.Place = ended ? Place.After : Place.Within;
        if (!ended) return;
        item.Tween?.Arrive();
        if (item.Call == null || item.Told) return;
        item.Told = true;
        item.Call();
    }

    static void Back(ref Item item, float now)
    {
        if (item.Place == Place.Before || now >= item.Until && item.Tween != null) return;
        item.Tween?.MoveTo(MathF.Max(now - item.At, 0));
        item.Place = now <= item.At ? Place.Before : Place.Within;
    }
}
