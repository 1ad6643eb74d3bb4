/*
 * Compares the names, length and score of songs with the sources and yields mismatches as
 * problems, lazily while the caller enumerates. Mistakes works from cheap to costly and hands
 * pairs of part and message to Check, which gives them a file and a line. Wrong names do not stop
 * it, but a bad length or an unreadable score ends the checks of that song.
 */
using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>Finds what would stop a song from being rendered, without rendering it.</summary>
public static class SongRules
{
    /// <summary>In minutes. A song is rendered as a whole, and takes some hundred MB for each.</summary>
    const double Longest = 5;

    public static IEnumerable<AssetProblem> Check(SoundSources sources) =>
        from entry in sources.Songs
        from mistake in Mistakes(entry.Value.Song, sources)
        from problem in sources.Mistake($"music/songs/{entry.Key}.json", mistake.Part, mistake.What).Problems
        select problem;

    /// <summary>
    /// Part should be a name that the song's file has in quotes, as the first line containing it is
    /// the one reported.
    /// </summary>
    static IEnumerable<(string Part, string What)> Mistakes(Song song, SoundSources sources)
    {
        if (!sources.Style.Rooms.ContainsKey(song.Room)) yield return ("room", $"there is no room called '{song.Room}'");
        foreach (var (name, part) in song.Band)
            if (!sources.Band.ContainsKey(part.Plays)) yield return (name, $"there is no instrument called '{part.Plays}'");
        foreach (var (name, section) in song.Sections)
        {
            if (!section.ContainsKey("chords")) yield return (name, "the section has no chords");
            foreach (var track in section.Keys.Where(track => track != "chords" && !song.Band.ContainsKey(track)))
                yield return (name, $"the band has no track called '{track}'");
        }
        // A word such as "drums:-3" names its track before the colon.
        foreach (var (name, mix) in song.Mixes)
            foreach (var track in Numbers.Words(mix.Parts).Select(static word => word.Split(':')[0]).Where(track => !song.Band.ContainsKey(track)))
                yield return (name, $"the band has no track called '{track}'");

        // Reading a score without end would take as long.
        if (MeasureMinutes(song) is var minutes and not (> 0 and <= Longest))
        {
            var found = FormattableString.Invariant($"expected a song of up to {Longest} minutes, found {minutes:0.#}");
            yield return ("arrange", minutes == 0 ? "the song is empty" : found);
            yield break;
        }
        if (ReadScore(song, out var failure) is not { } score)
        {
            yield return ("sections", failure);
            yield break;
        }
        foreach (var (name, events) in score.Parts)
        {
            // An unknown instrument has already been reported above.
            if (!sources.Band.TryGetValue(song.Band[name].Plays, out var instrument)) continue;
            foreach (var drum in events.Select(static stroke => stroke.Drum).Distinct().Where(drum => drum != "" && !instrument.Kit.ContainsKey(drum)))
                yield return (name, $"the instrument has no stroke '{drum}'");
        }
    }

    static double MeasureMinutes(Song song)
    {
        // A section counts each time it is arranged: "C|G|F" is 3 bars, arranged twice 6. Unknown
        // sections and those without chords count 0.
        var bars = Numbers.Words(song.Arrange).Sum(name => song.Sections.GetValueOrDefault(name)?.GetValueOrDefault("chords")?.Split('|').Length ?? 0);
        // Steps over Beat gives the beats of a bar, and the tempo turns them into minutes: 16
        // steps, 4 to the beat, at tempo 120 take 1/30 minute, so 150 bars reach the limit.
        return Enumerable.Range(0, bars).Sum(bar => (double)song.Steps / song.Beat / song.Tempo.At(bar));
    }

    /// <summary>
    /// The constructor does the parsing. The exceptions listed below become the message; others go
    /// up to the caller.
    /// </summary>
    static Score? ReadScore(Song song, out string failure)
    {
        failure = "";
        try
        {
            return new(song);
        }
        catch (Exception error) when (error is FormatException or KeyNotFoundException or IndexOutOfRangeException or ArgumentException)
        {
            failure = error.Message;
            return null;
        }
    }
}
