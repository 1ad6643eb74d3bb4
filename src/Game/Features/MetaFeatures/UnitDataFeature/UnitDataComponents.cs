/*
 * Declares the data the parser and upgrade systems write to and match on. Components without
 * fields are flags, reached as isX on an entity, and those with fields are set through AddX or
 * ReplaceX and matched by name, so renaming a class or field changes the members its users call.
 * Unit records, tier records, hero abilities, passive abilities and upgrade levels are separate
 * entities, told apart by flags and tied to a player kind by UnitMetaId. The context attributes
 * decide where a component can be used.
 */
using Engine;
using Game.Runtime.Configs.Units;
using Game.Runtime.Data;
using Game.Runtime.Features.GameFeatures.ArcherProjectileFeature;
using Game.Runtime.Features.GameFeatures.UnitSpawnFeature;

namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

// The catalogue of units: every kind has a record that the battle copies onto its units, and player kinds one more
// for each upgrade tier, with the values that change. Namesakes in the game context are classes of their own.

/// <summary>The text id of a player unit kind.</summary>
[Game, Meta, Ui] public sealed class UnitMetaIdComponent : IComponent { public string value; }

[Meta] public sealed class UnitComponent : IComponent;
/// <summary>
/// Set on the records of player kinds, together with the player flag.
/// </summary>
[Meta] public sealed class UnitHeroComponent : IComponent;
[Meta] public sealed class UnitPlayerComponent : IComponent;
[Meta] public sealed class UnitEnemyComponent : IComponent;
/// <summary>
/// Copied from the unit record to its hero ability, so it must be set on the unit first.
/// </summary>
[Meta] public sealed class UnitTypeComponent : IComponent { public UnitTypes value; }
/// <summary>
/// Tier records hold 1 for the config's level2 and 2 for level3.
/// </summary>
[Game, Meta] public sealed class UnitTierComponent : IComponent { public int value; }
/// <summary>
/// Marks a tier record. A level bought for coins has UnitMetaUpgrade instead.
/// </summary>
[Meta] public sealed class UnitUpgradeComponent : IComponent;
[Meta] public sealed class UnitNameComponent : IComponent { public string value; }
[Meta] public sealed class UnitDescriptionComponent : IComponent { public string value; }
[Meta] public sealed class UnitMeleeComponent : IComponent;
/// <summary>
/// Mages have this flag along with melee values, so it does not rule out a melee attack.
/// </summary>
[Meta] public sealed class UnitRangeComponent : IComponent;
/// <summary>
/// Shared by the player's and the enemy's swordsmen; the side has to be checked separately.
/// </summary>
[Meta] public sealed class UnitSwordsmanComponent : IComponent;
[Meta] public sealed class UnitArcherComponent : IComponent;
[Meta] public sealed class UnitPikemanComponent : IComponent;
[Meta] public sealed class UnitMageComponent : IComponent;
[Meta] public sealed class UnitGolemComponent : IComponent;
[Meta] public sealed class UnitIncorporealComponent : IComponent;
[Meta] public sealed class UnitCatapultComponent : IComponent;
[Meta] public sealed class UnitWolfComponent : IComponent;
[Meta] public sealed class UnitAntiInfantryCatapultComponent : IComponent;
[Meta] public sealed class UnitFightIgnoreComponent : IComponent;
[Meta] public sealed class UnitBuildingIgnoreComponent : IComponent;

/// <summary>
/// Tier records have their own prefabs, icons and squad texture, taken from the tier and not from
/// the base config.
/// </summary>
[Meta] public sealed class UnitPrefabComponent : IComponent { public Template<UnitView> value; }
[Meta] public sealed class HeroPrefabComponent : IComponent { public Template<UnitView> value; }
[Meta] public sealed class UnitTypeIconComponent : IComponent { public Sprite value; }
[Meta] public sealed class UnitSquadIconComponent : IComponent { public Sprite value; }
[Meta] public sealed class UnitSquadUpgradeIconComponent : IComponent { public Sprite value; }
[Meta] public sealed class UnitSquadTextureComponent : IComponent { public Texture value; }
[Meta] public sealed class EnemySiegeProjectilePrefabComponent : IComponent { public Template<Projectile> value; }
[Meta] public sealed class UnitRangeProjectilePrefabComponent : IComponent { public Template<Projectile> value; }

/// <summary>
/// For player kinds this is the health of the whole squad: the health of one unit times the sum of
/// squad size and hero multiplier. With 40, 10 and 5 it is 600.
/// </summary>
[Meta] public sealed class UnitHealthBaseComponent : IComponent { public float value; }
/// <summary>
/// For player kinds, the health of one ordinary unit after the tier's factor.
/// </summary>
[Meta] public sealed class UnitRegularHealthComponent : IComponent { public float value; }
/// <summary>
/// How many ordinary units the hero counts for in the squad's health.
/// </summary>
[Meta] public sealed class UnitHeroHealthMultiplierComponent : IComponent { public int value; }
[Meta] public sealed class UnitDamageResistPhysicalComponent : IComponent { public float value; }
[Meta] public sealed class UnitDamageResistMagicalComponent : IComponent { public float value; }
[Meta] public sealed class UnitMaxSpeedComponent : IComponent { public float value; }
[Meta] public sealed class UnitAccelerationComponent : IComponent { public float value; }
/// <summary>
/// Both fields have to be given together, as nothing in the component derives one from the other.
/// </summary>
[Meta] public sealed class DetectionRangeComponent : IComponent { public float value; public float sqr; }
/// <summary>
/// A tier record has its own full price here, not a factor on the first.
/// </summary>
[Meta] public sealed class UnitHireCostComponent : IComponent { public int value; }
[Meta] public sealed class UnitRespawnCostComponent : IComponent { public int value; }
/// <summary>
/// A text id that goes with the respawn cost; the hire cost has no such companion.
/// </summary>
[Meta] public sealed class UnitRespawnCurrencyComponent : IComponent { public string value; }
[Meta] public sealed class UnitHealCostComponent : IComponent { public int value; }
[Meta] public sealed class UnitMaxDuelsCountComponent : IComponent { public int value; }
/// <summary>
/// Starts at 0 in a player record, beside the fixed maximum above.
/// </summary>
[Meta] public sealed class UnitCurrentDuelsCountComponent : IComponent { public int value; }
[Meta] public sealed class EnemiesCountInCombatComponent : IComponent { public int value; }
/// <summary>
/// Also a factor in the squad's health, where the hero is added through his multiplier.
/// </summary>
[Meta] public sealed class UnitSquadSizeComponent : IComponent { public int value; }
[Meta] public sealed class FlatMovementSpeedComponent : IComponent { public float value; }

[Meta] public sealed class UnitMeleeActionRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitMeleeAttackRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitMeleeAreaAttackRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitMeleeDamageComponent : IComponent { public float damageValue; public DamageType damageType; }
[Meta] public sealed class UnitMeleeAttackDurationComponent : IComponent { public float value; }
[Meta] public sealed class UnitMeleeAttackReloadTimeComponent : IComponent { public float value; }
[Meta] public sealed class UnitRangeAttackRadiusComponent : IComponent { public float value; }
/// <summary>
/// For mages the value is already multiplied by the tier's damage factor, so it must not be scaled
/// again.
/// </summary>
[Meta] public sealed class UnitRangeDamageComponent : IComponent { public float damageValue; public DamageType damageType; }
/// <summary>
/// For mages this is the sphere's cast time multiplied by the tier's factor.
/// </summary>
[Meta] public sealed class UnitRangeAttackDurationComponent : IComponent { public float value; }
[Meta] public sealed class UnitRangeAttackReloadTimeComponent : IComponent { public float value; }
/// <summary>
/// A whole number of tiles, unlike the float radii around it.
/// </summary>
[Meta] public sealed class UnitRangeMaxHeightAttackComponent : IComponent { public int value; }
[Meta] public sealed class UnitRangeAccuracyComponent : IComponent { public float value; }
[Meta] public sealed class UnitRangeAccuracyRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitRangeShootingDelayComponent : IComponent { public float value; }
[Meta] public sealed class UnitRangeProjectileVelocityComponent : IComponent { public float value; }
/// <summary>
/// The pikeman values are on the unit record only; tier records do not repeat them.
/// </summary>
[Meta] public sealed class UnitPikemanInnerAttackRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitPikemanPushDistanceComponent : IComponent { public float value; }
[Meta] public sealed class UnitPikemanPushSpeedComponent : IComponent { public float value; }

/// <summary>
/// The sphere's cast time before any tier factor; UnitRangeAttackDuration has the scaled one.
/// </summary>
[Meta] public sealed class UnitMageChargeTimeComponent : IComponent { public float value; }
[Meta] public sealed class UnitMageChargeProjectileReloadComponent : IComponent { public float value; }
[Meta] public sealed class UnitMageProjectileRiseSpeedComponent : IComponent { public float value; }
/// <summary>
/// The sphere waits this long at the top, between the rise and the fall, which have speeds of their
/// own.
/// </summary>
[Meta] public sealed class UnitMageProjectileDelayBeforeFallComponent : IComponent { public float value; }
[Meta] public sealed class UnitMageProjectileFallSpeedComponent : IComponent { public float value; }
[Meta] public sealed class UnitMageProjectileRiseHeightComponent : IComponent { public float value; }
/// <summary>
/// Filled from the config's range damage without the tier's factor, which UnitRangeDamage includes.
/// </summary>
[Meta] public sealed class UnitMageProjectileDamageComponent : IComponent { public float damage; public DamageType damageType; }
[Meta] public sealed class UnitMageBlowRadiusComponent : IComponent { public float value; }
/// <summary>
/// An untyped template, where the range projectile prefab above requires a Projectile.
/// </summary>
[Meta] public sealed class UnitMageProjectilePrefabComponent : IComponent { public Template value; }
/// <summary>
/// The spelling Efect is part of the member name the mage parser calls, so correcting it here means
/// changing the callers too.
/// </summary>
[Meta] public sealed class UnitMageProjectileBlowVisualEfectPrefabComponent : IComponent { public Template value; }
/// <summary>
/// The catapult values run parallel to the mage's, but with no delay between rise and fall.
/// </summary>
[Meta] public sealed class UnitCatapultChargeTimeComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultChargeProjectileReloadComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultProjectileRiseSpeedComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultProjectileFallSpeedComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultProjectileRiseHeightComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultProjectileDamageComponent : IComponent { public float damage; public DamageType damageType; }
[Meta] public sealed class UnitCatapultBlowRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultProjectilePrefabComponent : IComponent { public Template value; }
[Meta] public sealed class UnitCatapultProjectileBlowVisualEfectPrefabComponent : IComponent { public Template value; }
/// <summary>
/// The mage parser puts this on the hero ability entity, beside the stun flag.
/// </summary>
[Meta] public sealed class StunDurationComponent : IComponent { public float value; }

/// <summary>
/// A whole number, copied from the slime's config without a factor.
/// </summary>
[Meta] public sealed class UnitBuildingDamageComponent : IComponent { public int value; }
[Meta] public sealed class UnitBuildingAttackCooldownComponent : IComponent { public float value; }
[Meta] public sealed class UnitBuildingAttackDurationComponent : IComponent { public float value; }
[Meta] public sealed class UnitBuildingAttackShotDelayComponent : IComponent { public float value; }
[Meta] public sealed class EnemyTauntCooldownComponent : IComponent { public float value; }
[Meta] public sealed class EnemyTauntCooldownRadiusComponent : IComponent { public float value; }
[Meta] public sealed class TauntDurationsComponent : IComponent { public float[] value; }
[Meta] public sealed class UnitManaDropsComponent : IComponent { public UnitManaDropChance[] value; }

/// <summary>One level that can be bought for coins. Its Id is the level, its Index the unit kind.</summary>
[Meta] public sealed class UnitMetaUpgradeComponent : IComponent;
/// <summary>
/// Counted in the soft currency. A wallet with exactly this amount is enough, as a sale is refused
/// only when the coins are fewer.
/// </summary>
[Meta] public sealed class UnitMetaUpgradePriceComponent : IComponent { public int value; }

/// <summary>Owning this level gives the unit kind a star.</summary>
[Meta] public sealed class UnitMetaUpgradeThresholdLevelComponent : IComponent;
[Meta] public sealed class UnitMetaUpgradeLastComponent : IComponent;
/// <summary>
/// The level the kind has now. Between a sale and the following-state system both the old and the
/// new level carry it; afterwards only the new one does.
/// </summary>
[Meta] public sealed class UnitMetaUpgradeCurrentStateComponent : IComponent;
/// <summary>
/// Raised by a sale to tell the following-state system which level was bought. Should it stay set,
/// that system would repeat its work on each run.
/// </summary>
[Meta] public sealed class UnitMetaUpgradeCurrentStateEventComponent : IComponent;
/// <summary>
/// Marks the level on offer, and a sale requires it. When level 2 is bought it moves to level 3;
/// when the last level is bought no level has it.
/// </summary>
[Meta] public sealed class UnitMetaUpgradeFollowingStateComponent : IComponent;
/// <summary>
/// Raised along with the state above when a new level comes on offer after a purchase.
/// </summary>
[Meta] public sealed class UnitMetaUpgradeFollowingStateEventComponent : IComponent;
[Meta] public sealed class UnitMetaUpgradeModifierComponent : IComponent;
[Meta] public sealed class UnitMetaUpgradeIdComponent : IComponent { public int value; }
[Meta] public sealed class UnitMetaUpgradeModifierIdComponent : IComponent { public string value; }
[Meta] public sealed class UnitMetaUpgradeModifierValueComponent : IComponent { public float value; }
[Meta] public sealed class UnitMetaUpgradeModifierParametersComponent : IComponent { public float[] value; }
/// <summary>
/// Passive ability entities use the name, description and icon components too, so finding one does
/// not prove that the entity is an upgrade modifier.
/// </summary>
[Meta] public sealed class UnitMetaUpgradeModifierNameComponent : IComponent { public string value; }
[Meta] public sealed class UnitMetaUpgradeModifierDescriptionComponent : IComponent { public string value; }
[Meta] public sealed class UnitMetaUpgradeModifierIconComponent : IComponent { public Sprite value; }
/// <summary>
/// On a passive ability entity this is the number of stars required, not the number owned.
/// </summary>
[Meta] public sealed class UnitStarsComponent : IComponent { public int value; }
/// <summary>
/// One entity per wish to buy. Both fields must match a level on offer, the kind's text id and the
/// level's Id; the sale system destroys the request in either case.
/// </summary>
[Meta] public sealed class RequestSetCurrentUnitMetaUpgradeComponent : IComponent { public string unitMetaId; public int upgradeId; }

/// <summary>
/// Marks a separate entity for the hero's ability, which carries the unit's meta id and type.
/// </summary>
[Meta] public sealed class UnitHeroAbilityComponent : IComponent;
[Meta] public sealed class UnitHeroAbilityDurationComponent : IComponent { public float value; }
[Meta] public sealed class UnitHeroAbilityRechargeComponent : IComponent { public float value; }
[Meta] public sealed class UnitHeroAbilityIconComponent : IComponent { public Sprite value; }
/// <summary>
/// Set for the ability of every player kind, whatever its effect.
/// </summary>
[Meta] public sealed class AbilityRechargeTimeReduceAfterAttackComponent : IComponent { public float value; }
/// <summary>
/// Set for swords. It has no modifier, so the flag and the common ability values are all there is.
/// </summary>
[Meta] public sealed class HeroTeleportToDestinationAbilityComponent : IComponent;
/// <summary>
/// Set for bows, with the modifier below.
/// </summary>
[Meta] public sealed class AttackSpeedAbilityComponent : IComponent;
[Meta] public sealed class AttackSpeedAbilityModifierComponent : IComponent { public float value; }
/// <summary>
/// Set for spears, with the modifier below.
/// </summary>
[Meta] public sealed class DamageResistAbilityComponent : IComponent;
[Meta] public sealed class DamageResistAbilityModifierComponent : IComponent { public float value; }
/// <summary>
/// Set for mages, with StunDuration as its value.
/// </summary>
[Meta] public sealed class StunBuffAbilityComponent : IComponent;
/// <summary>
/// Stored on the unit record, not on the ability entity with the duration and recharge.
/// </summary>
[Meta] public sealed class UnitAbilityCostComponent : IComponent { public int value; }

// A passive ability works from its number of stars on.
[Meta] public sealed class UnitPassiveAbilityComponent : IComponent;
/// <summary>
/// The stars and modifier of a named passive are kept on the unit record; a separate passive entity
/// repeats the stars for its own use.
/// </summary>
[Meta] public sealed class PassiveAbilityAttackDamageStarsComponent : IComponent { public int value; }
/// <summary>
/// Swords, bows and spears all use this one, each record with the value from its own config.
/// </summary>
[Meta] public sealed class AttackDamagePassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityHealSpeedStarsComponent : IComponent { public int value; }
[Meta] public sealed class HealSpeedPassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityMoveSpeedStarsComponent : IComponent { public int value; }
[Meta] public sealed class MoveSpeedPassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityManaCostStarsComponent : IComponent { public int value; }
/// <summary>
/// A whole number, unlike the other passive modifiers, which are floats.
/// </summary>
[Meta] public sealed class ManaCostPassiveAbilityModifierComponent : IComponent { public int value; }
[Meta] public sealed class PassiveAbilityAttackRangeStarsComponent : IComponent { public int value; }
[Meta] public sealed class AttackRangePassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityAccuracyStarsComponent : IComponent { public int value; }
[Meta] public sealed class PassiveAbilityAccuracyModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityAttackSpeedStarsComponent : IComponent { public int value; }
[Meta] public sealed class AttackSpeedPassiveAbilityModifierComponent : IComponent { public float value; }
/// <summary>
/// A condition of the attack speed passive, taken from its requiredTimeWithoutDamage, in addition
/// to the stars.
/// </summary>
[Meta] public sealed class AttackSpeedPassiveAbilityTimeWithoutDamageComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityDamageResistStarsComponent : IComponent { public int value; }
[Meta] public sealed class DamageResistPassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityRegenerationStarsComponent : IComponent { public int value; }
/// <summary>
/// Regeneration has a speed and a required time without damage in place of a modifier.
/// </summary>
[Meta] public sealed class RegenerationPassiveAbilitySpeedComponent : IComponent { public float value; }
[Meta] public sealed class RegenerationPassiveAbilityTimeWithoutDamageComponent : IComponent { public float value; }
/// <summary>
/// The push passive has no value of its own; UnitPikemanPushDistance and UnitPikemanPushSpeed hold
/// the numbers.
/// </summary>
[Meta] public sealed class PassiveAbilityPushStarsComponent : IComponent { public int value; }

/// <summary>
/// Mage passives name their effect by this id and keep its numbers in the parameters below, instead
/// of having a component for each effect.
/// </summary>
[Meta] public sealed class ModifierIdComponent : IComponent { public string value; }
/// <summary>
/// An array of the record's own, copied from the config's values by the mage parser.
/// </summary>
[Meta] public sealed class ModifierParametersComponent : IComponent { public float[] value; }

[Meta] public sealed class UnitNecromancerComponent : IComponent;
[Meta] public sealed class UnitNecromancerEnemySpawnMetaIdComponent : IComponent { public string value; }
[Meta] public sealed class UnitNecromancerEnemySpawnCountComponent : IComponent { public int value; }
[Meta] public sealed class UnitNecromancerSpawnRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitNecromancerSpawnCooldownComponent : IComponent { public float value; }
[Meta] public sealed class UnitNecromancerSpawnDurationComponent : IComponent { public float value; }
[Meta] public sealed class UnitNecromancerSummonAbilityDelayComponent : IComponent { public float value; }
[Meta] public sealed class UnitShamanComponent : IComponent;
/// <summary>
/// A whole number, while the radius and the times of the heal are floats.
/// </summary>
[Meta] public sealed class UnitShamanHealHealthComponent : IComponent { public int value; }
[Meta] public sealed class UnitShamanHealRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitShamanHealCooldownComponent : IComponent { public float value; }
[Meta] public sealed class UnitShamanHealDurationComponent : IComponent { public float value; }
[Meta] public sealed class UnitShamanHealDelayComponent : IComponent { public float value; }
[Meta] public sealed class UnitShieldComponent : IComponent;
/// <summary>
/// This and the next three are copied unchanged from the enemy shield config.
/// </summary>
[Meta] public sealed class UnitShieldBlockTimeComponent : IComponent { public float value; }
[Meta] public sealed class UnitShieldBlockCooldownComponent : IComponent { public float value; }
[Meta] public sealed class UnitShieldBlockCooldownRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitShieldBlockProjectileDetectionRadiusComponent : IComponent { public float value; }
[Meta] public sealed class UnitSlimeComponent : IComponent;
/// <summary>
/// This and the height below are filled from the slime's building attack settings and go with its
/// UnitBuildingDamage.
/// </summary>
[Meta] public sealed class SlimeJumpAttackBuildingSpeedComponent : IComponent { public float value; }
[Meta] public sealed class SlimeJumpAttackBuildingMaxHeightComponent : IComponent { public float value; }
[Meta] public sealed class UnitUpMovementSpeedModifierComponent : IComponent { public float value; }
[Meta] public sealed class UnitDownMovementSpeedModifierComponent : IComponent { public float value; }
/// <summary>
/// Set once on the player unit record and not repeated on tier records, so it is the same for every
/// tier.
/// </summary>
[Meta] public sealed class CatchUpWithHeroSpeedModifierComponent : IComponent { public float value; }
