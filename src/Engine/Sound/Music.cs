using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Plays one playlist, cross-faded with the one before, and lets the battle's heat choose between calm and fierce.</summary>
sealed class Music
{
    /// <summary>Seconds in which the music follows the heat, and in which half of the heat is gone.</summary>
    const double Turn = 2.5, Cooling = 7;

    /// <summary>The heat at which the fierce music begins to be heard, and at which it has taken over.</summary>
    const float Warm = 0.35f, Hot = 0.75f;

    readonly Track[] tracks = [new(), new(), new(), new(), new(), new()];
    Ramp dim = new(1), wild = new(0);
    Playlist? playlist;
    double fade;
    bool songDue, bedDue;
    float heat;

    /// <summary>A song or bed that is sounding or fading away.</summary>
    sealed class Track
    {
        public Cue? Cue;
        public Clip Calm = null!;
        public Clip? Fierce;
        public Ramp Level;
        public int At;
    }

    public void Heat(float more) => heat = Math.Min(1, heat + more);

    public void Dim(float decibels, double seconds) => dim.Go((float)Signal.Gain(-decibels), seconds);

    public void Play(Playlist? next, double seconds)
    {
        Dim(0, seconds);
        if (next == playlist) return;
        (playlist, fade) = (next, seconds);
        (songDue, bedDue) = (next?.Calm != null, next?.Bed != null);
        foreach (var track in tracks)
            if (track.Cue != null && track.Cue != next?.Calm && track.Cue != next?.Bed) track.Level.Go(0, seconds);
    }

    /// <summary>Adds songs to the one mix and beds to the other.</summary>
    public void Mix(Span<float> songs, Span<float> beds)
    {
        // What is still being rendered comes in when it is there.
        if (songDue) songDue = !Begin(playlist!.Calm!, playlist.Fierce);
        if (bedDue) bedDue = !Begin(playlist!.Bed!, null);

        var samples = songs.Length / 2;
        heat *= (float)Math.Pow(0.5, samples / Cooling / Signal.Rate);
        var aim = Math.Clamp((heat - Warm) / (Hot - Warm), 0, 1);
        if (aim != wild.Aim) wild.Go(aim, Turn * Math.Abs(aim - wild.Value));
        var (dimmed, fierce) = (dim.Value, wild.Value);
        dim.Move(samples);
        wild.Move(samples);
        foreach (var track in tracks)
        {
            if (track.Cue == null) continue;
            var before = track.Level.Value * dimmed;
            track.Level.Move(samples);
            var after = track.Level.Value * dim.Value;
            var mix = track.Cue.Class.Name == "bed" ? beds : songs;
            if (track.Fierce == null) Add(track.Calm, track.At, mix, before, after);
            else
            {
                // The two share most of their parts, so a straight cross-fade keeps the level.
                Add(track.Calm, track.At, mix, before * (1 - fierce), after * (1 - wild.Value));
                Add(track.Fierce, track.At, mix, before * fierce, after * wild.Value);
            }
            track.At += samples;
            if (track.Calm.Loop) track.At %= track.Calm.Length;
            if (track.At >= track.Calm.Length || track.Level is { Value: 0, Aim: 0 }) track.Cue = null;
        }
    }

    bool Begin(Cue calm, Cue? fierce)
    {
        var track = Array.Find(tracks, t => t.Cue == calm);
        if (track == null)
        {
            if (calm.Clips == null || fierce is { Clips: null }) return false;
            track = Array.Find(tracks, t => t.Cue == null) ?? tracks.MinBy(t => t.Level.Value)!;
            (track.Cue, track.Calm, track.Fierce, track.At, track.Level) = (calm, calm.Clips[0], fierce?.Clips![0], 0, new Ramp(0));
        }
        track.Level.Go(1, fade);
        return true;
    }

    static void Add(Clip clip, int at, Span<float> mix, float from, float to)
    {
        if (from == 0 && to == 0) return;
        const float Scale = 1f / short.MaxValue;
        var samples = clip.Samples;
        var (gain, step) = (from * Scale, (to - from) * Scale * 2 / mix.Length);
        at *= 2;
        for (var i = 0; i < mix.Length; i += 2, at += 2, gain += step)
        {
            if (at >= samples.Length)
            {
                if (!clip.Loop) return;
                at = 0;
            }
            mix[i] += samples[at] * gain;
            mix[i + 1] += samples[at + 1] * gain;
        }
    }
}
