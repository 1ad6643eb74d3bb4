/*
 * Describes enemy archers by adding movement, siege and bow values to the shared enemy fields,
 * with the same SetArrows helper as the player's bows.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyArcherDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyBowsConfig>(contexts, MetaMatcher.RequestUnitEnemyArcherDataInitialize)
{
    protected override UnitEnemyBowsConfig Config => Units.UnitEnemyBowsConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyBowsConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(1);
        unit.isUnitArcher = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        // Detection is given the attack radius itself, without the conversion from tiles that
        // golems need.
        unit.SetDetectionRange(config.range.attackRadius);
        unit.SetArrows(config.range);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyArcherDataInitializeCompleted = true;
}
