using System.Numerics;
using Engine;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

// Times are seconds of Game time, distances world units.
[Game] public sealed class RequestSpawnUnitPlayerHeroComponent : IComponent { public string metaId; public int tier; }
[Game] public sealed class RequestRespawnUnitPlayerHeroComponent : IComponent;

/// <summary>On a request for a hero that appears here instead of at the monastery's spawn point.</summary>
[Game] public sealed class SpawnPostComponent : IComponent { public Transform value; }

/// <summary>A lasting request: one regular comes each time the counter runs out, until none remains.</summary>
[Game]
public sealed class RequestSpawnUnitPlayerComponent : IComponent
{
    public string metaId;
    public int heroId;
    public int tier;
    public int remainingCount;
    public float cooldown;
    public float cooldownCounter;
    public Vector3 spawnPosition;
}

[Game] public sealed class RequestUpgradePlayerSquadComponent : IComponent { public int heroId; }

[Game]
public sealed class RequestSpawnUnitEnemyComponent : IComponent
{
    public string metaId;
    public int count;
    public int waveNumber;
    public int chunkNumber;
}

[Game] public sealed class RequestSpawnUnitEnemyOneComponent : IComponent { public string metaId; public int wave; public Vector3 position; }

/// <summary>With a parent the enemy is held on it, on a drifting chunk; with none it is free to move.</summary>
[Game] public sealed class RequestSelfSetEnemyParentComponent : IComponent { public Transform? value; }
[Game] public sealed class TempleUnitSpawnPosition : IComponent { public Transform transform; }

/// <summary>On the monastery: where the battle's first squads stand, in their order.</summary>
[Game] public sealed class FirstSquadPostsComponent : IComponent { public Transform[] values; }

[Game] public sealed class UnitPlayerSquadSpawnedEventComponent : IComponent { public Vector3 position; }
[Game] public sealed class UnitRespawnedEventComponent : IComponent;
[Game] public sealed class UnitWasUpgradedEventComponent : IComponent;
[Game] public sealed class ComingFromUnderGroundComponent : IComponent;
[Game] public sealed class ComingFromUnderGroundTimeComponent : IComponent { public float value; }
[Game] public sealed class ComingFromUnderGroundTimeCounterComponent : IComponent { public float value; }
[Game] public sealed class ComingFromUnderGroundEndScaleComponent : IComponent { public Vector3 value; }
[Game] public sealed class UnitWaveNumberComponent : IComponent { public int value; }
[Game] public sealed class UnitChunkNumberComponent : IComponent { public int value; }

// What a unit is.
[Game] public sealed class UnitComponent : IComponent;
[Game] public sealed class UnitHeroComponent : IComponent;
[Game] public sealed class UnitRegularComponent : IComponent;
[Game] public sealed class UnitPlayerComponent : IComponent;
[Game] public sealed class UnitEnemyComponent : IComponent;

/// <summary>The Id of the hero that a unit, tile, ability, path or squad slot belongs to; a hero carries its own.</summary>
[Game, Ui] public sealed class UnitHeroIdComponent : IComponent { public int value; }
[Game] public sealed class UnitTypeComponent : IComponent { public UnitTypes value; }
[Game] public sealed class UnitSwordsmanComponent : IComponent;
[Game] public sealed class UnitArcherComponent : IComponent;
[Game] public sealed class UnitPikemanComponent : IComponent;
[Game] public sealed class UnitMeleeComponent : IComponent;
[Game] public sealed class UnitRangeComponent : IComponent;
[Game] public sealed class UnitFightIgnoreComponent : IComponent;
[Game] public sealed class UnitStarsComponent : IComponent { public int value; }

// What a hero knows about its squad.
[Game] public sealed class UnitSquadSizeComponent : IComponent { public int value; }
[Game] public sealed class UnitSquadAliveUnitsCountComponent : IComponent { public int value; }

/// <summary>Slot 0 is the hero, the others hold the Id of a regular or -1. Changed in place.</summary>
[Game] public sealed class UnitSquadIdsComponent : IComponent { public int[] value; }

/// <summary>How many regulars the hero counts for in the health that the squad shares.</summary>
[Game] public sealed class UnitHeroHealthMultiplierComponent : IComponent { public int value; }
[Game] public sealed class UnitRegularHealthComponent : IComponent { public float value; }
[Game] public sealed class UnitHealthBaseComponent : IComponent { public float value; }
[Game] public sealed class UnitSquadTextureComponent : IComponent { public Texture value; }
[Game] public sealed class UnitMaxDuelsCountComponent : IComponent { public int value; }

// How it moves.
[Game] public sealed class UnitMaxSpeedComponent : IComponent { public float value; }
[Game] public sealed class UnitAccelerationComponent : IComponent { public float value; }
[Game] public sealed class UnitUpMovementSpeedModifierComponent : IComponent { public float value; }
[Game] public sealed class UnitDownMovementSpeedModifierComponent : IComponent { public float value; }

// How it strikes and shoots.
[Game] public sealed class UnitMeleeDamageComponent : IComponent { public float damageValue; public DamageType damageType; }

/// <summary>On a melee hit: the time left until it lands.</summary>
[Game] public sealed class UnitMeleeAttackDurationComponent : IComponent { public float value; }
[Game] public sealed class UnitMeleeAttackReloadTimeComponent : IComponent { public float value; }
[Game] public sealed class UnitMeleeActionRadiusComponent : IComponent { public float value; }

/// <summary>Present only where strikes hit an area.</summary>
[Game] public sealed class UnitMeleeAreaAttackRadiusComponent : IComponent { public float value; }

[Game] public sealed class UnitRangeAttackRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitRangeMaxHeightAttackComponent : IComponent { public int value; }
[Game] public sealed class UnitRangeDamageComponent : IComponent { public float damageValue; public DamageType damageType; }
[Game] public sealed class UnitRangeAttackDurationComponent : IComponent { public float value; }
[Game] public sealed class UnitRangeAttackReloadTimeComponent : IComponent { public float value; }
[Game] public sealed class UnitRangeShootingDelayComponent : IComponent { public float value; }
[Game] public sealed class UnitRangeAccuracyComponent : IComponent { public float value; }
[Game] public sealed class UnitRangeAccuracyRadiusComponent : IComponent { public float value; }
[Game] public sealed class UnitRangeProjectilePrefabComponent : IComponent { public Template<Projectile> value; }

// How an enemy attacks buildings.
[Game] public sealed class UnitBuildingDamageComponent : IComponent { public int value; }
[Game] public sealed class UnitBuildingAttackCooldownComponent : IComponent { public float value; }
[Game] public sealed class UnitBuildingAttackDurationComponent : IComponent { public float value; }
[Game] public sealed class UnitBuildingAttackShotDelayComponent : IComponent { public float value; }
