/*
 * Fills the catalogue record of the enemy wolf from its config, then sets this kind's completion
 * flag on the start-up entity for UnitsInitializeCompletedSystem.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyWolfDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyWolfConfig>(contexts, MetaMatcher.RequestUnitEnemyWolfDataInitialize)
{
    protected override UnitEnemyWolfConfig Config => Units.UnitEnemyWolfConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyWolfConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(6);
        unit.isUnitWolf = true;
        // Goes with the absence of any siege or building damage values in this method.
        unit.isUnitBuildingIgnore = true;
        unit.SetMovement(config.movement);
        unit.SetDetectionRange(BeastDetectionRange);
        unit.SetMelee(config.melee);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyWolfDataInitializeCompleted = true;
}
