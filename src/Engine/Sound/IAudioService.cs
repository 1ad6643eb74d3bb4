using System.Numerics;

namespace Engine.Sound;

/// <summary>The game's sound: events by name, music, volumes and haptics.</summary>
public interface IAudioService
{
    /// <summary>Holds the exposed parameter "Lowpass".</summary>
    AudioMixer Mixer { get; }

    Haptics Haptics { get; }

    /// <summary>From 0 to 1.</summary>
    float MusicVolume { get; set; }

    /// <summary>From 0 to 1.</summary>
    float EffectsVolume { get; set; }

    /// <summary>Whether there is a sound event of exactly this name.</summary>
    bool Exists(string name);

    /// <summary>Does what the event of this name stands for; an unknown name does nothing.</summary>
    /// <param name="origin">Where it sounds; without one it is heard equally from everywhere.</param>
    /// <param name="source">An id of who sounds. What one source has begun is ended by the same source only.</param>
    void Fire(string name, Vector3? origin = null, int source = 0);

    /// <summary>From where sounds are heard: the place that the camera looks at, and its way to the right.</summary>
    void Listen(Vector3 at, Vector3 right);
}
