/*
 * Declares the data that game entities carry for projectiles, as components without logic: a
 * request with the figures of a shot, markers for the kind of projectile, values for its flight,
 * and markers and events for hits, blocks and misses. Types without a field say everything by
 * being present; the others set no defaults, so whoever adds one must fill it.
 */
using System.Numerics;
using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

[Game]
public sealed class RequestCreateProjectileComponent : IComponent
{
    public string unitMetaId;
    /// <summary>
    /// An id and not an entity reference, so it can outlive what it names: whoever resolves it must
    /// allow for finding nothing.
    /// </summary>
    public int sourceId;
    public int targetId;
    public float damage;
    public DamageType damageType;
    public float miss;
    public float accuracy;
    public float accuracyRadius;
}

[Game] public sealed class ProjectileComponent : IComponent;
[Game] public sealed class ProjectileBulletComponent : IComponent;
[Game] public sealed class ProjectileLinearBulletComponent : IComponent;

/// <summary>
/// Shares four of the request's eight fields; unitMetaId, miss, accuracy and accuracyRadius have no
/// place here.
/// </summary>
[Game]
public sealed class ProjectileDataComponent : IComponent
{
    public int sourceId;
    public int targetId;
    public float damage;
    public DamageType damageType;
}

/// <summary>The key under which a parked projectile is found again.</summary>
[Game] public sealed class ProjectileTypeComponent : IComponent { public string value; }
[Game] public sealed class ProjectileSpeedComponent : IComponent { public float value; }
[Game] public sealed class ProjectileLifeTimeComponent : IComponent { public float value; }
[Game] public sealed class StartPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class EndPositionComponent : IComponent { public Vector3 value; }
[Game] public sealed class RandomPointInsideTargetColliderComponent : IComponent { public Vector3 value; }
[Game] public sealed class MaxHeightComponent : IComponent { public float value; }

/// <summary>Progress of the flight, from 0 to 1.</summary>
[Game] public sealed class InterpolantComponent : IComponent { public float value; }
[Game] public sealed class HitConfirmComponent : IComponent;
[Game] public sealed class BlockedByEnvironmentComponent : IComponent;
/// <summary>
/// Carries a position only: source, target and damage cannot be read from the event.
/// </summary>
[Game] public sealed class UnitPlayerArcherArrowHitEventComponent : IComponent { public Vector3 position; }
[Game] public sealed class UnitPlayerArcherArrowMissEventComponent : IComponent { public Vector3 position; }
[Game] public sealed class UnitEnemyArcherArrowHitEventComponent : IComponent { public Vector3 position; }
[Game] public sealed class UnitEnemyArcherArrowMissEventComponent : IComponent { public Vector3 position; }
