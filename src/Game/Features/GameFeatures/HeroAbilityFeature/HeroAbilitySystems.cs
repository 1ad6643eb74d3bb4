using Game.Runtime.Features.GameFeatures.UnitStunFeature;

namespace Game.Runtime.Features.GameFeatures.HeroAbilityFeature;

/// <summary>Heroes get their ability entities when they spawn, and nothing activates them. What acts here is the stun.</summary>
public sealed class HeroAbilitySystems : Feature
{
    public HeroAbilitySystems(Contexts contexts)
    {
        Add(new CleanupStunEventsSystem(contexts));
        Add(new StopStunOnUnitDeathSystem(contexts));
        Add(new UnitStunSystem(contexts));
        Add(new UnitStunTimerSystem(contexts));
    }
}
