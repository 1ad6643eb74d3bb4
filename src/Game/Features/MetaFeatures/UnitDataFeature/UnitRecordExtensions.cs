/*
 * Translates the config blocks that kinds share, such as detection, movement, melee, ranged and
 * siege attacks, into components on a unit's meta record. The attack setters build on one another:
 * the outer ones add what is special to an attack, the inner ones set the flag and the radius, and
 * the strength setters write damage and timing multiplied by a tier's factors. A first setup goes
 * through FirstTier, while a higher tier can call the strength setters directly with its own
 * factors.
 */
using Game.Runtime.Configs.Units;
using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>Writes what several kinds have in common into their records.</summary>
static class UnitRecordExtensions
{
    /// <summary>Factors that change nothing.</summary>
    public static readonly UnitTierData FirstTier = new();

    /// <summary>From the middle of the unit's own tile to the far edge of the last one that it overlooks.</summary>
    public static float TilesToRange(float tiles) => tiles * WorldData.BlockScaleX + WorldData.BlockHalfScaleX;

    /// <summary>
    /// Keeps the square beside the range, 3 with 9 for instance, so both change together. The
    /// radius in tiles is left as it was; SetDetectionInTiles updates that too.
    /// </summary>
    public static void SetDetectionRange(this MetaEntity unit, float range) => unit.ReplaceDetectionRange(range, range * range);

    public static void SetDetectionInTiles(this MetaEntity unit, float tiles)
    {
        unit.ReplaceUnitDetectionRadiusInTiles(tiles);
        unit.SetDetectionRange(TilesToRange(tiles));
    }

    public static void SetMovement(this MetaEntity unit, UnitMovement movement)
    {
        unit.SetSpeed(movement.movementSpeed);
        unit.ReplaceUnitAcceleration(movement.acceleration);
        unit.ReplaceUnitUpMovementSpeedModifier(movement.upwardSpeedModifier);
        unit.ReplaceUnitDownMovementSpeedModifier(movement.downwardSpeedModifier);
    }

    /// <summary>
    /// Writes the top speed and the flat speed together, so that a fresh record starts with the two
    /// equal.
    /// </summary>
    public static void SetSpeed(this MetaEntity unit, float speed)
    {
        unit.ReplaceUnitMaxSpeed(speed);
        unit.ReplaceFlatMovementSpeed(speed);
    }

    public static void SetMelee(this MetaEntity unit, UnitMeleeAttack melee)
    {
        // The cast picks the overload for UnitAttack. Without it the call would choose this same
        // method and never end.
        unit.SetMelee((UnitAttack)melee);
        unit.ReplaceUnitMeleeActionRadius(melee.actionRadius);
    }

    /// <summary>
    /// Sets the flag and the reach once; the tier's factors do not touch the radius.
    /// </summary>
    public static void SetMelee(this MetaEntity unit, UnitAttack melee)
    {
        unit.isUnitMelee = true;
        unit.ReplaceUnitMeleeAttackRadius(melee.attackRadius);
        unit.SetMeleeStrength(melee, FirstTier);
    }

    /// <summary>The part of an attack that grows with the tier.</summary>
    public static void SetMeleeStrength(this MetaEntity unit, UnitAttack melee, UnitTierData tier)
    {
        // The product is taken from the config's figures, not from what the record holds, so a
        // second call with another tier replaces the strength instead of compounding it. A damage
        // of 10 with a factor of 1.5 gives 15. The damage type stays the same in every tier.
        unit.ReplaceUnitMeleeDamage(melee.damage * tier.damage, melee.damageType);
        unit.ReplaceUnitMeleeAttackDuration(melee.attackDuration * tier.attackDuration);
        unit.ReplaceUnitMeleeAttackReloadTime(melee.attackReloadTime * tier.attackReloadTime);
    }

    public static void SetRange(this MetaEntity unit, UnitAttack range)
    {
        unit.isUnitRange = true;
        unit.ReplaceUnitRangeAttackRadius(range.attackRadius);
        unit.SetRangeStrength(range, FirstTier);
    }

    /// <summary>
    /// Follows the same rule as SetMeleeStrength. For the two times a factor below 1 means a faster
    /// attack: a reload of 2 with 0.5 becomes 1.
    /// </summary>
    public static void SetRangeStrength(this MetaEntity unit, UnitAttack range, UnitTierData tier)
    {
        unit.ReplaceUnitRangeDamage(range.damage * tier.damage, range.damageType);
        unit.ReplaceUnitRangeAttackDuration(range.attackDuration * tier.attackDuration);
        unit.ReplaceUnitRangeAttackReloadTime(range.attackReloadTime * tier.attackReloadTime);
    }

    public static void SetArrows(this MetaEntity unit, UnitArrowAttack range)
    {
        // Comes down to the flag, the radius and the strength at the first tier. What follows is
        // particular to arrows and is not scaled by a tier.
        unit.SetRange(range);
        unit.ReplaceUnitRangeMaxHeightAttack(range.maxAttackHeightInTiles);
        unit.ReplaceUnitRangeAccuracy(range.shootingAccuracy);
        unit.ReplaceUnitRangeAccuracyRadius(range.accuracyRadius);
        unit.ReplaceUnitRangeShootingDelay(range.shootingDelay);
        unit.ReplaceUnitArcherArrowVelocity(range.arrowVelocity);
        unit.ReplaceUnitRangeProjectilePrefab(range.arrowPrefab);
    }

    /// <summary>
    /// Writes only the attack on buildings. It raises neither the melee nor the range flag, so a
    /// kind that also fights units needs SetMelee or SetRange besides.
    /// </summary>
    public static void SetSiege(this MetaEntity unit, UnitSiegeAttack siege)
    {
        unit.ReplaceEnemySiegeProjectilePrefab(siege.siegeProjectile);
        unit.ReplaceUnitBuildingDamage(siege.buildingDamage);
        unit.ReplaceUnitBuildingAttackCooldown(siege.buildingAttackCooldown);
        unit.ReplaceUnitBuildingAttackDuration(siege.buildingAttackDuration);
        unit.ReplaceUnitBuildingAttackShotDelay(siege.buildingAttackShotDelay);
    }
}
