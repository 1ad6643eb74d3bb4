/*
 * Fills the catalogue record of the enemy shaman from its config, then sets this kind's completion
 * flag on the start-up entity, one of the flags UnitsInitializeCompletedSystem waits for.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyShamanDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyShamanConfig>(contexts, MetaMatcher.RequestUnitEnemyShamanDataInitialize)
{
    protected override UnitEnemyShamanConfig Config => Units.UnitEnemyShamanConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyShamanConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitShaman = true;
        // Apart from movement and siege, this kind gets healing values here; no melee or detection
        // range is set in this method.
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
