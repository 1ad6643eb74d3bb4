/*
 * Writes 16-bit samples as an uncompressed WAV file at the mixer's rate, creating the folder if
 * needed and replacing an existing file.
 */
using System.Runtime.InteropServices;

namespace Engine.Sound;

public static class WavFile
{
    public static void Write(string path, ReadOnlySpan<short> samples, int channels)
    {
        var bytes = MemoryMarshal.AsBytes(samples);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        // The size leaves out the first 8 bytes: 36 of header remain, then the samples.
        file.Write(36 + bytes.Length);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(AudioMixer.Rate);
        file.Write(AudioMixer.Rate * channels * sizeof(short));
        file.Write((short)(channels * sizeof(short)));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes.Length);
        file.Write(bytes);
    }
}
