/*
 * Fills the catalogue record of the player's swords, a melee kind whose hero ability is a
 * teleport. UnitPlayerDataParserSystem provides the shared values, tiers and upgrades and calls
 * the overrides here. Completion is flagged on the start-up entity.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitPlayerSwordsDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerSwordsConfig>(contexts, MetaMatcher.RequestUnitPlayerSwordsmanDataInitialize, slot: 0)
{
    protected override UnitPlayerSwordsConfig Config => Units.UnitPlayerSwordsConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.swords;

    protected override void Describe(MetaEntity unit, UnitPlayerSwordsConfig config)
    {
        base.Describe(unit, config);
        // Enemy swordsmen carry this flag too, so a search for the player's kind has to check the
        // player flag as well.
        unit.isUnitSwordsman = true;
        unit.SetMelee(config.melee);

        var passives = Passives.Swords;
        // Each passive puts a value and the stars it needs on the unit record. AddPassives reads
        // the same configs again for the separate entities, so a passive added to one place needs
        // its counterpart in the other.
        unit.ReplaceManaCostPassiveAbilityModifier(passives.upgradeManaCostPassiveAbility.manaCostModifier);
        unit.ReplacePassiveAbilityManaCostStars(passives.upgradeManaCostPassiveAbility.requiredStars);
        unit.ReplaceHealSpeedPassiveAbilityModifier(passives.healSpeedPassiveAbility.healSpeedModifier);
        unit.ReplacePassiveAbilityHealSpeedStars(passives.healSpeedPassiveAbility.requiredStars);
        unit.ReplaceMoveSpeedPassiveAbilityModifier(passives.moveSpeedPassiveAbility.moveSpeedModifier);
        unit.ReplacePassiveAbilityMoveSpeedStars(passives.moveSpeedPassiveAbility.requiredStars);
        unit.ReplaceAttackDamagePassiveAbilityModifier(passives.attackDamagePassiveAbility.attackDamageModifier);
        unit.ReplacePassiveAbilityAttackDamageStars(passives.attackDamagePassiveAbility.requiredStars);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitPlayerSwordsmanDataInitializeCompleted = true;

    /// <summary>
    /// The flag is all this hook adds; the teleport gets no modifier, unlike the abilities of the
    /// other player kinds.
    /// </summary>
    protected override void DescribeAbility(MetaEntity ability, UnitPlayerSwordsConfig config) => ability.isHeroTeleportToDestinationAbility = true;

    protected override void AddPassives(MetaEntity unit)
    {
        AddPassive(unit, Passives.Swords.attackDamagePassiveAbility);
        AddPassive(unit, Passives.Swords.healSpeedPassiveAbility);
        AddPassive(unit, Passives.Swords.moveSpeedPassiveAbility);
        AddPassive(unit, Passives.Swords.upgradeManaCostPassiveAbility);
    }

    /// <summary>
    /// Called for the unit record and for both tier records, with the factors of the tier in
    /// question.
    /// </summary>
    protected override void SetStrength(MetaEntity entity, UnitPlayerSwordsConfig config, UnitTierData tier) => entity.SetMeleeStrength(config.melee, tier);
}
