using Engine.Sound;

namespace Engine.Tests.Sound;

public sealed class AudioServiceTests
{
    readonly AudioService audio = new(new SoundSources(ContentFolder.Root));

    [Fact]
    public void EventsAreFoundByTheirExactName()
    {
        Assert.True(audio.Exists("UI Button Click"));
        Assert.False(audio.Exists("UI button click"));
        audio.Fire("UI button click");
    }

    [Fact]
    public void HapticsObeyTheirSwitch()
    {
        audio.Haptics.Play(HapticPreset.Success);
        audio.Haptics.Enabled = false;
        audio.Haptics.Play(HapticPreset.Failure);
        Assert.Equal((HapticPreset.Success, 1), (audio.Haptics.Last, audio.Haptics.Count));
    }

    [Theory]
    [InlineData("play")]
    [InlineData("plya tap")]
    [InlineData("play tap loudly")]
    [InlineData("dim much")]
    public void AnActionThatIsNotUnderstoodIsRefused(string text) => Assert.Throws<FormatException>(() => SoundAction.Parse(text));
}
