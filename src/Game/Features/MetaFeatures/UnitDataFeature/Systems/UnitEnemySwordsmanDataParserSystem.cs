/*
 * Fills the catalogue record of the enemy swordsman from its config, then sets this kind's
 * completion flag on the start-up entity for UnitsInitializeCompletedSystem.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemySwordsmanDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemySwordsConfig>(contexts, MetaMatcher.RequestUnitEnemySwordsmanDataInitialize)
{
    protected override UnitEnemySwordsConfig Config => Units.UnitEnemySwordsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemySwordsConfig config)
    {
        base.Describe(unit, config);
        // The player's swords use slot 0 as well, so Index alone does not tell the two records
        // apart.
        unit.ReplaceIndex(0);
        unit.isUnitSwordsman = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetDetectionRange(UnitRecordExtensions.TilesToRange(config.detectionRadiusInTiles));
        unit.SetMelee(config.melee);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemySwordsmanDataInitializeCompleted = true;
}
