/*
 * Drives an AudioMixer without a device by asking it for blocks of stereo samples and measuring
 * them. Sound time advances only with the samples requested, so a call to Mix is a wait as well as
 * a recording, and its place between Play, Stop and the settings is part of the test. Tones of
 * different frequencies stand in for sounds, which lets Level with a frequency pick each one out
 * of the sum. Waits whose result is dropped give fades and filters time to settle before the next
 * measurement.
 */
using System.Numerics;
using Engine.Sound;
using Engine.Sound.Synthesis;

namespace Engine.Tests.Sound;

public sealed class MixerTests
{
    readonly AudioMixer mixer = new();

    static SoundClass Class(int voices = 4, double gap = 0, double duck = 0, string name = "test") =>
        new() { Name = name, Voices = voices, Gap = gap, Duck = duck };

    /// <summary>
    /// The same wave goes into each channel. A looped tone closes smoothly only if hertz times
    /// seconds is whole, as with 500 Hz over 1 s; otherwise the wave jumps at the seam.
    /// </summary>
    static Clip Tone(double hertz, double seconds, int channels = 1, bool loop = false)
    {
        var x = new float[Signal.Samples(seconds)];
        for (var i = 0; i < x.Length; i++) x[i] = (float)(0.25 * Math.Sin(2 * Math.PI * hertz * i / Signal.Rate));
        return Clip.From(new Rendering([.. Enumerable.Repeat(x, channels)], loop));
    }

    static Cue Cue(SoundClass kind, params Clip[] clips) => new("cue", kind) { Clips = clips };

    /// <summary>
    /// The name picks the class: "sea" goes to "bed", any other name to "music". The volume test
    /// depends on this split.
    /// </summary>
    static Cue Loop(string name, double hertz, double seconds = 1) =>
        new(name, Class(name: name == "sea" ? "bed" : "music")) { Clips = [Tone(hertz, seconds, channels: 2, loop: true)] };

    /// <summary>
    /// Samples are interleaved, so a block holds two floats per frame, with the left channel at
    /// even indexes.
    /// </summary>
    float[] Mix(double seconds)
    {
        var block = new float[2 * Signal.Samples(seconds)];
        mixer.Mix(block);
        return block;
    }

    /// <summary>
    /// Root mean square over both channels, so a sound heard on one side only reads lower here than
    /// in that channel alone.
    /// </summary>
    static double Level(float[] x) => Signal.Decibels(Math.Sqrt(Signal.Energy(x) / x.Length));

    /// <summary>How strong one tone is in the left channel.</summary>
    static double Level(float[] x, double hertz)
    {
        double re = 0, im = 0;
        for (var i = 0; i < x.Length / 2; i++)
        {
            re += x[2 * i] * Math.Cos(2 * Math.PI * hertz * i / Signal.Rate);
            im += x[2 * i] * Math.Sin(2 * Math.PI * hertz * i / Signal.Rate);
        }
        // Correlating N frames with a tone of amplitude A sums to A * N / 2. As N is half of
        // x.Length, the factor 4 / x.Length gives back A. An amplitude of 0.25 reads about -12 dB,
        // which is why the tests take -20 as clearly audible.
        return Signal.Decibels(Math.Sqrt(re * re + im * im) * 4 / x.Length);
    }

    [Fact]
    public void The_oldest_of_a_crowd_gives_way()
    {
        var kind = Class(voices: 2);
        foreach (var hertz in new[] { 500, 1000, 2000 })
        {
            mixer.Play(new Play(Cue(kind, Tone(hertz, 2))));
            // Lets time pass between the plays, so the three voices differ in age and 500 Hz is
            // the oldest.
            Mix(0.01);
        }
        Mix(0.05);

        Assert.Equal(2, mixer.Voices);
        var heard = Mix(0.5);
        Assert.True(Level(heard, 500) < -80);
        // Equal levels show that the two survivors were left alone when the third voice came in.
        Assert.Equal(Level(heard, 2000), Level(heard, 1000), 0.1);
    }

    /// <summary>An exception here, on the device's own thread, ends the game.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(4, 0)]
    public void What_is_authored_to_have_no_voice_or_no_variant_is_silent(int voices, int variants)
    {
        // With zero variants the cue holds an empty array, so choosing a clip must cope with
        // having nothing to choose from.
        mixer.Play(new Play(Cue(Class(voices), [.. Enumerable.Repeat(Tone(500, 1), variants)])));
        Mix(0.01);

        Assert.Equal(0, mixer.Voices);
    }

    [Fact]
    public void The_same_sound_waits_its_time()
    {
        var cue = Cue(Class(gap: 0.1), Tone(500, 1));
        // Plays fall at 0, 15, 30 ms and so on up to 135 ms. With a gap of 100 ms the first is
        // accepted, then the one at 105 ms; those at 120 and 135 ms come too soon after it. The
        // class allows four voices, so the count of two is due to the gap.
        for (var i = 0; i < 10; i++)
        {
            mixer.Play(new Play(cue));
            Mix(0.015);
        }
        Assert.Equal(2, mixer.Voices);
    }

    [Fact]
    public void No_variant_sounds_twice_running()
    {
        // Each tone lasts 0.05 s and each recording 0.06 s, so one variant is over before the next
        // starts and the loudest frequency tells which was chosen.
        var cue = Cue(Class(), Tone(500, 0.05), Tone(1000, 0.05), Tone(2000, 0.05));
        var order = Enumerable.Range(0, 40).Select(_ =>
        {
            mixer.Play(new Play(cue));
            var heard = Mix(0.06);
            return new[] { 500, 1000, 2000 }.MaxBy(hertz => Level(heard, hertz));
        }).ToArray();

        Assert.Equal(3, order.Distinct().Count());
        Assert.DoesNotContain(order.Zip(order.Skip(1)), pair => pair.First == pair.Second);
    }

    [Theory]
    [InlineData(24, -3)]
    [InlineData(42, -6)]
    public void Distance_softens_and_dulls(float distance, double expected)
    {
        // Records the tone for its full 0.2 s, so it has ended before the next call and cannot add
        // to that measurement.
        double At(float away, double hertz)
        {
            mixer.Play(new Play(Cue(Class(), Tone(hertz, 0.2)), new Vector3(5, 0, away)));
            return Level(Mix(0.2));
        }
        // The sources share the listener's X and differ from it only along Z, so distance is the
        // one thing that changes between measurements.
        mixer.Listen(new Vector3(5, 0, 0), Vector3.UnitX);

        var low = At(distance, 200) - At(0, 200);
        Assert.Equal(expected, low, 0.2);
        // The highs must lose at least 2 dB more than the lows: where 200 Hz drops by 6 dB, 8000
        // Hz has to drop by more than 8.
        Assert.True(At(distance, 8000) - At(0, 8000) < low - 2);
    }

    [Fact]
    public void Sounds_come_from_their_side()
    {
        mixer.Play(new Play(Cue(Class(), Tone(500, 1)), new Vector3(-15, 0, 0)));
        var heard = Mix(0.5);
        // Compares the peaks of the even (left) and odd (right) samples; a ratio of 1.5 is about
        // 3.5 dB.
        Assert.True(heard.Where((_, i) => i % 2 == 0).Max() > 1.5 * heard.Where((_, i) => i % 2 == 1).Max());
    }

    [Fact]
    public void The_low_pass_takes_away_the_highs_and_gives_them_back()
    {
        mixer.Play(new Playlist([new(Loop("high", 4000))], null), 0);
        Mix(0.1);
        var open = Level(Mix(0.5), 4000);

        mixer["Lowpass"] = 400;
        Mix(0.1);
        // 4000 Hz lies one decade above the cutoff of 400 Hz, and a second-order low pass falls by
        // 40 dB per decade.
        Assert.Equal(-40, Level(Mix(0.5), 4000) - open, 1.5);
        Assert.Equal(400, mixer["Lowpass"]);

        mixer["Lowpass"] = 22000;
        Mix(0.1);
        Assert.Equal(open, Level(Mix(0.5), 4000), 0.1);
        // Setting names are case-sensitive, and reading an unknown one throws.
        Assert.Throws<ArgumentException>(() => mixer["lowpass"]);
    }

    [Fact]
    public void Warnings_stay_clear_in_slow_motion_and_the_newest_stands_in_front()
    {
        var kind = new SoundClass { Name = "warning", Hush = 9, Near = true };
        mixer["Lowpass"] = 400;
        mixer.Play(new Play(Cue(kind, Tone(2000, 3))));
        mixer.Play(new Play(Cue(Class(), Tone(3000, 3))));
        Mix(0.2);
        var heard = Mix(0.2);
        var alone = Level(heard, 2000);
        // A second-order low pass at 400 Hz takes about 35 dB from 3000 Hz (40 * log10(7.5)). The
        // margin of 30 therefore holds only if the Near class bypasses the filter.
        Assert.True(alone > Level(heard, 3000) + 30);

        mixer.Play(new Play(Cue(kind, Tone(1000, 0.5))));
        Mix(0.1);
        heard = Mix(0.2);
        Assert.Equal(alone, Level(heard, 1000), 0.1);
        // The newer warning pushes the older one down by the Hush of their class, 9 dB, and plays
        // at the level the first had when alone.
        Assert.Equal(alone - 9, Level(heard, 2000), 0.1);
    }

    [Fact]
    public void A_fanfare_is_over_before_the_next_song_or_warning_begins()
    {
        mixer.Play(new Playlist([new(Loop("song", 500))], null), 0);
        mixer.Play(new Play(Cue(new() { Name = "fanfare", Solo = true }, Tone(1000, 2))));
        Mix(0.5);
        mixer.Play(new Play(Cue(new() { Name = "warning", Hush = 9, Near = true }, Tone(2000, 3))));
        // Covers 0.5 s to 1.9 s, all within the 2 s of the fanfare, so song and warning must both
        // be silent. The song is measured again from 2.1 s, when the solo is over.
        var heard = Mix(1.4);
        Assert.True(Level(heard, 500) < -60 && Level(heard, 2000) < -60);
        Mix(0.2);
        Assert.True(Level(Mix(0.2), 500) > -20);
    }

    [Fact]
    public void No_song_waits_for_a_fanfare_that_is_switched_off()
    {
        // The volume is zero before the fanfare is played. If the inaudible solo still held the
        // music back, the song would be missing for 2 s and the measurement at 0.2 s would fail.
        mixer.EffectsVolume = 0;
        mixer.Play(new Play(Cue(new() { Name = "fanfare", Solo = true }, Tone(1000, 2))));
        mixer.Play(new Playlist([new(Loop("song", 500))], null), 0);
        Mix(0.2);
        Assert.True(Level(Mix(0.2), 500) > -20);
    }

    [Fact]
    public void Nothing_clicks_while_levels_and_filter_move()
    {
        mixer.Play(new Playlist([new(Loop("low", 100))], null), 0);
        Mix(0.1);
        var heard = new List<float>();
        for (var frame = 0; frame < 60; frame++)
        {
            // The filter flips every 10 frames and the volume every 15, so the changes come singly
            // and, at frame 30, both at once.
            mixer["Lowpass"] = frame % 20 < 10 ? 400 : 22000;
            mixer.MusicVolume = frame % 30 < 15 ? 1 : 0;
            heard.AddRange(Mix(1 / 60.0).Where((_, i) => i % 2 == 0));
        }
        AssertNoClick(heard);
    }

    /// <summary>A loop may begin anywhere in its wave; this one begins on a crest.</summary>
    static Clip Crest(int channels = 1)
    {
        // A cosine starts at its peak of 0.25, so setting in without a fade would be a jump from
        // silence. One second holds 100 whole waves, which keeps the loop's own seam smooth.
        float[] wave = [.. Enumerable.Range(0, Signal.Rate).Select(static i => (float)(0.25 * Math.Cos(2 * Math.PI * 100 * i / Signal.Rate)))];
        return Clip.From(new Rendering([.. Enumerable.Repeat(wave, channels)], true));
    }

    [Fact]
    public void A_song_sets_in_without_a_click()
    {
        Mix(0.1);
        mixer.Play(new Playlist([new(Cue(Class(name: "music"), Crest(channels: 2)))], null), 1.5f);
        AssertNoClick([.. Mix(0.1).Where(static (_, i) => i % 2 == 0)]);
    }

    [Fact]
    public void A_hum_starts_waits_under_a_pause_and_stops_without_a_click()
    {
        var hum = Cue(new() { Name = "hum", Pauses = true }, Crest());
        var heard = new List<float>();
        // Records silence first, so that the edge where the hum starts lies inside the samples
        // checked for clicks.
        Hear(0.3);
        // The pause lasts 3.3 s, longer than the 2 s allowed by Longest. The hum is still heard
        // afterwards only if its time stands still while paused; by the end it has used about 1 s.
        mixer.Play(new Play(hum, Longest: 2));
        Assert.True(Hear(0.3) > -20);

        mixer.IsPaused = true;
        Hear(0.3);
        Assert.True(Hear(3) < -90);
        mixer.IsPaused = false;
        Hear(0.3);
        Assert.True(Hear(0.3) > -20, "the pause has used up its time");

        // "hum" is the name of the class here; the cue itself is called "cue".
        mixer.Stop("hum");
        Hear(0.3);
        Assert.Equal(0, mixer.Voices);
        AssertNoClick(heard);

        // Adds the left channel to the common recording and returns the level of this stretch, so
        // the click check at the end covers all stretches in one unbroken wave.
        double Hear(double seconds)
        {
            var block = Mix(seconds);
            heard.AddRange(block.Where(static (_, i) => i % 2 == 0));
            return Level(block);
        }
    }

    /// <summary>A click is a corner in the wave, far sharper than any in a tone of 100 Hz.</summary>
    static void AssertNoClick(List<float> heard)
    {
        // The second difference of neighbouring samples is tiny for a slow tone: about 0.25 * (2π
        // * 100 / Rate)², or 0.00004 at 48,000 samples per second, while a sudden step of 0.01
        // gives 0.01. The range leaves out both ends, where a neighbour is missing, so the list
        // needs at least three samples.
        var corner = Enumerable.Range(1, heard.Count - 2).Max(i => Math.Abs(heard[i - 1] - 2 * heard[i] + heard[i + 1]));
        Assert.True(corner < 0.001, $"corner of {corner}");
    }

    [Fact]
    public void Music_and_effects_have_their_own_volume()
    {
        mixer.Play(new Playlist([new(Loop("song", 500))], Loop("sea", 1000)), 0);
        mixer.Play(new Play(Cue(Class(), Tone(2000, 5))));
        Mix(0.2);

        mixer.MusicVolume = 0;
        Mix(0.2);
        var heard = Mix(0.5);
        // The sea is handed over with the playlist, yet it follows the effects volume and not the
        // music volume.
        Assert.True(Level(heard, 500) < -80 && Level(heard, 1000) > -20 && Level(heard, 2000) > -20);

        (mixer.MusicVolume, mixer.EffectsVolume) = (1, 0);
        Mix(0.2);
        heard = Mix(0.5);
        Assert.True(Level(heard, 500) > -20 && Level(heard, 1000) < -80 && Level(heard, 2000) < -80);
    }

    [Fact]
    public void Music_steps_back_for_a_signal_and_returns()
    {
        mixer.Play(new Playlist([new(Loop("song", 500))], null), 0);
        Mix(0.2);
        var before = Level(Mix(0.2), 500);
        mixer.Play(new Play(Cue(Class(duck: 6), Tone(2000, 1.5))));
        Mix(0.1);
        Assert.Equal(before - 6, Level(Mix(0.5), 500), 0.1);
        // The signal ends at 1.5 s and this wait runs from 0.6 s to 2.0 s, which leaves the music
        // half a second to come back up.
        Mix(1.4);
        Assert.Equal(before, Level(Mix(0.2), 500), 0.1);
    }

    [Fact]
    public void Heat_brings_the_fierce_music_and_wears_off()
    {
        mixer.Play(new Playlist([new(Loop("calm", 500), Loop("fierce", 1000))], null), 0);
        Mix(1);
        Assert.True(Level(Mix(0.5), 1000) < -80);
        mixer.Heat(1);
        // Gives the fierce layer time to rise. It is measured straight afterwards, because heat
        // fades by itself and is gone after the 20 s below.
        Mix(2.5);
        var heard = Mix(0.1);
        Assert.True(Level(heard, 1000) > Level(heard, 500));
        Mix(20);
        Assert.True(Level(Mix(0.5), 1000) < -80);
    }

    [Fact]
    public void A_song_enters_on_its_first_note_when_the_one_before_has_made_room()
    {
        mixer.Play(new Playlist([new(Loop("first", 500))], null), 0);
        Mix(0.5);
        var full = Level(Mix(0.1), 500);
        mixer.Play(new Playlist([new(Loop("second", 1000))], null), 1);
        // Counting from the change of song, the second is silent until 0.7 s and at full level
        // from 0.8 s, so it starts at once instead of fading in. The first must be gone by 1.1 s.
        Assert.True(Level(Mix(0.7), 1000) < -80);
        Mix(0.1);
        Assert.Equal(full, Level(Mix(0.1), 1000), 0.5);
        Mix(0.2);
        Assert.True(Level(Mix(0.5), 500) < -80);
        mixer.Play(null, 0.1f);
        Mix(0.2);
        Assert.True(Level(Mix(0.5)) < -80);
    }

    [Fact]
    public void Packed_music_sounds_like_unpacked()
    {
        // Uses a fresh mixer for each clip, so both renderings start from the same state and can
        // be compared sample by sample.
        float[] Heard(Clip clip)
        {
            var mixer = new AudioMixer();
            mixer.Play(new Playlist([new(new Cue("song", Class()) { Clips = [clip] })], null), 0);
            var heard = new float[2 * Signal.Samples(1.3)];
            mixer.Mix(heard);
            return heard;
        }
        // 440.3 Hz over 0.61 s is about 268.6 waves, so the loop has a jump at its seam, and 1.3 s
        // of playing crosses it twice. Unpacking that slips by one sample there would show.
        var clip = Tone(440.3, 0.61, channels: 2, loop: true);
        var packed = ClipFile.Read(new MemoryStream(ClipFile.Write([[clip]])))[0][0];
        Assert.NotNull(packed.Packed);
        Assert.Equal(Heard(clip), Heard(packed));
    }

    [Fact]
    public void Songs_take_turns_within_a_visit_and_between_visits()
    {
        var list = new Playlist([new(Loop("first", 500, 6)), new(Loop("second", 1000, 6))], null);
        mixer.Play(list, 0);
        Mix(1);
        var heard = Mix(0.5);
        Assert.True(Level(heard, 500) > -20 && Level(heard, 1000) < -80);
        Mix(11);
        // By now 12.5 s have passed, time for two rounds of a 6 s song, and the second must have
        // taken over.
        heard = Mix(0.1);
        Assert.True(Level(heard, 500) < -60 && Level(heard, 1000) > -20);

        mixer.Play(null, 0);
        Mix(0.5);
        // The visit before ended on the second song, so in a list of two the turn comes back to
        // the first.
        mixer.Play(list, 0);
        Mix(0.1);
        Assert.True(Level(Mix(0.5), 500) > -20);
    }

    [Fact]
    public void What_adds_up_climbs_until_there_is_a_pause()
    {
        // The streak goes from 0 to 12 semitones, so the first play sounds at 500 Hz and the
        // second an octave up at 1000 Hz. The third stays at the top, and after its pause of 2 s
        // the fourth is back at 500 Hz.
        var cue = new Cue("coin", Class(), streak: new Numbers(0, 12)) { Clips = [Tone(500, 0.2)] };
        double Heard(double pause)
        {
            mixer.Play(new Play(cue));
            var heard = Mix(0.1);
            Mix(pause);
            return Level(heard, 1000) - Level(heard, 500);
        }
        Assert.True(Heard(0.2) < -20);
        Assert.True(Heard(0.2) > 20);
        Assert.True(Heard(2) > 20);
        Assert.True(Heard(0.2) < -20);
    }

    [Fact]
    public void One_source_is_stopped_without_the_others()
    {
        var hum = Cue(Class(), Tone(500, 1, loop: true));
        mixer.Play(new Play(hum, Source: 1));
        mixer.Play(new Play(hum, Source: 2));
        // Stop takes a cue name, here limited to one source, or a class name: "test" below ends
        // what is left.
        mixer.Stop("cue", source: 2);
        Mix(0.5);
        Assert.Equal(1, mixer.Voices);
        mixer.Stop("test");
        Mix(0.5);
        Assert.Equal(0, mixer.Voices);
    }

    [Fact]
    public void A_sound_that_is_still_being_made_comes_a_little_late_or_not_at_all()
    {
        // Both cues are played before they have clips. One gets them after 0.1 s and still sounds;
        // the other after 0.4 s, when its play has been given up.
        Cue soon = new("soon", Class()), never = new("never", Class());
        mixer.Play(new Play(soon));
        mixer.Play(new Play(never));
        Mix(0.1);
        soon.Clips = [Tone(500, 1)];
        Mix(0.3);
        never.Clips = [Tone(500, 1)];
        Mix(0.1);
        Assert.Equal(1, mixer.Voices);
    }

    [Fact]
    public void A_battle_mixes_without_allocating()
    {
        var cues = Enumerable.Range(0, 8).Select(i => Cue(Class(), Tone(300 + 100 * i, 0.3), Tone(350 + 100 * i, 0.3))).ToArray();
        mixer.Play(new Playlist([new(Loop("calm", 500), Loop("fierce", 1000))], Loop("sea", 700)), 0);
        var block = new float[2048];
        void Fight(int blocks)
        {
            for (var i = 0; i < blocks; i++)
            {
                mixer.Play(new Play(cues[i % cues.Length], new Vector3(i % 9, 0, 0)));
                mixer["Lowpass"] = 400 + i;
                mixer.Mix(block);
            }
        }
        // A first round lets one-time allocations happen, such as those of compiling the methods,
        // so that the measured round shows only what each block costs.
        Fight(200);
        Assert.Equal(0, Garbage.Of(() => Fight(200)));
    }
}
