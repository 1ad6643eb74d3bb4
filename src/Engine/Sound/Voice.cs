using System.Numerics;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>One effect that is sounding.</summary>
sealed class Voice
{
    /// <summary>Where a sound stands at half its power, and how far away it loses half its brightness.</summary>
    const float NearBy = 12, Haze = 6;

    Clip clip = null!;
    double at, speed;
    float loudness, left, right, heardLeft, heardRight, fade, fadeStep;
    int wait, rest;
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

    public void Start(in Play play, Clip clip, double speed, long now)
    {
        (Cue, Source, Origin, Started) = (play.Cue, play.Source, play.Origin, now);
        (this.clip, this.speed, at, wait) = (clip, speed, 0, Signal.Samples(play.After));
        rest = play.Longest > 0 ? Signal.Samples(play.Longest) : int.MaxValue;
        loudness = (float)Signal.Gain(play.Gain);
        (heardLeft, heardRight, fade, fadeStep) = (0, 0, 1, 0);
        (Playing, fresh) = (true, true);
    }

    public void Fade(double seconds) => fadeStep = -1f / Math.Max(1, Signal.Samples(seconds));

    /// <summary>Adds the next samples to the mix (left, right, left ...), as heard from where the listener stands.</summary>
    public void Mix(Span<float> mix, Vector3 listener, Vector3 toTheRight)
    {
        if (wait > 0)
        {
            var silent = Math.Min(wait, mix.Length / 2);
            wait -= silent;
            mix = mix[(2 * silent)..];
            if (mix.IsEmpty) return;
        }
        if (rest < int.MaxValue && !Fading && (rest -= mix.Length / 2) <= 0) Fade(0.5);
        var (aimLeft, aimRight, clear) = Heard(listener, toTheRight);
        if (fresh) (left, right, fresh) = (aimLeft, aimRight, false);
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
            soundLeft += (clip.Between(whole, part, 0) - soundLeft) * clear;
            soundRight = stereo ? soundRight + (clip.Between(whole, part, 1) - soundRight) * clear : soundLeft;
            gainLeft += stepLeft;
            gainRight += stepRight;
            mix[i] += soundLeft * gainLeft * fade;
            mix[i + 1] += soundRight * gainRight * fade;
            at += speed;
            fade += fadeStep;
        }
        (this.at, this.fade, heardLeft, heardRight, left, right) = (at, fade, soundLeft, soundRight, gainLeft, gainRight);
    }

    (float Left, float Right, float Clear) Heard(Vector3 listener, Vector3 toTheRight)
    {
        if (Origin is not { } origin || Cue.Class.Near) return (loudness, loudness, 1);
        var way = origin - listener;
        var distance = way.Length();
        var gain = loudness / MathF.Sqrt(1 + distance * distance / (NearBy * NearBy));
        var side = Vector3.Dot(way, toTheRight);
        var turn = (0.7f * side / (Math.Abs(side) + NearBy) + 1) * MathF.PI / 4;
        var clear = 1 - MathF.Exp(-2 * MathF.PI * 16000 / (1 + distance / Haze) / Signal.Rate);
        return (gain * MathF.Cos(turn) * MathF.Sqrt(2), gain * MathF.Sin(turn) * MathF.Sqrt(2), clear);
    }
}
