namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature;

// Written into the records for reference; no rule reads them.

[Meta] public sealed class UnitDetectionRadiusInTilesComponent : IComponent { public float value; }
[Meta] public sealed class UnitMeleeJoiningFightTimeComponent : IComponent { public float value; }
[Meta] public sealed class UnitArcherArrowVelocityComponent : IComponent { public float value; }
[Meta] public sealed class UnitMetaUpgradeModifierLabelPrefixComponent : IComponent { public string value; }
[Meta] public sealed class UnitMetaUpgradeModifierLabelSuffixComponent : IComponent { public string value; }
[Meta] public sealed class ModifierValueComponent : IComponent { public float value; }
[Meta] public sealed class ModifierLabelPrefixComponent : IComponent { public string value; }
[Meta] public sealed class ModifierLabelSuffixComponent : IComponent { public string value; }

// Reserved for more kinds of values. No record carries them.

[Meta] public sealed class UnitBountyComponent : IComponent { public int value; public float chance; } // What a kill brings, and how likely.
[Meta] public sealed class UnitIgnoredInFightComponent : IComponent; // Of a kind that nobody fights. UnitFightIgnore says so today.
[Meta] public sealed class UnitAttackRateComponent : IComponent { public float value; } // Strikes by their number instead of their duration.

/// <summary>Seconds for which a catapult's shot hangs over its target.</summary>
[Meta] public sealed class UnitCatapultProjectileDelayBeforeFallComponent : IComponent { public float value; }

[Meta] public sealed class UnitMetaUpgradeModifierValuesComponent : IComponent { public float[] value; } // For an upgrade that changes several numbers.
[Meta] public sealed class UnitHeroAbilityIncreaseDamageComponent : IComponent { public float value; } // For a hero's ability to strike harder.

// Passives with a wider explosion and a shorter reload: the stars that they take, and their factors.
[Meta] public sealed class PassiveAbilityExplosionRangeStarsComponent : IComponent { public int value; }
[Meta] public sealed class ExplosionRangePassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityReloadTimeStarsComponent : IComponent { public int value; }
[Meta] public sealed class ReloadTimePassiveAbilityModifierComponent : IComponent { public float value; }

// Requests for the records of enemies that the game has not, mages and spearmen; and for reading records during a battle.
[Meta] public sealed class RequestUnitEnemyMageDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyPikemanDataInitializeComponent : IComponent;
[Meta] public sealed class MetaDataUnitsInitializeCompletionCallbackComponent : IComponent; // All records are there.
[Meta] public sealed class RequestUnitDataGameParseComponent : IComponent { public int value; }
