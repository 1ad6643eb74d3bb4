/*
 * Mixes the game's sounds into sample buffers and measures them, with no loudspeaker involved. One
 * test plays each clip alone in a fresh mixer; the others fire names at a complete audio service,
 * which for the fight also becomes the current one, so that the battle sounds through it. Buffers
 * hold two interleaved channels, hence the factor of two in their lengths and indices.
 */
using Engine;
using Engine.Sound;
using Engine.Sound.Synthesis;
using static Game.Runtime.Features.FeedbackFeature.FeedbackNames;

namespace Game.Tests.Features.Feedback;

/// <summary>The game's real sounds, as the samples that the loudspeaker would get.</summary>
[Trait("Category", "Slow")]
public sealed class RenderedSoundTests
{
    readonly SoundSources sources = new(ContentFolder.Root);
    readonly AudioService audio;

    public RenderedSoundTests()
    {
        audio = new(sources);
        audio.Wait();
    }

    [Fact]
    public void Every_sound_leaves_silence_and_returns_to_it_without_a_step()
    {
        const float largestStep = .002f;
        var library = new SoundLibrary(sources);
        foreach (var cue in sources.Effects.Keys.Select(name => library.Find(name)!))
            foreach (var (variant, clip) in library.Wait(cue).Index())
            {
                var mixer = new AudioMixer();
                mixer.Mix(new float[AudioMixer.Rate]);
                // A cue with just this one clip, so that each variant is measured by itself. A
                // looping clip would not end on its own and is limited to one second.
                mixer.Play(new Play(new(cue.Name, cue.Class) { Clips = [clip] }, Longest: clip.Loop ? 1 : 0));
                var samples = new float[2 * Signal.Samples(clip.Loop ? 2 : clip.Seconds + .1)];
                mixer.Mix(samples);

                // Index of the left sample at which silence is due. A loop is read at 1.5 seconds,
                // half a second after its limit; a clip of 1000 samples is read at 2 * 999 = 1998,
                // its last one.
                var end = 2 * (clip.Loop ? Signal.Samples(1.5) : clip.Length - 1);
                var (first, last) = (Math.Abs(samples[0]), Math.Abs(samples[end]));
                Assert.True(first < largestStep && last < largestStep && mixer.Voices == 0, $"{cue.Name} {variant} begins at {first} and ends at {last}");
            }
    }

    [Theory]
    [InlineData(IslandWaveStart)]
    [InlineData(HouseCurseHit)]
    [InlineData(ShrineCursed)]
    [InlineData(SquadLost)]
    public void A_warning_stands_out_of_a_large_fight_and_nothing_clips(string warning)
    {
        const double leastLead = 4;
        const float whereTheMixerBends = .85f;
        // Loud sounds may meet by chance, and then a sample or two bend. Nobody hears that.
        const int mostBent = 20;
        using var battle = new Scenario();
        AudioService.Current = audio;
        battle.Start();
        foreach (var (kind, x, z) in ((string, int, int)[])[("swords", 2, 2), ("spears", 4, 2), ("bows", 2, 4), ("mages", 4, 4)])
            battle.Squad(kind, battle.Tile(x, z));
        foreach (var x in (int[])[2, 4]) battle.Spawn("sword*12+bow*4+golem", battle.Tile(x, 1));
        // A thousandfold health keeps the units standing, so the fight stays large through all
        // twelve recorded seconds.
        foreach (var unit in battle.All(GameMatcher.UnitHealth)) unit.ReplaceUnitHealth(unit.unitHealth.value * 1000);
        // These six seconds are thrown away: the sides have to meet before the loudness of the
        // fight can serve as a measure.
        Record(6);

        var fight = Record(4);
        audio.Fire(warning);
        var warned = Record(2);

        var lead = Loudness.Momentary(warned) - Loudness.Integrated(fight);
        Assert.True(lead > leastLead, $"only {lead:0.0} dB above the fight");
        Assert.InRange(fight.Concat(warned).Sum(static channel => channel.Count(static sample => Math.Abs(sample) > whereTheMixerBends)), 0, mostBent);

        // Advances the battle by one frame and mixes a sixtieth of a second for it, so sounds fall
        // where they would in play. At a rate of 48000 a slice has 1600 floats. A rate not
        // divisible by 30 could push the last slice past the end of the array.
        float[][] Record(int seconds)
        {
            var samples = new float[2 * AudioMixer.Rate * seconds];
            const int frame = 2 * AudioMixer.Rate / 60;
            for (var at = 0; at < samples.Length; at += frame)
            {
                battle.Frames();
                audio.Mixer.Mix(samples.AsSpan(at, frame));
            }
            // Splits the interleaved samples: even indices go to the first channel, odd ones to
            // the second.
            return [.. Enumerable.Range(0, 2).Select(channel => samples.Where((_, i) => i % 2 == channel).ToArray())];
        }
    }

    [Fact]
    public void The_defeat_is_heard_to_its_end_although_the_monastery_falls_with_it()
    {
        foreach (var name in (string[])[Defeat, ShrineCursed, MonasteryCursed, SquadLost]) audio.Fire(name);
        audio.Mixer.Mix(new float[2 * AudioMixer.Rate]);

        // One second has been mixed, and each of the four sounds still has its voice: none has
        // pushed out another.
        Assert.Equal(4, audio.Mixer.Voices);
    }
}
