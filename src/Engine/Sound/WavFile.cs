using Engine.Sound.Synthesis;

namespace Engine.Sound;

public static class WavFile
{
    public static void Write(string path, Rendering sound)
    {
        int channels = sound.Channels.Length, bytes = sound.Length * channels * sizeof(short);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(Signal.Rate);
        file.Write(Signal.Rate * channels * sizeof(short));
        file.Write((short)(channels * sizeof(short)));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        for (var i = 0; i < sound.Length; i++)
            foreach (var x in sound.Channels) file.Write((short)Math.Round(Math.Clamp(x[i], -1, 1) * 32767));
    }
}
