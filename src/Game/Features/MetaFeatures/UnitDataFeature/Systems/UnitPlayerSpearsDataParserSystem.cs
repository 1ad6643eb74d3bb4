/*
 * Fills the catalogue record of the player's spears, with push values, a damage resist ability for
 * the hero and four passive abilities. UnitPlayerDataParserSystem provides the shared values,
 * tiers and upgrades and calls the overrides here. Completion is flagged on the start-up entity.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>
/// The kind is called Spears in the configs but Pikeman in the request, the unit flag and the
/// completion flag.
/// </summary>
public sealed class UnitPlayerSpearsDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerSpearsConfig>(contexts, MetaMatcher.RequestUnitPlayerPikemanDataInitialize, slot: 2)
{
    protected override UnitPlayerSpearsConfig Config => Units.UnitPlayerSpearsConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.spears;

    protected override void Describe(MetaEntity unit, UnitPlayerSpearsConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitPikeman = true;
        unit.SetMelee(config.melee);
        // These three use Add where the rest use Replace, so they rely on a record that does not
        // have the components yet; describing the same entity twice would fail here.
        unit.AddUnitPikemanPushDistance(config.pushDistance);
        unit.AddUnitPikemanPushSpeed(config.pushSpeed);
        unit.AddUnitPikemanInnerAttackRadius(config.innerAttackRadius);

        var passives = Passives.Spears;
        // The push passive has only its stars here, with no modifier; distance and speed are the
        // unit's own values above.
        unit.ReplacePassiveAbilityPushStars(passives.pushPassiveAbility.requiredStars);
        unit.ReplaceDamageResistPassiveAbilityModifier(passives.damageResistPassiveAbility.damageResistdModifier);
        unit.ReplacePassiveAbilityDamageResistStars(passives.damageResistPassiveAbility.requiredStars);
        unit.ReplaceAttackDamagePassiveAbilityModifier(passives.attackDamagePassiveAbility.attackDamageModifier);
        unit.ReplacePassiveAbilityAttackDamageStars(passives.attackDamagePassiveAbility.requiredStars);
        unit.ReplaceRegenerationPassiveAbilitySpeed(passives.regenerationPassiveAbility.regenerationSpeed);
        unit.ReplaceRegenerationPassiveAbilityTimeWithoutDamage(passives.regenerationPassiveAbility.requiredTimeWithoutDamage);
        unit.ReplacePassiveAbilityRegenerationStars(passives.regenerationPassiveAbility.requiredStars);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitPlayerPikemanDataInitializeCompleted = true;

    protected override void DescribeAbility(MetaEntity ability, UnitPlayerSpearsConfig config)
    {
        ability.isDamageResistAbility = true;
        ability.AddDamageResistAbilityModifier(config.AbilityDamageResist);
    }

    protected override void AddPassives(MetaEntity unit)
    {
        // These entities carry the texts, icon and stars of each passive, while its numbers are on
        // the unit record from Describe.
        AddPassive(unit, Passives.Spears.attackDamagePassiveAbility);
        AddPassive(unit, Passives.Spears.regenerationPassiveAbility);
        AddPassive(unit, Passives.Spears.damageResistPassiveAbility);
        AddPassive(unit, Passives.Spears.pushPassiveAbility);
    }

    /// <summary>
    /// Only melee is scaled by tier; the push values are set once, on the unit record.
    /// </summary>
    protected override void SetStrength(MetaEntity entity, UnitPlayerSpearsConfig config, UnitTierData tier) => entity.SetMeleeStrength(config.melee, tier);
}
