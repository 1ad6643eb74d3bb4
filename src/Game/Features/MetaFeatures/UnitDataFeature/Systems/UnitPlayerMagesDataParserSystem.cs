/*
 * Fills the catalogue record of the player's mages, who have both a melee attack and a sphere that
 * rises, waits and falls. The shared player values, tiers and upgrades come from
 * UnitPlayerDataParserSystem through the overrides here. Unlike the other player kinds, the
 * passive abilities are read from an array and carry a modifier id with parameters instead of
 * having named fields on the unit record.
 */
using Game.Runtime.Configs.Units;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

public sealed class UnitPlayerMagesDataParserSystem(Contexts contexts)
    : UnitPlayerDataParserSystem<UnitPlayerMagesConfig>(contexts, MetaMatcher.RequestUnitPlayerMageDataInitialize, slot: 3)
{
    /// <summary>The first passive ability's; each further one needs one more.</summary>
    const int FirstPassiveStars = 2;

    protected override UnitPlayerMagesConfig Config => Units.UnitPlayerMagesConfig;

    protected override UnitMetaUpgradeData[] Upgrades => Units.UnitMetaUpgradeConfig.mages;

    protected override void Describe(MetaEntity unit, UnitPlayerMagesConfig config)
    {
        base.Describe(unit, config);
        unit.isUnitMage = true;
        unit.isUnitRange = true;
        unit.SetMelee(config.melee);
        unit.ReplaceUnitRangeAttackRadius(config.rangeAttackRadius);
        unit.ReplaceUnitRangeMaxHeightAttack(config.maxHeightAttackRangeInTiles);
        unit.ReplaceUnitRangeAccuracy(config.accuracy);
        unit.ReplaceUnitRangeAccuracyRadius(config.accuracyRadius);
        // The same castTimer is the base of the range attack duration in SetStrength; here it is
        // stored without a tier factor.
        unit.ReplaceUnitMageChargeTime(config.sphere.castTimer);
        unit.ReplaceUnitMageChargeProjectileReload(config.sphere.castDelay);
        unit.ReplaceUnitMageProjectileRiseSpeed(config.sphere.Speed1);
        unit.ReplaceUnitMageProjectileDelayBeforeFall(config.sphere.delayInTopPosition);
        unit.ReplaceUnitMageProjectileFallSpeed(config.sphere.Speed2);
        unit.ReplaceUnitMageProjectileRiseHeight(config.sphere.riseHeight);
        // This is the config's damage with no tier factor. The value scaled by tier is
        // UnitRangeDamage, set in SetStrength.
        unit.ReplaceUnitMageProjectileDamage(config.rangeDamage, config.damageType);
        unit.ReplaceUnitMageBlowRadius(config.sphere.explosionRadius);
        unit.ReplaceUnitMageProjectilePrefab(config.sphere.spherePrefab);
        unit.ReplaceUnitMageProjectileBlowVisualEfectPrefab(config.sphere.sphereExplosionPrefab);
    }

    protected override void Complete(MetaEntity startUp) => startUp.isUnitPlayerMageDataInitializeCompleted = true;

    protected override void DescribeAbility(MetaEntity ability, UnitPlayerMagesConfig config)
    {
        ability.isStunBuffAbility = true;
        // The stun duration belongs to the ability entity, not to the unit record.
        ability.AddStunDuration(config.StunDuration);
    }

    protected override void AddPassives(MetaEntity unit)
    {
        var passives = Passives.Mages.passiveAbilities;
        for (var i = 0; i < passives.Length; i++)
        {
            var (config, modifier) = (passives[i], passives[i].modifier);
            // Stars follow from the position in the array: the first entry needs 2, the second 3,
            // the third 4. Reordering the config therefore changes what each ability requires.
            var passive = AddPassive(unit, config.name, config.description, config.icon, i + FirstPassiveStars);
            passive.ReplaceModifierId(modifier.definition.id);
            // The spread makes a new array, so the record does not share the config's.
            passive.ReplaceModifierParameters([.. modifier.values]);
        }
    }

    protected override void SetStrength(MetaEntity entity, UnitPlayerMagesConfig config, UnitTierData tier)
    {
        entity.SetMeleeStrength(config.melee, tier);
        // The tier gives factors and the config the base: a damage of 20 with a factor of 1.5 is
        // stored as 30. The damage type is the same at every tier.
        entity.ReplaceUnitRangeDamage(config.rangeDamage * tier.damage, config.damageType);
        entity.ReplaceUnitRangeAttackDuration(config.sphere.castTimer * tier.attackDuration);
        entity.ReplaceUnitRangeAttackReloadTime(config.rangeAttackReloadTime * tier.attackReloadTime);
    }
}
