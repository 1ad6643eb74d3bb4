using System.Runtime.InteropServices;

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
                file.Write(clip.Samples.Length);
                file.Write(MemoryMarshal.AsBytes(clip.Samples.AsSpan()));
            }
        }
        return stream.ToArray();
    }

    public static Clip[][] Read(byte[] bytes)
    {
        using var file = new BinaryReader(new MemoryStream(bytes));
        var groups = new Clip[file.ReadInt32()][];
        for (var g = 0; g < groups.Length; g++)
        {
            groups[g] = new Clip[file.ReadInt32()];
            for (var c = 0; c < groups[g].Length; c++)
            {
                var (channels, loop) = (file.ReadInt32(), file.ReadBoolean());
                var samples = new short[file.ReadInt32()];
                file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
                groups[g][c] = new Clip(samples, channels, loop);
            }
        }
        return groups;
    }
}
