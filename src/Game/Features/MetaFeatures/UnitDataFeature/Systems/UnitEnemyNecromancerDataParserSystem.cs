/*
 * Describes an enemy that both shoots and summons other enemies. Describe adds movement, siege and
 * detection to the shared enemy fields, then the ranged attack, then the values for summoning.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyNecromancerDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyNecromancerConfig>(contexts, MetaMatcher.RequestUnitEnemyNecromancerDataInitialize)
{
    protected override UnitEnemyNecromancerConfig Config => Units.UnitEnemyNecromancerConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyNecromancerConfig config)
    {
        base.Describe(unit, config);
        // Enemy archers have index 1 as well, so the index alone does not identify a kind.
        unit.ReplaceIndex(1);
        unit.isUnitNecromancer = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetDetectionRange(config.range.attackRadius);
        unit.SetRange(config.range);
        unit.ReplaceUnitRangeMaxHeightAttack(1);
        // This unit has no archer flag, so GetAttackRate leaves the delay out of its sum.
        unit.ReplaceUnitRangeShootingDelay(config.shootingDelay);
        unit.ReplaceUnitRangeProjectilePrefab(config.projectilePrefab);
        unit.ReplaceUnitRangeProjectileVelocity(config.projectileVelocity);
        // The summoned enemy is referred to by its meta id, not by its config.
        unit.ReplaceUnitNecromancerEnemySpawnMetaId(config.enemySpawnId);
        unit.ReplaceUnitNecromancerEnemySpawnCount(config.enemySpawnCount);
        unit.ReplaceUnitNecromancerSpawnRadius(config.spawnRadius);
        unit.ReplaceUnitNecromancerSpawnCooldown(config.spawnCooldown);
        unit.ReplaceUnitNecromancerSpawnDuration(config.spawnDuration);
        unit.ReplaceUnitNecromancerSummonAbilityDelay(config.spawnDelay);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyNecromancerDataInitializeCompleted = true;
}
