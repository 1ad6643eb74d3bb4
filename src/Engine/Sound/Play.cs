using System.Numerics;

namespace Engine.Sound;

/// <summary>One wish to hear something.</summary>
/// <param name="Origin">Where it sounds; none is everywhere.</param>
/// <param name="Source">Who sounds, so that this one can be stopped again; 0 is nobody in particular.</param>
/// <param name="Gain">dB.</param>
/// <param name="After">Seconds to wait.</param>
/// <param name="Longest">Seconds after which a loop fades by itself, should nobody stop it; 0 is never.</param>
public readonly record struct Play(Cue Cue, Vector3? Origin = null, int Source = 0, float Gain = 0, float After = 0, float Longest = 0);
