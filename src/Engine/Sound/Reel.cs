using System.Runtime.CompilerServices;

namespace Engine.Sound;

/// <summary>Plays a clip in order and keeps only the stretch at hand unpacked, with the one before it.</summary>
sealed class Reel
{
    Stretch near = new(), other = new();
    int channels, count;

    /// <summary>A block of a packed clip, or the whole of any other.</summary>
    sealed class Stretch
    {
        public readonly short[] Block = new short[PackedSamples.Block];
        public short[] Samples = [];
        public int Start, Length;

        public bool Holds(int at) => (uint)(at - Start) < (uint)Length;
    }

    public Clip? Clip { get; private set; }

    public void Load(Clip? clip)
    {
        Clip = clip;
        near.Length = other.Length = 0;
        if (clip != null) (channels, count) = (clip.Channels, clip.Length * clip.Channels);
    }

    /// <summary>The samples from here on, up to the end of the stretch.</summary>
    public ReadOnlySpan<short> From(int at)
    {
        WindTo(at);
        return near.Samples.AsSpan((at - near.Start)..near.Length);
    }

    /// <summary>The wave between two samples, on a smooth curve through the four around.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Between(int whole, float part, int channel)
    {
        const float Scale = 1f / short.MaxValue;
        var (x, next, at) = (near.Samples, channels, whole * channels + channel);
        var i = at - near.Start;
        float a, b, c, d;
        if (i >= next && i + 2 * next < near.Length) (a, b, c, d) = (x[i - next], x[i], x[i + next], x[i + 2 * next]);
        else (a, b, c, d) = (Around(at - next), Around(at), Around(at + next), Around(at + 2 * next));
        var slope = (c - a) / 2;
        var square = a - 2.5f * b + 2 * c - d / 2;
        var cube = (d - a) / 2 + 1.5f * (b - c);
        return (((cube * part + square) * part + slope) * part + b) * Scale;
    }

    /// <summary>A loop goes on at its other end, all else is silent there.</summary>
    short Around(int at) => (uint)at < (uint)count ? From(at)[0] : Clip!.Loop ? From((at + count) % count)[0] : (short)0;

    void WindTo(int at)
    {
        if (near.Holds(at)) return;
        (near, other) = (other, near);
        if (near.Holds(at)) return;
        if (Clip!.Packed is not { } packed)
        {
            (near.Samples, near.Start, near.Length) = (Clip.Samples, 0, count);
            return;
        }
        var block = at / PackedSamples.Block;
        near.Samples = near.Block;
        near.Start = block * PackedSamples.Block;
        near.Length = Math.Min(PackedSamples.Block, count - near.Start);
        try
        {
            packed.Unpack(block, near.Block);
        }
        catch (IOException)
        {
            // The disk has failed. That costs the music; on the device's thread an exception would end the game.
            Array.Clear(near.Block);
        }
    }
}
