/*
 * Fills the catalogue record of the player's bows, with its hero ability and passive abilities.
 * The shared player values, tier records and upgrades come from UnitPlayerDataParserSystem, which
 * calls back into the overrides here for what is peculiar to bows. Completion is flagged on the
 * start-up entity.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>
/// The kind is called Bows in the configs but Archer in the request, the unit flag and the
/// completion flag.
/// </summary>
public sealed class UnitPlayerBowsDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerBowsConfig>(contexts, MetaMatcher.RequestUnitPlayerArcherDataInitialize, slot: 1)
{
    protected override UnitPlayerBowsConfig Config => Units.UnitPlayerBowsConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.bows;

    protected override void Describe(MetaEntity unit, UnitPlayerBowsConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitArcher = true;
        unit.SetArrows(config.range);

        var passives = Passives.Bows;
        // The passive numbers are kept on the unit record itself, while AddPassives makes separate
        // entities from the same configs with name, icon and stars. A changed requiredStars
        // therefore reaches both.
        unit.ReplaceAttackSpeedPassiveAbilityModifier(passives.attackSpeedPassiveAbility.attackSpeedModifier);
        unit.ReplaceAttackSpeedPassiveAbilityTimeWithoutDamage(passives.attackSpeedPassiveAbility.requiredTimeWithoutDamage);
        unit.ReplacePassiveAbilityAttackSpeedStars(passives.attackSpeedPassiveAbility.requiredStars);
        unit.ReplaceAttackRangePassiveAbilityModifier(passives.attackRangePassiveAbility.attackRangeModifier);
        unit.ReplacePassiveAbilityAttackRangeStars(passives.attackRangePassiveAbility.requiredStars);
        unit.ReplaceAttackDamagePassiveAbilityModifier(passives.attackDamagePassiveAbility.attackDamageModifier);
        unit.ReplacePassiveAbilityAttackDamageStars(passives.attackDamagePassiveAbility.requiredStars);
        unit.ReplacePassiveAbilityAccuracyModifier(passives.accuracyPassiveAbility.accuracyModifier);
        unit.ReplacePassiveAbilityAccuracyStars(passives.accuracyPassiveAbility.requiredStars);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitPlayerArcherDataInitializeCompleted = true;

    protected override void DescribeAbility(MetaEntity ability, UnitPlayerBowsConfig config)
    {
        ability.isAttackSpeedAbility = true;
        // Add expects the component to be absent, which holds because the base class has just
        // created the ability entity.
        ability.AddAttackSpeedAbilityModifier(config.AbilityAttackSpeedModifier);
    }

    protected override void AddPassives(MetaEntity unit)
    {
        AddPassive(unit, Passives.Bows.attackDamagePassiveAbility);
        AddPassive(unit, Passives.Bows.attackRangePassiveAbility);
        AddPassive(unit, Passives.Bows.accuracyPassiveAbility);
        AddPassive(unit, Passives.Bows.attackSpeedPassiveAbility);
    }

    /// <summary>
    /// Runs for the unit record and again for each tier record, with the same range config and
    /// another tier's factors.
    /// </summary>
    protected override void SetStrength(MetaEntity entity, UnitPlayerBowsConfig config, UnitTierData tier) => entity.SetRangeStrength(config.range, tier);
}
