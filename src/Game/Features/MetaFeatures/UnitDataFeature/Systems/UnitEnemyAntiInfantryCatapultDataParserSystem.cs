/*
 * Describes an enemy catapult that attacks at range with a charged projectile that rises and
 * falls. On top of the shared enemy fields, Describe writes the ranged attack that the display
 * methods read, and the projectile's course, blast and prefabs under catapult components. It makes
 * no calls to set movement, siege or detection.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyAntiInfantryCatapultDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyAntiInfantryCatapultConfig>(contexts, MetaMatcher.RequestUnitEnemyAntiInfantryCatapultDataInitialize)
{
    /// <summary>The arm has to come down again after the throw.</summary>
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
        // A cast of 2 seconds gives a duration of 2.6, to which GetAttackRate adds the reload
        // time. The charge time below keeps the plain 2.
        unit.ReplaceUnitRangeAttackDuration(config.sphere.castTimer * SwingBack);
        unit.ReplaceUnitRangeAccuracy(1);
        unit.ReplaceUnitRangeAccuracyRadius(0);
        unit.ReplaceUnitCatapultChargeTime(config.sphere.castTimer);
        unit.ReplaceUnitCatapultChargeProjectileReload(config.sphere.castDelay);
        unit.ReplaceUnitCatapultProjectileRiseSpeed(config.sphere.Speed1);
        unit.ReplaceUnitCatapultProjectileFallSpeed(config.sphere.Speed2);
        unit.ReplaceUnitCatapultProjectileRiseHeight(config.sphere.riseHeight);
        // The same damage is held twice: GetDamage reads UnitRangeDamage, while this component
        // describes the projectile. Change both together.
        unit.ReplaceUnitCatapultProjectileDamage(config.damage, config.damageType);
        unit.ReplaceUnitCatapultBlowRadius(config.sphere.explosionRadius);
        unit.ReplaceUnitCatapultProjectilePrefab(config.sphere.spherePrefab);
        unit.ReplaceUnitCatapultProjectileBlowVisualEfectPrefab(config.sphere.sphereExplosionPrefab);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyAntiInfantryCatapultDataInitializeCompleted = true;
}
