using System.Runtime.CompilerServices;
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

    /// <summary>All of them at once; long recordings are unpacked by the first who asks.</summary>
    public short[] Samples => samples ??= Packed!.Unpack();

    internal PackedSamples? Packed { get; }

    public int Channels => channels;

    public bool Loop => loop;

    /// <summary>Samples of one channel.</summary>
    public int Length => (Packed?.Count ?? samples!.Length) / channels;

    public double Seconds => Length / (double)Signal.Rate;

    /// <summary>The wave between two samples, on a smooth curve through the four around.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Between(int whole, float part, int channel)
    {
        const float Scale = 1f / short.MaxValue;
        var (x, next, at) = (Samples, channels, whole * channels + channel);
        float a, b, c, d;
        if (at >= next && at + 2 * next < x.Length) (a, b, c, d) = (x[at - next], x[at], x[at + next], x[at + 2 * next]);
        else (a, b, c, d) = (Around(at - next), Around(at), Around(at + next), Around(at + 2 * next));
        var slope = (c - a) / 2;
        var square = a - 2.5f * b + 2 * c - d / 2;
        var cube = (d - a) / 2 + 1.5f * (b - c);
        return (((cube * part + square) * part + slope) * part + b) * Scale;
    }

    /// <summary>A loop goes on at its other end, all else is silent there.</summary>
    short Around(int at) => (uint)at < (uint)Samples.Length ? Samples[at] : loop ? Samples[(at + Samples.Length) % Samples.Length] : (short)0;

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
