using Engine.Sound;
using Engine.Sound.Synthesis;

namespace Engine.Tests.Sound;

public sealed class SynthesisTests
{
    static readonly SoundSources Sources = new(ContentFolder.Root);
    static readonly Dictionary<string, Body> Bodies = Sources.Style.Materials.ToDictionary(m => m.Key, m => new Body(m.Value));

    static Rendering Make(string name) => new EffectMaker(Sources.Style, Bodies).Make(name, Sources.Effects[name].Recipe, 1);

    /// <summary>How sharp the corner is where a loop closes, against those of the 20 ms around it: a click scores above 5.</summary>
    static double Seam(float[] x)
    {
        float At(int i) => x[(i + x.Length) % x.Length];
        double Corner(int i) => Math.Abs(At(i - 1) - 2 * At(i) + At(i + 1));
        var around = Math.Sqrt(Enumerable.Range(-480, 960).Average(i => Corner(i) * Corner(i)));
        return Math.Max(Corner(-1), Corner(0)) / around;
    }

    [Theory]
    [InlineData("tap")]
    [InlineData("explosion")]
    [InlineData("bark")]
    [InlineData("stone-impact")]
    public void AnEffectIsAsLoudAsItsClassAndEndsClean(string name)
    {
        var sound = Make(name);
        var recipe = Sources.Effects[name].Recipe;
        Assert.Equal(Sources.Style.Classes[recipe.Class].Lufs + recipe.Level, Loudness.Momentary(sound.Channels), 0.2);
        Assert.True(Loudness.TruePeak(sound.Channels) < -1);
        Assert.Equal(0, sound.Channels[0][0]);
        Assert.Equal(0, sound.Channels[0][^1]);
        Assert.True(Math.Abs(sound.Channels[0].Average()) < 0.0001);
    }

    [Theory]
    [InlineData("burning")]
    [InlineData("charge")]
    [InlineData("sea")]
    public void ALoopClosesWithoutAClick(string name)
    {
        var sound = Make(name);
        Assert.True(sound.Loop);
        Assert.All(sound.Channels, x => Assert.True(Seam(x) < 4, $"seam {Seam(x)}"));
    }

    [Fact]
    public void TheSameRecipeSoundsTheSame() => Assert.Equal(Make("coin").Channels[0], Make("coin").Channels[0]);

    [Theory]
    [InlineData("\"peek 300 q1\"", "peek")]
    [InlineData("\"low\"", "low")]
    [InlineData("\"vowel 0:o 0.2:y\"", "y")]
    public void AMistakeInAChainIsNamed(string filter, string expected) =>
        Assert.Contains(expected, Assert.ThrowsAny<Exception>(() => System.Text.Json.JsonSerializer.Deserialize<Filter>(filter)).Message);
}
