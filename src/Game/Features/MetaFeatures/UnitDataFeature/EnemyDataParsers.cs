/*
 * Copies the config of each enemy type onto a meta entity that describes it. Every parser names
 * its request, picks its config, fills the entity in Describe and reports in Complete through a
 * flag of its own. The shared values come from UnitEnemyDataParserSystem at the end, whose
 * Describe each parser calls first; after that come the type's marker and its own values. What a
 * parser leaves out matters as much as what it sets, because the entity then lacks that component.
 * A new enemy needs its own request, config and completed flag.
 */
using Game.Runtime.Configs.Units;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

public sealed class UnitEnemySwordsmanDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemySwordsConfig>(contexts, RequestUnitEnemySwordsmanDataInitialize)
{
    protected override UnitEnemySwordsConfig Config => Units.UnitEnemySwordsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemySwordsConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(0);
        unit.isUnitSwordsman = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        // The radius is given in tiles here, while SetDetectionRange, used for archers and beasts,
        // takes the distance as it is. The two must not be swapped when a config changes.
        unit.SetDetectionInTiles(config.detectionRadiusInTiles);
        unit.SetMelee(config.melee);
    }

    /// <summary>
    /// Each type has its own flag, so start-up can wait for every enemy separately. A copied parser
    /// that keeps the old flag would report the wrong type as ready.
    /// </summary>
    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemySwordsmanDataInitializeCompleted = true;
}

public sealed class UnitEnemyArcherDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyBowsConfig>(contexts, RequestUnitEnemyArcherDataInitialize)
{
    protected override UnitEnemyBowsConfig Config => Units.UnitEnemyBowsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyBowsConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(1);
        unit.isUnitArcher = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        // Detection equals the attack radius: an archer notices only what it can already shoot at,
        // and changing the one changes the other.
        unit.SetDetectionRange(config.range.attackRadius);
        unit.SetArrows(config.range);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyArcherDataInitializeCompleted = true;
}

public sealed class UnitEnemyGolemDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyGolemsConfig>(contexts, RequestUnitEnemyGolemDataInitialize)
{
    protected override UnitEnemyGolemsConfig Config => Units.UnitEnemyGolemsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyGolemsConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(2);
        unit.isUnitGolem = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetDetectionInTiles(config.detectionRadiusInTiles);
        unit.SetMelee(config.melee);
        // Added to the ordinary melee values, so a blow has an area; the swordsman, with the same
        // melee setup, gets no such radius.
        unit.ReplaceUnitMeleeAreaAttackRadius(config.areaDamageRadius);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyGolemDataInitializeCompleted = true;
}

public sealed class UnitEnemyIncorporealDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyIncorporealConfig>(contexts, RequestUnitEnemyIncorporealDataInitialize)
{
    protected override UnitEnemyIncorporealConfig Config => Units.UnitEnemyIncorporealConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyIncorporealConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(3);
        unit.isUnitIncorporeal = true;
        // Marked to be ignored in fights, and given no detection range, though it still has
        // movement, siege and melee values.
        unit.isUnitFightIgnore = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetMelee(config.melee);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyIncorporealDataInitializeCompleted = true;
}

public sealed class UnitEnemyCatapultDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyCatapultConfig>(contexts, RequestUnitEnemyCatapultDataInitialize)
{
    protected override UnitEnemyCatapultConfig Config => Units.UnitEnemyCatapultConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyCatapultConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(4);
        unit.isUnitCatapult = true;
        unit.isUnitFightIgnore = true;
        // There is no movement config for this type, so the speed is set to 0 by hand. It has
        // siege values only, with neither melee nor detection.
        unit.ReplaceUnitMaxSpeed(0);
        unit.SetSiege(config.siege);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyCatapultDataInitializeCompleted = true;
}

public sealed class UnitEnemySlimeDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemySlimeConfig>(contexts, RequestUnitEnemySlimeDataInitialize)
{
    protected override UnitEnemySlimeConfig Config => Units.UnitEnemySlimeConfig;

    protected override void Describe(MetaEntity unit, UnitEnemySlimeConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(5);
        unit.isUnitSlime = true;
        unit.SetMovement(config.movement);
        // Slimes take no siege config: the damage to buildings is set directly, and the jump
        // against them has a speed and a height of its own below.
        unit.ReplaceUnitBuildingDamage(config.buildingDamage);
        unit.SetDetectionRange(BeastDetectionRange);
        unit.SetMelee(config.melee);
        unit.ReplaceSlimeJumpAttackBuildingSpeed(config.buildingAttackSpeed);
        unit.ReplaceSlimeJumpAttackBuildingMaxHeight(config.buildingAttackMaxHeight);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemySlimeDataInitializeCompleted = true;
}

public sealed class UnitEnemyWolfDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyWolfConfig>(contexts, RequestUnitEnemyWolfDataInitialize)
{
    protected override UnitEnemyWolfConfig Config => Units.UnitEnemyWolfConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyWolfConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(6);
        unit.isUnitWolf = true;
        // Goes with the missing siege values: a wolf has melee for squads and nothing to use
        // against buildings.
        unit.isUnitBuildingIgnore = true;
        unit.SetMovement(config.movement);
        unit.SetDetectionRange(BeastDetectionRange);
        unit.SetMelee(config.melee);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyWolfDataInitializeCompleted = true;
}

/// <summary>
/// A thrower that ignores buildings and gets no movement, siege or detection values. Since it does
/// not use the common range setup, all its range components are filled one by one here, most of
/// them from the sphere part of the config.
/// </summary>
public sealed class UnitEnemyAntiInfantryCatapultDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyAntiInfantryCatapultConfig>(contexts, RequestUnitEnemyAntiInfantryCatapultDataInitialize)
{
    /// <summary>Seconds for the arm to come down after the throw.</summary>
    const float SwingBack = 1.3f;

    protected override UnitEnemyAntiInfantryCatapultConfig Config => Units.UnitEnemyAntiInfantryCatapultConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyAntiInfantryCatapultConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(7);
        unit.isUnitAntiInfantryCatapult = true;
        unit.isUnitBuildingIgnore = true;
        unit.isUnitRange = true;
        unit.ReplaceUnitName(config.Name);
        unit.ReplaceUnitRangeDamage(config.damage, config.damageType);
        unit.ReplaceUnitRangeAttackReloadTime(config.attackReloadTime);
        // SwingBack is used as a factor on the cast time, not as seconds added to it: a cast of 2
        // seconds gives an attack of 2.6, of which 0.6 remain after the throw. A longer cast
        // therefore also lengthens the end of the attack.
        unit.ReplaceUnitRangeAttackDuration(config.sphere.castTimer * SwingBack);
        // Full accuracy with no scatter is fixed in code, so the config cannot make this thrower
        // miss.
        unit.ReplaceUnitRangeAccuracy(1);
        unit.ReplaceUnitRangeAccuracyRadius(0);
        unit.ReplaceUnitCatapultChargeTime(config.sphere.castTimer);
        unit.ReplaceUnitCatapultChargeProjectileReload(config.sphere.castDelay);
        unit.ReplaceUnitCatapultProjectileRiseSpeed(config.sphere.Speed1);
        unit.ReplaceUnitCatapultProjectileFallSpeed(config.sphere.Speed2);
        unit.ReplaceUnitCatapultProjectileRiseHeight(config.sphere.riseHeight);
        // The same damage and type as the range damage above. Both come from one config value and
        // must stay equal if either line changes.
        unit.ReplaceUnitCatapultProjectileDamage(config.damage, config.damageType);
        unit.ReplaceUnitCatapultBlowRadius(config.sphere.explosionRadius);
        unit.ReplaceUnitCatapultProjectilePrefab(config.sphere.spherePrefab);
        unit.ReplaceUnitCatapultProjectileBlowVisualEfectPrefab(config.sphere.sphereExplosionPrefab);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyAntiInfantryCatapultDataInitializeCompleted = true;
}

public sealed class UnitEnemyNecromancerDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyNecromancerConfig>(contexts, RequestUnitEnemyNecromancerDataInitialize)
{
    protected override UnitEnemyNecromancerConfig Config => Units.UnitEnemyNecromancerConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyNecromancerConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(1);
        unit.isUnitNecromancer = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetDetectionRange(config.range.attackRadius);
        // Takes the common range values but not the arrows of the archer; its projectile, shooting
        // delay and velocity follow from its own config.
        unit.SetRange(config.range);
        unit.ReplaceUnitRangeMaxHeightAttack(1);
        unit.ReplaceUnitRangeShootingDelay(config.shootingDelay);
        unit.ReplaceUnitRangeProjectilePrefab(config.projectilePrefab);
        unit.ReplaceUnitRangeProjectileVelocity(config.projectileVelocity);
        // Only the id of the enemy to summon is stored, not its data, so it has to match the
        // metaId of a unit that is described elsewhere.
        unit.ReplaceUnitNecromancerEnemySpawnMetaId(config.enemySpawnId);
        unit.ReplaceUnitNecromancerEnemySpawnCount(config.enemySpawnCount);
        unit.ReplaceUnitNecromancerSpawnRadius(config.spawnRadius);
        unit.ReplaceUnitNecromancerSpawnCooldown(config.spawnCooldown);
        unit.ReplaceUnitNecromancerSpawnDuration(config.spawnDuration);
        unit.ReplaceUnitNecromancerSummonAbilityDelay(config.spawnDelay);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyNecromancerDataInitializeCompleted = true;
}

public sealed class UnitEnemyShieldDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyShieldsConfig>(contexts, RequestUnitEnemyShieldDataInitialize)
{
    protected override UnitEnemyShieldsConfig Config => Units.UnitEnemyShieldsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyShieldsConfig config)
    {
        base.Describe(unit, config);
        // A melee fighter like the swordsman, with blocking added. The radius for noticing
        // projectiles is separate from the detection of squads in tiles above.
        unit.isUnitShield = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetDetectionInTiles(config.detectionRadiusInTiles);
        unit.SetMelee(config.melee);
        unit.ReplaceUnitShieldBlockTime(config.blockTime);
        unit.ReplaceUnitShieldBlockCooldown(config.blockCooldown);
        unit.ReplaceUnitShieldBlockCooldownRadius(config.blockCooldownRadius);
        unit.ReplaceUnitShieldBlockProjectileDetectionRadius(config.blockProjectileDetectionRadius);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyShieldDataInitializeCompleted = true;
}

public sealed class UnitEnemyShamanDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyShamanConfig>(contexts, RequestUnitEnemyShamanDataInitialize)
{
    protected override UnitEnemyShamanConfig Config => Units.UnitEnemyShamanConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyShamanConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitShaman = true;
        // Ignored in fights like the incorporeal enemy, but with no melee at all: its own values
        // deal with healing only.
        unit.isUnitFightIgnore = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.ReplaceUnitShamanHealHealth(config.healHealth);
        unit.ReplaceUnitShamanHealRadius(config.healRadius);
        unit.ReplaceUnitShamanHealCooldown(config.healCooldown);
        unit.ReplaceUnitShamanHealDuration(config.healDuration);
        unit.ReplaceUnitShamanHealDelay(config.healDelay);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyShamanDataInitializeCompleted = true;
}

/// <summary>
/// The common part of all enemy parsers. The type parameter gives each subclass its own config
/// without a cast, while the bound to UnitEnemyConfig lets Describe read the shared fields.
/// </summary>
public abstract class UnitEnemyDataParserSystem<TConfig>(Contexts contexts, Matcher<MetaEntity> request)
    : UnitDataParserSystem<TConfig>(contexts, request) where TConfig : UnitEnemyConfig
{
    /// <summary>
    /// The same for all enemies and not in the config; a subclass that needs another value can
    /// replace it after base.Describe.
    /// </summary>
    const float TauntCooldown = 3, TauntCooldownRadius = 1;

    /// <summary>How far slimes and wolves notice squads.</summary>
    protected const float BeastDetectionRange = 15;

    protected override void Describe(MetaEntity unit, TConfig config)
    {
        unit.isUnitEnemy = true;
        unit.ReplaceMetaId(config.metaId);
        unit.ReplaceUnitPrefab(config.prefab);
        unit.ReplaceUnitHealthBase(config.hp);
        unit.ReplaceEnemyTauntCooldown(TauntCooldown);
        unit.ReplaceEnemyTauntCooldownRadius(TauntCooldownRadius);
        // Read from the prefab's scene object and not from the config, so the durations follow the
        // animations when these change. The prefab must therefore be set for every enemy.
        unit.ReplaceTauntDurations(UnitDataMetaUtils.GetAgroAnimationDurations(config.prefab.Prototype.SceneObject));
        // Without drops the component is left out instead of being stored empty, so readers have
        // to check that it is there.
        if (config.manaDrops.Length > 0) unit.ReplaceUnitManaDrops(config.manaDrops);
    }
}
