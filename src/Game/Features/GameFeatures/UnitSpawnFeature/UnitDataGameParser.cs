using Engine;
using Game.Runtime.Configs;

namespace Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

/// <summary>Copies the catalogue's records onto battle units. What a record lacks, its units lack too.</summary>
public static class UnitDataGameParser
{
    const int AttackSlots = 4;

    /// <summary>For a new entity, before its view is linked. A hero must carry UnitHero already.</summary>
    public static void ParseUnitData(GameEntity unit, MetaEntity record)
    {
        unit.isRequestSelfUpdateView = true;
        unit.isUnit = true;
        unit.isGameCleanup = true;
        unit.ReplaceMetaId(record.metaId.value);
        CopyKind(unit, record);
        CopyBody(unit, record);
        if (unit.isUnitHero) CopySquad(unit, record);
        else if (record.hasCatchUpWithHeroSpeedModifier) unit.ReplaceCatchUpWithHeroSpeedModifier(record.catchUpWithHeroSpeedModifier.value);
        if (unit.isUnitPlayer) unit.ReplaceEnemyAttackOccupiedPositions(new bool[AttackSlots]);
        if (unit.isUnitEnemy) CopyEnemy(unit, record);
        CopyAttacks(unit, record);
        CopyChargedShots(unit, record);
        CopyEnemyAbilities(unit, record);
    }

    /// <summary>Replaces the values that change with the tier, as far as the unit has them.</summary>
    public static void ParseUpgrade(GameEntity unit, MetaEntity upgrade)
    {
        if (unit.isUnitHero) UpgradeHealth(unit, upgrade);
        if (unit.hasUnitTier) unit.ReplaceUnitTier(upgrade.unitTier.value);
        if (unit.hasUnitMaxSpeed) unit.ReplaceUnitMaxSpeed(upgrade.unitMaxSpeed.value);
        if (unit.hasFlatMovementSpeed) unit.ReplaceFlatMovementSpeed(upgrade.flatMovementSpeed.value);
        if (unit.hasUnitMeleeDamage) unit.ReplaceUnitMeleeDamage(upgrade.unitMeleeDamage.damageValue, upgrade.unitMeleeDamage.damageType);
        if (unit.hasUnitMeleeAttackDuration) unit.ReplaceUnitMeleeAttackDuration(upgrade.unitMeleeAttackDuration.value);
        if (unit.hasUnitMeleeAttackReloadTime) unit.ReplaceUnitMeleeAttackReloadTime(upgrade.unitMeleeAttackReloadTime.value);
        if (unit.hasUnitRangeDamage) unit.ReplaceUnitRangeDamage(upgrade.unitRangeDamage.damageValue, upgrade.unitRangeDamage.damageType);
        if (unit.hasUnitRangeAttackReloadTime) unit.ReplaceUnitRangeAttackReloadTime(upgrade.unitRangeAttackReloadTime.value);
        if (unit.hasUnitRangeAttackDuration) unit.ReplaceUnitRangeAttackDuration(upgrade.unitRangeAttackDuration.value);
        if (unit.hasUnitSquadTexture) unit.ReplaceUnitSquadTexture(upgrade.unitSquadTexture.value);
    }

    /// <summary>Creates an entity for each ability of the hero's kind.</summary>
    public static void ParseHeroAbilities(GameEntity hero, GameContext context, MetaEntity[] abilities)
    {
        foreach (var record in abilities)
        {
            if (record.unitType.value != hero.unitType.value) continue;
            var ability = context.CreateEntity();
            ability.AddUnitHeroId(hero.id.value);
            ability.isUnitHeroAbility = true;
            ability.isGameCleanup = true;
            ability.isHeroAbilityTeleportToDestination = record.isHeroTeleportToDestinationAbility;
            ability.isStunBuffAbility = record.isStunBuffAbility;
            ability.isDamageResistAbility = record.isDamageResistAbility;
            ability.isAttackSpeedAbility = record.isAttackSpeedAbility;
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
        if (hero.hasUnitRegularHealth) hero.ReplaceUnitRegularHealth(upgrade.unitRegularHealth.value);
        if (!hero.hasUnitHealthMaximum) return;

        var keepsShare = hero.hasUnitHealth && !RootConfig.Instance.unitsBundleConfig.healWhenUpgrade;
        var share = keepsShare ? Maths.Clamp01(hero.unitHealth.value / hero.unitHealthMaximum.value) : 1;
        hero.ReplaceUnitHealthMaximum(GetFullSquadHealth(hero));
        if (hero.hasUnitHealth) hero.ReplaceUnitHealth(share * hero.unitHealthMaximum.value);
    }

    static void CopyKind(GameEntity unit, MetaEntity record)
    {
        if (record.hasUnitTier) unit.ReplaceUnitTier(record.unitTier.value);
        if (record.hasUnitType) unit.ReplaceUnitType(record.unitType.value);
        if (record.hasUnitStars) unit.ReplaceUnitStars(record.unitStars.value);
        unit.isUnitPlayer = record.isUnitPlayer;
        unit.isUnitEnemy = record.isUnitEnemy;
        unit.isUnitSwordsman = record.isUnitSwordsman;
        unit.isUnitArcher = record.isUnitArcher;
        unit.isUnitMage = record.isUnitMage;
        unit.isUnitPikeman = record.isUnitPikeman;
        unit.isUnitGolem = record.isUnitGolem;
        unit.isUnitIncorporeal = record.isUnitIncorporeal;
        unit.isUnitCatapult = record.isUnitCatapult;
        unit.isUnitSlime = record.isUnitSlime;
        unit.isUnitWolf = record.isUnitWolf;
        unit.isUnitAntiInfantryCatapult = record.isUnitAntiInfantryCatapult;
        unit.isUnitNecromancer = record.isUnitNecromancer;
        unit.isUnitShield = record.isUnitShield;
        unit.isUnitShaman = record.isUnitShaman;
        unit.isUnitFightIgnore = record.isUnitFightIgnore;
        unit.isUnitBuildingIgnore = record.isUnitBuildingIgnore;
        unit.isUnitMelee = record.isUnitMelee;
        unit.isUnitRange = record.isUnitRange;
    }

    static void CopyBody(GameEntity unit, MetaEntity record)
    {
        if (record.hasUnitMaxSpeed) unit.ReplaceUnitMaxSpeed(record.unitMaxSpeed.value);
        if (record.hasFlatMovementSpeed) unit.ReplaceFlatMovementSpeed(record.flatMovementSpeed.value);
        if (record.hasUnitAcceleration) unit.ReplaceUnitAcceleration(record.unitAcceleration.value);
        if (record.hasUnitUpMovementSpeedModifier) unit.ReplaceUnitUpMovementSpeedModifier(record.unitUpMovementSpeedModifier.value);
        if (record.hasUnitDownMovementSpeedModifier) unit.ReplaceUnitDownMovementSpeedModifier(record.unitDownMovementSpeedModifier.value);
        if (record.hasUnitDamageResistPhysical) unit.ReplaceUnitDamageResistPhysical(record.unitDamageResistPhysical.value);
        if (record.hasUnitDamageResistMagical) unit.ReplaceUnitDamageResistMagical(record.unitDamageResistMagical.value);
        if (record.hasDetectionRange) unit.ReplaceDetectionRange(record.detectionRange.value, record.detectionRange.sqr);
    }

    static void CopySquad(GameEntity unit, MetaEntity record)
    {
        if (record.hasUnitSquadTexture) unit.ReplaceUnitSquadTexture(record.unitSquadTexture.value);
        if (record.hasUnitSquadSize) unit.ReplaceUnitSquadSize(record.unitSquadSize.value);
        if (record.hasUnitHeroHealthMultiplier) unit.ReplaceUnitHeroHealthMultiplier(record.unitHeroHealthMultiplier.value);
        if (record.hasUnitHealthBase) unit.ReplaceUnitHealthBase(record.unitHealthBase.value);
        if (record.hasUnitRegularHealth) unit.ReplaceUnitRegularHealth(record.unitRegularHealth.value);
        if (record.hasUnitMaxDuelsCount) unit.ReplaceUnitMaxDuelsCount(record.unitMaxDuelsCount.value);
        if (record.hasUnitCurrentDuelsCount) unit.ReplaceUnitCurrentDuelsCount(record.unitCurrentDuelsCount.value);
        if (record.hasEnemiesCountInCombat) unit.ReplaceEnemiesCountInCombat(record.enemiesCountInCombat.value);
    }

    static void CopyEnemy(GameEntity unit, MetaEntity record)
    {
        if (record.hasUnitHealthBase) unit.ReplaceUnitHealthBase(record.unitHealthBase.value);
        if (record.hasEnemySiegeProjectilePrefab) unit.ReplaceEnemySiegeProjectilePrefab(record.enemySiegeProjectilePrefab.value);
        if (record.hasUnitBuildingDamage) unit.ReplaceUnitBuildingDamage(record.unitBuildingDamage.value);
        if (record.hasUnitBuildingAttackCooldown) unit.ReplaceUnitBuildingAttackCooldown(record.unitBuildingAttackCooldown.value);
        if (record.hasUnitBuildingAttackDuration) unit.ReplaceUnitBuildingAttackDuration(record.unitBuildingAttackDuration.value);
        if (record.hasUnitBuildingAttackShotDelay) unit.ReplaceUnitBuildingAttackShotDelay(record.unitBuildingAttackShotDelay.value);
        if (record.hasEnemyTauntCooldown) unit.ReplaceEnemyTauntCooldown(record.enemyTauntCooldown.value);
        if (record.hasEnemyTauntCooldownRadius) unit.ReplaceEnemyTauntCooldownRadius(record.enemyTauntCooldownRadius.value);
        if (record.hasTauntDurations) unit.ReplaceTauntDurations(record.tauntDurations.value);
    }

    static void CopyAttacks(GameEntity unit, MetaEntity record)
    {
        if (record.hasUnitMeleeActionRadius) unit.ReplaceUnitMeleeActionRadius(record.unitMeleeActionRadius.value);
        if (record.hasUnitMeleeDamage) unit.ReplaceUnitMeleeDamage(record.unitMeleeDamage.damageValue, record.unitMeleeDamage.damageType);
        if (record.hasUnitMeleeAttackDuration) unit.ReplaceUnitMeleeAttackDuration(record.unitMeleeAttackDuration.value);
        if (record.hasUnitMeleeAttackReloadTime) unit.ReplaceUnitMeleeAttackReloadTime(record.unitMeleeAttackReloadTime.value);
        if (record.hasUnitMeleeAreaAttackRadius) unit.ReplaceUnitMeleeAreaAttackRadius(record.unitMeleeAreaAttackRadius.value);
        if (record.hasUnitPikemanPushDistance) unit.ReplaceUnitPikemanPushDistance(record.unitPikemanPushDistance.value);
        if (record.hasUnitPikemanPushSpeed) unit.ReplaceUnitPikemanPushSpeed(record.unitPikemanPushSpeed.value);
        if (record.hasUnitPikemanInnerAttackRadius) unit.ReplaceUnitPikemanInnerAttackRadius(record.unitPikemanInnerAttackRadius.value);

        if (record.hasUnitRangeAccuracy) unit.ReplaceUnitRangeAccuracy(record.unitRangeAccuracy.value);
        if (record.hasUnitRangeAccuracyRadius) unit.ReplaceUnitRangeAccuracyRadius(record.unitRangeAccuracyRadius.value);
        if (record.hasUnitRangeAttackRadius) unit.ReplaceUnitRangeAttackRadius(record.unitRangeAttackRadius.value);
        if (record.hasUnitRangeDamage) unit.ReplaceUnitRangeDamage(record.unitRangeDamage.damageValue, record.unitRangeDamage.damageType);
        if (record.hasUnitRangeAttackDuration) unit.ReplaceUnitRangeAttackDuration(record.unitRangeAttackDuration.value);
        if (record.hasUnitRangeAttackReloadTime) unit.ReplaceUnitRangeAttackReloadTime(record.unitRangeAttackReloadTime.value);
        if (record.hasUnitRangeMaxHeightAttack) unit.ReplaceUnitRangeMaxHeightAttack(record.unitRangeMaxHeightAttack.value);
        if (record.hasUnitRangeShootingDelay) unit.ReplaceUnitRangeShootingDelay(record.unitRangeShootingDelay.value);
        if (record.hasUnitRangeProjectilePrefab) unit.ReplaceUnitRangeProjectilePrefab(record.unitRangeProjectilePrefab.value);
    }

    static void CopyChargedShots(GameEntity unit, MetaEntity record)
    {
        if (record.hasUnitMageChargeTime) unit.ReplaceUnitMageChargeTime(record.unitMageChargeTime.value);
        if (record.hasUnitMageChargeProjectileReload) unit.ReplaceUnitMageChargeProjectileReload(record.unitMageChargeProjectileReload.value);
        if (record.hasUnitMageProjectileRiseSpeed) unit.ReplaceUnitMageProjectileRiseSpeed(record.unitMageProjectileRiseSpeed.value);
        if (record.hasUnitMageProjectileDelayBeforeFall) unit.ReplaceUnitMageProjectileDelayBeforeFall(record.unitMageProjectileDelayBeforeFall.value);
        if (record.hasUnitMageProjectileFallSpeed) unit.ReplaceUnitMageProjectileFallSpeed(record.unitMageProjectileFallSpeed.value);
        if (record.hasUnitMageProjectileRiseHeight) unit.ReplaceUnitMageProjectileRiseHeight(record.unitMageProjectileRiseHeight.value);
        if (record.hasUnitMageProjectileDamage)
            unit.ReplaceUnitMageProjectileDamage(record.unitMageProjectileDamage.damage, record.unitMageProjectileDamage.damageType);
        if (record.hasUnitMageBlowRadius) unit.ReplaceUnitMageBlowRadius(record.unitMageBlowRadius.value);
        if (record.hasUnitMageProjectilePrefab) unit.ReplaceUnitMageProjectilePrefab(record.unitMageProjectilePrefab.value);
        if (record.hasUnitMageProjectileBlowVisualEfectPrefab)
            unit.ReplaceUnitMageProjectileBlowVisualEfectPrefab(record.unitMageProjectileBlowVisualEfectPrefab.value);

        if (record.hasUnitCatapultChargeTime) unit.ReplaceUnitCatapultChargeTime(record.unitCatapultChargeTime.value);
        if (record.hasUnitCatapultChargeProjectileReload) unit.ReplaceUnitCatapultChargeProjectileReload(record.unitCatapultChargeProjectileReload.value);
        if (record.hasUnitCatapultProjectileRiseSpeed) unit.ReplaceUnitCatapultProjectileRiseSpeed(record.unitCatapultProjectileRiseSpeed.value);
        if (record.hasUnitCatapultProjectileFallSpeed) unit.ReplaceUnitCatapultProjectileFallSpeed(record.unitCatapultProjectileFallSpeed.value);
        if (record.hasUnitCatapultProjectileRiseHeight) unit.ReplaceUnitCatapultProjectileRiseHeight(record.unitCatapultProjectileRiseHeight.value);
        if (record.hasUnitCatapultProjectileDamage)
            unit.ReplaceUnitCatapultProjectileDamage(record.unitCatapultProjectileDamage.damage, record.unitCatapultProjectileDamage.damageType);
        if (record.hasUnitCatapultBlowRadius) unit.ReplaceUnitCatapultBlowRadius(record.unitCatapultBlowRadius.value);
        if (record.hasUnitCatapultProjectilePrefab) unit.ReplaceUnitCatapultProjectilePrefab(record.unitCatapultProjectilePrefab.value);
        if (record.hasUnitCatapultProjectileBlowVisualEfectPrefab)
            unit.ReplaceUnitCatapultProjectileBlowVisualEfectPrefab(record.unitCatapultProjectileBlowVisualEfectPrefab.value);
    }

    static void CopyEnemyAbilities(GameEntity unit, MetaEntity record)
    {
        if (record.hasSlimeJumpAttackBuildingMaxHeight) unit.ReplaceSlimeJumpAttackBuildingMaxHeight(record.slimeJumpAttackBuildingMaxHeight.value);
        if (record.hasSlimeJumpAttackBuildingSpeed) unit.ReplaceSlimeJumpAttackBuildingSpeed(record.slimeJumpAttackBuildingSpeed.value);

        if (record.hasUnitRangeProjectileVelocity) unit.ReplaceUnitNecromancerProjectileVelocity(record.unitRangeProjectileVelocity.value);
        if (record.hasUnitRangeProjectileVelocity) unit.ReplaceUnitShamanProjectileVelocity(record.unitRangeProjectileVelocity.value);
        if (record.hasUnitNecromancerEnemySpawnMetaId) unit.ReplaceUnitNecromancerEnemySpawnMetaId(record.unitNecromancerEnemySpawnMetaId.value);
        if (record.hasUnitNecromancerEnemySpawnCount) unit.ReplaceUnitNecromancerEnemySpawnCount(record.unitNecromancerEnemySpawnCount.value);
        if (record.hasUnitNecromancerSpawnRadius) unit.ReplaceUnitNecromancerSpawnRadius(record.unitNecromancerSpawnRadius.value);
        if (record.hasUnitNecromancerSpawnCooldown) unit.ReplaceUnitNecromancerSpawnCooldown(record.unitNecromancerSpawnCooldown.value);
        if (record.hasUnitNecromancerSpawnDuration) unit.ReplaceUnitNecromancerSummonAbilityDuration(record.unitNecromancerSpawnDuration.value);
        if (record.hasUnitNecromancerSummonAbilityDelay) unit.ReplaceUnitNecromancerSummonAbilityDelay(record.unitNecromancerSummonAbilityDelay.value);

        if (record.hasUnitShieldBlockTime) unit.ReplaceUnitShieldBlockTime(record.unitShieldBlockTime.value);
        if (record.hasUnitShieldBlockCooldown) unit.ReplaceUnitShieldBlockCooldown(record.unitShieldBlockCooldown.value);
        if (record.hasUnitShieldBlockCooldownRadius) unit.ReplaceUnitShieldBlockCooldownRadius(record.unitShieldBlockCooldownRadius.value);
        if (record.hasUnitShieldBlockProjectileDetectionRadius)
            unit.ReplaceUnitShieldBlockProjectileDetectionRadius(record.unitShieldBlockProjectileDetectionRadius.value);

        if (record.hasUnitShamanHealHealth) unit.ReplaceUnitShamanHealHealth(record.unitShamanHealHealth.value);
        if (record.hasUnitShamanHealRadius) unit.ReplaceUnitShamanHealRadius(record.unitShamanHealRadius.value);
        if (record.hasUnitShamanHealCooldown) unit.ReplaceUnitShamanHealCooldown(record.unitShamanHealCooldown.value);
        if (record.hasUnitShamanHealDuration) unit.ReplaceUnitShamanHealDuration(record.unitShamanHealDuration.value);
        if (record.hasUnitShamanHealDelay) unit.ReplaceUnitShamanHealDelay(record.unitShamanHealDelay.value);
    }
}
