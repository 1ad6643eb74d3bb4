using System.Numerics;

namespace Engine.Sound;

/// <summary>Sound for tests and simulations: knows every event, plays none, and tells who listens.</summary>
public sealed class SilentAudio : IAudioService
{
    public event Action<string, Vector3?, int>? Fired;

    public AudioMixer Mixer { get; } = new();

    public Haptics Haptics { get; } = new();

    public float MusicVolume { get; set; } = 1;

    public float EffectsVolume { get; set; } = 1;

    public bool Exists(string name) => true;

    public void Fire(string name, Vector3? origin = null, int source = 0) => Fired?.Invoke(name, origin, source);

    public void Listen(Vector3 at, Vector3 right) { }
}
