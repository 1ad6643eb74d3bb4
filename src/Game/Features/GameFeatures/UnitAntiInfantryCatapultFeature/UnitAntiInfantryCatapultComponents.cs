/*
 * Carries the state of the anti-infantry catapult between its systems, as components on three
 * kinds of entity: the catapult, the sphere it throws and the tile it aims at. Several components
 * sit on both the catapult and the sphere, because the shot copies the catapult's settings onto
 * the sphere so that it can fly and burst without its catapult. Components named as requests pass
 * work from one system to the next, and flags mark the phase a catapult is in.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.UnitAntiInfantryCatapultFeature;

// On the tile at which a shot is aimed, when it is launched and when it comes down.
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitCatapultProjectileTileShowTargetComponent : IComponent;
/// <summary>
/// Set on landing, and only if no other sphere in flight has the same target tile id.
/// </summary>
[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitCatapultProjectileTileHideTargetComponent : IComponent;

[Game] public sealed class UnitAntiInfantryCatapultComponent : IComponent;
/// <summary>
/// Cleared by the shot and set again when the reload ends. It stays set during the charge, so it
/// does not by itself mean that the catapult is free.
/// </summary>
[Game] public sealed class UnitCatapultRangeAttackReadyComponent : IComponent;
[Game] public sealed class UnitCatapultChargeTimeComponent : IComponent { public float value; }
[Game] public sealed class UnitCatapultChargeTimeCounterComponent : IComponent { public float value; }
[Game] public sealed class UnitCatapultChargeStateComponent : IComponent;
[Game] public sealed class SelfRequestUnitCatapultChargeProjectileComponent : IComponent { public int targetId; public Vector3 targetPosition; }
[Game] public sealed class SelfRequestUnitCatapultShootProjectileComponent : IComponent;
[Game] public sealed class UnitCatapultChargeProjectileReloadComponent : IComponent { public float value; }
[Game] public sealed class UnitCatapultChargeProjectileReloadCounterComponent : IComponent { public float value; }
/// <summary>
/// Outlives the shot, so a later charge can fall back on it while the nearest hero stands on no
/// walkable tile.
/// </summary>
[Game] public sealed class UnitCatapultTargetPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class UnitCatapultTargetTileIdComponent : IComponent { public int value; }
[Game] public sealed class UnitCatapultProjectilePrefabComponent : IComponent { public Template value; }
/// <summary>
/// On a catapult, the sphere it is charging, and the sign that it is busy. On a flying sphere, its
/// own scene object.
/// </summary>
[Game] public sealed class UnitCatapultProjectileVisualEffectComponent : IComponent { public SceneObject value; }
[Game] public sealed class UnitCatapultProjectileStartPositionComponent : IComponent { public Vector3 value; }
/// <summary>
/// On a catapult, the extra height from its settings. On a sphere, the full height of its arc, with
/// the land on the way counted in.
/// </summary>
[Game] public sealed class UnitCatapultProjectileRiseHeightComponent : IComponent { public float value; }
/// <summary>
/// Applies up to and including the middle of the flight, at an interpolant of 0.5; the fall speed
/// takes over after it.
/// </summary>
[Game] public sealed class UnitCatapultProjectileRiseSpeedComponent : IComponent { public float value; }
[Game] public sealed class UnitCatapultProjectileFallSpeedComponent : IComponent { public float value; }
[Game] public sealed class UnitCatapultBlowRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitCatapultProjectileBlowVisualEfectPrefabComponent : IComponent { public Template value; }
[Game] public sealed class UnitCatapultProjectileComponent : IComponent;
[Game] public sealed class UnitCatapultProjectileSourceIdComponent : IComponent { public int value; }
[Game] public sealed class UnitCatapultProjectileTargetPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class UnitCatapultProjectileDamageComponent : IComponent { public float damageValue; public DamageType damageType; }

[Game]
public sealed class RequestCreateUnitCatapultProjectileExplosionComponent : IComponent
{
    public int sourceId;
    public Vector3 position;
    public float radius;
    /// <summary>
    /// Dealt in full to each squad in range, not shared out among squads. With 100 damage and 60
    /// health on the first unit hit, 40 is left for the next of that squad.
    /// </summary>
    public float damage;
    public DamageType damageType;
    public Template visualEffectPrefab;
}

// Reserved for a view that shows the shot growing while the catapult charges, as mages' spheres do.
[Game, Event] public sealed class UnitCatapultChargePercentComponent : IComponent { public float value; }
[Game, Event, Cleanup(CleanupMode.RemoveComponent)]
public sealed class UnitCatapultStartChargingProjectileViewComponent : IComponent
{
    public float chargeTime;
    public Vector3 targetPosition;
    public float basicScale;
    public SceneObject projectile;
}

[Game, Event, Cleanup(CleanupMode.RemoveComponent)] public sealed class UnitCatapultEndChargingProjectileViewComponent : IComponent;
