/*
 * Describes the incorporeal enemy, whose record has movement, siege and melee values but also the
 * flag for ignoring fights.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitEnemyIncorporealDataParserSystem(Contexts contexts)
    : UnitEnemyDataParserSystem<UnitEnemyIncorporealConfig>(contexts, MetaMatcher.RequestUnitEnemyIncorporealDataInitialize)
{
    protected override UnitEnemyIncorporealConfig Config => Units.UnitEnemyIncorporealConfig;

    protected override void Describe(MetaEntity unit, UnitEnemyIncorporealConfig config)
    {
        base.Describe(unit, config);
        unit.ReplaceIndex(3);
        unit.isUnitIncorporeal = true;
        // Enemy catapults carry this flag too, so test isUnitIncorporeal to recognise the kind.
        unit.isUnitFightIgnore = true;
        unit.SetMovement(config.movement);
        unit.SetSiege(config.siege);
        unit.SetMelee(config.melee);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitEnemyIncorporealDataInitializeCompleted = true;
}
