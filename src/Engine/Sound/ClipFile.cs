using System.Text;

namespace Engine.Sound;

/// <summary>Clips as they are kept in the cache: for each sound of a recipe its variants.</summary>
static class ClipFile
{
    public static byte[] Write(Clip[][] sounds)
    {
        using var stream = new MemoryStream();
        using var file = new BinaryWriter(stream);
        file.Write(sounds.Length);
        foreach (var clips in sounds)
        {
            file.Write(clips.Length);
            foreach (var clip in clips)
            {
                file.Write(clip.Channels);
                file.Write(clip.Loop);
                PackedSamples.Write(file, clip.Samples, clip.Channels);
            }
        }
        return stream.ToArray();
    }

    /// <summary>The clips go on reading from the stream as they are played.</summary>
    public static Clip[][] Read(Stream stream)
    {
        using var file = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        var sounds = new Clip[file.ReadInt32()][];
        for (var sound = 0; sound < sounds.Length; sound++)
        {
            sounds[sound] = new Clip[file.ReadInt32()];
            foreach (ref var clip in sounds[sound].AsSpan())
            {
                var (channels, loop) = (file.ReadInt32(), file.ReadBoolean());
                clip = new Clip(PackedSamples.Read(file, channels), channels, loop);
            }
        }
        return sounds;
    }
}
