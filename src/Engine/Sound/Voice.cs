using System.Numerics;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>One effect that is sounding.</summary>
sealed class Voice
{
    /// <summary>
    /// Where a sound stands at half its power, and how far away it loses half its brightness. A player sees most of an island
    /// at once, and half of all blows fall more than 22 units from the middle of the view.
    /// </summary>
    const float NearBy = 24, Haze = 16;

    /// <summary>How far to the side a sound lies half way between the middle and its speaker.</summary>
    const float Aside = 12;

    /// <summary>Seconds in which a loop swells: it has no beginning of its own, and would set in with a click.</summary>
    const double Swell = 0.08;

    readonly Reel reel = new();
    Clip clip = null!;
    double at, speed;
    float loudness, left, right, heardLeft, heardRight, fade, fadeStep;
    int wait, rest;
    Ramp swell;
    bool fresh;

    public Cue Cue { get; private set; } = null!;

    /// <summary>Who sounds: an id, or 0.</summary>
    public int Source { get; private set; }

    public Vector3? Origin { get; private set; }

    public long Started { get; private set; }

    public bool Playing { get; private set; }

    public bool Fading => fadeStep != 0;

    /// <summary>Loud classes push the music back until most of the sound is over.</summary>
    public bool Ducks => Playing && wait <= 0 && !Fading && (clip.Loop || at < clip.Length * 2 / 3);

    bool IsSilent => left == 0 && right == 0;

    public void Start(in Play play, Clip clip, double speed, long now)
    {
        (Cue, Source, Origin, Started) = (play.Cue, play.Source, play.Origin, now);
        (this.clip, this.speed, at, wait) = (clip, speed, 0, Signal.Samples(play.After));
        reel.Load(clip);
        rest = play.Longest > 0 ? Signal.Samples(play.Longest) : int.MaxValue;
        loudness = (float)Signal.Gain(play.Gain);
        (heardLeft, heardRight, fade, fadeStep) = (0, 0, 1, 0);
        (Playing, fresh) = (true, true);
        (left, right) = (0, 0);
        swell = new(clip.Loop ? 0 : 1);
        swell.Go(1, Swell);
    }

    /// <summary>A voice that has not begun, or is paused, ends at once.</summary>
    public void Fade(double seconds)
    {
        fadeStep = -1f / Math.Max(1, Signal.Samples(seconds));
        if (IsSilent) Playing = false;
    }

    /// <summary>Adds the next samples to the mix (left, right, left ...), as heard from where the listener stands.</summary>
    /// <param name="level">A factor on its loudness. At 0 it is held where it is.</param>
    public void Mix(Span<float> mix, Vector3 listener, Vector3 toTheRight, float level)
    {
        if (level == 0 && IsSilent) return;
        if (wait > 0)
        {
            var silent = Math.Min(wait, mix.Length / 2);
            wait -= silent;
            mix = mix[(2 * silent)..];
            if (mix.IsEmpty) return;
        }
        if (rest < int.MaxValue && !Fading && (rest -= mix.Length / 2) <= 0) Fade(0.5);
        swell.Move(mix.Length / 2);
        var (aimLeft, aimRight, clear) = Heard(listener, toTheRight, loudness * level * swell.Value);
        if (fresh && !clip.Loop) (left, right) = (aimLeft, aimRight);
        fresh = false;
        float stepLeft = (aimLeft - left) * 2 / mix.Length, stepRight = (aimRight - right) * 2 / mix.Length;
        // The loop works on copies, since fields would go to memory with every sample.
        var (at, fade, soundLeft, soundRight, gainLeft, gainRight) = (this.at, this.fade, heardLeft, heardRight, left, right);
        var stereo = clip.Channels > 1;
        for (var i = 0; i < mix.Length; i += 2)
        {
            if (at >= clip.Length && clip.Loop) at -= clip.Length;
            if (at >= clip.Length || fade <= 0)
            {
                Playing = false;
                return;
            }
            var whole = (int)at;
            var part = (float)(at - whole);
            soundLeft += (reel.Between(whole, part, 0) - soundLeft) * clear;
            soundRight = stereo ? soundRight + (reel.Between(whole, part, 1) - soundRight) * clear : soundLeft;
            gainLeft += stepLeft;
            gainRight += stepRight;
            mix[i] += soundLeft * gainLeft * fade;
            mix[i + 1] += soundRight * gainRight * fade;
            at += speed;
            fade += fadeStep;
        }
        (this.at, this.fade, heardLeft, heardRight, left, right) = (at, fade, soundLeft, soundRight, aimLeft, aimRight);
    }

    (float Left, float Right, float Clear) Heard(Vector3 listener, Vector3 toTheRight, float level)
    {
        if (Origin is not { } origin || Cue.Class.Near) return (level, level, 1);
        var way = origin - listener;
        var distance = way.Length();
        var gain = level / MathF.Sqrt(1 + distance * distance / (NearBy * NearBy));
        var side = Vector3.Dot(way, toTheRight);
        var turn = (0.7f * side / (Math.Abs(side) + Aside) + 1) * MathF.PI / 4;
        var clear = 1 - MathF.Exp(-2 * MathF.PI * 16000 / (1 + distance / Haze) / Signal.Rate);
        return (gain * MathF.Cos(turn) * MathF.Sqrt(2), gain * MathF.Sin(turn) * MathF.Sqrt(2), clear);
    }
}
