/*
 * Measures playback first, then synthesis. MixCrowd times the mixer with many voices; Run then
 * renders each variant of the effects and each song, with one set of bodies shared by all makers.
 * Rendering is done once and counted in processor time, so threads working side by side add up
 * instead of shortening the result.
 */
using Engine;
using Engine.Sound;
using Engine.Sound.Synthesis;

namespace Bench;

/// <summary>The mixer in a crowd, and everything that a first start has to render.</summary>
public static class SoundBench
{
    public static void Run()
    {
        MixCrowd();
        var sources = new SoundSources(ContentFolder.Root);
        var bodies = sources.Style.Materials.ToDictionary(m => m.Key, m => new Body(m.Value));
        Measure.Report("sound: all effects rendered, processor time", Measure.ProcessorMilliseconds(() =>
        {
            foreach (var (name, (recipe, _)) in sources.Effects)
                for (var variant = 1; variant <= recipe.Variants; variant++) new EffectMaker(sources.Style, bodies).Make(name, recipe, variant);
        }) / 1000, 8, "s");
        Measure.Report("sound: all music rendered, processor time", Measure.ProcessorMilliseconds(() =>
        {
            foreach (var (name, (song, _)) in sources.Songs) new SongMaker(sources.Style, bodies, sources.Band).Make(name, song, new());
        }) / 1000, 20, "s");
    }

    static void MixCrowd()
    {
        var mixer = new AudioMixer();
        // Two floats for each tick of the rate make one second of sound, so the limit of 50 ms is
        // a twentieth of real time.
        var second = new float[2 * AudioMixer.Rate];
        // A real one, which is unpacked as it plays.
        var library = new SoundLibrary(new(ContentFolder.Root));
        var clip = library.Wait(library.Find("charge")!)[0];
        for (var i = 0; i < 32; i++) mixer.Play(new Play(new Cue($"{i}", new SoundClass()) { Clips = [clip] }, new(i, 0, 0)));
        Measure.Report("sound: one second of 32 voices", Measure.Typical(() => mixer.Mix(second), 20), 50);
        // Checked after the mixing, since voices that had ended would make the figure too good.
        if (mixer.Voices != 32) throw new InvalidOperationException("Not all voices sound");
    }
}
