using System.Numerics;

namespace Engine;

/// <summary>
/// A figure in the world: a flat drawing put together from parts, which always faces the camera. One animation plays at a
/// time. The pose is worked out when somebody looks at it; the animation's events are told in any case.
/// </summary>
public sealed class SkeletonAnimation : Renderer, IStep
{
    /// <summary>Share of the camera's pitch by which cards lean back.</summary>
    const float Lean = .2f;

    // Shared by all figures: two poses, one after the other, that are being mixed into a third.
    [ThreadStatic] static BonePose[]? scratch;

    readonly BonePose[] pose;
    readonly Matrix3x2[] bones;
    readonly float[] opacities;
    readonly List<TrackEntry> entries = [];
    bool stale = true;
    Vector3 before;
    float steepness;
    Sway sway;
    TrackEntry? climbing;
    TrackEntry? telling;

    public SkeletonAnimation(SkeletonData data)
    {
        Data = data;
        pose = new BonePose[data.Bones.Count];
        bones = new Matrix3x2[data.Bones.Count];
        opacities = new float[data.Bones.Count];
        Lead = Variation * 7;
    }

    public SkeletonAnimation(string figure) : this(Skeletons.Get(figure)) { }

    /// <summary>Told of every key that the playing animation passes: once a pass, off screen too, on the main thread.</summary>
    public event Action<TrackEntry, SkeletonEvent>? Passed;

    public SkeletonData Data { get; }

    /// <summary>0 freezes the figure. Multiplies with the scale of what plays.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>How far into a loop this figure begins it: each elsewhere, so that a crowd does not breathe as one.</summary>
    public float Lead { get; set; }

    /// <summary>Fills much of the screen, and needs sharper drawings than a figure in a crowd.</summary>
    public bool IsCloseUp { get; init; }

    /// <summary>1 as drawn, facing right; -1 mirrored.</summary>
    public float ScaleX { get; set; } = 1;

    /// <summary>A factor on the size at which it is drawn. Its bones, and whatever hangs on its object, stay as they are.</summary>
    public float DrawnSize { get; set; } = 1;

    /// <summary>Below 1 the drawing crumbles, until nothing is left at 0.</summary>
    public float DrawnOpacity { get; set; } = 1;

    /// <summary>What plays now; an empty entry before the first animation.</summary>
    public TrackEntry Playing { get; private set; } = new();

    /// <summary>
    /// The two sides of every figure's card in the world. Whoever draws keeps them turned to the camera; without a picture they
    /// stay upright.
    /// </summary>
    public static (Vector3 Right, Vector3 Up) Card { get; set; } = (Vector3.UnitX, Vector3.UnitY);

    /// <summary>The sides of a card that faces a camera which looks along the view.</summary>
    public static (Vector3 Right, Vector3 Up) TurnCard(Vector3 view)
    {
        var flat = Maths.Normalise(view with { Y = 0 });
        if (flat == Vector3.Zero) flat = Vector3.UnitZ;
        var pitch = MathF.Asin(Math.Clamp(-view.Y, -1, 1));
        var (sin, cos) = MathF.SinCos(pitch * Lean);
        // Stretched, so that the drawing's proportions survive the view from above.
        var stretch = 1 / MathF.Max(MathF.Cos(pitch * (1 - Lean)), .3f);
        return (Vector3.Cross(Vector3.UnitY, flat), (Vector3.UnitY * cos + flat * sin) * stretch);
    }

    /// <summary>Begins an animation at its start, also when the same one plays already. One that does not loop keeps its last pose.</summary>
    /// <exception cref="ArgumentException">The figure has no such animation.</exception>
    public TrackEntry SetAnimation(string animation, bool loop)
    {
        var motion = Data.FindAnimation(animation) ?? throw new ArgumentException($"{Data.Name} has no animation \"{animation}\"");
        stale = true;
        climbing = motion.Steep is { } steep ? TakeEntry().Begin(steep, true, Lead % steep.Duration, null) : null;
        return Playing = TakeEntry().Begin(motion, loop, loop ? Lead % motion.Duration : 0, Playing);
    }

    /// <summary>An entry that has faded out serves again, so that a fight leaves no garbage.</summary>
    TrackEntry TakeEntry()
    {
        foreach (var entry in entries)
            if (entry != climbing && entry != telling && !Playing.Shows(entry)) return entry;
        entries.Add(new());
        return entries[^1];
    }

    /// <summary>Freezes the playing animation for so many seconds of the figure's own time. Another animation ends the hold.</summary>
    public void Hold(float seconds) => Playing.Held = seconds;

    /// <summary>Jumps ahead in what plays, without telling the keys on the way.</summary>
    public void Skip(float seconds) => Playing.Slip(seconds);

    public void Step()
    {
        var seconds = Clock.Delta * TimeScale;
        if (seconds <= 0) return;
        stale = true;
        FeelMotion(seconds);
        // Only one of the two is heard: steps on the ground, rungs on a ladder.
        if (climbing == null || steepness < .5f)
        {
            climbing?.Slip(seconds);
            Playing.Advance(seconds, this);
        }
        else
        {
            Playing.Slip(seconds);
            climbing.Advance(seconds, this);
        }
    }

    void FeelMotion(float seconds)
    {
        var at = Transform.Position;
        var way = at - before;
        before = at;
        // No figure walks that far in a frame: it was teleported.
        if (way.LengthSquared() > 4) way = default;
        sway.Feel(Vector3.Dot(way, Card.Right) * ScaleX, seconds);
        if (climbing == null || way.LengthSquared() < 1e-8f) return;
        // A figure that moves steeply up or down plays its climbing animation.
        var isSteep = MathF.Abs(way.Y) > 1.2f * new Vector2(way.X, way.Z).Length();
        steepness = Maths.MoveTowards(steepness, isSteep ? 1 : 0, seconds * 8);
    }

    /// <summary>Takes a point of the drawing to where the bone carries it now, in the drawing's own units.</summary>
    public ref readonly Matrix3x2 BoneMatrix(int bone)
    {
        if (stale) Pose();
        return ref bones[bone];
    }

    public float BoneOpacity(int bone)
    {
        if (stale) Pose();
        return opacities[bone] * DrawnOpacity;
    }

    /// <summary>Where a bone of this figure ends in the world, a blade's point or a muzzle, for a camera that looks along the view.</summary>
    public Vector3 TipOf(Bone bone, Vector3 view)
    {
        var point = Vector2.Transform(bone.Tip, BoneMatrix(bone.Index));
        var (right, up) = TurnCard(view);
        var size = SkeletonData.WorldUnits * Data.Scale * Transform.LossyScale;
        return Transform.Position + right * (point.X * ScaleX * size.X) - up * (point.Y * size.Y);
    }

    /// <returns>Whether the entry still plays.</returns>
    internal bool Raise(TrackEntry entry, SkeletonEvent passed)
    {
        telling = entry;
        Passed?.Invoke(entry, passed);
        telling = null;
        return (entry == Playing || entry == climbing) && !IsDestroyed;
    }

    void Pose()
    {
        stale = false;
        Mix(Playing);
        for (var i = 0; i < pose.Length; i++)
        {
            var bone = Data.Bones[i];
            ref var at = ref pose[i];
            var turn = at.Turn + bone.Sway * sway.Angle;
            var (sin, cos) = turn == 0 ? (0, 1) : MathF.SinCos(turn * Maths.ToRadians);
            var local = new Matrix3x2(cos * at.SizeX, sin * at.SizeX, -sin * at.SizeY, cos * at.SizeY, 0, 0);
            local.Translation = bone.Joint + new Vector2(at.ShiftX, at.ShiftY) - Vector2.TransformNormal(bone.Joint, local);
            bones[i] = bone.Parent < 0 ? local : local * bones[bone.Parent];
            opacities[i] = bone.Parent < 0 ? at.Opacity : at.Opacity * opacities[bone.Parent];
        }
    }

    void Mix(TrackEntry entry)
    {
        if (entry.Before == null)
        {
            Sample(entry, pose);
            return;
        }
        Mix(entry.Before);
        var next = Room(0);
        Sample(entry, next);
        for (var i = 0; i < pose.Length; i++) pose[i] = BonePose.Lerp(pose[i], next[i], entry.Share);
    }

    void Sample(TrackEntry entry, Span<BonePose> into)
    {
        Rest(into);
        entry.Animation?.Sample(entry.Time, into);
        if (entry != Playing || climbing == null || steepness <= 0) return;
        var steep = Room(1);
        Rest(steep);
        climbing.Animation!.Sample(climbing.Time, steep);
        for (var i = 0; i < pose.Length; i++) into[i] = BonePose.Lerp(into[i], steep[i], steepness);
    }

    void Rest(Span<BonePose> into)
    {
        for (var i = 0; i < pose.Length; i++) into[i] = BonePose.Resting(Data.Bones[i]);
    }

    Span<BonePose> Room(int place)
    {
        if (scratch == null || scratch.Length < pose.Length * 2) scratch = new BonePose[Math.Max(pose.Length, 32) * 2];
        return scratch.AsSpan(place * pose.Length, pose.Length);
    }
}
