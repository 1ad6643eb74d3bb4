using Engine;
using Game.Runtime.Core;

namespace Content.Effects;

/// <summary>Lets the particles on and below its object follow the battle's time: they stand in a pause and crawl in slow motion.</summary>
sealed class BattlePace : Component, ILateStep
{
    List<ParticleSystem> systems = [];

    protected override void OnCreated() => systems = SceneObject.GetComponentsInChildren<ParticleSystem>();

    public void LateStep()
    {
        foreach (var system in systems) system.SimulationSpeed = Time.timeScaleGame;
    }
}
