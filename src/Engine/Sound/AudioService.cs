/*
 * Carries out sound events by name: each event is a list of actions that start or stop sounds,
 * change the music, dim or add heat. The constructor resolves the playlists and checks the names
 * that events refer to, so Fire can look them up without handling a miss. Sounds and music go the
 * same way: the library is asked to hurry the recordings, then the mixer is told to play. Open has
 * to be called before anything can sound.
 */
using System.Numerics;

namespace Engine.Sound;

/// <summary>Brings together the authored events, the recordings and the mixer.</summary>
public sealed class AudioService : IAudioService
{
    readonly SoundLibrary library;
    readonly Dictionary<string, SoundAction[]> events;
    readonly Dictionary<string, Playlist> playlists = [];

    public AudioService(SoundSources sources)
    {
        library = new SoundLibrary(sources);
        events = sources.Events;
        const string Playlists = "music/playlists.json", Events = "sounds/events.json";
        // A name that the library lacks ends construction, and the exception is given the file and
        // the entry that used it.
        Cue Named(string name, string file, string part) => library.Find(name) ?? throw sources.Mistake(file, part, $"there is no sound called '{name}'");
        foreach (var (name, list) in sources.Playlists)
        {
            var hasFierce = list.Fierce.Length > 0;
            // Fierce songs are paired with calm ones by index, so three calm songs need three
            // fierce ones or none; with two, list.Fierce[i] below would run past the end.
            if (hasFierce && list.Fierce.Length != list.Calm.Length) throw sources.Mistake(Playlists, name, "not every calm song has its fierce one");
            var songs = list.Calm.Select((calm, i) =>
                new PlaylistSong(Named(calm, Playlists, name), hasFierce ? Named(list.Fierce[i], Playlists, name) : null));
            playlists[name] = new Playlist([.. songs], list.Bed == "" ? null : Named(list.Bed, Playlists, name));
        }
        // Runs after the playlists are filled, because Music actions are checked against them.
        foreach (var (name, actions) in events)
            foreach (var action in actions)
            {
                // The cue is dropped here; the call is made for its exception, on which the
                // unchecked lookup in Fire relies.
                if (action.Kind == SoundActionKind.Play) Named(action.Name, Events, name);
                if (action.Kind == SoundActionKind.Music && action.Name != "off" && !playlists.ContainsKey(action.Name))
                    throw sources.Mistake(Events, name, $"there is no playlist called '{action.Name}'");
                if (action.Kind == SoundActionKind.Stop && library.Find(action.Name) == null && !sources.Style.Classes.ContainsKey(action.Name))
                    throw sources.Mistake(Events, name, $"there is no sound and no class called '{action.Name}'");
            }
    }

    /// <summary>The program's sound; silent until it is set.</summary>
    public static IAudioService Current { get; set; } = new SilentAudio();

    /// <inheritdoc cref="SoundLibrary.Rendered"/>
    public event Action Rendered
    {
        add => library.Rendered += value;
        remove => library.Rendered -= value;
    }

    /// <inheritdoc cref="SoundLibrary.IsBusy"/>
    public bool IsBusy => library.IsBusy;

    public AudioMixer Mixer { get; } = new();

    public Haptics Haptics { get; } = new();

    public float MusicVolume
    {
        get => Mixer.MusicVolume;
        set => Mixer.MusicVolume = value;
    }

    public float EffectsVolume
    {
        get => Mixer.EffectsVolume;
        set => Mixer.EffectsVolume = value;
    }

    /// <summary>Begins to make and read the recordings. Before that nothing sounds.</summary>
    public void Open() => library.Open();

    /// <summary>Waits until every recording is there.</summary>
    public void Wait()
    {
        foreach (var cue in library.Cues) library.Wait(cue);
    }

    public bool Exists(string name) => events.ContainsKey(name);

    public void Fire(string name, Vector3? origin = null, int source = 0)
    {
        if (!events.TryGetValue(name, out var actions)) return;
        foreach (var action in actions)
            switch (action.Kind)
            {
                case SoundActionKind.Play: Play(new Play(library.Find(action.Name)!, origin, source, action.Value, action.Seconds, action.Longest)); break;
                case SoundActionKind.Stop: Mixer.Stop(action.Name, source, action.Seconds); break;
                // The name "off" becomes null, which means no playlist, so a playlist with that
                // name could not be started by an event.
                case SoundActionKind.Music: PlayMusic(action.Name == "off" ? null : action.Name, action.Seconds); break;
                case SoundActionKind.Dim: Mixer.Dim(action.Value); break;
                case SoundActionKind.Heat: Mixer.Heat(action.Value); break;
            }
    }

    void PlayMusic(string? playlist, float seconds)
    {
        var next = playlist == null ? null : playlists[playlist];
        if (next?.Bed is { } bed) library.Hurry(bed);
        foreach (var song in next?.Songs ?? [])
        {
            library.Hurry(song.Calm);
            // Music begins a song only when its calm and fierce clips are both there, so hurrying
            // one alone would leave it waiting for the other.
            if (song.Fierce != null) library.Hurry(song.Fierce);
        }
        Mixer.Play(next, seconds);
    }

    public void Listen(Vector3 at, Vector3 right) => Mixer.Listen(at, right);

    void Play(in Play play)
    {
        library.Hurry(play.Cue);
        Mixer.Play(play);
    }
}
