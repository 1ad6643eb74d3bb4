using Engine;
using Game.Runtime.Core;

namespace Content.Effects;

/// <summary>Runs all particles and trails on and below its object at the battle's speed: slow in slow motion, still under the pause.</summary>
sealed class OnEffectTime : Component, IStep
{
    ParticleSystem[] layers = [];
    TrailRenderer[] trails = [];
    float? speed;

    public void Step()
    {
        if (speed == Time.timeScaleGame) return;
        if (speed == null)
        {
            layers = [.. SceneObject.GetComponentsInChildren<ParticleSystem>()];
            trails = [.. SceneObject.GetComponentsInChildren<TrailRenderer>()];
        }
        speed = Time.timeScaleGame;
        foreach (var layer in layers) layer.SimulationSpeed = speed.Value;
        foreach (var trail in trails) trail.SimulationSpeed = speed.Value;
    }
}
