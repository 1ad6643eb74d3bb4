/*
 * Builds the catalogue entries of one player unit kind from its config. Describe fills the main
 * record, and AddRelated then creates separate entities for the hero ability, the passive
 * abilities and two higher tiers before it applies the upgrades. Subclasses supply the config, the
 * upgrade list and the hooks for ability, passives and attack strength. The related entities are
 * tied to the main record by its meta id, so that record must be described first.
 */
using Game.Runtime.Configs;
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>A squad kind has further records for its higher tiers, its hero's ability, its passive abilities and its upgrades.</summary>
public abstract class UnitPlayerDataParserSystem<TConfig>(Contexts contexts, Matcher<MetaEntity> request, int slot)
    : UnitDataParserSystem<TConfig>(contexts, request) where TConfig : UnitPlayerConfig
{
    protected static PlayerUnitPassiveAbilitiesConfig Passives => Units.PlayerUnitPassiveAbilitiesConfig;

    /// <summary>
    /// The levels of this kind, handed to ApplyMetaUpgrade together with the slot.
    /// </summary>
    protected abstract UnitMetaUpgradeData[] Upgrades { get; }

    protected override void Describe(MetaEntity unit, TConfig config)
    {
        unit.isUnitPlayer = true;
        unit.isUnitHero = true;
        // The slot is a fixed number per player kind: swords 0, bows 1, spears 2, mages 3. Two
        // kinds with the same slot would share an Index.
        unit.ReplaceIndex(slot);
        unit.ReplaceMetaId(config.metaId);
        unit.ReplaceUnitName(config.name);
        unit.ReplaceUnitDescription(config.description);

        unit.ReplaceUnitPrefab(config.unitPrefab);
        unit.ReplaceHeroPrefab(config.leaderPrefab);
        unit.ReplaceUnitTypeIcon(config.typeIcon);
        unit.ReplaceUnitSquadIcon(config.GetSquadIcon());
        unit.ReplaceUnitSquadUpgradeIcon(config.upgradeIcon);
        unit.ReplaceUnitSquadTexture(config.squadTexture);

        unit.ReplaceUnitHireCost(config.cost);
        unit.ReplaceUnitRespawnCost(config.respawnCost);
        unit.ReplaceUnitRespawnCurrency(config.respawnCurrency);
        unit.ReplaceUnitHealCost(config.healCost);
        unit.ReplaceUnitAbilityCost(config.abilityCost);

        unit.ReplaceUnitSquadSize(config.squadSize);
        unit.ReplaceUnitHeroHealthMultiplier(config.heroHealthMultiplier);
        unit.ReplaceUnitMaxDuelsCount(config.maxDuelsCount);
        // The running counts begin at zero in the record.
        unit.ReplaceUnitCurrentDuelsCount(0);
        unit.ReplaceEnemiesCountInCombat(0);

        unit.SetMovement(config.movement);
        unit.ReplaceCatchUpWithHeroSpeedModifier(config.catchUpSpeedModifier);
        unit.SetDetectionRange(UnitRecordExtensions.TilesToRange(config.detectionRangeInTiles));
        // This calls the subclass's SetStrength before the subclass's own lines in Describe have
        // run, so SetStrength has to work from the config and the tier, not from values on the
        // entity.
        SetTierValues(unit, config, UnitRecordExtensions.FirstTier);
    }

    /// <summary>What the hero's ability does, beside what all abilities have.</summary>
    protected abstract void DescribeAbility(MetaEntity ability, TConfig config);

    protected abstract void AddPassives(MetaEntity unit);

    /// <summary>The attacks at a tier.</summary>
    protected abstract void SetStrength(MetaEntity entity, TConfig config, UnitTierData tier);

    /// <summary>
    /// Sealed, so that subclasses add to the sequence only through the hooks. The unit must already
    /// have its type and meta id, which the ability and the passives read.
    /// </summary>
    protected sealed override void AddRelated(MetaEntity unit, TConfig config)
    {
        AddAbility(unit, config);
        AddPassives(unit);
        // Tier records are numbered from 1: level2 becomes 1 and level3 becomes 2. The first tier
        // has no record of its own, as its values are on the unit record.
        AddTier(1, config, config.level2);
        AddTier(2, config, config.level3);
        UnitDataMetaUtils.ApplyMetaUpgrade(Meta, Upgrades, config, slot);
    }

    protected void AddPassive(MetaEntity unit, PassiveAbilityPlayerConfig passive) =>
        AddPassive(unit, passive.name, passive.description, passive.icon, passive.requiredStars);

    /// <summary>
    /// Makes one entity per passive ability, linked to the unit by meta id. It reuses the name,
    /// description and icon components of upgrade modifiers, so the passive flag is what tells them
    /// apart. The entity is returned for callers that have more to add.
    /// </summary>
    protected MetaEntity AddPassive(MetaEntity unit, string name, string description, Engine.Sprite icon, int stars)
    {
        var passive = Meta.CreateEntity();
        passive.isUnitPassiveAbility = true;
        passive.ReplaceUnitMetaId(unit.metaId.value);
        passive.ReplaceUnitStars(stars);
        passive.ReplaceUnitMetaUpgradeModifierName(name);
        passive.ReplaceUnitMetaUpgradeModifierDescription(description);
        passive.ReplaceUnitMetaUpgradeModifierIcon(icon);
        return passive;
    }

    void AddAbility(MetaEntity unit, TConfig config)
    {
        var ability = Meta.CreateEntity();
        ability.isUnitHeroAbility = true;
        ability.ReplaceUnitMetaId(config.metaId);
        // Copied from the unit record, so the type has to be set before this runs.
        ability.AddUnitType(unit.unitType.value);
        ability.AddUnitHeroAbilityDuration(config.AbilityDuration);
        ability.AddUnitHeroAbilityRecharge(config.AbilityRechargeDuration);
        ability.AddUnitHeroAbilityIcon(config.AbilityIcon);
        ability.AddAbilityRechargeTimeReduceAfterAttack(config.AbilityRechargeTimeReduceAfterAttack);
        // Called last, when the common values are in place, to add the effect of this kind's hero.
        DescribeAbility(ability, config);
    }

    void AddTier(int number, TConfig config, UnitTierData tier)
    {
        var record = Meta.CreateEntity();
        record.isUnitUpgrade = true;
        record.ReplaceUnitMetaId(config.metaId);
        record.ReplaceUnitTier(number);
        // The tier's speed is a factor on the base speed: 2.0 with a factor of 1.1 gives 2.2. The
        // cost and the assets below replace the base values instead.
        record.SetSpeed(config.movement.movementSpeed * tier.movementSpeed);
        record.ReplaceUnitPrefab(tier.unitPrefab);
        record.ReplaceHeroPrefab(tier.leaderPrefab);
        record.ReplaceUnitTypeIcon(tier.typeIcon);
        record.ReplaceUnitSquadIcon(tier.squadIcon);
        record.ReplaceUnitSquadTexture(tier.squadTexture);
        record.ReplaceUnitHireCost(tier.cost);
        SetTierValues(record, config, tier);
    }

    void SetTierValues(MetaEntity entity, TConfig config, UnitTierData tier)
    {
        // The tier's health is also a factor, applied to the health of one unit.
        var health = tier.oneUnitHealth * config.oneUnitHealth;
        entity.ReplaceUnitRegularHealth(health);
        // The whole squad's health, with the hero counted as heroHealthMultiplier units. At 150 a
        // unit, a squad size of 9 and a multiplier of 5, it is 150 * 14 = 2100.
        entity.ReplaceUnitHealthBase(health * (config.squadSize + config.heroHealthMultiplier));
        SetStrength(entity, config, tier);
    }
}
