namespace Engine.Sound;

/// <summary>Clips as they are kept in the cache.</summary>
static class ClipFile
{
    public static byte[] Write(Clip[][] groups)
    {
        using var stream = new MemoryStream();
        using var file = new BinaryWriter(stream);
        file.Write(groups.Length);
        foreach (var clips in groups)
        {
            file.Write(clips.Length);
            foreach (var clip in clips)
            {
                file.Write(clip.Channels);
                file.Write(clip.Loop);
                var packed = Packing.Pack(clip.Samples, clip.Channels);
                file.Write(clip.Samples.Length);
                file.Write(packed.Length);
                file.Write(packed);
            }
        }
        return stream.ToArray();
    }

    public static Clip[][] Read(byte[] bytes)
    {
        using var stream = new MemoryStream(bytes);
        using var file = new BinaryReader(stream);
        var groups = new Clip[file.ReadInt32()][];
        for (var g = 0; g < groups.Length; g++)
        {
            groups[g] = new Clip[file.ReadInt32()];
            for (var c = 0; c < groups[g].Length; c++)
            {
                var (channels, loop) = (file.ReadInt32(), file.ReadBoolean());
                var samples = new short[file.ReadInt32()];
                var packed = file.ReadInt32();
                Packing.Unpack(bytes.AsSpan((int)stream.Position, packed), samples, channels);
                stream.Position += packed;
                groups[g][c] = new Clip(samples, channels, loop);
            }
        }
        return groups;
    }
}
