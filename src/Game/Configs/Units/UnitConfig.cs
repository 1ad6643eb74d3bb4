using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Game.Runtime.Configs.Units;

/// <summary>One kind of unit.</summary>
public abstract class UnitConfig : ConfigurationAsset
{
    public abstract UnitTypes Type { get; }

    /// <summary>Everything that such a unit can look like.</summary>
    public abstract IEnumerable<Template<UnitView>> Bodies { get; }

    // Shares of the damage that the unit does not feel.
    [Range(0, 1)] public float physicalResist;
    [Range(0, 1)] public float magicalResist;
}

// Parts that several kinds have in common.

public sealed class UnitMovement
{
    /// <summary>Below 5 counts as slow, from 6 on as fast.</summary>
    [Positive] public float movementSpeed;
    [Positive] public float acceleration = 20;

    // Speed factors on ladders.
    [Positive] public float upwardSpeedModifier = .6f;
    [Positive] public float downwardSpeedModifier = .8f;
}

public class UnitAttack : ConfigurationAsset
{
    public DamageType damageType = DamageType.Physical;
    [Positive] public float damage;

    /// <summary>The range of a shot. For melee it is only displayed: the reach follows from the two hit boxes.</summary>
    [Positive] public float attackRadius;

    /// <summary>The figure's attack is played in this time.</summary>
    [Positive] public float attackDuration = 1;
    [Positive] public float attackReloadTime = 1;
}

public sealed class UnitMeleeAttack : UnitAttack
{
    /// <summary>The distance at which the unit starts a fight, and how far it leaves its hero for one.</summary>
    [Positive] public float actionRadius;
}

public sealed class UnitArrowAttack : UnitAttack
{
    /// <summary>Levels that a target may stand higher.</summary>
    [Range(1)] public int maxAttackHeightInTiles = 1;

    /// <summary>The share of arrows that hit.</summary>
    [Range(0, 1)] public float shootingAccuracy = 1;

    /// <summary>How far from its target a missed arrow lands.</summary>
    [Range(0)] public float accuracyRadius = 1;

    /// <summary>The longest random delay before a shot, so that a volley is staggered.</summary>
    [Positive] public float shootingDelay = .4f;

    /// <summary>Has no effect: an arrow flies at the speed of its template.</summary>
    public float arrowVelocity;

    [Required] public Template<Projectile> arrowPrefab = null!;
}

/// <summary>A sphere or stone that is charged, rises over its target and comes down on everybody there.</summary>
public sealed class UnitChargedShot : ConfigurationAsset
{
    /// <summary>Charging takes as long as the figure's attack; the sphere needs the first second to appear.</summary>
    [Range(1.1)] public float castTimer = 2;

    /// <summary>Seconds before the next charge.</summary>
    [Range(0)] public float castDelay = 1;

    /// <summary>Up.</summary>
    [Positive] public float Speed1 = 12;
    [Range(0)] public float delayInTopPosition;

    /// <summary>Down.</summary>
    [Positive] public float Speed2 = 20;

    /// <summary>How far above the higher one of shooter and target it flies.</summary>
    [Range(0)] public float riseHeight = 3;
    [Positive] public float explosionRadius = 3;
    [Required] public Template spherePrefab = null!;
    [Required] public Template sphereExplosionPrefab = null!;
}
