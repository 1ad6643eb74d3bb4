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
            length = Math.Min(PackedSamples.Block, packed.Count - block * PackedSamples.Block);
            try
            {
                packed.Unpack(block, unpacked);
            }
            catch (IOException)
            {
                // The disk has failed. That costs the music; on the device's thread an exception would end the game.
                Array.Clear(unpacked);
            }
        }
        return unpacked.AsSpan(at % PackedSamples.Block, length - at % PackedSamples.Block);
    }
}
