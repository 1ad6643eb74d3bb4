using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>Holds effects of a unit that stand for the same thing, and plays one of them by chance.</summary>
public sealed class UnitVfxView : Component
{
    public ParticleSystem[] _effects = [];

    public void Ctor()
    {
        foreach (var effect in _effects) effect.PlaysOnEnable = false;
    }

    public void Play()
    {
        if (_effects.Length > 0) _effects[RandomSource.Looks.Range(0, _effects.Length)].Play();
    }

    public void Stop(bool withChildren, bool clear)
    {
        foreach (var effect in _effects)
            if (effect.IsPlaying) effect.Stop(withChildren, clear);
    }
}
