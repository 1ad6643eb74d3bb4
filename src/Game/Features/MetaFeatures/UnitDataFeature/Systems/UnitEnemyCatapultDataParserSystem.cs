/*
 * Describes an enemy catapult that stays in place: beyond the shared enemy fields, Describe adds
 * its flags, a top speed of zero and the siege values.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyCatapultDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyCatapultConfig>(contexts, MetaMatcher.RequestUnitEnemyCatapultDataInitialize)
{
    protected override UnitEnemyCatapultConfig Config => Units.UnitEnemyCatapultConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyCatapultConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(4);
        unit.isUnitCatapult = true;
        unit.isUnitFightIgnore = true;
        // Written outright, since no SetMovement call supplies a speed here.
        unit.ReplaceUnitMaxSpeed(0);
        unit.SetSiege(config.siege);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyCatapultDataInitializeCompleted = true;
}
