/*
 * Holds the data of the mage squad's attack: what a squad knows while it charges, what its
 * projectile needs to rise, hover and fall, and the short-lived requests and events between them.
 * A component without fields is a flag, whose presence is the whole message. The charge percent
 * and the two view components also notify listeners, which is how UnitMageChargeProjectileView
 * follows a charge.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.UnitMageFeature;

[Game] public sealed class UnitMageComponent : IComponent;
[Game] public sealed class UnitMageRangeAttackReadyComponent : IComponent;
[Game] public sealed class SelfRequestUnitMageChargeProjectileComponent : IComponent { public int targetId; public Vector3 targetPosition; }
[Game] public sealed class UnitMageTargetIdComponent : IComponent { public int value; }
[Game] public sealed class UnitMageTargetPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class UnitMageChargeStateComponent : IComponent;
[Game] public sealed class UnitMageChargeTimeComponent : IComponent { public float value; }
[Game] public sealed class UnitMageChargeTimeCounterComponent : IComponent { public float value; }
/// <summary>
/// A fraction from 0 to 1, not 0 to 100: the view multiplies it by the charge time, so 0.5 of a
/// 4-second charge means 2 seconds in.
/// </summary>
[Game, Event] public sealed class UnitMageChargePercentComponent : IComponent { public float value; }
[Game] public sealed class SelfRequestUnitMageShootProjectileComponent : IComponent;
[Game] public sealed class UnitMageChargeProjectileReloadComponent : IComponent { public float value; }
[Game] public sealed class UnitMageChargeProjectileReloadCounterComponent : IComponent { public float value; }
/// <summary>
/// The view takes the X scale of this template's prototype as the sphere's normal size on every
/// axis.
/// </summary>
[Game] public sealed class UnitMageProjectilePrefabComponent : IComponent { public Template value; }
[Game] public sealed class UnitMageProjectileStartPositionComponent : IComponent { public Vector3 value; }
/// <summary>
/// The sphere being charged. A view built in mid-charge takes its presence as the sign to carry on,
/// and then also reads the charge time, start position and prefab, so those must be there with it.
/// </summary>
[Game] public sealed class UnitMageProjectileVisualEffectComponent : IComponent { public SceneObject value; }

/// <summary>
/// The listener method takes these fields in this order. Two of them are floats, so swapping those
/// would compile and mix up time and scale.
/// </summary>
[Game, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class UnitMageStartChargingProjectileViewComponent : IComponent
{
    public float chargeTime;
    /// <summary>
    /// The end of the thread, which is the sphere's place and not the enemy's.
    /// </summary>
    public Vector3 targetPosition;
    /// <summary>
    /// The size at which the sphere settles, after swelling somewhat beyond it.
    /// </summary>
    public float basicScale;
    public SceneObject projectile;
}

[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitMageEndChargingProjectileViewComponent : IComponent;
[Game] public sealed class UnitPlayerMageProjectileChargeStartEventComponent : IComponent;
[Game] public sealed class UnitPlayerMageProjectileChargeEndEventComponent : IComponent;
[Game] public sealed class UnitPlayerMageGetDamageEventComponent : IComponent;
[Game] public sealed class UnitPlayerMageDeathEventComponent : IComponent;

[Game] public sealed class UnitMageProjectileComponent : IComponent;
[Game] public sealed class UnitMageProjectileSourceIdComponent : IComponent { public int value; }
[Game] public sealed class UnitMageProjectileTargetIdComponent : IComponent { public int value; }
[Game] public sealed class UnitMageProjectileTargetPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class UnitMageProjectileRiseHeightComponent : IComponent { public float value; }
[Game] public sealed class UnitMageProjectileRiseSpeedComponent : IComponent { public float value; }
[Game] public sealed class UnitMageProjectileDelayBeforeFallComponent : IComponent { public float value; }
[Game] public sealed class UnitMageProjectileDelayBeforeFallCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitMageProjectileFallSpeedComponent : IComponent { public float value; }
[Game] public sealed class UnitMageProjectileDamageComponent : IComponent { public float damageValue; public DamageType damageType; }
[Game] public sealed class UnitMageBlowRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitMageProjectileBlowVisualEfectPrefabComponent : IComponent { public Template value; }
[Game] public sealed class UnitMageProjectileRiseStateComponent : IComponent;
[Game] public sealed class UnitMageProjectileFallStateComponent : IComponent;

[Game]
public sealed class RequestCreateUnitMageProjectileExplosionComponent : IComponent
{
    public int sourceId;
    public Vector3 position;
    public float radius;
    public float damage;
    public DamageType damageType;
    public Template visualEffectPrefab;
}

/// <summary>
/// Needs an entity of its own, since MageEventsCleanupSystem destroys the whole entity and not just
/// this component.
/// </summary>
[Game] public sealed class UnitPlayerMageProjectileExplosionEventComponent : IComponent;
