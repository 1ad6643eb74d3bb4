/*
 * Holds the data of modifier entities: a marker, a payload for the stat or chance it changes, and
 * limits on whom it reaches. Systems group modifiers by marker and payload, and ModifierFactor
 * adds up value - 1 over those that reach the target, so a multiplier of 1 changes nothing.
 */
using Game.Runtime.Data;

namespace Game.Runtime.Features.GameFeatures.ModifierFeature;

// A modifier is an entity of its own.
[Game] public sealed class ModifierComponent : IComponent;
[Game] public sealed class ModifierApplyComponent : IComponent;
/// <summary>
/// Appliers rewrite existing units only for modifiers that carry this;
/// ModifierApplyEventCleanupSystem then removes it, so the rewrite isn't repeated each frame.
/// </summary>
[Game] public sealed class ModifierApplyEventComponent : IComponent;
/// <summary>
/// Reaches reads this without a presence check. A unit type's bit is its number minus one, so type
/// 3 needs bit 4; an empty mask reaches no unit.
/// </summary>
[Game] public sealed class ModifierUnitTypeMaskComponent : IComponent { public UnitTypeMask mask; }
[Game] public sealed class ModifierEntityIdComponent : IComponent { public int value; }
/// <summary>
/// The sum is floored at 0.1: values 0.5 and 0.4 give -0.1, hence 0.1.
/// </summary>
[Game] public sealed class ModifierUnitHealthMultiplierComponent : IComponent { public float value; }
[Game] public sealed class ModifierUnitDamageMultiplierComponent : IComponent { public float value; }
/// <summary>
/// Also changes units that have already landed, unlike health and damage.
/// </summary>
[Game] public sealed class ModifierUnitSpeedMultiplierComponent : IComponent { public float value; }
[Game] public sealed class ModifierInitSquadLevelComponent : IComponent { public float value; }
[Game] public sealed class ModifierInitSquadSwordsComponent : IComponent { public int grade; }
[Game] public sealed class ModifierInitSquadBowsComponent : IComponent { public int grade; }
[Game] public sealed class ModifierInitSquadSpearsComponent : IComponent { public int grade; }
[Game] public sealed class ModifierInitSquadMagesComponent : IComponent { public int grade; }
[Game] public sealed class ModifierShrineHealthMultiplierComponent : IComponent { public float value; }
[Game] public sealed class ModifierMonasteryHealthMultiplierComponent : IComponent { public float value; }
[Game] public sealed class ModifierMonasteryUpgradeCostComponent : IComponent { public float value; }
[Game] public sealed class ModifierUnitUpgradeCostComponent : IComponent { public float value; }
[Game] public sealed class ModifierUnitSummonCostComponent : IComponent { public float value; }
[Game] public sealed class ModifierManaGenerationSpeedMultiplierComponent : IComponent { public float value; }
[Game] public sealed class ModifierManaAmountSettingsComponent : IComponent { public int startAmount; public int maxAmount; }
/// <summary>
/// A chance, not a factor: 0.1 and 0.2 give one roll at 0.3.
/// </summary>
[Game] public sealed class ModifierIgniteChanceComponent : IComponent { public float value; }
/// <summary>
/// Multipliers 2 and 3 that both succeed give 6.
/// </summary>
[Game] public sealed class ModifierCriticalStrikeComponent : IComponent { public float chance; public float multiplier; }
/// <summary>
/// The chance of a deadly strike, which replaces the critical mark on the hit.
/// </summary>
[Game] public sealed class ModifierDeadlyStrikeComponent : IComponent { public float value; }
[Game] public sealed class ModifierMageBlowRadiusMultiplierComponent : IComponent { public float value; }
[Game] public sealed class PassiveAbilityExplosionRangeComponent : IComponent;
[Game] public sealed class PassiveAbilityCriticalStrikeComponent : IComponent;
[Game] public sealed class PassiveAbilityEnemySpeedDecreaseComponent : IComponent;
[Game] public sealed class PassiveAbilityDeadlyStrikeComponent : IComponent;
[Game] public sealed class PassiveAbilityModifierIdComponent : IComponent { public string value; }
[Game] public sealed class PassiveAbilityModifierParametersComponent : IComponent { public float[] value; }
[Game] public sealed class RequestCreateSingleModifierComponent : IComponent { public string id; public int entityId; public float[] parameters; }
