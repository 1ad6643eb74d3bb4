using Engine.Sound.Synthesis;

namespace Engine.Sound;

/// <summary>A finished recording as the mixer plays it: 16 bits a sample, channels side by side.</summary>
public sealed class Clip
{
    readonly int channels;
    readonly bool loop;
    short[]? samples;

    public Clip(short[] samples, int channels, bool loop) => (this.samples, this.channels, this.loop) = (samples, channels, loop);

    internal Clip(PackedSamples packed, int channels, bool loop) => (Packed, this.channels, this.loop) = (packed, channels, loop);

    public static readonly Clip Silence = new([0, 0], 2, loop: false);

    /// <summary>All of them at once. The mixer asks a <see cref="Reel"/> instead, and leaves a packed recording packed.</summary>
    public short[] Samples => samples ??= Packed!.Unpack();

    internal PackedSamples? Packed { get; }

    public int Channels => channels;

    public bool Loop => loop;

    /// <summary>Samples of one channel.</summary>
    public int Length => (Packed?.Count ?? samples!.Length) / channels;

    public double Seconds => Length / (double)Signal.Rate;

    public static Clip From(Rendering sound)
    {
        var channels = sound.Channels.Length;
        var samples = new short[sound.Length * channels];
        for (var c = 0; c < channels; c++)
        {
            var x = sound.Channels[c];
            for (var i = 0; i < x.Length; i++) samples[i * channels + c] = (short)Math.Round(Math.Clamp(x[i], -1f, 1f) * short.MaxValue);
        }
        return new Clip(samples, channels, sound.Loop);
    }
}
