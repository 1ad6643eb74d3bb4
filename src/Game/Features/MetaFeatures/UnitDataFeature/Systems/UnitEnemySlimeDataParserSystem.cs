/*
 * Fills the catalogue record of the enemy slime from its config, then sets this kind's completion
 * flag on the start-up entity for UnitsInitializeCompletedSystem.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemySlimeDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemySlimeConfig>(contexts, MetaMatcher.RequestUnitEnemySlimeDataInitialize)
{
    protected override UnitEnemySlimeConfig Config => Units.UnitEnemySlimeConfig;

    protected override void Describe(MetaEntity unit, UnitEnemySlimeConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(5);
        unit.isUnitSlime = true;
        unit.SetMovement(config.movement);
        // Building damage is set directly, without SetSiege; the jump speed and height for
        // attacking buildings follow below.
        unit.ReplaceUnitBuildingDamage(config.buildingDamage);
        // The range is an inherited value shared with the wolf, not a config field.
        unit.SetDetectionRange(BeastDetectionRange);
        unit.SetMelee(config.melee);
        unit.ReplaceSlimeJumpAttackBuildingSpeed(config.buildingAttackSpeed);
        unit.ReplaceSlimeJumpAttackBuildingMaxHeight(config.buildingAttackMaxHeight);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemySlimeDataInitializeCompleted = true;
}
