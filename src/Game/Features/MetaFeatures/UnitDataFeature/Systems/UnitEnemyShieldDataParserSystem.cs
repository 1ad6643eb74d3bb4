/*
 * Fills the catalogue record of the enemy shield kind from its config, then sets this kind's
 * completion flag on the start-up entity for UnitsInitializeCompletedSystem.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyShieldDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyShieldsConfig>(contexts, MetaMatcher.RequestUnitEnemyShieldDataInitialize)
{
    protected override UnitEnemyShieldsConfig Config => Units.UnitEnemyShieldsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyShieldsConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitShield = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        // The config counts this radius in tiles, so it has to pass through TilesToRange before it
        // is stored as a range.
        unit.SetDetectionRange(UnitRecordExtensions.TilesToRange(config.detectionRadiusInTiles));
        unit.SetMelee(config.melee);
        // The block values are copied as they stand, and the two radii below get no tile
        // conversion.
        unit.ReplaceUnitShieldBlockTime(config.blockTime);
        unit.ReplaceUnitShieldBlockCooldown(config.blockCooldown);
        unit.ReplaceUnitShieldBlockCooldownRadius(config.blockCooldownRadius);
        unit.ReplaceUnitShieldBlockProjectileDetectionRadius(config.blockProjectileDetectionRadius);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyShieldDataInitializeCompleted = true;
}
