/*
 * Renders effects from the recipes in the content folder and measures the samples for loudness,
 * clean ends and smooth loops. It also checks that packing clips loses nothing and that errors in
 * a filter chain are reported by name. The material bodies are built once and shared by all
 * renderings.
 */
using Engine.Sound;
using Engine.Sound.Synthesis;

namespace Engine.Tests.Sound;

public sealed class SynthesisTests
{
    static readonly SoundSources Sources = new(ContentFolder.Root);
    static readonly Dictionary<string, Body> Bodies = Sources.Style.Materials.ToDictionary(m => m.Key, m => new Body(m.Value));

    static Rendering Make(string name) => new EffectMaker(Sources.Style, Bodies).Make(name, Sources.Effects[name].Recipe, 1);

    [Theory]
    [InlineData("tap")]
    [InlineData("explosion")]
    [InlineData("bark")]
    [InlineData("stone-impact")]
    public void An_effect_is_as_loud_as_its_class_and_ends_clean(string name)
    {
        var sound = Make(name);
        var recipe = Sources.Effects[name].Recipe;
        // The recipe's level is an offset to the loudness of its class: a class at -20 with a
        // level of -3 must measure -23.
        Assert.Equal(Sources.Style.Classes[recipe.Class].Lufs + recipe.Level, Loudness.Momentary(sound.Channels), 0.2);
        Assert.True(Loudness.TruePeak(sound.Channels) < -1);
        Assert.Equal(0, sound.Channels[0][0]);
        Assert.Equal(0, sound.Channels[0][^1]);
        // A mean near zero shows that the wave is not shifted to one side.
        Assert.True(Math.Abs(sound.Channels[0].Average()) < 0.0001);
    }

    [Theory]
    [InlineData("drifting")]
    [InlineData("charge")]
    [InlineData("sea")]
    public void A_loop_closes_without_a_click(string name)
    {
        var sound = Make(name);
        Assert.True(sound.Loop);
        Assert.All(sound.Channels, x => Assert.True(Loudness.Seam(x) < 4, $"seam {Loudness.Seam(x)}"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Packed_samples_come_back_unchanged(int channels)
    {
        // Soft tone, silence, and jumps from one end to the other.
        var chance = new Chance(3);
        var samples = new short[channels * 10_001];
        // The index counts samples, not frames, so with two channels the random jumps fill more
        // than half of the array. The pair set afterwards are neighbours in one channel, and their
        // difference of 65,535 does not fit into a short.
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(i < 9000 ? 900 * Math.Sin(i * 0.01) : i < 9500 ? 0 : chance.Below(2) == 0 ? short.MinValue : short.MaxValue);
        (samples[5000], samples[5000 + channels]) = (short.MaxValue, short.MinValue);
        // The reversed copy starts with the jumps, and as second entry it also shows that reading
        // resumes at the right place.
        short[] other = [.. samples.Reverse()];
        var clips = ClipFile.Read(new MemoryStream(ClipFile.Write([[new Clip(samples, channels, loop: true)], [new Clip(other, channels, loop: true)]])));
        Assert.Equal([samples, other], clips.Select(static variants => Assert.Single(variants).Samples));
    }

    [Fact]
    public void The_same_recipe_sounds_the_same() => Assert.Equal(Make("coin").Channels[0], Make("coin").Channels[0]);

    /// <summary>
    /// The type of exception is left open; what counts is that the message quotes the faulty word.
    /// </summary>
    [Theory]
    [InlineData("\"peek 300 q1\"", "peek")]
    [InlineData("\"low\"", "low")]
    [InlineData("\"vowel 0:o 0.2:y\"", "y")]
    public void A_mistake_in_a_chain_is_named(string filter, string expected) =>
        Assert.Contains(expected, Assert.ThrowsAny<Exception>(() => System.Text.Json.JsonSerializer.Deserialize<Filter>(filter)).Message);
}
