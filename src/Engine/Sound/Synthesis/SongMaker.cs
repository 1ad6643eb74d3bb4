/*
 * Turns a song into finished recordings in two stages. Make lays out score and timing, has each
 * part of the band played into a buffer of its own, then hands all the buffers to Blend once per
 * mix. Blend only reads them, so several mixes can share one performance. It sums the chosen
 * parts, adds the room, filters the sum and brings it to its level.
 */
namespace Engine.Sound.Synthesis;

/// <summary>Has a song played by the band and mixes the recordings that it asks for.</summary>
public sealed class SongMaker(SoundStyle style, IReadOnlyDictionary<string, Body> bodies, IReadOnlyDictionary<string, Instrument> band)
{
    /// <summary>Seconds that the last notes of a song may ring.</summary>
    const double Ending = 5;

    static readonly Filter Rumble = Filter.Parse("high 38");

    public Dictionary<string, Rendering> Make(string name, Song song, ParallelOptions parallel)
    {
        var score = new Score(song);
        var timing = new Timing(song, score.Length);
        // A loop ends exactly with its last step. Any other song gets five more seconds of buffer.
        var length = Signal.Samples(timing.End + (song.Loop ? 0 : Ending));
        var parts = song.Band.ToDictionary(part => part.Key, _ => new float[length]);
        // Each musician is given a separate buffer to write to, so the parts need no lock.
        Parallel.ForEach(song.Band, parallel, part =>
            new Musician(bodies, band[part.Value.Plays], part.Value, song, timing, name + part.Key).Play(score.Parts[part.Key], parts[part.Key]));

        // A song that lists no mixes yields one under its own name, with the whole band in it.
        var mixes = song.Mixes.Count > 0 ? song.Mixes : new() { [name] = new Mix { Parts = string.Join(' ', song.Band.Keys) } };
        return mixes.ToDictionary(mix => mix.Key, mix => Blend(mix.Value, song, parts));
    }

    Rendering Blend(Mix mix, Song song, Dictionary<string, float[]> parts)
    {
        var length = parts.First().Value.Length;
        float[] left = new float[length], right = new float[length], sendLeft = new float[length], sendRight = new float[length];
        foreach (var word in Numbers.Words(mix.Parts))
        {
            var colon = word.IndexOf(':');
            var name = colon < 0 ? word : word[..colon];
            var part = song.Band[name];
            // A word such as "bass:-3" adds -3 to the gain of that part for this mix only.
            var gain = Signal.Gain(part.Gain + (colon < 0 ? 0 : Numbers.Number(word[(colon + 1)..])));
            // Pan -1 gives an angle of 0, all left; 0 gives 0.707 on both sides; 1 is all right.
            // The power stays the same throughout.
            var turn = (part.Pan + 1) * Math.PI / 4;
            var wet = Signal.Gain(part.Wet);
            Signal.Add(left, parts[name], 0, gain * Math.Cos(turn));
            Signal.Add(right, parts[name], 0, gain * Math.Sin(turn));
            Signal.Add(sendLeft, parts[name], 0, gain * Math.Cos(turn) * wet);
            Signal.Add(sendRight, parts[name], 0, gain * Math.Sin(turn) * wet);
        }
        var answer = Reverb.Answer(style.Rooms[song.Room], sendLeft, sendRight, song.Loop);
        Signal.Add(left, answer.Left);
        Signal.Add(right, answer.Right);
        float[][] channels = [left, right];
        foreach (var x in channels)
            foreach (var filter in (Filter[])[Rumble, .. song.Chain]) filter.Run(x, Take.Plain, ring: song.Loop);
        if (!song.Loop) channels = Mastering.Trim(channels);
        Mastering.Finish(channels, style.Classes[song.Class].Lufs + song.Level + mix.Level, whole: true, song.Loop);
        return new Rendering(channels, song.Loop);
    }
}
