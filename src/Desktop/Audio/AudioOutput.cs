using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Desktop.Audio;

/// <summary>Lets the device take its samples from the mixer. Without a device the game goes on silently until there is one.</summary>
public sealed unsafe class AudioOutput : IDisposable
{
    /// <summary>The device calls back without saying for whom, and there is only one.</summary>
    static AudioMixer? mixer;

    const int BlockSamples = 1024, BlockBytes = BlockSamples * sizeof(float);

    /// <summary>What two channels play in 0.4 s, several times as long as a halt takes.</summary>
    const int LeadBytes = AudioMixer.Rate * 2 / 5 * 2 * sizeof(float);

    /// <summary>How often a device is looked for where there was none.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    readonly Task opening;
    readonly ManualResetEventSlim ending = new();
    SDL_AudioStream* stream;

    /// <summary>Opening a device may take its time, so the game does not wait for it.</summary>
    public AudioOutput(AudioService audio)
    {
        if (OperatingSystem.IsLinux()) SilenceAlsa();
        // The library starts its parts on the main thread only.
        var hasDriver = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        opening = Task.Run(() =>
        {
            if (hasDriver && Open(audio)) return;
            Log.Info("There is no sound device: the game is silent");
            // Headphones may be plugged in later. What was to sound until then is mixed for nobody, or all of it would burst out at once.
            var unheard = new float[2 * AudioMixer.Rate * (int)Pause.TotalSeconds];
            while (hasDriver && !ending.Wait(Pause))
            {
                audio.Mixer.Mix(unheard);
                if (Open(audio)) return;
            }
        });
    }

    /// <summary>
    /// Runs what stops all managed code, and with it the mixer. Meanwhile the device plays what has been mixed ahead. Sounds fired next come
    /// up to 0.4 s late, so call it behind a loading screen.
    /// </summary>
    public void PlayThrough(Action halt)
    {
        if (stream == null)
        {
            halt();
            return;
        }
        // From here on the device's thread leaves the mixer to this one.
        SDL_SetAudioStreamGetCallback(stream, null, 0);
        Put(stream, LeadBytes - SDL_GetAudioStreamQueued(stream));
        try
        {
            halt();
        }
        finally
        {
            SDL_SetAudioStreamGetCallback(stream, &Fill, 0);
        }
    }

    public void Dispose()
    {
        ending.Set();
        opening.Wait();
        if (stream != null) SDL_DestroyAudioStream(stream);
        mixer = null;
    }

    bool Open(AudioService audio)
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = AudioMixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null) return false;
        mixer = audio.Mixer;
        audio.Open();
        SDL_ResumeAudioStreamDevice(stream);
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint unused, SDL_AudioStream* stream, int wantedBytes, int totalBytes) => Put(stream, wantedBytes);

    static void Put(SDL_AudioStream* stream, int wantedBytes)
    {
        var block = stackalloc float[BlockSamples];
        for (; wantedBytes > 0 && mixer is { } current; wantedBytes -= BlockBytes)
        {
            current.Mix(new(block, BlockSamples));
            SDL_PutAudioStreamData(stream, (nint)block, BlockBytes);
        }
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
            // The library is not installed, so it writes nothing.
        }
    }

    [DllImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    static extern int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
