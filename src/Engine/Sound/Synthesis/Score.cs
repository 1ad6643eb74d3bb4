/*
 * Turns a song's text into timed events for each part of the band. The constructor first walks the
 * arranged sections to collect the chord changes and the total length, and only then reads the
 * parts, because numbered voices look up the chord in force at their step. Read lays a part's bars
 * over those of the section's chords, and its local Add turns one word into events or lengthens
 * the last one. Malformed bars, unknown sections and voices out of range throw a FormatException.
 */
namespace Engine.Sound.Synthesis;

/// <summary>One note, chord or drum stroke. Steps count from the start of the song.</summary>
/// <param name="Grace">A short note before it, or 0.</param>
/// <param name="Tongued">Begins anew instead of gliding over from the note before.</param>
public sealed record Event(double Start, double Length, int[] Pitches, string Drum, double Level, int Grace, bool Tongued)
{
    public double End => Start + Length;
}

/// <summary>
/// Reads the notation: bars between |, one word a step. D4 note, - held, . rest, D4+A4 together, D4_E4 two in a step,
/// G4/A4 a grace note, ! louder, , softer, 0 the bass of the chord, 1 2 3 its voices from below, % the bar before.
/// </summary>
public sealed class Score
{
    readonly Song song;
    readonly List<(int Step, Chord Chord)> changes = [];
    readonly string[] sections;

    public Score(Song song)
    {
        this.song = song;
        sections = Numbers.Words(song.Arrange);
        foreach (var section in sections)
            foreach (var bar in Bars(Section(section)["chords"]))
            {
                // Spreads the bar's chords evenly, rounded down to whole steps: four chords in six
                // steps fall on 0, 1, 3 and 4. Steps only ever rise, which the search in Voice
                // needs.
                for (var i = 0; i < bar.Length; i++) changes.Add((Length + i * song.Steps / bar.Length, Chord.Parse(bar[i])));
                Length += song.Steps;
            }
        foreach (var name in song.Band.Keys) Parts[name] = Read(name);
    }

    /// <summary>The whole song in steps.</summary>
    public int Length { get; private set; }

    public Dictionary<string, List<Event>> Parts { get; } = [];

    /// <summary>
    /// Split keeps empty pieces, so a | at either end of a line counts as one more bar.
    /// </summary>
    static string[][] Bars(string line) => [.. line.Split('|').Select(Numbers.Words)];

    Dictionary<string, string> Section(string name) =>
        song.Sections.TryGetValue(name, out var section) ? section : throw new FormatException($"{song.Title}: there is no section '{name}'");

    List<Event> Read(string name)
    {
        var events = new List<Event>();
        var part = song.Band[name];
        var range = Numbers.Words(part.Range).Select(Pitch.Parse).ToArray();
        int[][]? voices = null;
        var start = 0;
        foreach (var section in sections)
        {
            var length = Bars(Section(section)["chords"]).Length;
            if (Section(section).TryGetValue(name, out var line))
            {
                var bars = Bars(line);
                // Going from left to right lets several % in a row all take the same bar. One in
                // the first bar has nothing to copy and stays.
                for (var i = 1; i < bars.Length; i++) if (bars[i] is ["%"]) bars[i] = bars[i - 1];
                for (var i = 0; i < length; i++)
                {
                    // The chords decide how many bars a section has: a shorter line starts over, a
                    // longer one is cut.
                    var bar = bars[i % bars.Length];
                    if (bar is [var word] && song.Patterns.TryGetValue(word, out var pattern)) bar = Numbers.Words(pattern);
                    if (bar.Length != song.Steps)
                        throw new FormatException($"{song.Title}, section {section}, {name}, bar {i + 1}: {bar.Length} steps instead of {song.Steps}");
                    for (var step = 0; step < bar.Length; step++) Add(start + i * song.Steps + step, bar[step]);
                }
            }
            start += length * song.Steps;
        }
        return events;

        void Add(int step, string word)
        {
            if (word == ".") return;
            if (word == "-")
            {
                // Measured from the event's own start to the end of this step, so rests in between
                // are covered too. A second half that began at 4.5 and is held through step 5
                // becomes 1.5 long.
                if (events.Count > 0) events[^1] = events[^1] with { Length = step + 1 - events[^1].Start };
                return;
            }
            var halves = word.Split('_');
            for (var i = 0; i < halves.Length; i++)
            {
                var text = halves[i].Trim('!', ',');
                var level = 3.0 * halves[i].Count(c => c == '!') - 4.0 * halves[i].Count(c => c == ',');
                var grace = 0;
                if (text.Split('/') is [var before, var main]) (grace, text) = (Written(before), main);
                // A single letter is a drum, so a note needs its octave. Digits are voices one by
                // one: 13 sounds voices 1 and 3 together.
                var drum = text.Length == 1 && char.IsLetter(text[0]) ? text : "";
                int[] pitches = drum != "" ? []
                    : char.IsDigit(text[0]) ? [.. text.Select(digit => Voice(step, digit - '0'))]
                    : [.. text.Split('+').Select(Written)];
                events.Add(new Event(step + i / (double)halves.Length, 1.0 / halves.Length, pitches, drum, level, grace, halves[i].Contains('!')));
            }
        }

        int Written(string note) => Pitch.Parse(note) + 12 * part.Octave;

        int Voice(int step, int voice)
        {
            var change = changes.FindLastIndex(c => c.Step <= step);
            // The lowest note at or above the range's lower end that has the chord's bass: from D3
            // (50) a bass of G (7) gives 50 + 5 = 55. The + 12 keeps the remainder from going
            // negative.
            if (voice == 0) return range[0] + (changes[change].Chord.Bass - range[0] % 12 + 12) % 12;
            if (voice > part.Voices) throw new FormatException($"{song.Title}, {name}: there is no voice {voice} among {part.Voices}");
            // Worked out once per part, for all chord changes together, and only if the part asks
            // for a numbered voice. The index of a change is therefore also the index of its
            // voicing.
            voices ??= Voicing.Lead([.. changes.Select(c => c.Chord)], range[0], range[1], part.Voices, song.Loop);
            return voices[change][voice - 1];
        }
    }
}
