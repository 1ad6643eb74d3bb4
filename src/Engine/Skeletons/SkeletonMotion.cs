namespace Engine;

/// <summary>An animation: for every bone that moves, keys over time, and named moments.</summary>
public sealed class SkeletonMotion
{
    internal SkeletonMotion(string name, float duration, bool loops, float mix, Track[] tracks, (float Time, SkeletonEvent Event)[] events) =>
        (Name, Duration, Loops, Mix, Tracks, Events) = (name, duration, loops, mix, tracks, events);

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public float Duration { get; }

    /// <summary>Meant to run round: its last pose leads back to its first.</summary>
    public bool Loops { get; }

    /// <summary>Seconds in which the animation before it fades into this one.</summary>
    public float Mix { get; }

    /// <summary>In order of time.</summary>
    public IReadOnlyList<(float Time, SkeletonEvent Event)> Events { get; }

    /// <summary>The motion that replaces this one while the figure climbs or descends.</summary>
    public SkeletonMotion? Steep { get; internal set; }

    internal Track[] Tracks { get; }

    public override string ToString() => $"{Name} ({Duration} s)";

    /// <summary>Writes the pose at a time over the resting pose that the span holds.</summary>
    internal void Sample(float time, Span<BonePose> pose)
    {
        foreach (var track in Tracks) track.Apply(time, Duration, Loops, ref pose[track.Bone]);
    }

    internal sealed class Track(int bone, Channel channel, Key[] keys)
    {
        public int Bone { get; } = bone;
        public Channel Channel { get; } = channel;
        public Key[] Keys { get; } = keys;

        public void Apply(float time, float duration, bool loops, ref BonePose pose)
        {
            var next = 0;
            while (next < Keys.Length && Keys[next].Time <= time) next++;
            float x, y;
            if (next > 0 && next < Keys.Length) Between(Keys[next - 1], Keys[next], Keys[next].Time - Keys[next - 1].Time, time - Keys[next - 1].Time);
            else if (loops && Keys.Length > 1 && Keys[^1].Time < duration)
            {
                // From the last key round to the first.
                var gap = duration - Keys[^1].Time + Keys[0].Time;
                Between(Keys[^1], Keys[0], gap, next == 0 ? time + duration - Keys[^1].Time : time - Keys[^1].Time);
            }
            else
            {
                var still = next == 0 ? Keys[0] : Keys[^1];
                (x, y) = (still.X, still.Y);
            }

            switch (Channel)
            {
                case Channel.Turn: pose.Turn = x; break;
                case Channel.Shift: (pose.ShiftX, pose.ShiftY) = (x, y); break;
                case Channel.Size: (pose.SizeX, pose.SizeY) = (x, y); break;
                default: pose.Opacity = x; break;
            }

            void Between(in Key from, in Key to, float length, float passed)
            {
                var share = length <= 0 ? 1 : Curves.Ease(from.Curve, passed / length);
                (x, y) = (from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);
            }
        }
    }

    internal enum Channel { Turn, Shift, Size, Opacity }

    /// <param name="Curve">How the way to the next key is shared out.</param>
    internal readonly record struct Key(float Time, float X, float Y, Curve Curve);
}

/// <summary>How a bone stands apart from its place in the drawing: degrees clockwise, units, factors.</summary>
struct BonePose
{
    public float Turn, ShiftX, ShiftY, SizeX, SizeY, Opacity;

    public static BonePose Resting(Bone bone) => new() { SizeX = bone.Size, SizeY = bone.Size, Opacity = 1 };

    /// <summary>Turns the short way round: a swing that ended after a full circle does not unwind.</summary>
    public static BonePose Lerp(in BonePose from, in BonePose to, float share)
    {
        var turn = to.Turn - from.Turn;
        turn -= 360 * MathF.Round(turn / 360);
        return new()
        {
            Turn = to.Turn - turn * (1 - share),
            ShiftX = from.ShiftX + (to.ShiftX - from.ShiftX) * share,
            ShiftY = from.ShiftY + (to.ShiftY - from.ShiftY) * share,
            SizeX = from.SizeX + (to.SizeX - from.SizeX) * share,
            SizeY = from.SizeY + (to.SizeY - from.SizeY) * share,
            Opacity = from.Opacity + (to.Opacity - from.Opacity) * share,
        };
    }
}
