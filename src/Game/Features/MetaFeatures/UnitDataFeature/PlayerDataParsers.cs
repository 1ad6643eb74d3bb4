/*
 * Turns the configs of the player's four squad kinds into catalogue records in the meta context.
 * For each request the inherited Execute creates a unit, lets Describe fill it, raises the
 * completed flag if a start-up is under way, then calls AddRelated and destroys the request. The
 * generic base holds what the kinds share and calls back into the sealed classes for attacks,
 * ability, passives and upgrades. Related records are separate entities, tied to the unit by a
 * UnitMetaId equal to its MetaId. Each Describe override calls the base, which writes the MetaId
 * that AddPassive reads later.
 */
using Game.Runtime.Configs.Units;
using static MetaMatcher;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>
/// The four kinds take slots 0 to 3, one each. The slot becomes the unit's Index and is also passed
/// to ApplyMetaUpgrade, so a change here reaches both.
/// </summary>
public sealed class UnitPlayerSwordsDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerSwordsConfig>(contexts, RequestUnitPlayerSwordsmanDataInitialize, slot: 0)
{
    protected override UnitPlayerSwordsConfig Config => Units.UnitPlayerSwordsConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.swords;

    protected override void Describe(MetaEntity unit, UnitPlayerSwordsConfig config)
    {
        base.Describe(unit, config);
        // ConvertUnitToString turns this flag into "Swords", and
        // SwordsPassiveAbilityUpgradeManaCostSystem selects its units by it.
        unit.isUnitSwordsman = true;
        unit.ReplaceUnitMeleeJoiningFightTime(config.joiningFightTimer);
        unit.SetMelee(config.melee);

        // Each passive leaves its modifier and its required stars on the unit itself, where a
        // system can compare them with the unit's own stars, as the mana cost system does.
        // AddPassives makes separate records of the same passives, with name, description and
        // icon.
        var passives = Passives.Swords;
        unit.ReplaceManaCostPassiveAbilityModifier(passives.upgradeManaCostPassiveAbility.manaCostModifier);
        unit.ReplacePassiveAbilityManaCostStars(passives.upgradeManaCostPassiveAbility.requiredStars);
        unit.ReplaceHealSpeedPassiveAbilityModifier(passives.healSpeedPassiveAbility.healSpeedModifier);
        unit.ReplacePassiveAbilityHealSpeedStars(passives.healSpeedPassiveAbility.requiredStars);
        unit.ReplaceMoveSpeedPassiveAbilityModifier(passives.moveSpeedPassiveAbility.moveSpeedModifier);
        unit.ReplacePassiveAbilityMoveSpeedStars(passives.moveSpeedPassiveAbility.requiredStars);
        unit.ReplaceAttackDamagePassiveAbilityModifier(passives.attackDamagePassiveAbility.attackDamageModifier);
        unit.ReplacePassiveAbilityAttackDamageStars(passives.attackDamagePassiveAbility.requiredStars);
    }

    /// <summary>
    /// Execute calls this after Describe but before AddRelated, so the flag goes up while the
    /// ability, passive and tier records are still to be made, all within the same Execute. Without
    /// a start-up entity it is not called.
    /// </summary>
    protected override void Complete(MetaEntity startUp) => startUp.isUnitPlayerSwordsmanDataInitializeCompleted = true;

    protected override void DescribeAbility(MetaEntity ability, UnitPlayerSwordsConfig config) => ability.isHeroTeleportToDestinationAbility = true;

    protected override void AddPassives(MetaEntity unit)
    {
        AddPassive(unit, Passives.Swords.attackDamagePassiveAbility);
        AddPassive(unit, Passives.Swords.healSpeedPassiveAbility);
        AddPassive(unit, Passives.Swords.moveSpeedPassiveAbility);
        AddPassive(unit, Passives.Swords.upgradeManaCostPassiveAbility);
    }

    /// <summary>
    /// Runs three times per request: for the unit with the first tier, and for each of the two
    /// higher-tier records. It should write only values that belong on all three.
    /// </summary>
    protected override void SetStrength(MetaEntity entity, UnitPlayerSwordsConfig config, UnitTierData tier) => entity.SetMeleeStrength(config.melee, tier);
}

public sealed class UnitPlayerBowsDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerBowsConfig>(contexts, RequestUnitPlayerArcherDataInitialize, slot: 1)
{
    protected override UnitPlayerBowsConfig Config => Units.UnitPlayerBowsConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.bows;

    protected override void Describe(MetaEntity unit, UnitPlayerBowsConfig config)
    {
        base.Describe(unit, config);
        // GetAttackRate takes its archer branch on this flag and reads the shooting delay and the
        // reload time without checking for them, so a record with the flag needs both components.
        unit.isUnitArcher = true;
        unit.SetArrows(config.range);

        var passives = Passives.Bows;
        unit.ReplaceAttackSpeedPassiveAbilityModifier(passives.attackSpeedPassiveAbility.attackSpeedModifier);
        // This passive has a condition beside the stars, a time without damage, which is kept in a
        // component of its own.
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
        // This modifier belongs to the ability's record. The passive's attack speed modifier sits
        // on the unit in another component, so the two can be tuned apart.
        ability.AddAttackSpeedAbilityModifier(config.AbilityAttackSpeedModifier);
    }

    protected override void AddPassives(MetaEntity unit)
    {
        AddPassive(unit, Passives.Bows.attackDamagePassiveAbility);
        AddPassive(unit, Passives.Bows.attackRangePassiveAbility);
        AddPassive(unit, Passives.Bows.accuracyPassiveAbility);
        AddPassive(unit, Passives.Bows.attackSpeedPassiveAbility);
    }

    protected override void SetStrength(MetaEntity entity, UnitPlayerBowsConfig config, UnitTierData tier) => entity.SetRangeStrength(config.range, tier);
}

/// <summary>
/// The request and flags say pikeman where the config, passives and upgrades say spears. Both mean
/// this one kind, just as swordsman goes with swords and archer with bows.
/// </summary>
public sealed class UnitPlayerSpearsDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerSpearsConfig>(contexts, RequestUnitPlayerPikemanDataInitialize, slot: 2)
{
    protected override UnitPlayerSpearsConfig Config => Units.UnitPlayerSpearsConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.spears;

    protected override void Describe(MetaEntity unit, UnitPlayerSpearsConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitPikeman = true;
        unit.SetMelee(config.melee);
        // Add throws if the component is already there, while Replace overwrites it. These three
        // lines hold because Describe runs once on each newly created unit.
        unit.AddUnitPikemanPushDistance(config.pushDistance);
        unit.AddUnitPikemanPushSpeed(config.pushSpeed);
        unit.AddUnitPikemanInnerAttackRadius(config.innerAttackRadius);

        var passives = Passives.Spears;
        // Only the star requirement is stored for the push passive. The push distance and speed
        // above are written whatever the unit's stars are.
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
        AddPassive(unit, Passives.Spears.attackDamagePassiveAbility);
        AddPassive(unit, Passives.Spears.regenerationPassiveAbility);
        AddPassive(unit, Passives.Spears.damageResistPassiveAbility);
        AddPassive(unit, Passives.Spears.pushPassiveAbility);
    }

    protected override void SetStrength(MetaEntity entity, UnitPlayerSpearsConfig config, UnitTierData tier) => entity.SetMeleeStrength(config.melee, tier);
}

public sealed class UnitPlayerMagesDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerMagesConfig>(contexts, RequestUnitPlayerMageDataInitialize, slot: 3)
{
    /// <summary>Stars needed for the first passive ability; each further one needs one more.</summary>
    const int FirstPassiveStars = 2;

    protected override UnitPlayerMagesConfig Config => Units.UnitPlayerMagesConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.mages;

    protected override void Describe(MetaEntity unit, UnitPlayerMagesConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitMage = true;
        // Mages carry melee and ranged values together. GetAttackRate checks the ranged pair
        // first, so a cast of 2 seconds at a tier factor of 1 with a reload of 3 shows as 5
        // seconds, whatever the melee timing is.
        unit.isUnitRange = true;
        unit.SetMelee(config.melee);
        unit.ReplaceUnitRangeAttackRadius(config.rangeAttackRadius);
        unit.ReplaceUnitRangeMaxHeightAttack(config.maxHeightAttackRangeInTiles);
        unit.ReplaceUnitRangeAccuracy(config.accuracy);
        unit.ReplaceUnitRangeAccuracyRadius(config.accuracyRadius);
        // The cast timer feeds two components: the plain charge time here and, multiplied by the
        // tier's factor, the ranged attack duration in SetStrength.
        unit.ReplaceUnitMageChargeTime(config.sphere.castTimer);
        unit.ReplaceUnitMageChargeProjectileReload(config.sphere.castDelay);
        unit.ReplaceUnitMageProjectileRiseSpeed(config.sphere.Speed1);
        unit.ReplaceUnitMageProjectileDelayBeforeFall(config.sphere.delayInTopPosition);
        unit.ReplaceUnitMageProjectileFallSpeed(config.sphere.Speed2);
        unit.ReplaceUnitMageProjectileRiseHeight(config.sphere.riseHeight);
        // The projectile gets the config's damage without a tier factor. The scaled figure is
        // UnitRangeDamage, which SetStrength writes and GetDamage reads.
        unit.ReplaceUnitMageProjectileDamage(config.rangeDamage, config.damageType);
        unit.ReplaceUnitMageBlowRadius(config.sphere.explosionRadius);
        unit.ReplaceUnitMageProjectilePrefab(config.sphere.spherePrefab);
        unit.ReplaceUnitMageProjectileBlowVisualEfectPrefab(config.sphere.sphereExplosionPrefab);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitPlayerMageDataInitializeCompleted = true;

    protected override void DescribeAbility(MetaEntity ability, UnitPlayerMagesConfig config)
    {
        ability.isStunBuffAbility = true;
        ability.AddStunDuration(config.StunDuration);
    }

    protected override void AddPassives(MetaEntity unit)
    {
        // The requirement follows from the position in the array: index 0 needs 2 stars, index 1
        // needs 3, index 2 needs 4. Reordering the config therefore changes which passive comes
        // first. An empty array adds no records. Unlike the other kinds, Describe puts no passive
        // modifiers on the unit, so these records hold them.
        var passives = Passives.Mages.passiveAbilities;
        for (var i = 0; i < passives.Length; i++)
        {
            var (config, modifier) = (passives[i], passives[i].modifier);
            var passive = AddPassive(unit, config.name, config.description, config.icon, i + FirstPassiveStars);
            passive.ReplaceModifierId(modifier.definition.id);
            // The spread builds a new collection, so the record does not share the config's own.
            passive.ReplaceModifierParameters([.. modifier.values]);
            // The first value also stands alone as the main one: values 10 and 3 give 10. With an
            // empty list FirstOrDefault yields the type's default instead of throwing.
            passive.ReplaceModifierValue(modifier.values.FirstOrDefault());
            passive.ReplaceModifierLabelPrefix(modifier.definition.labelPrefix);
            passive.ReplaceModifierLabelSuffix(modifier.definition.labelSuffix);
        }
    }

    protected override void SetStrength(MetaEntity entity, UnitPlayerMagesConfig config, UnitTierData tier)
    {
        entity.SetMeleeStrength(config.melee, tier);
        // Tier fields are factors on the config's values, not replacements: a damage of 40 at a
        // factor of 1.5 gives 60.
        entity.ReplaceUnitRangeDamage(config.rangeDamage * tier.damage, config.damageType);
        entity.ReplaceUnitRangeAttackDuration(config.sphere.castTimer * tier.attackDuration);
        entity.ReplaceUnitRangeAttackReloadTime(config.rangeAttackReloadTime * tier.attackReloadTime);
    }
}

/// <summary>A squad kind has further records for its higher tiers, its hero's ability, its passive abilities and its upgrades.</summary>
public abstract class UnitPlayerDataParserSystem<TConfig>(Contexts contexts, Matcher<MetaEntity> request, int slot)
    : UnitDataParserSystem<TConfig>(contexts, request) where TConfig : UnitPlayerConfig
{
    protected static PlayerUnitPassiveAbilitiesConfig Passives => Units.PlayerUnitPassiveAbilitiesConfig;

    protected abstract UnitMetaUpgradeData[] Upgrades { get; }

    protected override void Describe(MetaEntity unit, TConfig config)
    {
        unit.isUnitPlayer = true;
        unit.isUnitHero = true;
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
        // No config value stands behind these two counts. A new record starts them at zero, beside
        // the configured limit on duels.
        unit.ReplaceUnitCurrentDuelsCount(0);
        unit.ReplaceEnemiesCountInCombat(0);

        unit.SetMovement(config.movement);
        unit.ReplaceCatchUpWithHeroSpeedModifier(config.catchUpSpeedModifier);
        unit.SetDetectionInTiles(config.detectionRangeInTiles);
        // Uses the same path as the higher tiers, so the unit and its tier records are computed
        // alike. It reaches the derived SetStrength before the derived Describe has set its own
        // flags and values, so SetStrength must not depend on them.
        SetTierValues(unit, config, UnitRecordExtensions.FirstTier);
    }

    /// <summary>What the hero's ability does, beside what all abilities have.</summary>
    protected abstract void DescribeAbility(MetaEntity ability, TConfig config);

    protected abstract void AddPassives(MetaEntity unit);

    /// <summary>The attacks at a tier.</summary>
    protected abstract void SetStrength(MetaEntity entity, TConfig config, UnitTierData tier);

    /// <summary>
    /// Sealed, so a squad kind can vary the related records only through the hooks and the Upgrades
    /// array.
    /// </summary>
    protected sealed override void AddRelated(MetaEntity unit, TConfig config)
    {
        AddAbility(unit, config);
        AddPassives(unit);
        // Tiers are numbered from zero and the unit itself is tier 0, so level2 becomes tier 1 and
        // level3 becomes tier 2.
        AddTier(1, config, config.level2);
        AddTier(2, config, config.level3);
        // By now the ability, passive and tier records of this kind are all in the context. Keep
        // this call last, so that it meets the complete set.
        UnitDataMetaUtils.ApplyMetaUpgrade(Meta, Upgrades, config, slot);
    }

    /// <summary>
    /// For passives whose config states its own star requirement. Mages call the longer overload,
    /// because theirs comes from the array position.
    /// </summary>
    protected void AddPassive(MetaEntity unit, PassiveAbilityPlayerConfig passive) =>
        AddPassive(unit, passive.name, passive.description, passive.icon, passive.requiredStars);

    protected MetaEntity AddPassive(MetaEntity unit, string name, string description, Engine.Sprite icon, int stars)
    {
        var passive = Meta.CreateEntity();
        passive.isUnitPassiveAbility = true;
        // Reads the MetaId from the unit, so Describe must have run. The link goes into UnitMetaId
        // and isUnit stays unset, which keeps passives out of groups that look for units, such as
        // the one in SetUnitStarsSystem.
        passive.ReplaceUnitMetaId(unit.metaId.value);
        // Here UnitStars is the number required; on a unit the same component is the number
        // reached.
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
        // Execute sets the type before it calls Describe, so it is there to copy.
        ability.AddUnitType(unit.unitType.value);
        ability.AddUnitHeroAbilityDuration(config.AbilityDuration);
        ability.AddUnitHeroAbilityRecharge(config.AbilityRechargeDuration);
        ability.AddUnitHeroAbilityIcon(config.AbilityIcon);
        ability.AddAbilityRechargeTimeReduceAfterAttack(config.AbilityRechargeTimeReduceAfterAttack);
        DescribeAbility(ability, config);
    }

    void AddTier(int number, TConfig config, UnitTierData tier)
    {
        var record = Meta.CreateEntity();
        // Marked as an upgrade and not as a unit, so that unit groups pass it over. The record
        // holds what a tier changes; name, detection range, healing and ability costs are written
        // to the unit alone.
        record.isUnitUpgrade = true;
        record.ReplaceUnitMetaId(config.metaId);
        record.ReplaceUnitTier(number);
        // Speed is the squad's own times the tier's factor: 4 at a factor of 1.25 gives 5. The
        // prefabs, icons and cost below are taken from the tier as they stand.
        record.SetSpeed(config.movement.movementSpeed * tier.movementSpeed);
        record.ReplaceUnitPrefab(tier.unitPrefab);
        record.ReplaceHeroPrefab(tier.leaderPrefab);
        record.ReplaceUnitTypeIcon(tier.typeIcon);
        record.ReplaceUnitSquadIcon(tier.squadIcon);
        record.ReplaceUnitSquadTexture(tier.squadTexture);
        // SwordsPassiveAbilityUpgradeManaCostSystem finds tier records by this component and later
        // adds to it for swordsmen, so the price can move away from the config's.
        record.ReplaceUnitHireCost(tier.cost);
        SetTierValues(record, config, tier);
    }

    void SetTierValues(MetaEntity entity, TConfig config, UnitTierData tier)
    {
        var health = tier.oneUnitHealth * config.oneUnitHealth;
        entity.ReplaceUnitRegularHealth(health);
        // The hero counts as heroHealthMultiplier ordinary members on top of the squad. With 100
        // health per member, a tier factor of 1.5, 10 members and a multiplier of 5, one member
        // has 150 and the whole squad 150 * 15 = 2250.
        entity.ReplaceUnitHealthBase(health * (config.squadSize + config.heroHealthMultiplier));
        SetStrength(entity, config, tier);
    }
}
