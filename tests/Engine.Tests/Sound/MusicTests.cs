/*
 * Follows music from its written form to sound: Score turns the text of a song into timed events
 * for each part, and SongMaker renders the song to samples. Most checks use a tiny song built by
 * Song, where only the flute line varies; the mode check instead reads each song of the content
 * folder.
 */
using Engine.Sound;
using Engine.Sound.Synthesis;

namespace Engine.Tests.Sound;

public sealed class MusicTests
{
    static readonly SoundSources Sources = new(ContentFolder.Root);

    static Song Song(string flute) => new()
    {
        Title = "Test",
        Arrange = "A",
        Steps = 4,
        Beat = 2,
        Band = { ["flute"] = new Part { Plays = "flute" } },
        Patterns = { ["up"] = "0 . . ." },
        Sections = { ["A"] = new() { ["chords"] = "C | G", ["flute"] = flute } },
    };

    /// <summary>
    /// Expected events read start+length:pitches, counted in steps, with C4 as 60. A dash holds a
    /// note, a dot rests, "_" divides a step, "+" stacks notes and "%" repeats the bar before. A
    /// bare 0 follows the chord: 60 under C, but 55 under G, at the bottom of the range.
    /// </summary>
    [Theory]
    [InlineData("C4 - . D4 | E4 - - -", "0+2:60 3+1:62 4+4:64")]
    [InlineData("C4_D4 . C4+E4 . | %", "0+0.5:60 0.5+0.5:62 2+1:60/64 4+0.5:60 4.5+0.5:62 6+1:60/64")]
    [InlineData("0 . . B | up", "0+1:60 3+1:B 4+1:55")]
    public void The_notation_is_read(string flute, string expected)
    {
        var song = Song(flute);
        song.Band["flute"].Range = "G3 A4";
        var events = new Score(song).Parts["flute"];
        var read = events.Select(e => FormattableString.Invariant($"{e.Start}+{e.Length}:{string.Join('/', e.Pitches)}{e.Drum}"));
        Assert.Equal(expected, string.Join(' ', read));
    }

    [Fact]
    public void A_bar_of_the_wrong_length_is_named() =>
        Assert.Contains("bar 2", Assert.Throws<FormatException>(() => new Score(Song("C4 . . . | C4 . ."))).Message);

    [Fact]
    public void Every_song_keeps_to_its_mode()
    {
        var modes = new Dictionary<string, int[]>
        {
            ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
            ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
            ["ionian"] = [0, 2, 4, 5, 7, 9, 11],
            ["aeolian"] = [0, 2, 3, 5, 7, 8, 10],
        };
        foreach (var (name, (song, _)) in Sources.Songs)
        {
            var key = song.Key.Split(' ');
            Assert.True(key.Length == 2 && modes.ContainsKey(key[1]), $"{name} needs a key such as \"D dorian\"");
            // For "D dorian" D is 2, and adding the steps modulo 12 gives 2, 4, 5, 7, 9, 11 and 0,
            // which is compared with each pitch modulo 12.
            var scale = modes[key[1]].Select(step => (Pitch.Class(key[0]).Step + step) % 12).ToHashSet();
            foreach (var (part, events) in new Score(song).Parts)
                Assert.All(events.SelectMany(e => e.Pitches), pitch => Assert.True(scale.Contains(pitch % 12), $"{name}, {part}: {pitch}"));
        }
    }

    [Fact]
    public void A_song_loops_without_a_gap()
    {
        var song = Song("C4 - D4 - | E4 - - -");
        (song.Loop, song.Tempo) = (true, 120);
        var bodies = Sources.Style.Materials.ToDictionary(m => m.Key, m => new Body(m.Value));
        var sound = new SongMaker(Sources.Style, bodies, Sources.Band).Make("test", song, new())["test"];
        // Two bars of 4 steps at 2 steps a beat make 4 beats, which last 2 s at tempo 120. A
        // ringing tail must not lengthen the loop.
        Assert.Equal(2, sound.Seconds, 0.001);
        Assert.Equal(Sources.Style.Classes["music"].Lufs, Loudness.Integrated(sound.Channels), 0.3);
        // The room still answers the last note when the first begins.
        Assert.True(Signal.Loudest(sound.Channels[0].AsSpan(0, 480)) > 0.001);
    }
}
