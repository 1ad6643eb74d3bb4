/*
 * Writes catalogue records into battle entities at three moments. ParseUnitData fills a new unit,
 * ParseUpgrade lays a tier's values over it, either straight away or later in battle, and
 * ParseHeroAbilities adds the ability entities once the hero has its Id. The squad's health is
 * computed from components that the first two have set, so a new hero gets its pool only after
 * them, while a hero already in battle has it recomputed during the upgrade.
 */
using Engine;
using Game.Runtime.Configs;
using static GameComponentsLookup;

[assembly: CopyComponents("Meta", "Game", "Game.Runtime.Features.MetaFeatures.UnitDataFeature")]

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>
/// Copies the catalogue's records onto battle units: every component that both know by name, without a line for it here.
/// What a record lacks, its units lack too.
/// </summary>
public static class UnitDataGameParser
{
    const int AttackSlots = 4;

    /// <summary>
    /// Left out when a hero is filled, just as the list below is left out for the player's
    /// regulars.
    /// </summary>
    static readonly int[] OfRegulars = [CatchUpWithHeroSpeedModifier];

    /// <summary>What the whole squad shares.</summary>
    static readonly int[] OfHeroes =
    [
        UnitHero, UnitSquadTexture, UnitSquadSize, UnitHeroHealthMultiplier, UnitHealthBase, UnitRegularHealth,
        UnitMaxDuelsCount, UnitCurrentDuelsCount, EnemiesCountInCombat,
    ];

    /// <summary>For a new entity, before its view is linked. A hero must carry UnitHero already.</summary>
    public static void ParseUnitData(GameEntity unit, MetaEntity record)
    {
        unit.isRequestSelfUpdateView = true;
        unit.isUnit = true;
        unit.isGameCleanup = true;
        unit.ReplaceMetaId(record.metaId.value);
        // The list names what is not copied; an enemy gets everything. The record is asked about
        // UnitPlayer because the unit receives that mark only through this copy. A hero not yet
        // marked as one would be filled like a regular and lack the squad size that its health and
        // its stream need.
        record.CopyTo(unit, unit.isUnitHero ? OfRegulars : record.isUnitPlayer ? OfHeroes : []);
        // Each unit gets an array of its own, with every position free at first.
        if (unit.isUnitPlayer) unit.ReplaceEnemyAttackOccupiedPositions(new bool[AttackSlots]);

        // Battle units know these by other names.
        if (record.hasUnitRangeProjectileVelocity) unit.ReplaceUnitNecromancerProjectileVelocity(record.unitRangeProjectileVelocity.value);
        // The same catalogue value goes into both components, whatever the unit's kind.
        if (record.hasUnitRangeProjectileVelocity) unit.ReplaceUnitShamanProjectileVelocity(record.unitRangeProjectileVelocity.value);
        if (record.hasUnitNecromancerSpawnDuration) unit.ReplaceUnitNecromancerSummonAbilityDuration(record.unitNecromancerSpawnDuration.value);
    }

    /// <summary>Replaces the values that change with the tier, as far as the unit has them.</summary>
    public static void ParseUpgrade(GameEntity unit, MetaEntity upgrade)
    {
        if (unit.isUnitHero) UpgradeHealth(unit, upgrade);
        // The next upgrade is looked up as this tier plus one, so it has to move along with the
        // stats: a unit now at tier 1 will ask for tier 2.
        if (unit.hasUnitTier) unit.ReplaceUnitTier(upgrade.unitTier.value);
        // Here and below only the unit is checked, so an upgrade record must carry each of these
        // values that its unit has.
        if (unit.hasUnitMaxSpeed) unit.ReplaceUnitMaxSpeed(upgrade.unitMaxSpeed.value);
        if (unit.hasFlatMovementSpeed) unit.ReplaceFlatMovementSpeed(upgrade.flatMovementSpeed.value);
        if (unit.hasUnitMeleeDamage) unit.ReplaceUnitMeleeDamage(upgrade.unitMeleeDamage.damageValue, upgrade.unitMeleeDamage.damageType);
        if (unit.hasUnitMeleeAttackDuration) unit.ReplaceUnitMeleeAttackDuration(upgrade.unitMeleeAttackDuration.value);
        if (unit.hasUnitMeleeAttackReloadTime) unit.ReplaceUnitMeleeAttackReloadTime(upgrade.unitMeleeAttackReloadTime.value);
        if (unit.hasUnitRangeDamage) unit.ReplaceUnitRangeDamage(upgrade.unitRangeDamage.damageValue, upgrade.unitRangeDamage.damageType);
        if (unit.hasUnitRangeAttackReloadTime) unit.ReplaceUnitRangeAttackReloadTime(upgrade.unitRangeAttackReloadTime.value);
        if (unit.hasUnitRangeAttackDuration) unit.ReplaceUnitRangeAttackDuration(upgrade.unitRangeAttackDuration.value);
        // Regulars pass this by, as ParseUnitData gives them no squad texture.
        if (unit.hasUnitSquadTexture) unit.ReplaceUnitSquadTexture(upgrade.unitSquadTexture.value);
    }

    /// <summary>Creates an entity for each ability of the hero's kind.</summary>
    public static void ParseHeroAbilities(GameEntity hero, GameContext context, MetaEntity[] abilities)
    {
        foreach (var record in abilities)
        {
            if (record.unitType.value != hero.unitType.value) continue;
            var ability = context.CreateEntity();
            // The Id comes with the view, so a hero's abilities can be made only after its view is
            // linked.
            ability.AddUnitHeroId(hero.id.value);
            ability.isUnitHeroAbility = true;
            ability.isGameCleanup = true;
            ability.isHeroAbilityTeleportToDestination = record.isHeroTeleportToDestinationAbility;
            ability.isStunBuffAbility = record.isStunBuffAbility;
            ability.isDamageResistAbility = record.isDamageResistAbility;
            ability.isAttackSpeedAbility = record.isAttackSpeedAbility;
            // A flag that the record lacks is simply false, but a value is added only if the
            // record has it, so an ability carries no component for a value that was not set.
            if (record.hasUnitHeroAbilityDuration) ability.AddHeroAbilityDuration(record.unitHeroAbilityDuration.value);
            if (record.hasUnitHeroAbilityRecharge) ability.AddHeroAbilityRecharge(record.unitHeroAbilityRecharge.value);
            if (record.hasUnitHeroAbilityIcon) ability.AddHeroAbilityIcon(record.unitHeroAbilityIcon.value);
            if (record.hasAbilityRechargeTimeReduceAfterAttack)
                ability.AddHeroAbilityRechargeTimeReduceAfterAttack(record.abilityRechargeTimeReduceAfterAttack.value);
            if (record.hasUnitHeroAbilityIncreaseDamage) ability.AddHeroAbilityIncreaseDamage(record.unitHeroAbilityIncreaseDamage.value);
            if (record.hasStunDuration) ability.AddStunDuration(record.stunDuration.value);
            if (record.hasDamageResistAbilityModifier) ability.AddDamageResistAbilityModifier(record.damageResistAbilityModifier.value);
            // The catalogue has a factor on speed, the battle one on duration.
            if (record.hasAttackSpeedAbilityModifier) ability.AddAttackSpeedAbilityModifier(1 / record.attackSpeedAbilityModifier.value);
        }
    }

    /// <summary>The pooled health of a complete squad.</summary>
    public static float GetFullSquadHealth(GameEntity hero) => hero.unitRegularHealth.value * (hero.unitSquadSize.value + hero.unitHeroHealthMultiplier.value);

    static void UpgradeHealth(GameEntity hero, MetaEntity upgrade)
    {
        if (hero.hasUnitHealthBase) hero.ReplaceUnitHealthBase(upgrade.unitHealthBase.value);
        // Has to come before the new maximum is computed, which is built on this value.
        if (hero.hasUnitRegularHealth) hero.ReplaceUnitRegularHealth(upgrade.unitRegularHealth.value);
        // A hero created at a higher tier comes through here before it has a pool. It takes only
        // the new base values, and TakeCommand computes the pool from them afterwards.
        if (!hero.hasUnitHealthMaximum) return;

        var keepsShare = hero.hasUnitHealth && !RootConfig.Instance.unitsBundleConfig.healWhenUpgrade;
        // Uses the old maximum, so it must run before that is replaced. With 60 of 100 the share
        // is 0.6, and a new maximum of 150 leaves 90. If upgrades heal, the share is 1 and the
        // pool is filled.
        var share = keepsShare ? Maths.Clamp01(hero.unitHealth.value / hero.unitHealthMaximum.value) : 1;
        // Reckons with a complete squad even while regulars are missing, as enlisting one later
        // adds nothing to the pool.
        hero.ReplaceUnitHealthMaximum(GetFullSquadHealth(hero));
        if (hero.hasUnitHealth) hero.ReplaceUnitHealth(share * hero.unitHealthMaximum.value);
    }
}
