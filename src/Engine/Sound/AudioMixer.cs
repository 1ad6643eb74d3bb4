using System.Numerics;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>
/// Mixes everything that sounds into blocks of stereo samples. It is steered from one thread while another takes its
/// blocks: wishes wait in a list until the next block, and every level moves smoothly.
/// </summary>
public sealed class AudioMixer
{
    public const int Rate = Signal.Rate;

    /// <summary>The exposed parameter: the cut-off of a low-pass filter over all that has a place in the world, and the music, in hertz.</summary>
    public const string Lowpass = "Lowpass";

    /// <summary>Without a device nobody takes blocks, and no more than these many wishes are kept.</summary>
    const int MostWishes = 256;

    const int Block = 256, FilterStep = 16;

    /// <summary>Seconds that an effect may come late because it is still being made.</summary>
    const float Patience = 0.25f;

    /// <summary>Seconds within which the next play belongs to the same streak.</summary>
    const double QuickSuccession = 1;

    /// <summary>Seconds in which a voice that gives way, a ducking music and a changed volume move.</summary>
    const double GiveWay = 0.04, StepBack = 0.05, Return = 0.5, Turn = 0.03;

    /// <summary>Seconds in which the sounds that pause fall silent, and come back.</summary>
    const double Halt = 0.15;

    /// <summary>The part of the way that the filter goes in each of its steps: most of it in 10 ms.</summary>
    static readonly double Glide = 1 - Math.Exp(-FilterStep / (0.01 * Rate));

    readonly Lock gate = new();
    readonly Voice[] voices = new Voice[48];
    readonly Music music = new();
    readonly Chance chance = new(7);
    readonly Dictionary<Cue, (long Time, long Next, int Variant, int Streak)> last = [];
    readonly float[] effects = new float[2 * Block], near = new float[2 * Block], songs = new float[2 * Block], beds = new float[2 * Block];
    List<Wish> wishes = new(MostWishes), granted = new(MostWishes);
    Ramp songLevel = new(1), effectLevel = new(1), duck = new(1), hush = new(1), running = new(1);
    StateVariable lowLeft, lowRight;
    volatile float cutoff = 22000, musicVolume = 1, effectsVolume = 1;
    volatile bool isPaused;
    Vector3 listener, toTheRight = Vector3.UnitX;
    double heardCutoff = 1000;
    long now;
    Voice? warning;
    bool isSolo;

    enum What { Play, Stop, Playlist, Dim, Heat, Listen }

    readonly record struct Wish(
        What What, Play Play = default, string? Name = null, Playlist? Playlist = null, float Value = 0, Vector3 At = default, Vector3 Right = default);

    public AudioMixer()
    {
        for (var i = 0; i < voices.Length; i++) voices[i] = new Voice();
    }

    /// <summary>The exposed parameters by name; "Lowpass" is the only one.</summary>
    public float this[string parameter]
    {
        get => parameter == Lowpass ? cutoff : throw Unknown(parameter);
        set => cutoff = parameter == Lowpass ? value : throw Unknown(parameter);
    }

    public float MusicVolume
    {
        get => musicVolume;
        set => musicVolume = value;
    }

    public float EffectsVolume
    {
        get => effectsVolume;
        set => effectsVolume = value;
    }

    /// <summary>Holds the sounds of the classes that pause. All others, and the music, go on.</summary>
    public bool IsPaused
    {
        get => isPaused;
        set => isPaused = value;
    }

    /// <summary>How many effects sound right now.</summary>
    public int Voices => voices.Count(voice => voice.Playing);

    public void Play(in Play play) => Ask(new Wish(What.Play, play));

    /// <summary>Ends a sound, or all of a class; of one source only, unless it is 0.</summary>
    public void Stop(string name, int source = 0, float seconds = 0.1f) => Ask(new Wish(What.Stop, new Play { Source = source }, name, Value: seconds));

    /// <summary>Fades over to other music, or to none.</summary>
    public void Play(Playlist? playlist, float seconds) => Ask(new Wish(What.Playlist, Playlist: playlist, Value: seconds));

    /// <summary>Lowers the music by some dB, until other music begins or it is set to 0 again.</summary>
    public void Dim(float decibels) => Ask(new Wish(What.Dim, Value: decibels));

    /// <summary>Tells how wild the battle is: 1 is as wild as it gets, and it wears off.</summary>
    public void Heat(float more) => Ask(new Wish(What.Heat, Value: more));

    /// <summary>From where sounds are heard: the place that the camera looks at, and its way to the right.</summary>
    public void Listen(Vector3 at, Vector3 right) => Ask(new Wish(What.Listen, At: at, Right: right));

    static ArgumentException Unknown(string parameter) => new($"The mixer has no parameter \"{parameter}\"");

    void Ask(in Wish wish)
    {
        lock (gate)
        {
            // Effects that nobody fetched in time are dropped rather than played late; a change of music still counts.
            if (wishes.Count >= MostWishes) wishes.RemoveAll(old => old.What != What.Playlist);
            wishes.Add(wish);
        }
    }

    /// <summary>Fills the block: left, right, left, right.</summary>
    public void Mix(Span<float> block)
    {
        for (; block.Length > 0; block = block[Math.Min(block.Length, 2 * Block)..]) MixPart(block[..Math.Min(block.Length, 2 * Block)]);
    }

    void MixPart(Span<float> block)
    {
        Grant();
        var length = block.Length / 2;
        Span<float> effects = this.effects.AsSpan(0, block.Length), near = this.near.AsSpan(0, block.Length);
        Span<float> songs = this.songs.AsSpan(0, block.Length), beds = this.beds.AsSpan(0, block.Length);
        effects.Clear();
        near.Clear();
        songs.Clear();
        beds.Clear();
        var back = MixVoices(effects, near);
        music.Mix(songs, beds, mayBegin: !isSolo || effectsVolume == 0);

        float effectGain = effectLevel.Value, bedGain = effectGain * duck.Value, songGain = songLevel.Value * duck.Value;
        // Nothing is ducked for a channel that is switched off.
        Move(ref duck, (float)Signal.Gain(-back * Math.Min(1, effectsVolume)), back > 0 ? StepBack : Return, length);
        Move(ref songLevel, musicVolume, Turn, length);
        Move(ref effectLevel, effectsVolume, Turn, length);
        var effectStep = (effectLevel.Value - effectGain) / length;
        var bedStep = (effectLevel.Value * duck.Value - bedGain) / length;
        var songStep = (songLevel.Value * duck.Value - songGain) / length;
        for (var i = 0; i < block.Length; i += 2)
        {
            if (i % (2 * FilterStep) == 0) Tune();
            var left = lowLeft.Next(effects[i] * effectGain + beds[i] * bedGain + songs[i] * songGain);
            var right = lowRight.Next(effects[i + 1] * effectGain + beds[i + 1] * bedGain + songs[i + 1] * songGain);
            block[i] = Round((float)left + near[i] * effectGain);
            block[i + 1] = Round((float)right + near[i + 1] * effectGain);
            effectGain += effectStep;
            bedGain += bedStep;
            songGain += songStep;
        }
        now += length;
    }

    /// <summary>Returns the dB by which the music has to step back for them.</summary>
    double MixVoices(Span<float> mix, Span<float> near)
    {
        double back = 0, hushed = 0;
        isSolo = false;
        foreach (var voice in voices)
        {
            if (!voice.Playing) continue;
            var kind = voice.Cue.Class;
            isSolo |= kind.Solo;
            // Two warnings at once would be the loudest moment of a battle.
            var isOutdated = kind.Hush > 0 && voice != warning;
            // Slow motion muffles the world, not the warnings and the player's own hand.
            voice.Mix(kind.Near ? near : mix, listener, toTheRight, (kind.Near && !isOutdated ? 1 : hush.Value) * (kind.Pauses ? running.Value : 1));
            if (voice.Ducks) (back, hushed) = (Math.Max(back, kind.Duck), Math.Max(hushed, kind.Hush));
        }
        Move(ref hush, (float)Signal.Gain(-hushed), hushed > 0 ? StepBack : Return, mix.Length / 2);
        Move(ref running, isPaused ? 0 : 1, Halt, mix.Length / 2);
        return back;
    }

    static void Move(ref Ramp ramp, float aim, double seconds, int samples)
    {
        if (ramp.Aim != aim) ramp.Go(aim, seconds);
        ramp.Move(samples);
    }

    /// <summary>Brings the filter nearer to its cut-off, in equal steps of pitch that nobody hears.</summary>
    void Tune()
    {
        var aim = Math.Clamp(cutoff, 10, 22000);
        if (heardCutoff == aim) return;
        heardCutoff = Math.Abs(aim / heardCutoff - 1) < 0.002 ? aim : heardCutoff * Math.Pow(aim / heardCutoff, Glide);
        lowLeft.Tune(FilterKind.Low, heardCutoff);
        lowRight.Tune(FilterKind.Low, heardCutoff);
    }

    /// <summary>Rounds peaks off softly instead of clipping them.</summary>
    static float Round(float x)
    {
        const float Knee = 0.85f;
        var loud = Math.Abs(x) - Knee;
        return loud <= 0 ? x : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(loud / (1 - Knee)), x);
    }

    void Grant()
    {
        if (wishes.Count == 0) return;
        lock (gate) (wishes, granted) = (granted, wishes);
        foreach (ref readonly var wish in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(granted))
            switch (wish.What)
            {
                case What.Play when wish.Play.Cue.Clips is { } clips: Start(wish.Play, clips); break;
                case What.Play when wish.Value < Patience: Ask(wish with { Value = wish.Value + (float)Block / Rate }); break;
                case What.Stop: End(wish.Name!, wish.Play.Source, wish.Value); break;
                case What.Playlist: music.Play(wish.Playlist, wish.Value); break;
                case What.Dim: music.Dim(wish.Value, StepBack * 4); break;
                case What.Heat: music.Heat(wish.Value); break;
                case What.Listen: (listener, toTheRight) = (wish.At, wish.Right); break;
            }
        granted.Clear();
    }

    void Start(in Play play, Clip[] clips)
    {
        var cue = play.Cue;
        var (time, next, variant, streak) = last.GetValueOrDefault(cue, (long.MinValue / 2, long.MinValue, -1, 0));
        if (now < next || clips.Length == 0 || cue.Class.Voices < 1 || (isSolo && cue.Class.Hush > 0)) return;
        variant = variant < 0 || clips.Length == 1 ? chance.Below(clips.Length) : (variant + 1 + chance.Below(clips.Length - 1)) % clips.Length;
        streak = now - time < QuickSuccession * Rate ? streak + 1 : 0;
        // In a crowd every play waits its full time, and equal times would rattle like a machine.
        next = now + Signal.Samples(cue.Class.Gap * (1 + chance.Unit() * cue.Class.Loose));
        last[cue] = (now, next, variant, streak);

        Voice? free = null, oldest = null;
        var crowd = 0;
        foreach (var voice in voices)
        {
            if (!voice.Playing) free ??= voice;
            else if (!voice.Fading && voice.Cue.Class == cue.Class)
            {
                crowd++;
                if (oldest == null || voice.Started < oldest.Started) oldest = voice;
            }
        }
        if (crowd >= cue.Class.Voices) oldest!.Fade(GiveWay);
        free?.Start(play, clips[variant], cue.SpeedAfter(streak) + chance.Spread(cue.Speed), now);
        if (cue.Class.Hush > 0) warning = free;
    }

    void End(string name, int source, float seconds)
    {
        foreach (var voice in voices)
            if (voice.Playing && !voice.Fading && (voice.Cue.Name == name || voice.Cue.Class.Name == name) && (source == 0 || voice.Source == source))
                voice.Fade(seconds);
    }
}
