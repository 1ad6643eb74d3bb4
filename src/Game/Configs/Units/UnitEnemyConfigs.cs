using System.Text.Json.Serialization;
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Game.Runtime.Configs.Units;

/// <summary>One kind of enemy.</summary>
public abstract class UnitEnemyConfig : UnitConfig
{
    [Required, MetaId(Table.EnemyUnits)] public string metaId = "";
    [Required] public Template<UnitView> prefab = null!;
    [Positive] public int hp;

    /// <summary>Mana drops, tried from the largest amount down. None by default.</summary>
    public UnitManaDropChance[] manaDrops = [];

    public override IEnumerable<Template<UnitView>> Bodies => [prefab];
}

public sealed class UnitManaDropChance
{
    [JsonInclude, Positive] int _amount = 1;
    [JsonInclude, Range(0, 100)] float _chance = 100;

    [JsonIgnore] public int Amount => _amount;

    /// <summary>In percent.</summary>
    [JsonIgnore] public float Chance => _chance;
}

/// <summary>How enemies attack a building: they stand beside it and throw things.</summary>
public class UnitSiegeAttack
{
    [Required] public Template<Projectile> siegeProjectile = null!;
    [Positive] public int buildingDamage = 1;

    /// <summary>The pause between two attacks.</summary>
    [Range(0)] public float buildingAttackCooldown = 1;
    [Positive] public float buildingAttackDuration = 1;

    /// <summary>From an attack's beginning to the throw.</summary>
    [Range(0)] public float buildingAttackShotDelay = .8f;
}

/// <summary>A staff's siege attack, with shorter default times.</summary>
public sealed class UnitStaffSiegeAttack : UnitSiegeAttack
{
    public UnitStaffSiegeAttack() => buildingAttackShotDelay = .63f;
}

public sealed class UnitEnemySwordsConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Swordsman;

    [Required] public UnitSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Required] public UnitMeleeAttack melee = null!;
    [Positive] public float detectionRadiusInTiles = 1.5f;
}

public sealed class UnitEnemyBowsConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Archer;

    [Required] public UnitSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Required] public UnitArrowAttack range = null!;
}

public sealed class UnitEnemyGolemsConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Golem;

    [Required] public UnitSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Required] public UnitMeleeAttack melee = null!;
    [Positive] public float detectionRadiusInTiles = 1.5f;

    /// <summary>Its fists hit everybody within this distance of their target.</summary>
    [Positive] public float areaDamageRadius = 2;
}

public sealed class UnitEnemyIncorporealConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Incorporeal;

    [Required] public UnitSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Required] public UnitAttack melee = null!;
}

/// <summary>Shoots at buildings from where it landed.</summary>
public sealed class UnitEnemyCatapultConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Catapult;

    [Required] public UnitSiegeAttack siege = null!;
}

/// <summary>Leaps at buildings.</summary>
public sealed class UnitEnemySlimeConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Slime;

    [Required] public UnitMovement movement = null!;
    [Required] public UnitMeleeAttack melee = null!;
    [Positive] public int buildingDamage = 1;
    [Positive] public float buildingAttackSpeed = 8;

    /// <summary>How high its leap goes.</summary>
    [Positive] public float buildingAttackMaxHeight = 4;
}

/// <summary>Hunts squads and passes buildings by.</summary>
public sealed class UnitEnemyWolfConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Wolf;

    [Required] public UnitMovement movement = null!;
    [Required] public UnitMeleeAttack melee = null!;
}

/// <summary>Shoots at squads, however far, from where it landed.</summary>
public sealed class UnitEnemyAntiInfantryCatapultConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.AntiInfantryCatapult;

    public DamageType damageType = DamageType.Physical;
    [Positive] public float damage;
    [Positive] public float attackReloadTime = 1;
    [Required] public UnitChargedShot sphere = null!;
}

/// <summary>Summons other enemies.</summary>
public sealed class UnitEnemyNecromancerConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Necromancer;

    [Required] public UnitStaffSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Required] public UnitAttack range = null!;
    [Positive] public float shootingDelay = .4f;
    [Positive] public float projectileVelocity = 10;
    [Required] public Template<Projectile> projectilePrefab = null!;

    [Required, MetaId(Table.EnemyUnits)] public string enemySpawnId = "";
    [Positive] public int enemySpawnCount = 1;
    [Positive] public float spawnRadius = 2;
    [Positive] public float spawnCooldown = 10;

    // Seconds before the first summoned enemy appears, and until the last.
    [Range(0)] public float spawnDelay;
    [Positive] public float spawnDuration = 1;
}

/// <summary>Takes arrows on its shield.</summary>
public sealed class UnitEnemyShieldsConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Shield;

    [Required] public UnitSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Required] public UnitMeleeAttack melee = null!;
    [Positive] public float detectionRadiusInTiles = 1.5f;
    [Positive] public float blockTime = 1;
    [Positive] public float blockCooldown = 4;

    /// <summary>Each pause is longer or shorter by up to this.</summary>
    [Range(0)] public float blockCooldownRadius = 1;
    [Positive] public float blockProjectileDetectionRadius = 6;
}

/// <summary>Heals other enemies.</summary>
public sealed class UnitEnemyShamanConfig : UnitEnemyConfig
{
    public override UnitTypes Type => UnitTypes.Shaman;

    [Required] public UnitStaffSiegeAttack siege = null!;
    [Required] public UnitMovement movement = null!;
    [Positive] public int healHealth;
    [Positive] public float healRadius = 9;
    [Positive] public float healCooldown = 5;

    // Seconds until the heal lands, and of animation after it.
    [Range(0)] public float healDelay = 1;
    [Positive] public float healDuration = 1;
}
