/*
 * Registers the mage systems in the order in which they run, and clears the mage events of the
 * previous run. The cleanup comes first, so an event raised by a later system can be read until
 * this feature runs again.
 */
using static GameMatcher;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

/// <summary>A mage squad charges one sphere together. It climbs over its target, hovers, drops and hits everybody there.</summary>
public sealed class UnitMageSystems : Feature
{
    public UnitMageSystems(Contexts contexts)
    {
        Add(new MageEventsCleanupSystem(contexts));
        Add(new UnitMageDetectEnemySystem(contexts));
        Add(new UnitMageStartChargingProjectileSystem(contexts));
        Add(new UnitMageChargingProjectileSystem(contexts));
        Add(new UnitMageCancelChargingProjectileSystem(contexts));
        Add(new UnitMageCreateProjectileSystem(contexts));
        Add(new UnitMageProjectileReloadSystem(contexts));
        Add(new UnitMageTrackTargetPositionSystem(contexts));
        Add(new UnitMageProjectileMoveSystem(contexts));
        Add(new CreateUnitMageProjectileExplosionSystem(contexts));
        Add(new MagePassiveAbilityExplosionRangeSystem(contexts));
        Add(new MagePassiveAbilityCriticalStrikeSystem(contexts));
        Add(new MagePassiveAbilityEnemySpeedDecreaseSystem(contexts));
    }
}

public sealed class MageEventsCleanupSystem(Contexts contexts)
    : ClearComponentsSystem<GameEntity>(contexts.game, [UnitPlayerMageProjectileChargeStartEvent, UnitPlayerMageProjectileChargeEndEvent])
{
    /// <summary>
    /// The charge events are cleared as components and their entities live on, whereas an explosion
    /// event goes together with its entity. Nothing that must outlast the event may be stored
    /// there.
    /// </summary>
    readonly IGroup<GameEntity> explosions = contexts.game.AllOf(UnitPlayerMageProjectileExplosionEvent);

    public override void Execute()
    {
        base.Execute();
        foreach (var explosion in explosions) explosion.Destroy();
    }
}
