using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Engine.Sound;
using Raylib_cs;

namespace Desktop.Audio;

/// <summary>Lets the device take its samples from the mixer. Without a device the game goes on silently.</summary>
public sealed unsafe class AudioOutput : IDisposable
{
    /// <summary>The device calls back without saying for whom, and there is only one.</summary>
    static AudioMixer? mixer;

    readonly Task<bool> opening;
    AudioStream stream;

    /// <summary>Opening a device may take its time, so the game does not wait for it.</summary>
    public AudioOutput(AudioService audio) => opening = Task.Run(() => Open(audio));

    public void Dispose()
    {
        if (!opening.Result) return;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        mixer = null;
    }

    bool Open(AudioService audio)
    {
        if (OperatingSystem.IsLinux()) SilenceAlsa();
        // The library would tell of a missing device in its own way; the log line below is enough.
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound device: the game is silent");
            return false;
        }
        mixer = audio.Mixer;
        audio.Open();
        stream = Raylib.LoadAudioStream(AudioMixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames)
    {
        var block = new Span<float>(samples, (int)frames * 2);
        if (mixer is { } current) current.Mix(block);
        else block.Clear();
    }

    /// <summary>Where no card is found, the system's sound library writes pages about it to the terminal.</summary>
    static void SilenceAlsa()
    {
        try
        {
            SetErrorHandler(&Ignore);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Not installed, so it writes nothing.
        }
    }

    [DllImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    static extern int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
