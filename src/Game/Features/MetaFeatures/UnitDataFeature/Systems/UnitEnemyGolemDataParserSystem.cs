/*
 * Describes enemy golems by adding movement, siege, detection and melee values to the shared enemy
 * fields, with a radius for area damage.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyGolemDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyGolemsConfig>(contexts, MetaMatcher.RequestUnitEnemyGolemDataInitialize)
{
    protected override UnitEnemyGolemsConfig Config => Units.UnitEnemyGolemsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyGolemsConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(2);
        unit.isUnitGolem = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        // The config gives this radius in tiles, so it is converted first; SetDetectionRange
        // expects the same measure as the attack radius archers pass.
        unit.SetDetectionRange(UnitRecordExtensions.TilesToRange(config.detectionRadiusInTiles));
        unit.SetMelee(config.melee);
        unit.ReplaceUnitMeleeAreaAttackRadius(config.areaDamageRadius);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyGolemDataInitializeCompleted = true;
}
