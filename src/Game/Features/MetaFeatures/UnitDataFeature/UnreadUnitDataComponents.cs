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

// Reserved: no record carries them.

[Meta] public sealed class UnitBountyComponent : IComponent { public int value; public float chance; }
[Meta] public sealed class UnitIgnoredInFightComponent : IComponent;
[Meta] public sealed class UnitAttackRateComponent : IComponent { public float value; }
[Meta] public sealed class UnitCatapultProjectileDelayBeforeFallComponent : IComponent { public float value; }
[Meta] public sealed class UnitMetaUpgradeModifierValuesComponent : IComponent { public float[] value; }
[Meta] public sealed class UnitHeroAbilityIncreaseDamageComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityExplosionRangeStarsComponent : IComponent { public int value; }
[Meta] public sealed class ExplosionRangePassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class PassiveAbilityReloadTimeStarsComponent : IComponent { public int value; }
[Meta] public sealed class ReloadTimePassiveAbilityModifierComponent : IComponent { public float value; }
[Meta] public sealed class RequestUnitEnemyMageDataInitializeComponent : IComponent;
[Meta] public sealed class RequestUnitEnemyPikemanDataInitializeComponent : IComponent;
[Meta] public sealed class MetaDataUnitsInitializeCompletionCallbackComponent : IComponent;
[Meta] public sealed class RequestUnitDataGameParseComponent : IComponent { public int value; }
