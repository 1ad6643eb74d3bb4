/*
 * Turns sounds into WAV files or into a table of measurements, and returns the exit code. Run
 * takes a recording straight from the library, but plays an event or the crowd through an
 * AudioService, which it opens and waits for before anything is fired. Crowd and Heard then pull
 * blocks out of its mixer themselves, so the samples taken, not the clock, decide when an event is
 * due and when to stop. Measure needs no mixer: it renders by the recipes and songs directly and
 * prints a row for each result.
 */
using System.Diagnostics;
using System.Numerics;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Renders and measures sounds from the command line, for ears and for those without.</summary>
public static class SoundTool
{
    /// <summary>
    /// "NAME FILE.wav" writes a recording, or what is heard when an event of this name is fired; "crowd FILE.wav" half a
    /// minute of the events in sounds/crowd.json. Anything else measures the recordings whose names begin like this.
    /// </summary>
    public static int Run(string[] args)
    {
        var sources = new SoundSources(ContentFolder.Root);
        if (args is not [var name, var file] || !file.EndsWith(".wav", StringComparison.OrdinalIgnoreCase)) return Measure(sources, args);
        var library = new SoundLibrary(sources);
        // Recordings come first: one that shares its name with an event, or is called "crowd",
        // hides the other meaning.
        if (library.Find(name) is { } cue)
        {
            var clips = library.Wait(cue);
            // With several variants, "hit.wav" becomes "hit.1.wav", "hit.2.wav" and so on.
            for (var i = 0; i < clips.Length; i++)
                WavFile.Write(clips.Length == 1 ? file : Path.ChangeExtension(file, $"{i + 1}.wav"), clips[i].Samples, clips[i].Channels);
            return 0;
        }
        var audio = new AudioService(sources);
        audio.Open();
        audio.Wait();
        if (name == "crowd") WavFile.Write(file, Crowd(audio, sources, 30), 2);
        else if (audio.Exists(name)) WavFile.Write(file, Heard(audio, name), 2);
        else
        {
            Console.Error.WriteLine($"There is no sound and no event called \"{name}\"");
            return 1;
        }
        return 0;
    }

    /// <summary>What comes out of the mixer when everything happens at once, all around.</summary>
    public static short[] Crowd(AudioService audio, SoundSources sources, double seconds)
    {
        var chance = new Chance(7);
        // Rounding up lets even a rare event come once: 0.25 a second over 30 seconds is 7.5, so 8
        // times. The order by time is needed because the loop below walks the list with a single
        // index.
        var starts = sources.Crowd
            .SelectMany(e => Enumerable.Repeat(e.Key, (int)Math.Ceiling(e.Value * seconds)))
            .Select(name => (Event: name, Time: chance.Unit() * seconds))
            .OrderBy(s => s.Time).ToArray();
        var heard = new short[2 * Signal.Samples(seconds)];
        var block = new float[2 * AudioMixer.Rate / 60];
        // Only whole blocks are mixed; a shorter rest at the end stays silent.
        for (int at = 0, next = 0; at + block.Length <= heard.Length; at += block.Length)
        {
            // Position counts the samples of both channels, hence the 2: an event at 1.5 seconds
            // is due once it reaches 3 * Rate. Events start only between blocks, so up to a 60th
            // of a second late.
            for (; next < starts.Length && starts[next].Time * AudioMixer.Rate * 2 <= at; next++)
                audio.Fire(starts[next].Event, new Vector3((float)chance.Spread(25), 0, (float)chance.Spread(25)));
            audio.Mixer.Mix(block);
            for (var i = 0; i < block.Length; i++) heard[at + i] = (short)Math.Round(block[i] * short.MaxValue);
        }
        return heard;
    }

    /// <summary>
    /// Mixes a tenth of a second at a time and ends with the first block that is wholly silent,
    /// which is still part of the result.
    /// </summary>
    static short[] Heard(AudioService audio, string name)
    {
        // In seconds. Without it, a loop that nobody stops would keep this going forever.
        const double Longest = 20;
        var heard = new List<short>();
        var block = new float[2 * AudioMixer.Rate / 10];
        audio.Fire(name);
        do
        {
            audio.Mixer.Mix(block);
            heard.AddRange(block.Select(x => (short)Math.Round(x * short.MaxValue)));
        }
        while (heard.Count < Longest * 2 * AudioMixer.Rate && Signal.Peak(block) > 0);
        return [.. heard];
    }

    static int Measure(SoundSources sources, string[] starts)
    {
        // Shared by the parallel renderings below, which works because striking a body writes only
        // to the caller's buffer.
        var bodies = sources.Style.Materials.ToDictionary(m => m.Key, m => new Body(m.Value));
        var watch = Stopwatch.StartNew();
        // Rendered at once and in parallel, yet kept in the order of the sources.
        var effects = sources.Effects.Where(e => Wanted(e.Key)).AsParallel().AsOrdered().SelectMany(effect =>
        {
            var maker = new EffectMaker(sources.Style, bodies);
            return Enumerable.Range(1, effect.Value.Recipe.Variants).Select(i => Line($"{effect.Key}-{i}", maker.Make(effect.Key, effect.Value.Recipe, i)));
        }).ToArray();
        // Not run until the rows are printed, so songs are rendered one after another and the time
        // at the end includes them.
        var songs = sources.Songs.Where(s => Wanted(s.Key)).SelectMany(song =>
            new SongMaker(sources.Style, bodies, sources.Band).Make(song.Key, song.Value.Song, new()).Select(mix => Line(mix.Key, mix.Value)));
        Console.WriteLine($"{"",-20}{"s",7}{"LUFS",8}{"peak",7}{"centre",8}{"phone",7}{"seam",6}");
        foreach (var line in effects.Concat(songs)) Console.WriteLine(line);
        Console.WriteLine(FormattableString.Invariant($"{watch.Elapsed.TotalSeconds:0.0} s"));
        return 0;

        bool Wanted(string name) => starts.Length == 0 || starts.Any(start => name.StartsWith(start, StringComparison.Ordinal));
    }

    /// <summary>Length, loudness, true peak, the middle of the spectrum, what a phone takes away, and the corner where a loop closes.</summary>
    static string Line(string name, Rendering sound)
    {
        // Loop and length are the same for the full and the filtered sound, so both are measured
        // in the same way and their difference means something.
        double Loud(float[][] channels) => sound.Loop || sound.Seconds > 10 ? Loudness.Integrated(channels) : Loudness.Momentary(channels);
        // Filters write in place, and the untouched channels are still needed for the other
        // columns.
        var small = sound.Channels.Select(x => (float[])x.Clone()).ToArray();
        foreach (var x in small)
            foreach (var filter in (string[])["high 350 q0.54", "high 350 q1.3"]) Filter.Parse(filter).Run(x, Take.Plain, ring: sound.Loop);
        var loud = Loud(sound.Channels);
        var seam = sound.Loop ? Loudness.Seam(sound.Channels[0]) : 0;
        // The phone column is a difference in dB: -20 before and -26 after the filters shows -6.0.
        return FormattableString.Invariant($"{name,-20}{sound.Seconds,7:0.00}{loud,8:0.0}{Loudness.TruePeak(sound.Channels),7:0.0}") +
            FormattableString.Invariant($"{Centre(sound.Channels[0]),8:0}{Loud(small) - loud,7:0.0}{seam,6:0.0}");
    }

    /// <summary>The frequency with as much energy above as below, found by halving.</summary>
    static double Centre(float[] x)
    {
        // Halves by ratio, not by hertz, so the first middle is 632. Eight rounds shrink the range
        // from 1000:1 to about 1.03:1. Silence has equal energies, which raises the lower end each
        // time and gives nearly 20000.
        double low = 20, high = 20000;
        for (var round = 0; round < 8; round++)
        {
            var middle = Math.Sqrt(low * high);
            float[] under = [.. x], over = [.. x];
            Filter.Parse(FormattableString.Invariant($"low {middle:0}")).Run(under, Take.Plain);
            Filter.Parse(FormattableString.Invariant($"high {middle:0}")).Run(over, Take.Plain);
            if (Signal.Energy(under) > Signal.Energy(over)) high = middle;
            else low = middle;
        }
        return Math.Sqrt(low * high);
    }
}
