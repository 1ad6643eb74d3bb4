using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Plays one playlist, which enters when the one before has faded, and lets the battle's heat choose between calm and fierce.</summary>
sealed class Music
{
    /// <summary>Seconds in which the music follows the heat, and in which half of the heat is gone.</summary>
    const double Turn = 2.5, Cooling = 4;

    /// <summary>The heat at which the fierce music begins to be heard, and at which it has taken over.</summary>
    const float Warm = 0.35f, Hot = 0.75f;

    /// <summary>How often a song goes round before the next one has its turn, and the last seconds, in which it fades.</summary>
    const int Rounds = 2;
    const double Change = 4;

    /// <summary>Seconds in which a song fades in. The ring of its end lies under its first note, and would begin with a click.</summary>
    const double Onset = 0.01;

    /// <summary>How loud a song may still be when the next one enters. Two keys and tempos at once are a muddle.</summary>
    const float Room = 0.25f;

    readonly Track[] tracks = [new(), new(), new(), new(), new(), new()];
    Ramp dim = new(1), wild = new(0);
    readonly Dictionary<Playlist, int> turns = [];
    Playlist? playlist;
    PlaylistSong? song;
    double fade;
    bool songDue, bedDue;
    float heat;

    /// <summary>A song or bed that is sounding or fading away.</summary>
    sealed class Track
    {
        public Cue? Cue;
        public readonly Reel Calm = new(), Fierce = new();
        public Ramp Level;
        public int At, Rounds;
    }

    public void Heat(float more) => heat = Math.Min(1, heat + more);

    public void Dim(float decibels, double seconds) => dim.Go((float)Signal.Gain(-decibels), seconds);

    public void Play(Playlist? next, double seconds)
    {
        Dim(0, seconds);
        if (next == playlist) return;
        (playlist, fade) = (next, seconds);
        bedDue = next?.Bed != null;
        song = null;
        songDue = next?.Songs.Length > 0;
        if (songDue) song = next!.Songs[TurnOf(next)];
        foreach (var track in tracks)
            if (track.Cue != null && track.Cue != song?.Calm && track.Cue != next?.Bed) track.Level.Go(0, seconds);
    }

    /// <summary>Whose turn it is; the next time, it is another's.</summary>
    int TurnOf(Playlist list)
    {
        var turn = turns.GetValueOrDefault(list);
        turns[list] = (turn + 1) % list.Songs.Length;
        return turn;
    }

    /// <summary>Adds songs to the one mix and beds to the other.</summary>
    /// <param name="mayBegin">False keeps a new song waiting.</param>
    public void Mix(Span<float> songs, Span<float> beds, bool mayBegin)
    {
        // What is still being rendered comes in when it is there.
        if (songDue && mayBegin && HasRoom(song!.Calm)) songDue = !Begin(song.Calm, song.Fierce);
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
            if (track.Fierce.Clip == null) Add(track.Calm, track.At, mix, before, after);
            else
            {
                // The two share most of their parts, so a straight cross-fade keeps the level.
                Add(track.Calm, track.At, mix, before * (1 - fierce), after * (1 - wild.Value));
                Add(track.Fierce, track.At, mix, before * fierce, after * wild.Value);
            }
            track.At += samples;
            var clip = track.Calm.Clip!;
            if (clip.Loop && track.At >= clip.Length)
            {
                track.At -= clip.Length;
                track.Rounds++;
            }
            if (track.Cue == song?.Calm && playlist!.Songs.Length > 1 && track.Rounds >= Rounds - 1 && track.At >= clip.Length - Signal.Samples(Change))
            {
                track.Level.Go(0, Change);
                (song, songDue, fade) = (playlist.Songs[TurnOf(playlist)], true, Change);
            }
            if (track.At >= clip.Length || track.Level is { Value: 0, Aim: 0 }) track.Cue = null;
        }
    }

    bool HasRoom(Cue next)
    {
        foreach (var track in tracks)
            if (track.Cue is { Class.Name: not "bed" } cue && cue != next && track.Level.Value > Room) return false;
        return true;
    }

    bool Begin(Cue calm, Cue? fierce)
    {
        var track = Array.Find(tracks, t => t.Cue == calm);
        var seconds = fade;
        if (track == null)
        {
            if (calm.Clips == null || fierce is { Clips: null }) return false;
            track = Array.Find(tracks, t => t.Cue == null) ?? tracks.MinBy(t => t.Level.Value)!;
            (track.Cue, track.At, track.Rounds, track.Level) = (calm, 0, 0, new(0));
            // A song is heard from its first note.
            if (calm.Class.Name != "bed") seconds = Onset;
            track.Calm.Load(calm.Clips[0]);
            track.Fierce.Load(fierce?.Clips![0]);
        }
        track.Level.Go(1, seconds);
        return true;
    }

    static void Add(Reel reel, int at, Span<float> mix, float from, float to)
    {
        if (from == 0 && to == 0) return;
        const float Scale = 1f / short.MaxValue;
        var clip = reel.Clip!;
        var (gain, step) = (from * Scale, (to - from) * Scale * 2 / mix.Length);
        while (mix.Length > 0)
        {
            if (at >= clip.Length)
            {
                if (!clip.Loop) return;
                at -= clip.Length;
            }
            var samples = reel.From(2 * at);
            samples = samples[..Math.Min(samples.Length, mix.Length)];
            for (var i = 0; i < samples.Length; i += 2, gain += step)
            {
                mix[i] += samples[i] * gain;
                mix[i + 1] += samples[i + 1] * gain;
            }
            mix = mix[samples.Length..];
            at += samples.Length / 2;
        }
    }
}
