namespace Engine.Sound;

/// <summary>Plays a clip in order and keeps only the stretch at hand unpacked.</summary>
sealed class Reel
{
    readonly short[] unpacked = new short[PackedSamples.Block];
    int block, length;

    public Clip? Clip { get; private set; }

    public void Load(Clip? clip) => (Clip, block) = (clip, -1);

    /// <summary>The samples from here on, up to the end of the stretch.</summary>
    public ReadOnlySpan<short> From(int at)
    {
        if (Clip!.Packed is not { } packed) return Clip.Samples.AsSpan(at);
        if (block != at / PackedSamples.Block)
        {
            block = at / PackedSamples.Block;
            length = packed.Unpack(block, unpacked);
        }
        return unpacked.AsSpan(at % PackedSamples.Block, length - at % PackedSamples.Block);
    }
}
