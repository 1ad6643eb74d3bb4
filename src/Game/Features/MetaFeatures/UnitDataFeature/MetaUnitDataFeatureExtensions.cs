using static Game.Runtime.Core.GlobalConstants;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

/// <summary>The summary of a unit's record that the screens display.</summary>
public static class MetaUnitDataFeatureExtensions
{
    const string Unknown = "unknown";
    const float MediumSpeed = 5, FastSpeed = 6;

    public static string ConvertUnitToString(this MetaEntity unit) =>
        unit.isUnitSwordsman ? "Swords" : unit.isUnitArcher ? "Bows" : unit.isUnitPikeman ? "Spears" : unit.isUnitMage ? "Mages" : Unknown;

    // A unit with both attacks shows its ranged damage.
    public static float GetDamage(this MetaEntity unit) =>
        unit.hasUnitRangeDamage ? unit.unitRangeDamage.damageValue : unit.hasUnitMeleeDamage ? unit.unitMeleeDamage.damageValue : 0;

    /// <summary>Seconds from one attack to the next. Archers draw while they reload, and wait for the last of their squad.</summary>
    public static float GetAttackRate(this MetaEntity unit) =>
        unit.isUnitArcher ? unit.unitRangeShootingDelay.value + unit.unitRangeAttackReloadTime.value
        : unit.hasUnitRangeAttackDuration && unit.hasUnitRangeAttackReloadTime ? unit.unitRangeAttackDuration.value + unit.unitRangeAttackReloadTime.value
        : unit.hasUnitMeleeAttackDuration && unit.hasUnitMeleeAttackReloadTime ? unit.unitMeleeAttackDuration.value + unit.unitMeleeAttackReloadTime.value
        : 0;

    public static string GetAttackRangeType(this MetaEntity unit) =>
        unit.hasUnitRangeAttackRadius ? NameRange(unit.unitRangeAttackRadius.value)
        : unit.hasUnitMeleeAttackRadius ? NameRange(unit.unitMeleeAttackRadius.value)
        : Unknown;

    public static string GetTargetsType(this MetaEntity unit) => "Ground";

    public static string GetSpeedType(this MetaEntity unit) =>
        unit.flatMovementSpeed.value < MediumSpeed ? "Slow" : unit.flatMovementSpeed.value < FastSpeed ? "Medium" : "Fast";

    static string NameRange(float radius) => radius <= WorldData.BlockScaleX ? "Melee" : "Range";
}
