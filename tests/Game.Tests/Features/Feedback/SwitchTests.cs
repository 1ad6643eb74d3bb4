/*
 * Taps the switches of the pause menu and measures what the mixer then puts out. A handler mixes
 * one block after each game frame and keeps the highest peak, so all that runs the game, be it a
 * tap, a script or a fight, is measured. A measurement sets the peak to zero, lets the battle run
 * and reads it again.
 */
using Engine;
using Engine.Sound;

namespace Game.Tests.Features.Feedback;

/// <summary>The whole way from a tap on a switch to the samples that the loudspeaker would get.</summary>
[Trait("Category", "Slow")]
public sealed class SwitchTests : IDisposable
{
    const float Audible = .01f, Silent = 1e-5f;

    readonly Scenario battle = new();
    readonly AudioService audio = new(new(ContentFolder.Root));
    readonly float[] block = new float[2 * AudioMixer.Rate / 60];
    float peak;

    public SwitchTests()
    {
        audio.Wait();
        AudioService.Current = audio;
        battle.Game.FrameEnded += () =>
        {
            audio.Mixer.Mix(block);
            peak = Math.Max(peak, block.Max(Math.Abs));
        };
    }

    public void Dispose() => battle.Dispose();

    [Fact]
    public void The_switches_of_the_pause_menu_silence_the_battle_and_the_map_after_it()
    {
        battle.Start();
        Switch("Music");
        Assert.InRange(PeakOfAFight(), Audible, 1);
        Assert.NotEqual(0, audio.Haptics.Count);

        // Music goes on again and sound goes off, so what is heard now comes from the music alone.
        Switch("Music", "Sound");
        Assert.InRange(PeakOfAFight(), Audible, 1);

        Switch("Vibration");
        var felt = audio.Haptics.Count;
        battle.Game.Play("tap Pause\nwait 0.5\ntap Paused/Music\nwait 0.5");
        // Reset only after the last switch has been tapped and half a second has passed, since
        // until then the music was still on.
        peak = 0;
        battle.Game.Tap("Paused/Exit").UntilMainScreen().Run(3);
        battle.Start();
        Fight();
        Assert.InRange(peak, 0, Silent);
        Assert.Equal(felt, audio.Haptics.Count);
    }

    void Switch(params string[] switches)
    {
        battle.Game.Play("wait 1\ntap Pause\nwait 0.5");
        foreach (var name in switches) battle.Game.Tap($"Paused/{name}");
        battle.Game.Tap("Paused/Resume").Run(1);
    }

    float PeakOfAFight()
    {
        peak = 0;
        Fight();
        return peak;
    }

    void Fight()
    {
        // Each further squad gets a tile of its own: x is 1 with no hero on the field and 3 with
        // one.
        battle.Squad("swords", battle.Tile(1 + battle.Heroes.Length * 2, 1));
        battle.Spawn("sword*3", battle.Tile(2, 1));
        battle.Run(4);
    }
}
