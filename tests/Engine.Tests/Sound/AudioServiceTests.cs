/*
 * Checks the sound service against the sources loaded from the content folder: lookup by name,
 * sounds for skeleton events, the haptics switch and the action parser. The sources are static and
 * shared, while xUnit builds a new instance, and so a new service, for each test case.
 */
using Engine.Sound;

namespace Engine.Tests.Sound;

public sealed class AudioServiceTests
{
    static readonly SoundSources Sources = new(ContentFolder.Root);
    readonly AudioService audio = new(Sources);

    [Fact]
    public void Events_are_found_by_their_exact_name()
    {
        Assert.True(audio.Exists("UI Button Click"));
        Assert.False(audio.Exists("UI button click"));
        // Firing an unknown name has to pass without an exception.
        audio.Fire("UI button click");
    }

    /// <summary>Names join a kind of unit and an event of its skeleton, so a renamed event would fall silent.</summary>
    [Fact]
    public void Every_moment_in_the_motion_of_figures_is_heard()
    {
        var motions = Engine.Skeletons.Names.Select(Engine.Skeletons.Get).SelectMany(figure => figure.Animations);
        var moments = motions.SelectMany(motion => motion.Events).Select(key => key.Event.Name);
        // The leading space makes the moment match as whole last words: "step" fits "wolf step"
        // but not "wolf sidestep".
        Assert.All(moments.Distinct(), moment => Assert.Contains(Sources.Events.Keys, name => name.EndsWith($" {moment}", StringComparison.Ordinal)));
    }

    [Fact]
    public void Haptics_obey_their_switch()
    {
        audio.Haptics.Play(HapticPreset.Success);
        audio.Haptics.Enabled = false;
        audio.Haptics.Play(HapticPreset.Failure);
        // A count of 1 with Success still last shows that the muted call changed neither.
        Assert.Equal((HapticPreset.Success, 1), (audio.Haptics.Last, audio.Haptics.Count));
    }

    [Theory]
    [InlineData("play")]
    [InlineData("plya tap")]
    [InlineData("play tap loudly")]
    [InlineData("dim much")]
    public void An_action_that_is_not_understood_is_refused(string text) => Assert.Throws<FormatException>(() => SoundAction.Parse(text));
}
