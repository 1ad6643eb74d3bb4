using Game.Runtime.Features.GameFeatures.TimeControlFeature.Systems;

namespace Game.Runtime.Features.GameFeatures.TimeControlFeature;

/// <summary>
/// The battle's speed. Slow motion holds while the player chooses: each choice counts for itself, and the chosen speed comes
/// back when the last one has ended.
/// </summary>
public sealed class TimeControlSystems : Feature
{
    public TimeControlSystems(Contexts contexts)
    {
        Add(new TimeControlInitializeSystem(contexts));
        Add(new SlowMotionEventCleanupSystem(contexts));
        Add(new ActivateSlowMotionBySquadSelectionSystem(contexts));
        Add(new ActivateSlowMotionBySummonSelectionSystem(contexts));
        Add(new ActivateSlowMotionBySelectBoosterSystem(contexts));
        Add(new ResetSlowMotionSystem(contexts));
        Add(new SetTimeScaleGameSystem(contexts));
        Add(new ResetTimeScaleSystem(contexts));
        Add(new SelfSetTimeScaleSystem(contexts));
        Add(new SetSlowMotionSystem(contexts));
    }
}
